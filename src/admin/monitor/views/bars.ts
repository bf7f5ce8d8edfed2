// Bars of which only some have room for a name.

import { sparseLabels } from '#core/ui/charts/axis-labels.tsx';
import type { BarPoint } from '#core/ui/charts/bar-chart.tsx';
import { barText, type Writing } from '../logic/texts.ts';

/**
 * Turns a series into chart bars, with `heightOf` choosing the height. Labels are thinned over the
 * whole series and matched back by index, so they must stay in step with the points.
 */
export function sparseBars<T extends { readonly label: string }>(
  series: readonly T[],
  heightOf: (point: T) => number,
  writing: Writing,
): readonly BarPoint[] {
  const labels = sparseLabels(
    series.map(({ label }) => barText(label, writing)),
    null,
  );
  return series.map((point, index) => ({ value: heightOf(point), label: labels[index]!.text }));
}
