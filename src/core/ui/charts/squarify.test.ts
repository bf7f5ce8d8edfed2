/*
 * Checks squarify on areas that exactly fill a place of 6 by 4, and on a place without width. The
 * parts are compared by their corners, rounded to three digits, in the order of the areas.
 */
import { expect, test } from 'vitest';
import { squarify } from './squarify.ts';

test('parts keep their areas and stay as square as they can', () => {
  const parts = squarify([6, 6, 4, 3, 2, 2, 1], { width: 6, height: 4 });
  const corners = parts.map(({ x, y, width, height }) => [x, y, x + width, y + height].map((v) => +v.toFixed(3)));
  expect(corners).toEqual([
    [0, 0, 3, 2],
    [0, 2, 3, 4],
    [3, 0, 4.714, 2.333],
    [4.714, 0, 6, 2.333],
    [3, 2.333, 4.2, 4],
    [4.2, 2.333, 5.4, 4],
    [5.4, 2.333, 6, 4],
  ]);
});

test('a place without room gives empty parts, never negative ones', () => {
  const empty = { x: 0, y: 0, width: 0, height: 0 };
  expect(squarify([1, 2], { width: 0, height: 4 })).toEqual([empty, empty]);
});
