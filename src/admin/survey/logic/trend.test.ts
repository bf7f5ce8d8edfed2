/*
 * Pins how averageOver weights days and when it has no average.
 */
import { expect, test } from 'vitest';
import { averageOver } from './trend.ts';

test('a day counts as often as people answered on it, and not at all without an average', () => {
  const days = [
    { tedad: 3, miangin: 5 },
    { tedad: 1, miangin: 1 },
    { tedad: 2, miangin: null },
  ];
  // (5 × 3 + 1 × 1) / (3 + 1) = 4; unweighted it would be 3.
  expect(averageOver(days)).toBe(4);
  expect(averageOver(days.slice(2))).toBeNull();
  expect(averageOver([{ tedad: 0, miangin: 0 }])).toBeNull();
});
