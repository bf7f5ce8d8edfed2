/*
 * Checks the monthly total on a mix of rules, with amounts that are all in one unit.
 */
import { expect, test } from 'vitest';
import { readAmount } from '#core/model/money.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { monthlyCommitments } from './commitments.ts';

test('a month of payments leaves out what is paused, over or only moved', () => {
  const rule = (mablagh: number, more: object = {}) =>
    RecurringTransaction.read({
      id: 'r',
      startDate: '2025-01-01',
      nextRunAt: '2025-05-10',
      mablagh: `${mablagh}`,
      ...more,
    });
  // Every second week, 200,000 comes to 434,800 a month, and 434,800 − 1,000,000 is −565,200. Each
  // rule of 7 must be left out for a reason of its own; the last ends a day before its next run.
  const rules = [
    rule(1_000_000),
    rule(200_000, { transactionType: 'daramad', interval: 'haftegi', intervalCount: 2 }),
    rule(7, { transactionType: 'enteghal' }),
    rule(7, { active: false }),
    rule(7, { endDate: '2025-05-09' }),
  ];
  const { income, expense, count } = monthlyCommitments(rules, ({ mablagh }) => readAmount(mablagh));
  expect(count).toBe(2);
  expect(income - expense).toBeCloseTo(-565_200, 6);
});
