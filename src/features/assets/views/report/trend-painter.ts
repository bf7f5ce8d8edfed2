// Paints what everything was worth period by period: its value and what was paid for it as two lines, and below them a
// bar for what each period gained or lost.
import {
  circle,
  clamp,
  type Drawing,
  fill,
  finiteOrZero,
  layText,
  line,
  type Point,
  polyline,
  rangeOf,
  roundedRect,
  type Size,
  soft,
  stroke,
} from '#core/ui/charts/drawing.ts';
import { withAlpha } from '#core/ui/theme/color.ts';
import type { AppColors } from '#core/ui/theme/palette.ts';

/**
 * The order here is also the order of the rows in the tooltip, which filters this list.
 * TrendSeries is derived from it, so a new name makes colorOfSeries fail to compile until it has a
 * colour.
 */
export const trendSeries = ['value', 'invested', 'profit'] as const;
export type TrendSeries = (typeof trendSeries)[number];

/**
 * One period. The amounts are plain numbers and get their texts only through write in Trend.
 */
export interface TrendPoint {
  readonly label: string;
  readonly value: number;
  readonly invested: number;
  /** Gained or lost in the period. */
  readonly profit: number;
}

/**
 * Everything the three painters need for one picture. Two points are the least because layOut
 * divides by points.length - 1; a single one would give 0 / 0 as its x.
 */
export interface Trend {
  /** The oldest first, two at least. */
  readonly points: readonly TrendPoint[];
  readonly shown: ReadonlySet<TrendSeries>;
  /**
   * Null while no period is chosen; otherwise it has to be a valid index into points, since
   * paintTrendChoice reads that point without a check.
   */
  readonly selectedIndex: number | null;
  /** Finished texts; they give nothing away while amounts are hidden. */
  readonly write: (rials: number, signed?: boolean) => string;
  readonly colors: AppColors;
}

/**
 * Profit gets the colour of a gain here; the bars and the tooltip switch to danger themselves for
 * a loss.
 */
export const colorOfSeries = (colors: AppColors, series: TrendSeries): string =>
  ({ value: colors.primary, invested: colors.textSecondary, profit: colors.success })[series];

const side = 16;
/**
 * Leaves room above the highest grid line for the text of the largest amount, which is painted at
 * y 10.
 */
const top = 26;

/**
 * Where things stand for one size and one trend. Each painter works it out anew, so grid, lines
 * and mark agree as long as they get the same size and trend.
 */
interface Layout {
  readonly xOf: (index: number) => number;
  readonly bottom: number;
  /** Undefined while no line is shown. */
  readonly lines: { readonly min: number; readonly max: number; readonly yOf: (amount: number) => number } | undefined;
}

function layOut({ points, shown }: Trend, { width, height }: Size): Layout {
  // With bars the lines end at 0.7 of the height and the bars begin at 0.76. At a height of 200
  // that is 140 and 152; without bars the lines reach down to 186.
  const bottom = shown.has('profit') ? 0.7 * height : height - 14;
  // Only the shown series count, so hiding one lets the other use the full height.
  const amounts = points.flatMap(({ value, invested }) => [
    ...(shown.has('value') ? [value] : []),
    ...(shown.has('invested') ? [invested] : []),
  ]);
  const { min, max, range } = rangeOf(amounts);
  // y grows downwards, hence the 1 - …: min lands on bottom and min + range on top. With min 100,
  // range 200 and bottom 126, an amount of 150 gives 26 + 0.75 * 100 = 101.
  const yOf = (amount: number) => top + (1 - (finiteOrZero(amount) - min) / range) * (bottom - top);
  return {
    xOf: (index) => side + (index * (width - 2 * side)) / (points.length - 1),
    bottom,
    lines: amounts.length > 0 ? { min, max, yOf } : undefined,
  };
}

/** The grid with the largest and the smallest amount; nothing that comes into sight bit by bit. */
export function paintTrendGrid(drawing: Drawing, size: Size, trend: Trend) {
  const { bottom, lines } = layOut(trend, size);
  if (!lines) return;
  const { colors, write } = trend;
  for (const y of [top, (top + bottom) / 2, bottom]) {
    line(drawing, { x: side, y }, { x: size.width - side, y }, { color: colors.divider, dash: [4, 4] });
  }
  const style = { size: 10.5, color: colors.textMuted };
  layText(write(lines.max), style).paint(drawing, { x: side, y: 10 });
  layText(write(lines.min), style).paint(drawing, { x: side, y: bottom + 3 });
}

export function paintTrendSeries(drawing: Drawing, size: Size, trend: Trend) {
  const { points, shown, colors } = trend;
  const { xOf, lines } = layOut(trend, size);
  if (lines) {
    // Both curves are worked out even if one is hidden. A hidden one may run outside the area, as
    // its amounts had no part in min and max, but it is never painted.
    const curveOf = (series: 'value' | 'invested'): readonly Point[] =>
      points.map((point, index) => ({ x: xOf(index), y: lines.yOf(point[series]) }));
    const [values, costs] = [curveOf('value'), curveOf('invested')];
    // The band comes first so that both lines lie on top of it, and the value goes over the dashed
    // cost.
    if (shown.has('value') && shown.has('invested')) paintBand(drawing, values, costs, colors);
    if (shown.has('invested'))
      stroke(drawing, polyline(costs), { color: colors.textSecondary, width: 1.6, dash: [5, 4] });
    if (shown.has('value')) stroke(drawing, polyline(values), { color: colors.primary, width: 2.5 });
  }
  if (shown.has('profit')) paintBars(drawing, size, trend, xOf);
}

