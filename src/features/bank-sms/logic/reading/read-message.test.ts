/*
 * Runs readBankMessage on whole messages and checks both what it reads and how long it takes. The
 * first table boils each receipt down to one short string and compares that, so fee, cards and
 * certainty do not show in it. The second feeds long repetitions that could make a pattern
 * backtrack, and limits the processor time.
 */
import { cpuUsage } from 'node:process';
import { expect, test } from 'vitest';
import { readBankMessage } from './read-message.ts';

/** As "-150000 =2000000": money out, and what is left. */
const said = (body: string) => {
  const receipt = readBankMessage(body);
  if (!receipt) return 'nothing';
  const { amount, direction, balance, fromOtp, isPromotional } = receipt;
  // Compared with null, so that a balance of 0 would still show as "=0"; marks that do not apply
  // are false and are filtered out below.
  const marks = [balance !== null && `=${balance}`, fromOtp && 'otp', isPromotional && 'advert'];
  return [`${direction === 'hazine' ? '-' : '+'}${amount}`, ...marks].filter(Boolean).join(' ');
};

test.each([
  ['برداشت 150,000 ریال مانده 2,000,000 ریال', '-150000 =2000000'],
  ['واریز 50,000 تومان', '+500000'],
  ['برداشت مبلغ 1,500.75 ریال', '-1500'],
  ['-25,000', '-25000'],
  ['مبلغ 50,000 ریال', 'nothing'],
  ['کارمزد 5,000', '-5000'],
  ['خرید\nرمز پویا: 482913\nمبلغ: 1,200,000 ریال', '-1200000 otp'],
  ['تراکنش ناموفق برداشت 200,000 ریال', 'nothing'],
  ['خرید ناموفق مبلغ 300,000 ریال به حساب شما بازگشت', '+300000'],
  ['سررسید قسط 3,000,000 ریال', 'nothing'],
  ['سررسید قسط 3,000,000 ریال مانده 9,000,000', '-3000000 =9000000'],
  ['لغو 11', 'nothing'],
  ['واريز ۵۰٬۰۰۰ ريال', '+50000'],
  ['واریز 1.250.000', '+1250000'],
  ['برداشت از حساب شما\nمبلغ: ۱٬۲۰۰٬۰۰۰ ریال\nمانده: ۵٬۴۰۰٬۰۰۰', '-1200000 =5400000'],
  ['Withdrawal from your account\nAmount: 1,200,000 Rial\nBalance: 5,400,000', '-1200000 =5400000'],
  ['برداشت:1,250,000-\nمانده:8,750,000\n1403/05/12-14:35', '-1250000 =8750000'],
  ['واریز به حساب 123456789\n+5,000,000\nمانده 12,300,000\n0512-14:35', '+5000000 =12300000'],
  ['کارت به کارت 2,000,000\nکارمزد 9,000\nمانده 7,991,000', '-2000000 =7991000'],
  ['برگشت خرید 150,000 ریال به کارت 6104****1234\nمانده 900,000', '+150000 =900000'],
  ['خرید با کارت 85,000 تومان\nموجودی 1,200,000 تومان', '-850000 =12000000'],
  ['با خرید بالای 5,000,000 ریال از فروشگاه 20 درصد تخفیف بگیرید', '-5000000 advert'],
  ['مانده حساب شما 5,000,000 ریال است', 'nothing'],
  ['انتقال 1,000,000 ریال به حساب شما', '+1000000'],
  ['خرید اینترنتی 99,900 تومان مانده 2,100,000 تومان 1403/05/12 18:22', '-999000 =21000000'],
  ['دریافت وام با سود 4 درصد تا سقف 500,000,000 ریال', '+500000000 advert'],
  ['چک 123456 به مبلغ 50,000,000 ریال برگشت خورد\nمانده 1,000,000', 'nothing'],
  // The label on its own line, the nearest label, a number that follows a date.
  ['برداشت\nمبلغ:\n450,000\nکارت 1234', '-450000'],
  ['برداشت 1402/05/12 - 14 مبلغ 30,000', '-30000'],
  ['', 'nothing'],
])('%s', (body, expected) => {
  expect(said(body)).toBe(expected);
});

test.each([
  ['digits', '1'],
  ['digits and spaces', '12 '],
  ['groups of digits', '1,111'],
  ['blanks behind a word', ' '],
  ['words', 'رمز '],
  ['dots and stars', '1.*'],
  ['signs', '1-'],
])('10,000 characters of %s cost a few milliseconds', (_, piece) => {
  // repeat cuts the count to a whole number, so a piece of three characters gives 9,999.
  const hostile = piece.repeat(10_000 / piece.length);
  // The longest that is looked at, and one that is too long for any phone. The best of five, and only the time of this
  // process: others use this machine.
  for (const length of [980, 10_000]) {
    const times = [1, 2, 3, 4, 5].map(() => {
      const started = cpuUsage();
      // The words around it add 13 characters: 980 makes 993, just under the limit of 1000, so the
      // patterns really run, while the longer text is turned away at once. They also keep trim
      // from removing the blanks.
      readBankMessage(`برداشت رمز${hostile.slice(0, length)}لغو`);
      // cpuUsage counts in microseconds.
      return cpuUsage(started).user / 1000;
    });
    // A chance delay spares some runs, but a slow pattern slows all five.
    expect(Math.min(...times)).toBeLessThan(25);
  }
});
