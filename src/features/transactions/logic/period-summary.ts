// What a household earned and spent over some months of the Persian calendar, for reports, stories and messages.
import type { AdvisorPeriod, ReportMetric } from '#core/model/enums.ts';
import {
  addMonths,
  type JalaliDate,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  type YearMonth,
} from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { momentOf } from './newest-first.ts';
import { type AmountOf, type Totals, totalsOf } from './totals.ts';

export interface MonthTotals extends YearMonth {
  readonly income: number;
  readonly expense: number;
}

export interface PeriodSummary extends Totals {
  /** The oldest first; the last is the month that was asked about. */
  readonly months: readonly MonthTotals[];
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
    return { ...month, start: +jalaliMonthStart(month), transactions: [] as Transaction[] };
  });
  const end = +jalaliMonthStart(addMonths(last, 1));
  for (const transaction of transactions) {
    const moment = momentOf(transaction);
    if (moment < end) months.findLast(({ start }) => moment >= start)?.transactions.push(transaction);
  }

  const shown = months.slice(count - wanted);
  return {
    months: shown.map(({ year, month, transactions: held }) => {
      const { income, expense } = totalsOf(held, amountOf);
      return { year, month, income, expense };
    }),
    ...totalsOf(
      shown.flatMap(({ transactions: held }) => held),
      amountOf,
    ),
    previousMonthExpense: totalsOf(months.at(-2)!.transactions, amountOf).expense,
  };
}

type Day = Pick<JalaliDate, 'year' | 'month' | 'day'>;

/** Both days included. */
export interface DayRange {
  readonly start: Day;
  readonly end: Day;
}

/** The same for days that the person chose: told as one month, that of the first day, and compared with other days. */
export function summarizeCustomRange(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  range: DayRange,
  previous: DayRange,
): PeriodSummary {
  const totalsIn = ({ start, end }: DayRange) => {
    const first = +jalaliToDate(start.year, start.month, start.day);
    const last = jalaliToDate(end.year, end.month, end.day).setHours(23, 59, 59, 999);
    const isIn = (moment: number) => moment >= first && moment <= last;
    return totalsOf(
      transactions.filter((transaction) => isIn(momentOf(transaction))),
      amountOf,
    );
  };
  const totals = totalsIn(range);
  const { year, month } = range.start;
  return {
    ...totals,
    months: [{ year, month, income: totals.income, expense: totals.expense }],
    previousMonthExpense: totalsIn(previous).expense,
  };
}

/** The expenses or the incomes of each day of a month that has some. */
export function dailyTotalsOfMonth(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  metric: ReportMetric,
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
