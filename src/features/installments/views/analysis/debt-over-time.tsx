// How a debt went down on paper and in a unit of value: what lies between the two lines is the part of inflation.
import { useState } from 'react';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateLong, formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ChartArea, pointAt, whenChanged } from '#core/ui/charts/chart-area.tsx';
import { circle, type Drawing, fill, line, type Point, polyline, type Size, stroke } from '#core/ui/charts/drawing.ts';
import { PaintBox } from '#core/ui/charts/paint-box.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { withAlpha } from '#core/ui/theme/color.ts';
import type { AppColors } from '#core/ui/theme/palette.ts';
import type { DebtTrajectoryPoint } from '../../logic/unit-figures.ts';
import { laterStartText, unitName } from '../../logic/units.ts';
import type { MeasuredPlan } from '../../store/units.ts';

/**
 * Draws the course of a debt as two lines, the share left on paper and the share left in a unit of
 * value, with a tinted area between them. The component owns the chosen index: the chart area sets
 * it, and the date, the legend and the overlay follow it, falling back to the newest point. Both
 * painters take their places from the same helper, so the marks of the choice land exactly on the
 * lines painted beneath. The closing sentence and the tint depend on the newest point alone.
 */
const height = 150;

export interface DebtOverTimeProps {
  measured: MeasuredPlan;
  /** The oldest first. */
  points: readonly DebtTrajectoryPoint[];
}

export function DebtOverTime({ measured: { unit, measure }, points }: DebtOverTimeProps) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const [selected, setSelected] = useState<number | null>(null);
  // Needs at least one point here, and the even spacing along the chart needs two.
  const last = points.at(-1)!;
  // The null check lets index 0 count as a choice. An index beyond the end, as after the list got
  // shorter, gives undefined and falls back to the last point. The result is an element of the
  // list itself, which is why the overlay can find its index again by identity.
  const shown = (selected !== null && points[selected]) || last;
  // Equal shares count as not heavier. The whole area gets one tint from this, even where the
  // lines cross earlier.
  const isHeavier = last.unitShare > last.moneyShare;
  const name = unitName(t, unit);
  const paperText = t('مبلغ روی کاغذ', 'Amount on paper', 'المبلغ على الورق');
  const inUnitText = t(`به حساب ${name}`, `Measured in ${name}`, `بمقياس ${name}`);
  // Shares are fractions of the whole debt, so 0.4 reads as 40 percent left, and a debt that grew
  // in the unit reads above 100.
  const left = (share: number) => {
    const percent = formatPercent(share * 100, language);
    return t(`${percent} مانده`, `${percent} left`, `متبقٍّ ${percent}`);
  };
  // Serves both the label of the whole chart, with the last index, and the single choices, so the
  // index must lie within the list.
  const describe = (index: number) => {
    const { date, unitShare, moneyShare } = points[index]!;
    return `${formatJalaliDateLong(date, language)}: ${inUnitText} ${left(unitShare)}, ${paperText} ${left(moneyShare)}`;
  };
  const title = t('بدهی‌ات در گذر زمان', 'Your debt over time', 'دينك مع مرور الوقت');
  const start = laterStartText(measure, language);
  // The shift halves and rounds down: six points give indexes 0, 2 and 5. A short span can give
  // the same month twice, so the set at rendering drops repeats, which also keeps the keys unique.
  const months = [points[0]!, points[(points.length - 1) >> 1]!, last].map(({ date }) =>
    formatJalaliMonthYear(yearMonthOf(date), language),
  );
  return (
    <section className="flex flex-col gap-8">
      <PartHeading>{title}</PartHeading>
      <p className="text-caption text-text-secondary">{formatJalaliDateLong(shown.date, language)}</p>
      <ul className="flex flex-wrap gap-x-16 gap-y-4 text-caption">
        <Line color={colors.gold} label={inUnitText} value={left(shown.unitShare)} />
        <Line color={colors.textMuted} label={paperText} value={left(shown.moneyShare)} />
      </ul>
      <ChartArea
        choice={{
          count: points.length,
          selectedIndex: selected,
          describe,
          indexAt: pointAt(points.length),
          onSelect: whenChanged(selected, setSelected),
        }}
        height={height}
        label={`${title}, ${describe(points.length - 1)}`}
      >
        <PaintBox
          drawIn={unit}
          height={height}
          paint={(drawing, size) => paintLines(drawing, size, { points, colors, isHeavier })}
        />
        <PaintBox
          height={height}
          overlay
          paint={(drawing, size) => paintChoice(drawing, size, { points, colors, index: points.indexOf(shown) })}
        />
      </ChartArea>
      <p aria-hidden="true" className="flex justify-between text-label-small text-text-muted" dir="ltr">
        {[...new Set(months)].map((month) => (
          <span key={month}>{month}</span>
        ))}
      </p>
      <p className="text-caption text-text-secondary">
        {isHeavier
          ? t(
              `خط ${name} بالای خط خاکستری رفته؛ یعنی به حساب ${name} بدهی‌ات سنگین‌تر شده.`,
              `The ${name} line is above the grey one, so measured in ${name} your debt got heavier.`,
              `خط ${name} فوق الخط الرمادي، أي أن دينك بمقياس ${name} صار أثقل.`,
            )
          : t(
              `خط‌چین بالا کل بدهی در ${start ?? 'روز وام'} است. هرچه خط ${name} پایین‌تر از خط خاکستری باشد، تورم سهم بیشتری از بدهی‌ات را صاف کرده.`,
              `The dashed line is your whole debt on ${start ?? 'loan day'}. The further the ${name} line sits below the grey one, the more of your debt inflation has paid off.`,
              `الخط المتقطع هو كامل دينك في ${start ?? 'يوم القرض'}. كلما انخفض خط ${name} عن الخط الرمادي، سدّد التضخم جزءًا أكبر من دينك.`,
            )}
      </p>
    </section>
  );
}

