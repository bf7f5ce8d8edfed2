/*
 * Keeps the page names known to pagesFor and the keys of helpPages the same, then checks that
 * sample questions in Persian, English and Arabic put the right page first.
 */
import { expect, test } from 'vitest';
import { pagesFor } from '../ear/hear.ts';
import { helpPages } from './pages.ts';

test('every page was asked for, and each question leads to a page', () => {
  // Relies on pagesFor listing every page it knows, even for a text that asks nothing.
  const taught = pagesFor('-').map(({ page }) => page);
  expect(taught.filter((page) => !Object.hasOwn(helpPages, page))).toEqual([]);
  expect(Object.keys(helpPages).filter((page) => !taught.includes(page))).toEqual([]);
});

test.each([
  ['یه خرجو دوبار زدم چجوری پاکش کنم', 'delete'],
  ['رسید داروخانه کم‌رنگ است. اگر از آن عکس بگیرم، خوانده می‌شود؟', 'receipt'],
  ['میشه امیرم از گوشی خودش خرجاشو بزنه تو همین؟', 'together'],
  ['اگه گوشیم گم بشه این حساب کتابا از بین میره؟', 'lost-phone'],
  ['چرا موجودی کارت با بانک نمیخونه؟', 'why-balance-differs'],
  ['موجودی کارت با بانک نمیخونه چطور درستش کنم', 'correct-balance'],
  ['از مینا پول قرض گرفتم، درامد نیس که. کجا بزنمش', 'borrowed-money'],
  ['تو آدمی یا رباتی', 'who'],
  ['how do I fix something I put in wrong', 'edit'],
  ['كيف أضيف مصروف بتاريخ قديم؟', 'past-date'],
])('«%s» is about %s', (question, page) => {
  // Only the first page counts; an empty result fails here as undefined instead of throwing.
  expect(pagesFor(question)[0]?.page).toBe(page);
});
