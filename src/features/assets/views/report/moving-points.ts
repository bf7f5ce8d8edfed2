// The way from the periods that a chart showed to those that it shall show now.
import { useState } from 'react';
import { useTween } from '#core/ui/charts/tween.ts';
import type { TrendPoint } from './trend-painter.ts';

/** The same curve in another number of points. */
const stretched = (points: readonly TrendPoint[], count: number): readonly TrendPoint[] =>
  Array.from({ length: count }, (_, index) => points[Math.round((index / (count - 1)) * (points.length - 1))]!);

function between(from: readonly TrendPoint[], to: readonly TrendPoint[], part: number): readonly TrendPoint[] {
  const start = stretched(from, to.length);
  return to.map((point, index) => {
    const along = (sum: 'value' | 'invested' | 'profit') =>
      start[index]![sum] + (point[sum] - start[index]![sum]) * part;
    return { ...point, value: along('value'), invested: along('invested'), profit: along('profit') };
  });
}

/**
 * The points as they are to be drawn at this moment.
 * @param points two at least
 */
export function useMovingPoints(points: readonly TrendPoint[]): readonly TrendPoint[] {
  const [first, last] = [points[0]!, points.at(-1)!];
  const series = [points.length, first.label, last.label, last.value].join(' ');
  const [shown, setShown] = useState({ series, points, before: points });
  if (shown.series !== series) setShown({ series, points, before: shown.points });
  const part = useTween(1, { restart: series });
  return part < 1 ? between(shown.before, points, part) : points;
}
