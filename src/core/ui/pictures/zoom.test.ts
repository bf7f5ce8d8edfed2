/*
 * Checks the arithmetic behind zooming: the point that stays put, the limits of the scale, and the
 * edges of the box. The functions are pure, so results are fed straight into the next call,
 * without a page or fingers.
 */
import { describe, expect, test } from 'vitest';
import { isZoomed, toggledAt, unzoomed, within, zoomedBy } from './zoom.ts';

const middle = { x: 200, y: 400 };

test('what is under the finger stays there', () => {
  const near = toggledAt(unzoomed, { x: 100, y: 200 });
  expect(near).toEqual({ scale: 2.5, x: -150, y: -300 });
  // The picture's point (100, 200) is drawn at 100 * 2.5 - 150.
  expect(zoomedBy(near, 1.6, { x: 100, y: 200 })).toEqual({ scale: 4, x: -300, y: -600 });
  expect(toggledAt(near, middle)).toEqual(unzoomed);
});

// The last two rows go past a limit: 4 * 1.5 would be 6, and 1.2 * 2 / 3 would be 0.8.
describe.each([
  ['twice nearer', [1.5, 1.5], 2.25],
  ['never nearer than five times', [4, 1.5], 5],
  ['back to the whole picture', [1.2, 2 / 3], 1],
] as const)('%s', (_what, factors, scale) => {
  test(`gives ${scale}`, () => {
    const zoom = factors.reduce((held, factor) => zoomedBy(held, factor, middle), unzoomed);
    expect(zoom.scale).toBeCloseTo(scale);
    expect(isZoomed(zoom)).toBe(scale > 1);
  });
});

test('a picture cannot be pushed out of its box', () => {
  const box = { width: 400, height: 800 };
  // At scale 2, y may lie between 800 * (1 - 2) = -800 and 0.
  expect(within({ scale: 2, x: 50, y: -5000 }, box)).toEqual({ scale: 2, x: 0, y: -800 });
});
