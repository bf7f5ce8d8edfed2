/*
 * Pins rounding to tens before an uneven end: 23 is nearer 25 than 20.
 */
import { expect, test } from 'vitest';
import { snapped } from './snapped.ts';

test.each([
  [0, 0],
  [14, 10],
  [16, 20],
  [21, 20],
  [23, 25],
  [25, 25],
])('%i of 25 stops at %i', (value, stop) => {
  expect(snapped(value, 10, 25)).toBe(stop);
});
