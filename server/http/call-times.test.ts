import { expect, test } from 'vitest';
import { emptySpread, stepOf, timeWithin } from './call-times.ts';

/** Many quick ones, some that took a while, and a few that nobody would wait for. */
const times = [
  ...Array.from({ length: 900 }, (_, index) => 5 + (index % 45)),
  ...Array.from({ length: 80 }, (_, index) => 100 + 5 * (index % 80)),
  ...Array.from({ length: 20 }, (_, index) => 3000 + 600 * index),
];

test('the slow end of calls that were only counted is that of the calls themselves', () => {
  const spread = emptySpread();
  for (const ms of times) spread[stepOf(ms)]!++;
  const sorted = times.toSorted((a, b) => a - b);
  for (const share of [0.5, 0.95, 0.99, 1]) {
    const exact = sorted[Math.ceil(share * sorted.length) - 1]!;
    const told = timeWithin(spread, share, sorted.at(-1)!);
    // Off by no more than the step in which it lies.
    expect(stepOf(told), `${share}: ${told} for ${exact}`).toBe(stepOf(exact));
  }
  expect(timeWithin(emptySpread(), 0.95, 0)).toBe(0);
  expect(timeWithin([1], 0.95, 3)).toBeLessThanOrEqual(3);
});
