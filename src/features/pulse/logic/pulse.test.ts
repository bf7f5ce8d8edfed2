import { expect, test } from 'vitest';
import type { DueEntry } from '#core/model/due.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { rialsOf, tomanCurrencyId } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { allowancePerDay, leftThisMonth, type PulseSources, pulseOf } from './pulse.ts';
import { allowanceSentence, monthSentence } from './pulse-texts.ts';
import { usualSpending } from './usual-spending.ts';

const million = 10_000_000;
const year = 1405;
const noon = (month: number, day: number) => +jalaliToDate(year, month, day) + 43_200_000;

let count = 0;
const due = (day: number, millions: number, more: Partial<DueEntry> = {}): DueEntry => ({
  kind: 'chek',
  id: `d${count++}`,
  title: '',
  date: noon(7, day),
  amount: millions * million,
  flow: 'out',
  opens: '/',
  ...more,
});

const salary = due(28, 40, { kind: 'recurring', flow: 'in' });
const household: PulseSources = {
  cash: 20 * million,
  dues: [due(9, 90), due(15, 8), due(18, 3), due(25, 5), salary],
  areDuesKnown: true,
  ownDues: new Set(),
  inRials: (amount) => amount,
  usual: { monthlyMedian: 15 * million, monthCount: 6, excluded: [] },
  incomeDays: new Map(),
  mix: { consumption: 0, assetMove: 0, debtStream: 0, passThrough: 0 },
};
const wording = { language: 'en', amount: (rials: number) => `${rials / million}M`, categoryName: () => '' } as const;
const onTenth = (change: Partial<PulseSources> = {}) => pulseOf({ ...household, ...change }, noon(7, 10));
const and = (...dues: readonly DueEntry[]) => ({ dues: [...household.dues, ...dues] });

test.each([
  ['as it is', {}, -6, 222_222, 18],
  ['a received cheque pays nothing', and(due(20, 14, { flow: 'in' })), -6, 222_222, 18],
  ['a little interest is no payday', and(due(12, 0.3, { kind: 'recurring', flow: 'in' })), -6, 222_222, 18],
  ['a salary of today may be late', and(due(10, 40, { kind: 'recurring', flow: 'in' })), -6, 222_222, 18],
  ['a payment that records itself is usual spending', and(due(12, 2, { kind: 'recurring' })), -6, 222_222, 18],
  ['no income known', { dues: household.dues.filter((held) => held !== salary) }, -6, 200_000, 20],
])('the money until the month ends and for each day: %s', (_name, change, left, perDay, days) => {
  const pulse = onTenth(change);
  expect(leftThisMonth(pulse) / million).toBeCloseTo(left);
  expect(Math.floor(allowancePerDay(pulse) / 10)).toBe(perDay);
  expect(pulse.daysUntilIncome).toBe(days);
  expect(monthSentence(pulse, wording)).toMatchObject({ tone: 'risk', text: expect.stringContaining('6M short') });
});

test('last month tells the payday, capped at the length of a shorter month', () => {
  const dues = household.dues.filter((held) => held !== salary);
  const incomeDays = new Map([
    [12, 1 * million],
    [31, 40 * million],
  ]);
  expect(onTenth({ dues, incomeDays })).toMatchObject({ daysUntilIncome: 20, incomeSource: 'history' });
});

test('nothing is called covered while not all dues are known', () => {
  const rich = { cash: 90 * million };
  expect(monthSentence(onTenth(rich), wording).tone).toBe('ok');
  expect(monthSentence(onTenth({ ...rich, areDuesKnown: false }), wording).tone).toBe('neutral');
  expect(allowanceSentence(onTenth({ cash: 10 * million }), wording)).toMatchObject({
    tone: 'risk',
    text: expect.stringContaining('6M short'),
  });
});

test('on the last day of a month a household still has a history', () => {
  const pulse = pulseOf({ ...household, dues: [] }, noon(7, 30));
  expect(monthSentence(pulse, wording)).toMatchObject({
    tone: 'ok',
    text: expect.stringContaining('20M is left over'),
  });
});

test('an account whose first balance is missing is no shortage of money', () => {
  const beginner = { cash: -2 * million, dues: [], usual: { monthlyMedian: 0, monthCount: 0, excluded: [] } };
  expect(monthSentence(onTenth(beginner), wording).text).toContain('2M below zero');
  expect(monthSentence(onTenth({ ...beginner, dues: [due(15, 8)] }), wording).text).toContain('10M short');
});

test('a usual month leaves out dues, assets, money that passed through and single large purchases', () => {
  const on = (month: number, day: number, millions: number, description: string, transactionType = 'hazine') =>
    Transaction.read({
      id: `t${count++}`,
      tarikh: new Date(noon(month, day)).toISOString(),
      mablagh: String(millions * 1e6),
      currencyId: tomanCurrencyId,
      transactionType,
      description,
    });
  const months = [1, 2, 3, 4, 5, 6].map((month) => [
    ...Array.from({ length: 10 }, (_, day) => on(month, day + 1, 1, 'سوپرمارکت')),
    on(month, 15, 5, 'قسط ماشین'),
    on(month, 28, 18, 'حقوق', 'daramad'),
    ...(month === 3 ? [on(3, 5, 20, 'خرید طلا')] : []),
    ...(month === 4 ? [on(4, 5, 45, 'یخچال')] : []),
    ...(month === 5 ? [on(5, 3, 40, 'واریز علی', 'daramad'), on(5, 7, 38, 'به رضا')] : []),
  ]);
  const { monthlyMedian, monthCount, excluded } = usualSpending(
    months,
    (transaction) => rialsOf(transaction) ?? 0,
    () => '',
    new Set(),
  );
  expect([monthlyMedian / million, monthCount]).toEqual([10, 6]);
  expect(excluded.map(({ nature, total }) => [nature, total / million])).toEqual([
    ['passThrough', 78],
    ['spike', 45],
    ['dueStream', 30],
    ['assetMove', 20],
  ]);
});
