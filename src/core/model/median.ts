/** The value in the middle; 0 where there is none. */
export function medianOf(numbers: readonly number[]): number {
  if (numbers.length === 0) return 0;
  // Numbers alone are sorted many times faster than a list that may hold anything.
  const sorted = Float64Array.from(numbers).sort();
  const middle = sorted.length >> 1;
  return sorted.length % 2 === 1 ? sorted[middle]! : (sorted[middle - 1]! + sorted[middle]!) / 2;
}
