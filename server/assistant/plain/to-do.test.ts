/*
 * Checks that inPlainWords turns a typed text with its form and marks into one exact sentence, for
 * reminders, budgets, repeated payments and changes. The rows are plain data, and a single test
 * walks through them.
 */
import { expect, test } from 'vitest';
import { inPlainWords } from './index.ts';
import type { Marks } from './ways.ts';

/**
 * In the row with "۹ تومن ۱۲" the mark joins two places of the text, and the later sum is the one
 * expected.
 */
const cases: readonly (readonly [text: string, form: string, marks: Marks, plain: string])[] = [
  ['۱۸ دی ساعت ۵ ارتودنسی', 'd.remind', { due: '۱۸ دی' }, '۱۸ دی ساعت ۵ یادم بنداز «ارتودنسی»'],
  ['آخر هفته بگو نون بخرم', 'd.remind', { due: 'آخر هفته' }, 'پنجشنبه یادم بنداز «نون بخرم»'],
  [
    'با ۹ تومن نمیچرخه خوراک، بکنش ۱۲',
    'd.budget',
    { what: 'خوراک', amount: '۹ تومن ۱۲' },
    'برای خوراک بودجه‌ی ماهی ۱۲ بگذار',
  ],
  ['سوپر رو یه تومن کم کن', 'd.budget', { what: 'سوپر', amount: 'یه تومن' }, 'بودجه‌ی سوپر را یه تومن کم کن'],
  [
    'حقوق امیر اول هر ماه میاد ۴۶ تومن',
    'd.repeat',
    { what: 'حقوق', who: 'امیر', due: 'اول هر ماه', amount: '۴۶ تومن' },
    'پرداخت تکراری «حقوق امیر» هر ماه ۴۶ تومن اول ماه بساز',
  ],
  ['چک مدرسه ۳۰ دیه', 'd.edit', { what: 'چک مدرسه', due: '۳۰ دیه' }, 'چک «مدرسه» را به ۳۰ دی تغییر بده'],
];

test('what is to be done is said in plain words', () => {
  // The text goes along as the message, so a failure names its row.
  for (const [text, form, marks, plain] of cases) expect(inPlainWords({ form, marks, text }), text).toBe(plain);
});
