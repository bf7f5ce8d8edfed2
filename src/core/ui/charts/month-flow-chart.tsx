// What came in above a line and what went out below it, month by month.

import { jalaliMonthNames } from '#core/model/jalali.ts';
import { joinedList } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import { type AppColors, readableColorOf } from '../theme/palette.ts';
import { ChartArea, slotAt, whenChanged } from './chart-area.tsx';
import {
  areaTo,
  circle,
  clamp,
  type Drawing,
  fill,
  fillFading,
  finiteOrZero,
  layText,
  line,
  type Point,
  roundedRect,
  type Size,
  smoothCurve,
  stroke,
} from './drawing.ts';
import { PaintBox } from './paint-box.tsx';

export interface MonthFlowPoint {
  /** 1 to 12 */
  month: number;
  upper: number;
  lower: number;
}

export interface MonthFlowChartProps {
  /** Oldest first. */
  points: readonly MonthFlowPoint[];
  selectedIndex: number | null;
  onSelect: (index: number) => void;
  valueFormatter: (value: number) => string;
  height?: number;
}

/**
 * The painter closes over the points, the selection and the colours, so a new selection hands
 * PaintBox a new painter, which clears the picture and draws it whole; nothing is updated in
 * place.
 */
export function MonthFlowChart({ points, selectedIndex, onSelect, valueFormatter, height = 180 }: MonthFlowChartProps) {
  const t = useTexts();
  const monthNames = jalaliMonthNames[useLanguage()];
  const colors = useColors();
  const [income, expense] = [t('درآمد', 'Income', 'الدخل'), t('هزینه', 'Expense', 'المصروف')];
  // Stands after the hooks, which must run in the same order on each render, and before the label,
  // which describes the first and the last point and so needs at least one.
  if (points.length === 0) return null;
  const describe = (index: number) => {
    const { month, upper, lower } = points[index]!;
    return `${monthNames[month - 1]}: ${joinedList(t, [`${income} ${valueFormatter(upper)}`, `${expense} ${valueFormatter(lower)}`])}`;
  };
  return (
    <ChartArea
      choice={{
        count: points.length,
        selectedIndex,
        describe,
        indexAt: slotAt(points.length),
        onSelect: whenChanged(selectedIndex, onSelect),
      }}
      height={height}
      label={t(
        `درآمد و هزینه‌ی ${points.length} ماه، از ${describe(0)} تا ${describe(points.length - 1)}`,
        `Income and expense of ${points.length} months, from ${describe(0)} to ${describe(points.length - 1)}`,
        `الدخل والمصروف خلال ${points.length} أشهر، من ${describe(0)} إلى ${describe(points.length - 1)}`,
      )}
    >
      <PaintBox
        height={height}
        paint={(drawing, size) => paintMonthFlow(drawing, size, { points, selectedIndex, colors, monthNames })}
      />
    </ChartArea>
  );
}

interface MonthFlow extends Pick<MonthFlowChartProps, 'points' | 'selectedIndex'> {
  colors: AppColors;
  monthNames: readonly string[];
}

/**
 * Later shapes cover earlier ones, so the order is the layering: the chosen month's band, both
 * areas, the axis, then the guide with its dots, and the month names last.
 */
