/*
 * Runs `findIcons` on the real groups and compares the joined keys, so their order in the groups
 * counts as well.
 */
import { expect, test } from 'vitest';
import { findIcons } from './icon-picker-sheet.tsx';

test.each([
  [' WIFI ', 'wifi'],
  ['car', 'cart-shopping carrot car credit-card sim-card'],
  ['قهوه', 'coffee'],
  ['ماشین', 'car calculator'],
  ['لپ‌تاپ', 'laptop'],
  ['چای', ''],
])('"%s" finds %s', (query, keys) => {
  expect(
    findIcons(query)
      .flatMap((group) => Object.keys(group.icons))
      .join(' '),
  ).toBe(keys);
});
