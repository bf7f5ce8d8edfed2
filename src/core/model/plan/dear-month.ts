// A month that costs a household more than others every year, such as the one before the new year.
import { ymOf } from '../budgets/year-month.ts';
import { addMonths, type When, yearMonthOf } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { type CurrencyRates, rialsOf } from '../money.ts';
import type { Transaction } from '../records/transaction.ts';

export interface DearMonth {
  /** 1 is Farvardin. */
  readonly month: number;
  /** Than a usual month of that year, in rials; and as a share of it. */
  readonly more: number;
  readonly share: number;
}

const year = 12;
const clearlyMore = 0.2;

/**
 * The next month, where it was dear in both past years.
 * @param expenses those of daily life since then
 */
export function dearMonthAhead(expenses: readonly Transaction[], rates: CurrencyRates, today: When): DearMonth | null {
  const next = addMonths(yearMonthOf(today), 1);
  const sums = new Map<number, number>();
  for (const expense of expenses) {
    const month = ymOf(yearMonthOf(expense.tarikh!));
    sums.set(month, (sums.get(month) ?? 0) + (rialsOf(expense, rates) ?? 0));
  }
  const [last, before] = [1, 2].map((years) => {
    // Beside the months around it: prices rise.
    const around = Array.from({ length: year }, (_, index) => addMonths(next, index - 6 - years * year));
    const costs = around.map((month) => sums.get(ymOf(month)) ?? 0).filter((rials) => rials > 0);
    const own = sums.get(ymOf(addMonths(next, -years * year))) ?? 0;
    const usual = medianOf(costs);
    return costs.length >= year / 2 && usual > 0 ? { more: own - usual, share: own / usual - 1 } : null;
  });
  return last && before && Math.min(last.share, before.share) >= clearlyMore ? { month: next.month, ...last } : null;
}
