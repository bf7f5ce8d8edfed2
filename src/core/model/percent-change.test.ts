/*
 * Runs pairs of figures through `percentChange`, among them starts at zero and below it, and
 * compares the percentages exactly.
 */
import { expect, test } from 'vitest';
import { percentChange } from './percent-change.ts';

test.each([
  [200, 100, -50],
  [1000, 1200, 20],
  [0, 500, 100],
  [0, -50, -100],
  [0, 0, null],
  [-200, -100, 50],
  [-200, -300, -50],
  [-100, 100, 200],
])('from %d to %d', (before, now, percent) => {
  expect(percentChange(before, now)).toBe(percent);
});
