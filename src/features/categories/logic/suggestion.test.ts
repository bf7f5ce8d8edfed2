/*
 * Feeds single suggestions and malformed answers to readSuggestions, which drops what fails its
 * checks instead of throwing, so the length of the result tells whether a suggestion was accepted.
 */
import { expect, test } from 'vitest';
import { readSuggestions } from './suggestion.ts';

const move = { kind: 'move', categoryId: 'food', keyword: 'نان', targetCategoryId: 'bread', txIds: ['t1'] };
const subcategory = { kind: 'subcategory', categoryId: 'misc', keyword: ' پیک موتوری ', txIds: ['t1'] };

// Only a subcategory needs a strong name: "۱۲" passes as the keyword of a move, whereas " نا " is
// trimmed to two letters and refused.
test.each<[string, unknown, boolean]>([
  ['a move', move, true],
  ['a move of a short title', { ...move, keyword: '۱۲' }, true],
  ['a move to nowhere', { ...move, targetCategoryId: '' }, false],
  ['a subcategory', subcategory, true],
  ['a subcategory called by a number', { ...subcategory, keyword: '۱۲۳٬۴۵۶'.replace('٬', '،') }, false],
  ['a subcategory with two letters', { ...subcategory, keyword: ' نا ' }, false],
  ['no transactions', { ...subcategory, txIds: [] }, false],
  ['no object', 'move', false],
])('%s can be carried out: %s', (_name, suggestion, isGood) => {
  expect(readSuggestions({ suggestions: [suggestion] })).toHaveLength(isGood ? 1 : 0);
});

test('an answer without suggestions has none', () => {
  expect([readSuggestions({}), readSuggestions(null), readSuggestions({ suggestions: 'x' })]).toEqual([[], [], []]);
});
