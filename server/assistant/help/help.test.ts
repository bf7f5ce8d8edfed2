import { expect, test } from 'vitest';
import type { AppLanguage } from '#core/model/language.ts';
import { findHelp, mattersIn, mattersOfPages } from './find.ts';
import { talkMatters } from './talk-words.ts';
import { appMatters } from './words.ts';

test('every matter that a page waits for has words', () => {
  const said = new Set(`${appMatters}${talkMatters}`.split('\n').map((line) => line.split('|')[0]!.trim()));
  // Known by the names of the household.
  said.add('person');
  expect([...mattersOfPages].filter((matter) => !said.has(matter))).toEqual([]);
});

test.for<[question: string, page: string, language?: AppLanguage]>([
  ['یه خرجو دوبار زدم چجوری پاکش کنم', 'delete'],
  ['رسید داروخانه کم‌رنگ است. اگر از آن عکس بگیرم، خوانده می‌شود؟', 'reading-photos'],
  ['میشه امیرم از گوشی خودش خرجاشو بزنه تو همین؟', 'together'],
  ['اگه گوشیم گم بشه این حساب کتابا از بین میره؟', 'lost-phone'],
  ['چرا موجودی کارت با بانک نمیخونه؟', 'why-balance-differs'],
  ['موجودی کارت با بانک نمیخونه چطور درستش کنم', 'correct-balance'],
  ['از مینا پول قرض گرفتم، درامد نیس که. کجا بزنمش', 'borrowed-money'],
  ['تو آدمی یا رباتی', 'who'],
  ['how do I fix something I put in wrong', 'edit', 'en'],
  ['كيف أضيف مصروف بتاريخ قديم؟', 'past-date', 'ar'],
])('«%s» is about %s', ([question, page, language = 'fa']) => {
  expect(findHelp(mattersIn(question, language))[0]?.key).toBe(page);
});
