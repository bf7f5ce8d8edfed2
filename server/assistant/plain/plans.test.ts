/*
 * Checks that short colloquial sums come out in full toman, through the same entry that routes the
 * other forms, so the choice of form and the wording are both run.
 */
import { expect, test } from 'vitest';
import { inPlainWords } from './index.ts';
import type { Marks } from './ways.ts';

/**
 * The last column holds the digits expected right before "تومان", or the rate with them. Two
 * tickets at "۱ و نیم" have to give 3000000.
 */
const cases: readonly (readonly [text: string, form: string, marks: Marks, plain: string])[] = [
  ['وام ۳۰۰ تومنی، قسطش ۹ و ۲۰۰ ماهانه', 'plan.monthly', { amount: '۳۰۰ تومنی ۹ و ۲۰۰', per: 'ماهانه' }, '9200000'],
  ['وام ۲۰۰ تومنی با قسط ۷ میلیون', 'plan.monthly', { amount: '۲۰۰ تومنی و ۷ میلیون' }, '7000000'],
  ['باشگاه ماهی ۶۵۰', 'plan.monthly', { amount: '۶۵۰', per: 'ماهی' }, '650000'],
  [
    'ماهی هشت تومن میذارم، دویست کی پر میشه',
    'plan.when_sum',
    { amount: 'هشت تومن دویست', per: 'ماهی' },
    'ماهی 8000000',
  ],
  [
    'روزی چهارصد تومن، کی میشه پنجاه میلیون',
    'plan.when_sum',
    { amount: 'چهارصد تومن پنجاه میلیون', per: 'روزی' },
    'روزی 400000',
  ],
  ['سیصد تومن ودیعه کی جور میشه', 'plan.when_sum', { amount: 'سیصد تومن' }, '300000000'],
  ['تور نفری دو و نیم، چهارتاییم', 'plan.afford', { what: 'تور', each: 'دو و نیم' }, '10000000'],
  ['۲ تا بلیت، یکی ۱ و نیم', 'plan.afford', { what: 'بلیت', count: '۲ تا', each: '۱ و نیم' }, '3000000'],
];

// The rest of the sentence is free to change; the typed text names a failing case.
test('sums are said in full, however short they were typed', () => {
  for (const [text, form, marks, plain] of cases)
    expect(inPlainWords({ form, marks, text }), text).toContain(`${plain} تومان`);
});
