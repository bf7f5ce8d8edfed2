/*
 * Holds the summaries of months and of freely chosen days against one small list that spans the
 * turn of a Persian year. The list is sorted first, since the summaries cut their days out of a
 * list with the newest first. What changes from test to test is the period and the day taken as
 * today, which decides whether the last month still runs and how much of the month before it is
 * compared.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { dailyTotalsOfMonth, summarizeCustomRange, summarizePeriod } from './period-summary.ts';

const amountOf = (transaction: Transaction) => readAmount(transaction.mablagh);
/**
 * `more` is spread last, so a row can override any default, even the date.
 */
const on = (year: number, month: number, day: number, mablagh: number, more: object = {}) =>
  Transaction.read({
    id: 'x',
    tarikh: jalaliToDate(year, month, day).toISOString(),
    mablagh: `${mablagh}`,
    categoryId: 'food',
    ...more,
  });
const income = { transactionType: 'daramad' };

/**
 * The last three rows must never count: a transfer, one kept out of reports and one without a
 * date. The 1000 lies a day after the month asked about, so it shows whether the end of the month
 * is cut off rightly.
 */
const year = sortNewestFirst([
  on(1402, 11, 30, 10),
  on(1402, 12, 29, 20),
  on(1403, 1, 1, 40, { categoryId: null }),
  on(1403, 1, 31, 60),
  on(1403, 1, 31, 500, income),
  on(1403, 2, 1, 1000),
  on(1403, 1, 5, 7, { transactionType: 'enteghal' }),
  on(1403, 1, 5, 7, { includeInReport: false }),
  on(1403, 1, 5, 7, { tarikh: null }),
]);
const later = jalaliToDate(1403, 6, 1);

test('three months across the turn of the year, with their categories and the month before', () => {
  // The expenses are 10 + 20 + 40 + 60 = 130, of which 90 are food; the income makes the fifth
  // transaction. The month before is the twelfth, with 20, though it belongs to the period as
  // well.
  expect(summarizePeriod(year, amountOf, 'last3Months', { year: 1403, month: 1 }, later)).toMatchObject({
    months: [
      { year: 1402, month: 11, income: 0, expense: 10 },
      { year: 1402, month: 12, income: 0, expense: 20 },
      { year: 1403, month: 1, income: 500, expense: 100 },
    ],
    income: 500,
    expense: 130,
    count: 5,
    categoryShares: [
      { categoryId: 'food', amount: 90, share: 90 / 130 },
      { categoryId: null, amount: 40, share: 40 / 130 },
    ],
    previous: { expense: 20 },
    isRunning: false,
    begunDays: 31,
  });
});

test('a single month still knows the one before it', () => {
  // Up to the first month, the year to date is one month long, so the 20 must come from outside
  // the period.
  const summary = summarizePeriod(year, amountOf, 'yearToDate', { year: 1403, month: 1 }, later);
  expect(summary).toMatchObject({ expense: 100, count: 3, previous: { expense: 20 } });
  expect(summary.months).toHaveLength(1);
});

test('chosen days, from the first to the last moment, against other days', () => {
  const range = { start: { year: 1402, month: 12, day: 29 }, end: { year: 1403, month: 1, day: 1 } };
  const previous = { start: { year: 1402, month: 11, day: 1 }, end: { year: 1402, month: 11, day: 30 } };
  const late = on(1403, 1, 1, 5);
  // 86,399 seconds later is the last second of the closing day, which still has to count.
  const lastMinute = { ...late, tarikh: new Date(+new Date(late.tarikh!) + 86_399_000).toISOString() };
  // 20 on the first day, then 40 and 5 on the second, make 65 under the month of the first day.
  expect(summarizeCustomRange(sortNewestFirst([...year, lastMinute]), amountOf, range, previous, later)).toMatchObject({
    months: [{ year: 1402, month: 12, income: 0, expense: 65 }],
    income: 0,
    expense: 65,
    count: 3,
    categoryShares: [
      { categoryId: null, amount: 40, share: 40 / 65 },
      { categoryId: 'food', amount: 25, share: 25 / 65 },
    ],
    previous: { expense: 10 },
    isRunning: false,
    begunDays: 2,
  });
});

test('a running month is held against the same days of the last one', () => {
  const transactions = sortNewestFirst([
    on(1403, 2, 3, 100),
    on(1403, 1, 3, 90),
    on(1403, 1, 4, 5000),
    on(1403, 1, 28, 9000, income),
  ]);
  const month = { year: 1403, month: 2 };
  const seenOn = (day: number, list = transactions) =>
    summarizePeriod(list, amountOf, 'thisMonth', month, jalaliToDate(1403, 2, day));
  // By the third day, the 90 of day 3 counts and the 5000 of day 4 does not yet.
  expect(seenOn(3)).toMatchObject({ previous: { expense: 90 }, isRunning: true, begunDays: 3 });
  const paid = sortNewestFirst([...transactions, on(1403, 2, 2, 4500, income)]);
  // One day more brings in the 5000. The added income belongs to the running month and leaves the
  // expenses of the last one alone.
  expect(seenOn(4, paid)).toMatchObject({ previous: { expense: 5090 } });
  expect(summarizePeriod(transactions, amountOf, 'thisMonth', month, later)).toMatchObject({
    previous: { expense: 5090 },
  });
});

test('the days of a month', () => {
  const days = (metric: 'expense' | 'income') =>
    Object.fromEntries(dailyTotalsOfMonth(year, amountOf, metric, { year: 1403, month: 1 }));
  // Days without a matching transaction have no entry at all, so the uncounted rows of day 5 must
  // not show up even as a zero.
  expect(days('expense')).toEqual({ 1: 40, 31: 60 });
  expect(days('income')).toEqual({ 31: 500 });
});
