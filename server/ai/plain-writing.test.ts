/*
 * Holds the plain writing rules to exact results on short samples, and bounds the processor time
 * that long runs of one sign may take.
 */
import { cpuUsage } from 'node:process';
import { expect, test } from 'vitest';
import { polished, shortened, summaryOf, titlesFor } from './plain-writing.ts';

// The Arabic row stays as it is: two words beginning with ال keep its ي and ك from becoming
// Persian.
test.each([
  ['مي روم', 'می‌روم'],
  ['نمی خواهم و می رفت', 'نمی‌خواهم و می‌رفت'],
  ['کتاب ها', 'کتاب‌ها'],
  ['خانه های ما و همه ی حساب ها.', 'خانه‌های ما و همه‌ی حساب‌ها.'],
  ['۵ می روز کارگر', '۵ می روز کارگر'],
  ['سلام ، خوبی ؟', 'سلام، خوبی؟'],
  ['1,500', '1,500'],
  ['/app/reports?a=1', '/app/reports?a=1'],
  ['کلید `مي ها` و [كتاب](/app/كتاب ها)', 'کلید `مي ها` و [کتاب](/app/كتاب ها)'],
  ['متن ![عکس](/a.png) و  متن', 'متن ![عکس](/a.png) و متن'],
  ['- یک\n  - دو', '- یک\n  - دو'],
  ['كل الحسابات في المكتبة', 'كل الحسابات في المكتبة'],
  ['Hello, is it me?', 'Hello, is it me?'],
])('%j is polished to %j', (text, expected) => expect(polished(text)).toBe(expected));

const text = `## خبر

سرویس قطع می‌شود. نگران نباش. از ساعت ۱۰ شب شروع می‌شود. [اینجا](/app) را ببین.

- یک مورد. دو مورد.`;

test('what is shortened keeps its facts, and titles and summaries are made of its own words', () => {
  expect(shortened(text)).toBe(text.replace(' نگران نباش.', ''));
  // The heading and the first block are the same words, so one title is left.
  expect(titlesFor(text)).toEqual(['خبر']);
  expect(titlesFor('سرویس قطع می‌شود. نگران نباش.')).toEqual(['سرویس قطع می‌شود']);
  // These three sentences take 56 characters; the next would pass 60.
  expect(summaryOf(text, 60)).toBe('سرویس قطع می‌شود. نگران نباش. از ساعت ۱۰ شب شروع می‌شود.');
});

test('a text that repeats one sign is mended as fast as any other', () => {
  const began = cpuUsage();
  for (const sign of ['](', '۱', '.', '`']) polished(`a${sign.repeat(100_000)}x`);
  // User time in milliseconds, for all four signs together; waiting does not count.
  expect(cpuUsage(began).user / 1000).toBeLessThan(2000);
});
