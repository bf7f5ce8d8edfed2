/*
 * Checks uptimes, counts and clock times word for word, each written with the texts and language
 * that `writing` pairs up.
 */
import { expect, test } from 'vitest';
import type { AppLanguage } from '#core/model/language.ts';
import { textsIn } from '#core/model/language.ts';
import { clockText, requestsText, uptimeText } from './texts.ts';

const writing = (language: AppLanguage) => ({ t: textsIn[language], language });

// 86,399.6 seconds are rounded to 86,400 before a unit is chosen, so they read as one day. 7500
// leaves 300 seconds after two hours: five minutes.
test.each([
  [59, '۵۹ ثانیه'],
  [7500, '۲ ساعت و ۵ دقیقه'],
  [86_399.6, '۱ روز'],
  [90_060, '۱ روز و ۱ ساعت'],
])('up for %d seconds', (seconds, text) => expect(uptimeText(seconds, writing('fa'))).toBe(text));

test.each([
  ['fa', 60_113, '۶۰٬۱۱۳ درخواست'],
  ['en', 1, '1 request'],
  ['ar', 12_011, '١٢٬٠١١ طلبًا'],
] as const)('calls are counted in %s', (language, count, text) =>
  expect(requestsText(count, writing(language))).toBe(text),
);

// The present is passed in, so the result does not hang on the day the test runs.
test('what happened before midnight is told with its day', () => {
  const newYear = +new Date('2027-03-21T00:05');
  expect(clockText('2027-03-21T00:01', writing('fa'), newYear)).toBe('۰۰:۰۱');
  expect(clockText('2027-03-20T23:22', writing('fa'), newYear)).toBe('۲۹ اسفند، ۲۳:۲۲');
});
