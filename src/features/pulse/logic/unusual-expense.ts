// Whether an expense is so far above what a household usually pays that it should hear of it.

const fewestKnown = 30;

/** The value below which a part of the sorted numbers lies. */
function quantileOf(sorted: readonly number[], part: number): number {
  const place = part * (sorted.length - 1);
  const below = Math.floor(place);
  const [low, high] = [sorted[below]!, sorted[Math.ceil(place)]!];
  return low + (high - low) * (place - below);
}

/** @param history the expenses of the 90 days before it */
export function isUnusual(amount: number, history: readonly number[]): boolean {
  const sorted = history.filter((known) => known > 0).toSorted((a, b) => a - b);
  if (sorted.length < fewestKnown) return false;
  return amount >= quantileOf(sorted, 0.95) && amount >= 5 * quantileOf(sorted, 0.5);
}
