// The shares of a whole as arcs of a ring. A chosen share swells while the others fade.

import type { ReactNode } from 'react';
import { formatPercent } from '#core/model/format.ts';
import { joinedList } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { mixed, withAlpha } from '../theme/color.ts';
import type { AppColors } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { ChartArea, ticking } from './chart-area.tsx';
import { arc, blend, type Drawing, finiteOrZero, type Point, type Size, soft, stroke, turn } from './drawing.ts';
import { PaintBox } from './paint-box.tsx';
import { useDrawIn, useTween } from './tween.ts';

export interface ChartSlice {
  weight: number;
  /** "#rrggbb" */
  color: string;
  label: string;
}

export interface DonutChartProps {
  /** Clockwise from the top. */
  slices: readonly ChartSlice[];
  diameter?: number;
  thickness?: number;
  /** Stands in the hole. */
  center?: ReactNode;
  selectedIndex?: number | null;
  /** Absent: a picture that takes no touches. */
  onSelect?: (index: number | null) => void;
  /** What is divided here, for screen readers. */
  label?: string;
}

export function DonutChart(props: DonutChartProps) {
  const { slices, diameter = 132, thickness = 18, center, selectedIndex = null, onSelect, label } = props;
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const grown = useDrawIn();
  const selection = useTween(selectedIndex === null ? 0 : 1, { duration: 160, start: selectedIndex === null ? 0 : 1 });
  const arcs = arcsOf(slices);
  const total = totalOf(slices);

  const describe = (index: number) =>
    `${slices[index]!.label} ${formatPercent((finiteOrZero(slices[index]!.weight) / total) * 100, language)}`;
  const shares =
    total > 0
      ? joinedList(
          t,
          slices.map((_, index) => describe(index)),
        )
      : t('خالی', 'Empty', 'فارغ');
  const select = (index: number, by: 'press' | 'drag' | 'key') => {
    if (index < 0 && by === 'drag') return;
    const target = index < 0 || (by === 'press' && index === selectedIndex) ? null : index;
    if (target !== selectedIndex) ticking(() => onSelect?.(target))(index);
  };
  return (
    <div className="shrink-0" style={{ width: scaled(diameter) }}>
      <ChartArea
        choice={
          onSelect && total > 0
            ? {
                count: slices.length,
                selectedIndex,
                describe,
                indexAt: (point) => sliceAt(arcs, point, diameter, thickness),
                onSelect: select,
                tapsOnRelease: true,
              }
            : undefined
        }
        height={diameter}
        label={label ? `${label}: ${shares}` : shares}
      >
        <PaintBox
          height={diameter}
          paint={(drawing, size) =>
            paintDonut(drawing, size, { slices, arcs, thickness, selectedIndex, colors, grown, selection })
          }
        />
        <div className="pointer-events-none absolute inset-0 grid place-items-center text-center">{center}</div>
      </ChartArea>
    </div>
  );
}

const gap = turn / 120;

interface Arc {
  /** From the top, clockwise. */
  readonly start: number;
  readonly sweep: number;
}

const totalOf = (slices: readonly ChartSlice[]) => slices.reduce((sum, { weight }) => sum + finiteOrZero(weight), 0);

function arcsOf(slices: readonly ChartSlice[]): readonly Arc[] {
  const total = totalOf(slices);
  const available = Math.max(0, turn - gap * slices.length);
  let start = 0;
  return slices.map(({ weight }) => {
    const arc = { start, sweep: total > 0 ? (available * finiteOrZero(weight)) / total : 0 };
    start += arc.sweep + gap;
    return arc;
  });
}

/** The slice under a finger, with some tolerance on both sides of the ring; -1 beside it. */
function sliceAt(arcs: readonly Arc[], { x, y }: Point, diameter: number, thickness: number): number {
  const [right, down] = [x - diameter / 2, y - diameter / 2];
  const fromRing = Math.abs(Math.hypot(right, down) - (diameter - thickness) / 2);
  if (fromRing > thickness / 2 + 12) return -1;
  const angle = (Math.atan2(down, right) + turn * 1.25) % turn;
  const index = arcs.findIndex(({ start, sweep }) => angle <= start + sweep + gap);
  return index < 0 ? arcs.length - 1 : index;
}

interface Donut {
  slices: readonly ChartSlice[];
  arcs: readonly Arc[];
  thickness: number;
  selectedIndex: number | null;
  colors: AppColors;
  grown: number;
  /** How far the choice has changed the look. */
  selection: number;
}

function paintDonut(drawing: Drawing, { width, height }: Size, donut: Donut) {
  const { slices, arcs, thickness, selectedIndex, colors, grown, selection } = donut;
  const middle = { x: width / 2, y: height / 2 };
  const radius = (Math.min(width, height) - thickness) / 2;
  const ring = (y = middle.y) => arc({ x: middle.x, y }, radius, 0, turn);
  const corner = (reach: number) => ({ x: middle.x + reach, y: middle.y - reach });
  if (totalOf(slices) <= 0) {
    stroke(drawing, ring(), { color: colors.tagFill, width: thickness });
    return;
  }
  stroke(soft(drawing, 5), ring(middle.y + 2.5), { color: colors.shadow, width: thickness });
  stroke(drawing, ring(), { color: withAlpha(colors.tagFill, 0.55), width: thickness });

  const paintSlice = (index: number) => {
    const { start, sweep } = arcs[index]!;
    if (sweep === 0 || grown === 0) return;
    const chosen = index === selectedIndex;
    const swollen = chosen ? selection : 0;
    const alpha = chosen ? 1 : 1 - 0.62 * selection;
    const [from, reach] = [start - turn / 4, radius + 3 * swollen];
    const { color } = slices[index]!;
    const across = [corner(reach), corner(-reach)] as const;
    const light = blend(drawing, across, [
      [0, withAlpha(mixed(color, '#ffffff', 0.3), alpha)],
      [1, withAlpha(color, alpha)],
    ]);
    stroke(drawing, arc(middle, reach, from, sweep * grown), { color: light, width: thickness + 6 * swollen });
  };
  for (const index of slices.keys()) if (index !== selectedIndex) paintSlice(index);
  if (selectedIndex !== null && slices[selectedIndex]) paintSlice(selectedIndex);
}