/** Green where everything is worth more than it cost. */
function paintBand(drawing: Drawing, values: readonly Point[], costs: readonly Point[], colors: AppColors) {
  // One four-sided piece for each pair of neighbouring periods, so the colour can change from one
  // to the next.
  for (let index = 1; index < values.length; index++) {
    // The corners go along the values and back along the costs; in another order the outline would
    // cross itself.
    const [a, b, c, d] = [values[index - 1]!, values[index]!, costs[index]!, costs[index - 1]!];
    // A smaller y is higher up, so a gain has the smaller sum. Values at 40 and 60 against costs
    // at 50 and 55 give 100 <= 105, a gain. Where the lines cross, the whole piece takes the
    // colour of the average.
    const isGain = a.y + b.y <= c.y + d.y;
    fill(drawing, `${polyline([a, b, c, d])}Z`, withAlpha(isGain ? colors.success : colors.danger, 0.1));
  }
}

function paintBars(drawing: Drawing, { width, height }: Size, trend: Trend, xOf: Layout['xOf']) {
  const { points, selectedIndex, colors } = trend;
  // At a height of 200 the bars have 152 to 192, so zero lies at 172 and each direction has 20.
  const [from, to] = [0.76 * height, height - 8];
  const reach = (to - from) / 2;
  const zero = from + reach;
  line(drawing, { x: side, y: zero }, { x: width - side, y: zero }, { color: colors.divider });
  const profits = points.map(({ profit }) => finiteOrZero(profit));
  const most = Math.max(...profits.map(Math.abs));
  // A little over half the distance between two periods: a step of 5 gives 2.75, while a step of
  // 30 would give 16.5 and is held at 14.
  const thickness = clamp((xOf(1) - xOf(0)) * 0.55, 2, 14);
  for (const [index, profit] of profits.entries()) {
    // Also keeps the division below from being 0 / 0 when no period gained or lost anything.
    if (profit === 0) continue;
    // The root lets small ones be seen beside a large one.
    const length = clamp(Math.sqrt(Math.abs(profit) / most) * reach, 1.5, reach);
    // The box is given by its upper edge, so a gain starts above zero and a loss at zero. With a
    // reach of 20, a profit of 25 beside a largest of 100 is 10 long, not 5.
    const box = {
      x: xOf(index) - thickness / 2,
      y: profit > 0 ? zero - length : zero,
      width: thickness,
      height: length,
    };
    const isFaint = selectedIndex !== null && selectedIndex !== index;
    const color = profit > 0 ? colors.success : colors.danger;
    fill(drawing, roundedRect(box, 2), isFaint ? withAlpha(color, 0.35) : color);
  }
}

/** The chosen period, or the mark at the end of the line. */
export function paintTrendChoice(drawing: Drawing, size: Size, trend: Trend) {
  const { points, shown, selectedIndex, colors } = trend;
  const { xOf, lines } = layOut(trend, size);
  // Without a choice the mark stands on the latest period, as the oldest comes first.
  const index = selectedIndex ?? points.length - 1;
  const point = points[index]!;
  const x = xOf(index);
  if (selectedIndex !== null) {
    const guide = { color: withAlpha(colors.primary, 0.45), dash: [4, 4] } as const;
    line(drawing, { x, y: top }, { x, y: size.height - 8 }, guide);
  }
  // The mark sits on the value, or on what was invested if the value is hidden, but then only for
  // a chosen period. With nothing but bars there is no line to put it on.
  if (lines && (shown.has('value') || selectedIndex !== null)) {
    const at = { x, y: lines.yOf(shown.has('value') ? point.value : point.invested) };
    // The wider circle in the surface colour goes first and leaves a ring that lifts the dot off
    // the line.
    circle(drawing, at, 5.75, colors.surface);
    circle(drawing, at, 3.25, colors.primary);
  }
  if (selectedIndex !== null) paintTooltip(drawing, size, trend, point, x);
}

/**
 * The texts are laid out first because the box takes its size from them; only then is anything
 * painted.
 */
function paintTooltip(drawing: Drawing, size: Size, { shown, write, colors }: Trend, point: TrendPoint, x: number) {
  const title = layText(point.label, { size: 10.5, weight: 700, color: colors.textSecondary });
  const rows = trendSeries
    .filter((series) => shown.has(series))
    .map((series) => ({
      color: series === 'profit' && point.profit < 0 ? colors.danger : colorOfSeries(colors, series),
      text: layText(write(point[series], series === 'profit'), { size: 11.5, weight: 700, color: colors.text }),
    }));
  // A row's text starts 12 further right than the title to make room for its dot, and 20 is the
  // padding of both sides. A title of 60 and a row of 80 give 92 + 20 = 112.
  const width = Math.max(title.width, ...rows.map(({ text }) => text.width + 12)) + 20;
  const height = title.height + 14 + rows.reduce((sum, { text }) => sum + text.height + 3, 0);
  // Centred on the period but kept 4 from the edges: in a width of 300, a box of 112 at x 290
  // moves from 234 to 184. The inner maximum keeps the upper bound from falling below 4 when the
  // box is wider than the drawing.
  const left = clamp(x - width / 2, 4, Math.max(size.width - width - 4, 4));
  const shape = roundedRect({ x: left, y: 4, width, height }, 10);
  fill(soft(drawing, 5), shape, colors.surface);
  fill(drawing, shape, withAlpha(colors.surface, 0.94));
  stroke(drawing, shape, { color: colors.border });
  title.paint(drawing, { x: left + 10, y: 11 });
  // Starts below the title and moves down by each row's height plus 3, the same sum that height
  // was made of.
  let y = 11 + title.height + 3;
  for (const { color, text } of rows) {
    circle(drawing, { x: left + 13.5, y: y + text.height / 2 }, 3.5, color);
    text.paint(drawing, { x: left + 22, y });
    y += text.height + 3;
  }
}
