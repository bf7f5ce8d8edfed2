// What a household earned and spent over some months of the Persian calendar, for reports, stories and messages.
import { addMonths, jalaliMonthStart, toJalali, type YearMonth } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { AmountOf } from './day-groups.ts';
import { countsInReports } from './filter.ts';
import { momentOf } from './newest-first.ts';

export type AdvisorPeriod = 'thisMonth' | 'last3Months' | 'last6Months' | 'last12Months' | 'yearToDate';

export interface MonthTotals extends YearMonth {
  readonly income: number;
  readonly expense: number;
}

export interface CategorySpendShare {
  /** Null for expenses without a category. */
  readonly categoryId: string | null;
  readonly amount: number;
  /** Of all expenses, 0 to 1. */
  readonly share: number;
}

export interface PeriodSummary {
  /** The oldest first; the last is the month that was asked about. */
  readonly months: readonly MonthTotals[];
  readonly income: number;
  readonly expense: number;
  readonly count: number;
  /** The largest first. */
  readonly categoryShares: readonly CategorySpendShare[];
  /** The expenses of the month before the last one, whether or not it belongs to the period. */
  readonly previousMonthExpense: number;
}

const monthCounts = { thisMonth: 1, last3Months: 3, last6Months: 6, last12Months: 12 } as const;

export function summarizePeriod(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  period: AdvisorPeriod,
  last: YearMonth,
): PeriodSummary {
  const wanted = period === 'yearToDate' ? last.month : monthCounts[period];
  // One month more than is wanted, for the comparison.
  const count = Math.max(wanted, 2);
  const months = Array.from({ length: count }, (_, index) => {
    const month = addMonths(last, index - count + 1);
    return { ...month, start: +jalaliMonthStart(month), income: 0, expense: 0 };
  });
  const end = +jalaliMonthStart(addMonths(last, 1));
  const first = count - wanted;
  const spent = new Map<string | null, number>();
  let counted = 0;
  for (const transaction of transactions) {
    const moment = momentOf(transaction);
    if (!(moment < end) || !countsInReports(transaction)) continue;
    const index = months.findLastIndex(({ start }) => moment >= start);
    const month = months[index];
    if (!month) continue;
    const amount = amountOf(transaction);
    const isExpense = transaction.transactionType === 'hazine';
    if (isExpense) month.expense += amount;
    else month.income += amount;
    if (index < first) continue;
    counted++;
    if (!isExpense || amount <= 0) continue;
    spent.set(transaction.categoryId, (spent.get(transaction.categoryId) ?? 0) + amount);
  }

  const shown = months.slice(first);
  const expense = shown.reduce((sum, month) => sum + month.expense, 0);
  return {
    months: shown.map(({ year, month, income, expense }) => ({ year, month, income, expense })),
    income: shown.reduce((sum, month) => sum + month.income, 0),
    expense,
    count: counted,
    categoryShares: Array.from(spent, ([categoryId, amount]) => ({
      categoryId,
      amount,
      share: expense > 0 ? amount / expense : 0,
    })).sort((a, b) => b.amount - a.amount),
    previousMonthExpense: months.at(-2)!.expense,
  };
}

/** The expenses or the incomes of each day of a month that has some. */
export function dailyTotalsOfMonth(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  metric: 'expense' | 'income',
  { year, month }: YearMonth,
): ReadonlyMap<number, number> {
  const type = metric === 'expense' ? 'hazine' : 'daramad';
  const start = +jalaliMonthStart({ year, month });
  const end = +jalaliMonthStart(addMonths({ year, month }, 1));
  const days = new Map<number, number>();
  for (const transaction of transactions) {
    const moment = momentOf(transaction);
    if (!(moment >= start && moment < end)) continue;
    if (transaction.transactionType !== type || !transaction.includeInReport) continue;
    const { day } = toJalali(moment);
    days.set(day, (days.get(day) ?? 0) + amountOf(transaction));
  }
  return days;
}
