// Interest rates that nobody states, found by trying.

/**
 * The rate at which a value that rises with the rate reaches 0. Null when it lies below the lowest one, or so high that
 * it means nothing.
 */
export function rateAtZero(valueAt: (rate: number) => number, lowest: number): number | null {
  if (valueAt(lowest) >= 0) return null;
  let low = lowest;
  let high = 1;
  for (; valueAt(high) < 0; high *= 2) {
    if (high > 10_000) return null;
    low = high;
  }
  for (let step = 0; step < 200; step++) {
    const middle = (low + high) / 2;
    if (valueAt(middle) < 0) low = middle;
    else high = middle;
  }
  return (low + high) / 2;
}

/** What a yearly rate that is charged month by month comes to in a year. In percent. */
export const effectiveYearlyRate = (percent: number): number => ((1 + percent / 1200) ** 12 - 1) * 100;
