/*
 * Checks that settings are found despite letter case, joined words and Arabic keyboard letters.
 */
import { expect, test } from 'vitest';
import { findRows } from './search.ts';

const rows = [
  { title: 'امنیت و ورود', words: ['رمز', 'password'] },
  { title: 'پیامک‌های بانکی', words: ['اس ام اس'] },
  { title: 'چیدمان خانه', words: ['کارت'] },
];

// The last query has neither letters nor digits, so every row comes back in order.
test.each([
  ['PASSWORD', ['امنیت و ورود']],
  ['پیامکهای', ['پیامک‌های بانکی']],
  ['اس‌ام‌اس', ['پیامک‌های بانکی']],
  ['كارت', ['چیدمان خانه']],
  ['install', []],
  ['?!', rows.map(({ title }) => title)],
])('%s finds %j', (query, titles) => {
  expect(findRows(rows, query).map(({ title }) => title)).toEqual(titles);
});
