/*
 * Checks the axis helpers at their rounding limits and with unusable input, then the value range
 * of the price chart, including when its target is shown.
 */
import { expect, test } from 'vitest';
import { decimalsForStep, niceStep, niceTicks } from './axis-scale.ts';
import { valueRange } from './price-chart-layout.ts';

test.each([
  [0.0123, 0.01, 2],
  [0.03, 0.025, 3],
  [140, 100, 0],
  [160, 200, 0],
  [400, 500, 0],
  [800, 1000, 0],
  [Number.NaN, 1, 0],
])('a step near %s is %s, written with %s decimals', (rough, step, decimals) => {
  expect(niceStep(rough)).toBeCloseTo(step, 9);
  expect(decimalsForStep(step)).toBe(decimals);
});

// Swapped ends must give the same ticks, and equal ends a single one.
test.each([
  [1, 3, [1, 1.5, 2, 2.5, 3]],
  [3, 1, [1, 1.5, 2, 2.5, 3]],
  [10, 10, [10]],
  [0, 0, [0]],
  [Number.NEGATIVE_INFINITY, 1, []],
])('the axis from %s to %s', (from, to, ticks) => {
  expect(niceTicks(from, to).ticks).toEqual(ticks);
});

// The flat series gets 1.6 below and 2.4 above, so the room isn't symmetric.
test('a flat price has room around it, and a target far away does not squeeze the line', () => {
  expect(valueRange([1000, 1000], null)).toEqual({ low: 998.4, high: 1002.4, showsTarget: false });
  expect(valueRange([100, 200], 300).showsTarget).toBe(false);
  expect(valueRange([100, 200], 220)).toMatchObject({ low: 90.4, showsTarget: true });
});
