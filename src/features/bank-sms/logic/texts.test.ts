/*
 * Feeds short Persian bank texts to the pure text rules and compares what comes out: titles,
 * amounts with their direction, stated times and the cash rule. The pasted cases share one account
 * and go through readPasted, whose last argument is a time in epoch milliseconds. One of them
 * passes its messages on to latestBalanceOf, so the order in which they were pasted is tested
 * along with the parsing.
 */
import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { readPasted, statedTime } from './pasted.ts';
import { isCashDrawn } from './reading/says.ts';
import { latestBalanceOf } from './review.ts';
import { titleOfMessage } from './title.ts';

const t = textsIn.fa;

// The order of the checks in titleOfMessage decides many of these. In "خريد پذیرنده: کارت 1234"
// the Arabic ي is replaced first, then the shop name found is just "کارت", which nextWords cuts to
// nothing, so the title falls back to a card purchase.
test.each([
  ['خرید\nپذیرنده: فروشگاه نمونه 12', 'hazine', 'خرید از فروشگاه نمونه'],
  ['خرید از نان سنگک به مبلغ 50,000 ریال', 'hazine', 'خرید از نان سنگک'],
  ['خريد پذیرنده: کارت 1234', 'hazine', 'خرید با کارت'],
  ['خرید اینترنتی 99,000', 'hazine', 'خرید اینترنتی'],
  ['لغو خرید 5,000', 'daramad', 'برگشتِ خرید'],
  ['خرید 5,000', 'daramad', undefined],
  ['انتقال وجه به کارت 1234-56**-****-7890', 'hazine', 'کارت به کارت به ۱۲۳۴…۷۸۹۰'],
  ['انتقال 5,000', 'daramad', 'واریزِ انتقال'],
  ['برداشت atm', 'hazine', 'خودپرداز'],
  ['پرداخت قبض برق', 'hazine', 'پرداختِ قبض'],
  ['واریز حقوق دی ماه', 'daramad', 'حقوق'],
  ['چک 123 پاس شد', 'hazine', 'چک'],
  ['Variz Sood: 2,465,700 IRR', 'daramad', 'سودِ سپرده'],
  ['   ', 'hazine', undefined],
] as const)('the title of %s', (body, direction, title) => {
  expect(titleOfMessage(body, direction, t)).toBe(title);
});

const purchase = 'خرید\nمبلغ: 500,000\nمانده: 9,000,000';
const account = { accountId: 'a', readsOtp: false, card: '5022291012348890', held: 0 };
const deposit = 'بانک\nواریز: 700,000\nمانده: 9,700,000';

// Columns: name, pasted text, signed amounts, count of unrecognized pieces. A greeting beside a
// real message counts as 0, while two greetings alone count as 2. In the third case an invisible
// mark precedes just the first copy, and replace changes the first 700 alone, so the balance stays
// the same.
test.each([
  ['two with a line of blanks between them', `${purchase}\n  \n${deposit}`, ['-500000', '+700000'], 0],
  ['one that holds a blank line', 'برداشت از حساب\n\nمبلغ: 500,000\n\nبانک شما', ['-500000'], 0],
  ['many that begin alike', `\u200f${deposit}\n${deposit.replace('700', '800')}`, ['+700000', '+800000'], 0],
  ['one among others', `سلام\n\n${purchase}`, ['-500000'], 0],
  ['none', 'سلام\n\nخوبی؟', [], 2],
])('pasted: %s', (_, text, amounts, unrecognized) => {
  const read = readPasted(text, account, 5);
  expect(read.messages.map(({ amount, direction }) => `${direction === 'hazine' ? '-' : '+'}${amount}`)).toEqual(
    amounts,
  );
  expect(read.unrecognized).toBe(unrecognized);
});

test('between two cards the own one tells which way the money went', () => {
  // Both calls differ in nothing but the order of the cards. The masked 5022****8890 fits the
  // first and last four digits of the account's card.
  const transfer = (from: string, to: string) =>
    readPasted(`انتقال کارت به کارت\nمبلغ: 25,000,000 ریال\nاز: ${from}\nبه: ${to}`, account, 5).messages[0]!.direction;
  expect(transfer('6037****1221', '5022****8890')).toBe('daramad');
  expect(transfer('5022****8890', '6037****1221')).toBe('hazine');
});

test('a password for a purchase is none yet, unless the bank of the account sends nothing else', () => {
  const password = 'خرید اینترنتی\nمبلغ: 4,270,000\nرمز: 8835016\n20:41:55';
  const isDoubtful = (readsOtp: boolean) => readPasted(password, { ...account, readsOtp }, 5).messages[0]!.isDoubtful;
  expect([false, true].map(isDoubtful)).toEqual([true, false]);
});

test('the same text is the same message, at the time that it states', () => {
  const [first] = readPasted(`${purchase}\n۱۴۰۲/۰۷/۱۵ 14:30`, account, 5).messages;
  // Neither the blanks around the text nor the other fallback time, 9 instead of 5, may change the
  // message, its key included.
  const [again] = readPasted(` ${purchase}\n۱۴۰۲/۰۷/۱۵ 14:30\n`, account, 9).messages;
  expect(again).toEqual(first);
  expect(first).toMatchObject({ receivedAt: +new Date(2023, 9, 7, 14, 30) });
});

// The tenth of Dey 1405.
const now = +new Date(2026, 11, 31, 12);
// Without a year the latest such day up to now is meant: 1005 is 5 Dey 1405, but 5 Esfand 1405 is
// still ahead, so 1205 falls in 1404.
test.each([
  ['1402-7-5', '2023-09-27 00:00'],
  ['برداشت 50,000\n05/10/05', '2026-12-26 00:00'],
  ['1005-18:22', '2026-12-26 18:22'],
  ['۱۰/۰۶\n09:05', '2026-12-27 09:05'],
  ['1205-18:22', '2026-02-24 18:22'],
  ['1299/01/01', undefined],
  ['1402/13/01', undefined],
  ['برداشت 50,000 مانده 9,000', undefined],
])('%s is a day', (body, expected) => {
  const time = statedTime(body, now);
  // toISOString prints UTC; taking off the offset first makes it show local time, so the expected
  // values hold in every time zone.
  const local = time && new Date(time - new Date(time).getTimezoneOffset() * 60_000).toISOString();
  expect(local ? local.slice(0, 16).replace('T', ' ') : undefined).toBe(expected);
});

test('the balance after the last of the pasted messages is the latest', () => {
  // None states a time. On equal times latestBalanceOf keeps the one that comes first in the list,
  // which would give 900,000.
  const debits = ['900,000', '500,000', '345,000'].map((left) => `برداشت 50,000\nمانده ${left}`);
  expect(latestBalanceOf(readPasted(debits.join('\n\n'), account, now).messages)?.amount).toBe(345_000);
});

test.each([
  ['برداشت 20,000,000 ریال از خودپرداز', 'hazine', true],
  ['انتقال از خودپرداز 20,000,000 ریال', 'hazine', false],
  ['پرداخت قبض از خودپرداز 900,000 ریال', 'hazine', false],
  ['واریز 20,000,000 ریال از خودپرداز', 'daramad', false],
] as const)('cash that was drawn is in the purse: %s', (body, direction, isDrawn) => {
  expect(isCashDrawn(body, direction)).toBe(isDrawn);
});
