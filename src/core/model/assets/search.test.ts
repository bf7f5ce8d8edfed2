/*
 * Checks against one made-up coin which queries find it, and how an amount of 2.5 reads under
 * different units, decimals and languages.
 */
import { expect, test } from 'vitest';
import { quantityText } from './quantity.ts';
import { assetSearch } from './search.ts';
import { pricedAt } from './testing.ts';

const coin = pricedAt(1, { name: 'سکه امامی', symbol: 'EMAMI', category: 'tala', unit: 'coin' });

test.each([
  ['سكة', true],
  ['  emami ', true],
  ['طلا', true],
  ['سکه‌امامی', true],
  ['', true],
  ['ارز', false],
])('a coin is found by "%s": %s', (query, isFound) => {
  expect(assetSearch(query, 'fa')(coin)).toBe(isFound);
});

// With no decimals 2.5 reads as 3; an empty unit leaves the bare number.
test.each([
  [{ unit: 'gram', decimals: 3 }, 'fa', '۲٫۵ گرم'],
  [{ unit: ' Gram ', decimals: 1 }, 'en', '2.5 grams'],
  [{ unit: 'ریال', decimals: 0 }, 'en', '3 ریال'],
  [{ unit: '', decimals: 2 }, 'ar', '٢٫٥'],
] as const)('2.5 counted in %o reads in %s: %s', (counted, language, text) => {
  expect(quantityText(2.5, counted, language)).toBe(text);
});
