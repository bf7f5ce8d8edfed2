/*
 * Checks how transactions are gathered into days and how the newest of these days are cut off.
 * Both tests sort the records newest first, group them, and compare short tuples instead of whole
 * days. The expected dates are local ones, so the first test depends on the time zone it runs in.
 */
import { expect, test } from 'vitest';
import { readAmount } from '#core/model/money.ts';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { groupTransactionsByDay, takeRecentDays } from './day-groups.ts';

const amountOf = (transaction: Transaction) => readAmount(transaction.mablagh);
/**
 * The extra fields come last and win: a given tarikh replaces the one made from the day.
 */
const of = (day: number, mablagh: string, more = {}) =>
  Transaction.read({
    id: `${day}-${mablagh}`,
    tarikh: `2025-05-${String(day).padStart(2, '0')}T10:00`,
    mablagh,
    ...more,
  });

test('a day counts expenses and incomes, but neither transfers nor what is kept out of reports', () => {
  const days = groupTransactionsByDay(
    sortNewestFirst([
      of(1, '5'),
      // Half past midnight here is still the evening before in UTC.
      of(2, '7', { tarikh: '2025-05-01T21:00:00Z' }),
      of(2, '100', { transactionType: 'daramad' }),
      of(2, '1000', { transactionType: 'enteghal' }),
      of(2, '10000', { includeInReport: false }),
      of(2, 'not a number'),
      of(3, '9', { tarikh: null }),
    ]),
    amountOf,
  );
  // Transfer, unreported and unreadable amounts still count among the five transactions of the
  // second, but add nothing to its sums. The one without a date is in no day.
  expect(
    days.map(({ day, transactions, income, expense }) => [day.getDate(), transactions.length, income, expense]),
  ).toEqual([
    [2, 5, 100, 7],
    [1, 1, 0, 5],
  ]);
});

test('the recent days end after eight days or at the limit, with the totals of whole days', () => {
  const newest = (list: readonly Transaction[], limit: number) =>
    takeRecentDays(groupTransactionsByDay(sortNewestFirst(list), amountOf), limit).map((day) => [
      day.transactions.length,
      day.expense,
    ]);
  const nineDays = Array.from({ length: 9 }, (_, index) => of(index + 1, '1'));
  expect(newest(nineDays, 15)).toHaveLength(8);
  const twelveAndThree = [...Array(12).fill(of(5, '1')), ...Array(3).fill(of(4, '1'))];
  // Ten of the twelve are listed, yet the expense remains that of all twelve.
  expect(newest(twelveAndThree, 10)).toEqual([[10, 12]]);
  expect(newest(twelveAndThree, 13)).toEqual([
    [12, 12],
    [1, 3],
  ]);
});
