/*
 * Checks that a clue in the name, in Arabic or Persian letters, outweighs having a card, which
 * decides only where no clue fits.
 */
import { expect, test } from 'vitest';
import { guessAccountType } from './account-type.ts';

test.each([
  ['Cash', false, 'cash'],
  ['كيف پول', true, 'cash'],
  ['صندوق کارت', true, 'cash'],
  ['بن کارت', true, 'credit'],
  ['پس‌انداز بچه‌ها', true, 'deposit'],
  ['پسانداز', false, 'deposit'],
  ['حساب', true, 'card'],
  ['حساب', false, undefined],
  ['حساب جاری', false, 'card'],
])('%s, with a card: %s, is %s', (name, hasCard, type) => {
  expect(guessAccountType(name, hasCard)).toBe(type);
});
