// Where everything of a price chart lies: the plot, its points, the labels beside and below it.

import type { AppColors } from '../theme/palette.ts';
import { niceTicks } from './axis-scale.ts';
import { type LaidText, layText, type Point, rangeOf, type Size } from './drawing.ts';

export interface PricePoint {
  readonly value: number;
  readonly date: Date;
}

/** Writes values for an axis whose largest value and step are given, and names the unit if that needs a word. */
export type ScaleFormatter = (
  largest: number,
  step: number,
) => readonly [format: (value: number) => string, unit?: string | null];

export interface PriceChart {
  /** Oldest first, two at least. */
  points: readonly PricePoint[];
  scaleFormatter: ScaleFormatter;
  axisDateLabel: (date: Date) => string;
  /** A value to compare with, drawn when it lies near the others. */
  target?: number | null;
  targetCaption?: string | null;
}

export interface PriceChartLayout {
  plot: { top: number; right: number; bottom: number };
  points: readonly Point[];
  valueLabels: readonly { text: LaidText; y: number }[];
  dateLabels: readonly { text: LaidText; x: number }[];
  target?: { y: number; value: LaidText; caption: LaidText | undefined };
  lastValue: LaidText;
  unit: LaidText | undefined;
  /** Finer than on the axis, for badges. */
  formatValue: (value: number) => string;
  badgeHeight: number;
}

const top = 12;
const below = 24;

export function layoutPriceChart(chart: PriceChart, colors: AppColors, { width, height }: Size): PriceChartLayout {
  const { points, scaleFormatter, axisDateLabel, target, targetCaption } = chart;
  const axisStyle = { size: 10.5, weight: 500, color: colors.textMuted };
  const badgeStyle = { size: 10.5, weight: 800, color: colors.text };
  const { low, high, showsTarget } = valueRange(
    points.map((point) => point.value),
    target,
  );
  const { step, ticks } = niceTicks(low, high);
  const largest = Math.max(Math.abs(low), Math.abs(high));
  const [formatTick, unitWord] = scaleFormatter(largest, step);
  const [formatValue] = scaleFormatter(largest, step / 100);

  const tickTexts = ticks.map((tick) => layText(formatTick(tick), axisStyle));
  const unit = unitWord ? layText(unitWord, axisStyle) : undefined;
  const lastValue = layText(formatValue(points.at(-1)!.value), badgeStyle);
  const targetValue = showsTarget ? layText(formatValue(target!), badgeStyle) : undefined;
  const gutter = Math.max(
    ...tickTexts.map((text) => text.width + 6),
    lastValue.width + 12,
    (unit?.width ?? 0) + 6,
    (targetValue?.width ?? 0) + 12,
  );

  const plot = { top, right: width - Math.min(gutter + 4, width * 0.34), bottom: height - below };
  const heightOf = (value: number) => plot.bottom - ((value - low) / (high - low)) * (plot.bottom - top);
  const places = points.map(({ value }, index) => ({
    x: (index * plot.right) / (points.length - 1),
    y: heightOf(value),
  }));
  return {
    plot,
    points: places,
    valueLabels: tickTexts.map((text, index) => ({ text, y: heightOf(ticks[index]!) })),
    dateLabels: dateLabels(places, plot.right, (index) => layText(axisDateLabel(points[index]!.date), axisStyle)),
    target: targetValue && {
      y: heightOf(target!),
      value: targetValue,
      caption: targetCaption
        ? layText(targetCaption, { size: 10, weight: 700, color: colors.textSecondary })
        : undefined,
    },
    lastValue,
    unit,
    formatValue,
    badgeHeight: lastValue.height + 7,
  };
}

/** The values with more air above than below; a target no farther than a quarter of their range is taken in. */
export function valueRange(values: readonly number[], target: number | null | undefined) {
  let { min: low, max: high } = rangeOf(values);
  const rangeOr = (share: number) => (high - low < 1e-12 ? Math.max(Math.abs(high) * share, 1e-9) : high - low);
  const reach = rangeOr(0.1) / 4;
  const showsTarget = target != null && target >= low - reach && target <= high + reach;
  if (showsTarget) [low, high] = [Math.min(low, target), Math.max(high, target)];
  const range = rangeOr(0.02);
  return { low: low - 0.08 * range, high: high + 0.12 * range, showsTarget };
}

/** Three or four dates across the plot, without those that would touch. */
function dateLabels(points: readonly Point[], right: number, textOf: (index: number) => LaidText) {
  const count = right < 260 ? 3 : 4;
  const labels: { text: LaidText; x: number }[] = [];
  for (let place = 0; place < count; place++) {
    const index = Math.round((place * (points.length - 1)) / (count - 1));
    const text = textOf(index);
    const { x } = points[index]!;
    const left = place === 0 ? x : place === count - 1 ? x - text.width - 8 : x - text.width / 2;
    const previous = labels.at(-1);
    if (!previous || left >= previous.x + previous.text.width + 8) labels.push({ text, x: left });
  }
  return labels;
}