function paintMonthFlow(drawing: Drawing, size: Size, { points, selectedIndex, colors, monthNames }: MonthFlow) {
  const { width } = size;
  // The lowest 20 px are kept for the month names. A height of 180 leaves 160, with the axis at 80
  // and curve points at most 70 away from it.
  const height = Math.max(1, size.height - 20);
  const axis = height / 2;
  const reach = Math.max(1, axis - 10);
  const slot = width / points.length;
  // Both series share one scale, so equal amounts lie equally far from the axis. Values that are
  // not finite count as 0.
  const most = points.flatMap(({ upper, lower }) => [upper, lower]).reduce((a, b) => Math.max(a, finiteOrZero(b)), 0);
  // With a largest value of 200 and a reach of 70, a value of 50 becomes 17.5 px. Negative values
  // are held at the axis, and the 1 avoids dividing by zero when everything is 0.
  const lengthOf = (value: number) => reach * clamp(finiteOrZero(value) / (most || 1), 0, 1);
  const middle = (index: number) => slot * (index + 0.5);
  const upper = points.map((point, index) => ({ x: middle(index), y: axis - lengthOf(point.upper) }));
  const lower = points.map((point, index) => ({ x: middle(index), y: axis + lengthOf(point.lower) }));
  // An index outside the points counts as no selection, so the lookups below can rely on it.
  const chosen = selectedIndex !== null && points[selectedIndex] ? selectedIndex : undefined;

  if (chosen !== undefined) {
    const box = { x: slot * chosen + 2, y: 0, width: Math.max(0, slot - 4), height };
    fill(drawing, roundedRect(box, 10), withAlpha(colors.primary, 0.07));
  }
  // The fade spans the full height, names included, and is strongest at the outer edge: downwards
  // for the upper series, upwards for the lower one.
  paintSeries(drawing, upper, axis, colors.success, [0, size.height]);
  paintSeries(drawing, lower, axis, colors.danger, [size.height, 0]);
  line(drawing, { x: 0, y: axis }, { x: width, y: axis }, { color: colors.border });

  if (chosen !== undefined) {
    const x = middle(chosen);
    const guide = { color: withAlpha(colors.primary, 0.45), width: 1.2, dash: [4, 4] } as const;
    line(drawing, { x, y: 4 }, { x, y: height }, guide);
    dot(drawing, upper[chosen]!, colors.success);
    dot(drawing, lower[chosen]!, colors.danger);
  }
  // The chosen month's name comes first; others stand where they do not touch it or each other.
  const isWanted = (index: number) => index !== chosen && (points.length <= 8 || index % 2 === 0);
  // Up to eight months all ask for a name; beyond that only those at even indexes and the chosen
  // one do. With 12 months and index 3 chosen, the order is 3, 0, 2, 4, 6, 8, 10.
  const wanted = [...(chosen === undefined ? [] : [chosen]), ...[...points.keys()].filter(isWanted)];
  const taken: { from: number; to: number }[] = [];
  for (const index of wanted) {
    const look = index === chosen ? { weight: 900, color: readableColorOf('primary') } : { color: colors.textMuted };
    const text = layText(monthNames[points[index]!.month - 1]!, { size: 10, ...look });
    // Keeps the first and last names inside the picture; a name wider than the picture starts at
    // 0.
    const x = clamp(middle(index) - text.width / 2, 0, Math.max(0, width - text.width));
    const place = { from: x - 2, to: x + text.width + 2 };
    // Places include 2 px on either side, so names that are kept stand at least 4 px apart. The
    // first to claim a place keeps it.
    if (taken.some(({ from, to }) => place.from < to && place.to > from)) continue;
    taken.push(place);
    text.paint(drawing, { x, y: height + 4 });
  }
}

function paintSeries(
  drawing: Drawing,
  points: readonly Point[],
  axis: number,
  color: string,
  heights: readonly [from: number, to: number],
) {
  // Fill and outline use the same curve, so the line runs exactly along the edge of the area.
  const curve = smoothCurve(points);
  fillFading(drawing, areaTo(axis, curve, points), color, heights, [0.34, 0.02]);
  stroke(drawing, curve, { color: withAlpha(color, 0.9), width: 2 });
}

/**
 * Largest circle first, since each smaller one is painted over it: a pale halo, a whitish ring,
 * then the coloured core.
 */
function dot(drawing: Drawing, place: Point, color: string) {
  circle(drawing, place, 6, withAlpha(color, 0.2));
  circle(drawing, place, 3.8, '#ffffffe6');
  circle(drawing, place, 2.6, color);
}
