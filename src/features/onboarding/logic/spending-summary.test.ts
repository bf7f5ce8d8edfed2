/*
 * Feeds spendingSummaryOf entries dated back from one fixed moment, so that ages are exact to the
 * day whenever the tests run.
 */
import { expect, test } from 'vitest';
import { Transaction } from '#core/model/records/transaction.ts';
import { spendingSummaryOf } from './spending-summary.ts';

const now = Date.parse('2026-05-20T12:00:00.000Z');
const entry = (daysAgo: number, mablagh: number, transactionType = 'hazine', more: object = {}) =>
  Transaction.read({
    id: `${daysAgo} ${mablagh}`,
    tarikh: new Date(now - daysAgo * 86_400_000).toISOString(),
    mablagh: String(mablagh),
    transactionType,
    includeInReport: true,
    ...more,
  });
const summaryOf = (...transactions: Transaction[]) =>
  spendingSummaryOf(transactions, ({ mablagh }) => Number(mablagh), now);

test('adds up what was spent, and leaves out what says nothing', () => {
  // Four count: 30, both 50s and the income of 900. Each 7000 breaks one rule: a transfer, one
  // kept out of reports, one too old, one still to come.
  const summary = summaryOf(
    entry(1, 30),
    entry(45, 50),
    entry(2, 50),
    entry(3, 900, 'daramad'),
    entry(3, 7000, 'enteghal'),
    entry(4, 7000, 'hazine', { includeInReport: false }),
    entry(91, 7000),
    entry(-1, 7000),
    entry(5, 0),
  );
  // The oldest is 45 days back: ceil(45 / 30) = 2 months, and 130 / 2 = 65.
  expect(summary).toMatchObject({ count: 4, months: 2, spent: 130, perMonth: 65, income: 900 });
  // Of equal amounts the first in the list stays.
  expect(summary!.largest).toMatchObject({ amount: 50, date: entry(45, 50).tarikh });
});

test('two days tell nothing of a month', () => {
  // Three expenses are enough for a summary.
  const summary = summaryOf(entry(1, 30), entry(2, 30), entry(2, 30));
  expect(summary).toMatchObject({ days: 2, spent: 90, perMonth: undefined });
});

test('two expenses are no picture yet', () => {
  expect(summaryOf(entry(1, 30), entry(2, 30), entry(3, 90, 'daramad'))).toBeUndefined();
});
