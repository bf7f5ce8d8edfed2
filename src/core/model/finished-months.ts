// What the household earned and spent in the months before this one. Transfers and what stays out of reports count for
// nothing, and so does foreign money whose worth nobody knows.
import { addMonths, jalaliMonthStart, type When, type YearMonth, yearMonthOf } from './jalali.ts';
import { type CurrencyRates, rialsOf } from './money.ts';
import { entriesBetween } from './newest-first.ts';
import type { Transaction } from './records/transaction.ts';

/** In rials. */
export interface FinishedMonth extends YearMonth {
  readonly income: number;
  readonly expense: number;
}

/**
 * The oldest first; the running month is not among them.
 * @param transactions the newest first
 */
export function finishedMonths(
  transactions: readonly Transaction[],
  rates: CurrencyRates,
  today: When,
  count: number,
): readonly FinishedMonth[] {
  const present = yearMonthOf(today);
  return Array.from({ length: count }, (_, index) => {
    const month = addMonths(present, index - count);
    let [income, expense] = [0, 0];
    for (const transaction of entriesBetween(
      transactions,
      jalaliMonthStart(month),
      jalaliMonthStart(addMonths(month, 1)),
    )) {
      if (!transaction.includeInReport) continue;
      const rials = rialsOf(transaction, rates) ?? 0;
      if (transaction.transactionType === 'daramad') income += rials;
      if (transaction.transactionType === 'hazine') expense += rials;
    }
    return { ...month, income, expense };
  });
}

export interface AverageMonth {
  /** In rials. */
  readonly expense: number;
  /** What was left of the income, in rials; below 0 when more was spent than earned. */
  readonly saving: number;
}

export const countedMonths = 3;

/** Of so many finished months, also of those in which nothing was recorded. */
export function averageOfMonths(months: readonly FinishedMonth[]): AverageMonth {
  const average = (amountOf: (month: FinishedMonth) => number) =>
    months.reduce((sum, month) => sum + amountOf(month), 0) / months.length;
  return { expense: average(({ expense }) => expense), saving: average(({ income, expense }) => income - expense) };
}

/** Of the last three. */
export const averageMonth = (transactions: readonly Transaction[], rates: CurrencyRates, today: When): AverageMonth =>
  averageOfMonths(finishedMonths(transactions, rates, today, countedMonths));
