/*
 * Checks the two pure functions behind arranging the tiles: what a drop makes of the bar and the
 * order, and where an arrow key leads. Both run on plain values, without a grid on screen.
 */
import { expect, test } from 'vitest';
import { arranged, type Place, placeBeside, type Row } from './arrangement.ts';

/**
 * The bar's routes also stand in the order, as the trading cases need.
 */
const before = { bar: ['a', 'b', 'c'], order: ['a', 'b', 'c', 'd', 'e', 'f'] };

// Expected rows are written as strings and spread into letters: 'cab' stands for c, a, b.
test.each([
  ['a tile of the bar over another place there', 'c', 'bar', ['bar', 0], 'cab', 'abcdef'],
  ['a tile of the bar over all sections', 'a', 'bar', ['order', 4], 'abc', 'abcdef'],
  ['a new section over the bar', 'e', 'order', ['bar', 1], 'aec', 'abcdef'],
  ['a section of the bar, taken from below, over another there', 'a', 'order', ['bar', 2], 'cba', 'abcdef'],
  ['a section over another place below', 'f', 'order', ['order', 1], 'abc', 'afbcde'],
] as const)('%s', (_, route, from, [row, index], bar, order) => {
  expect(arranged(before, route, from, { row, index })).toEqual({ bar: [...bar], order: [...order] });
});

const place = (row: Row, index: number): Place => ({ row, index });

// With four columns, up from 9 gives 5; up from 2 gives -2 and so lands on the bar, at 1.
test.each([
  [place('order', 9), 0, -1, place('order', 5)],
  [place('order', 2), 0, -1, place('bar', 1)],
  [place('order', 0), 0, -1, place('bar', 0)],
  [place('order', 3), 1, 0, place('order', 4)],
  [place('bar', 1), -1, 0, place('bar', 0)],
  [place('bar', 1), 0, 1, place('bar', 1)],
])('an arrow key takes a tile from %o by %i and %i to %o', (from, columnStep, rowStep, to) => {
  expect(placeBeside(from, columnStep, rowStep)).toEqual(to);
});
