/** What became of a figure, in percent of its size before. From nothing it is a whole one up or down; null when both are 0. */
export function percentChange(before: number, now: number): number | null {
  if (before === 0) return now === 0 ? null : 100 * Math.sign(now);
  return ((now - before) / Math.abs(before)) * 100;
}
