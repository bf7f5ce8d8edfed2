/*
 * Checks how finished months are picked, summed and averaged, with one small list of transactions
 * whose odd entries must each be left out for a different reason.
 */
import { expect, test } from 'vitest';
import { averageMonth, finishedMonths } from './finished-months.ts';
import { jalaliToDate } from './jalali.ts';
import { CurrencyRates } from './money.ts';
import { Transaction } from './records/transaction.ts';

const on = (year: number, month: number, day: number, transactionType: string, mablagh: number, more = {}) =>
  Transaction.read({
    id: `${month} ${day}`,
    tarikh: jalaliToDate(year, month, day).toISOString(),
    transactionType,
    mablagh: String(mablagh),
    includeInReport: true,
    ...more,
  });

test('an average month is a third of the last three whole ones, across the new year', () => {
  // Newest first, as finishedMonths requires. Every 9e9 is a trap that would swamp the result if
  // it were counted.
  const transactions = [
    on(1405, 1, 2, 'hazine', 9e9),
    on(1404, 12, 29, 'hazine', 6e6),
    on(1404, 12, 5, 'enteghal', 9e9),
    on(1404, 12, 4, 'hazine', 9e9, { includeInReport: false }),
    on(1404, 12, 3, 'hazine', 9e9, { currencyId: 'shells' }),
    on(1404, 10, 1, 'daramad', 9e6),
    on(1404, 9, 30, 'daramad', 9e9),
  ];
  const today = jalaliToDate(1405, 1, 20);
  // Only 6e6 spent and 9e6 earned remain: 6e6 / 3 is 2e6, and (9e6 - 6e6) / 3 is 1e6.
  expect(averageMonth(transactions, new CurrencyRates(), today)).toEqual({ expense: 2e6, saving: 1e6 });
  expect(finishedMonths(transactions, new CurrencyRates(), today, 2)).toEqual([
    { year: 1404, month: 11, income: 0, expense: 0 },
    { year: 1404, month: 12, income: 0, expense: 6e6 },
  ]);
});