const Line = ({ color, label, value }: { color: string; label: string; value: string }) => (
  <li className="flex items-center gap-6">
    <span className="h-4 w-18 rounded-full" style={{ background: color }} />
    {label}: <span className="font-bold">{value}</span>
  </li>
);

interface Lines {
  points: readonly DebtTrajectoryPoint[];
  colors: AppColors;
}

/**
 * Room above and below the lines. The largest mark has a radius of 5.5, so it stays whole even at
 * the highest or lowest place.
 */
const margin = 8;

function placesIn({ width, height }: Size, points: readonly DebtTrajectoryPoint[]) {
  // Never below 1, so the dashed line of the whole debt stays in view; a share of 1.25 raises the
  // scale for both lines together.
  const top = Math.max(1, ...points.flatMap(({ moneyShare, unitShare }) => [moneyShare, unitShare]));
  // Canvas heights grow downwards, hence the inversion. At a height of 150 and a top of 1.25,
  // share 1.25 lies at 8, share 1 at 34.8 and share 0 at 142.
  const heightOf = (share: number) => margin + (1 - share / top) * (height - 2 * margin);
  // Spaces points evenly by index, not by date: five points over a width of 200 stand at 0, 50,
  // 100, 150 and 200.
  const along = (shareOf: (point: DebtTrajectoryPoint) => number) =>
    points.map((point, index) => ({ x: (index * width) / (points.length - 1), y: heightOf(shareOf(point)) }));
  return { heightOf, paper: along(({ moneyShare }) => moneyShare), inUnit: along(({ unitShare }) => unitShare) };
}

/**
 * Later strokes cover earlier ones, so the levels and the tint come first and the unit's line ends
 * on top.
 */
function paintLines(drawing: Drawing, size: Size, { points, colors, isHeavier }: Lines & { isHeavier: boolean }) {
  const { heightOf, paper, inUnit } = placesIn(size, points);
  const level = (share: number) => [0, size.width].map((x) => ({ x, y: heightOf(share) })) as [Point, Point];
  line(drawing, ...level(1), { color: colors.outline, dash: [4, 4] });
  line(drawing, ...level(0), { color: colors.outline });
  // Runs along the paper line and back along the other, then closes. Without the reversal the
  // outline would cross itself. The reversal makes a copy, so the stroke below still gets its
  // points in order.
  const between = `${polyline([...paper, ...inUnit.toReversed()])}Z`;
  fill(drawing, between, withAlpha(isHeavier ? colors.danger : colors.success, 0.18));
  stroke(drawing, polyline(paper), { color: colors.textMuted, width: 2 });
  stroke(drawing, polyline(inUnit), { color: colors.gold, width: 3 });
}

function paintChoice(drawing: Drawing, size: Size, { points, colors, index }: Lines & { index: number }) {
  const { paper, inUnit } = placesIn(size, points);
  const { x } = paper[index]!;
  // The last point gets marks but no guide line, so the chart stays plain while nothing is chosen.
  if (index < points.length - 1) {
    line(drawing, { x, y: margin }, { x, y: size.height - margin }, { color: colors.gold, dash: [4, 4] });
  }
  for (const [place, color] of [
    [paper[index]!, colors.textMuted],
    [inUnit[index]!, colors.gold],
  ] as const) {
    // The wider disc in the surface colour leaves a ring of 1.5 around the mark, which sets it off
    // from the line.
    circle(drawing, place, 5.5, colors.surface);
    circle(drawing, place, 4, color);
  }
}
