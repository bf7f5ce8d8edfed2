// How long calls took, counted by fixed steps: from these the median and the slow end follow for any stretch of days, which
// no average of averages gives.

/** In milliseconds; one more step holds what took longer than the last. */
export const boundsMs = [5, 10, 25, 50, 100, 250, 500, 1000, 2500, 5000, 10_000] as const;

/** How many calls ended in each step. */
export type Spread = readonly number[];

export const emptySpread = (): number[] => Array.from({ length: boundsMs.length + 1 }, () => 0);

export function stepOf(ms: number): number {
  const step = boundsMs.findIndex((bound) => ms <= bound);
  return step < 0 ? boundsMs.length : step;
}

/**
 * The time within which this share of the calls was answered, as if those of a step were spread evenly over it.
 * @param slowest the longest that any of them took
 */
export function timeWithin(spread: Spread, share: number, slowest: number): number {
  const wanted = share * spread.reduce((sum, calls) => sum + calls, 0);
  if (wanted === 0) return 0;
  let before = 0;
  for (const [step, calls] of spread.entries()) {
    if (calls > 0 && before + calls >= wanted) {
      const from = boundsMs[step - 1] ?? 0;
      const until = Math.max(Math.min(boundsMs[step] ?? slowest, slowest), from);
      return from + ((until - from) * (wanted - before)) / calls;
    }
    before += calls;
  }
  return slowest;
}

/** The same of single calls, exactly. */
export function timeAmong(times: readonly number[], share: number): number {
  const sorted = times.toSorted((a, b) => a - b);
  return sorted[Math.max(Math.ceil(share * sorted.length) - 1, 0)] ?? 0;
}
