/*
 * Checks that whole words decide the kind of a category name, however they are typed; "قسط وام
 * ماشین" fits two kinds and goes to the first, and no match means consumption.
 */
import { expect, test } from 'vitest';
import { moneyFlowKindOf } from './flow-words.ts';

test.each([
  ['قسط وام ماشین', 'dueStream'],
  ['قسطهای عقب‌مانده', 'dueStream'],
  ['بازپرداخت به مینا', 'debtMove'],
  ['سرمایه‌گذاری', 'assetMove'],
  ['سرمايه گذاري', 'assetMove'],
  ['پسانداز ماهانه', 'assetMove'],
  ['دو گرم طلای آب‌شده', 'assetMove'],
  // Parts of other words say nothing.
  ['خرید کوچک', 'consumption'],
  ['اجاره‌ی فروردین', 'consumption'],
  ['سیب‌زمینی ارزان', 'consumption'],
  ['چکاپ سالانه، اقوام و اطلاعات', 'consumption'],
])('%s is %s', (text, nature) => {
  expect(moneyFlowKindOf(text)).toBe(nature);
});
