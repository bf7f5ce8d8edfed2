// What a household earned and spent over some months of the Persian calendar, for reports, stories and messages.
// Transactions are given with the newest first.
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { AdvisorPeriod, ReportMetric } from '#core/model/enums.ts';
import {
  addMonths,
  type JalaliDate,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  type When,
  type YearMonth,
} from '#core/model/jalali.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, addTotals, isOfMetric, type Totals, totalsOf } from '#core/model/totals.ts';
import { totalsOfMonth, transactionsOfMonth } from './months.ts';

export interface MonthTotals extends YearMonth, Totals {}

export interface PeriodSummary extends Totals {
  /** The oldest first; the last is the month that was asked about. */
  readonly months: readonly MonthTotals[];
  /**
   * The month before the last one, whether or not it belongs to the period. While the last one still runs, only up to
   * the same day.
   */
  readonly previous: Totals;
  /** Whether today lies in the last month. */
  readonly isRunning: boolean;
  /** How many days of the last month have begun. */
  readonly begunDays: number;
}

const monthCounts = { thisMonth: 1, last3Months: 3, last6Months: 6, last12Months: 12 } as const;

export function summarizePeriod(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  period: AdvisorPeriod,
  last: YearMonth,
  today: When,
): PeriodSummary {
  const count = period === 'yearToDate' ? last.month : monthCounts[period];
  const months = Array.from({ length: count }, (_, index) => {
    const month = addMonths(last, index - count + 1);
    return { ...month, ...totalsOfMonth(transactions, amountOf, month) };
  });
  const totals = addTotals(months);
  const { phase, begun } = placeInMonth(last, today);
  const isRunning = phase === 'present';
  const before = totalsOfMonth(transactions, amountOf, addMonths(last, -1));
  return {
    months,
    ...totals,
    previous: isRunning ? totalsOf(transactionsUpToDay(transactions, addMonths(last, -1), begun), amountOf) : before,
    isRunning,
    begunDays: begun,
  };
}

/** Those of the first days of a month, so that it can be held against one that has only begun. */
export const transactionsUpToDay = (transactions: readonly Transaction[], month: YearMonth, day: number) =>
  entriesBetween(
    transactionsOfMonth(transactions, month),
    jalaliMonthStart(month),
    startOfDay(jalaliMonthStart(month), day),
  );

export type Day = Pick<JalaliDate, 'year' | 'month' | 'day'>;

/** Both days included. */
export interface DayRange {
  readonly start: Day;
  readonly end: Day;
}

const dateOf = ({ year, month, day }: Day) => jalaliToDate(year, month, day);

export const transactionsOfDays = (transactions: readonly Transaction[], { start, end }: DayRange) =>
  entriesBetween(transactions, dateOf(start), startOfDay(dateOf(end), 1));

/** The same for days that the person chose: told as one month, that of the first day, and compared with other days. */
export function summarizeCustomRange(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  range: DayRange,
  previous: DayRange,
  today: When,
): PeriodSummary {
  const totals = totalsOf(transactionsOfDays(transactions, range), amountOf);
  const length = dayNumber(dateOf(range.end)) - dayNumber(dateOf(range.start)) + 1;
  const begunDays = Math.min(Math.max(dayNumber(today) - dayNumber(dateOf(range.start)) + 1, 0), length);
  const isRunning = begunDays > 0 && dayNumber(today) <= dayNumber(dateOf(range.end));
  const before = dateOf(previous.start);
  const compared = isRunning
    ? entriesBetween(transactions, before, startOfDay(before, begunDays))
    : transactionsOfDays(transactions, previous);
  const { year, month } = range.start;
  return {
    ...totals,
    months: [{ year, month, ...totals }],
    previous: totalsOf(compared, amountOf),
    isRunning,
    begunDays,
  };
}

/** The expenses or the incomes of each day of a month that has some. */
export function dailyTotalsOfMonth(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  metric: ReportMetric,
  month: YearMonth,
): ReadonlyMap<number, number> {
  const days = new Map<number, number>();
  for (const transaction of transactionsOfMonth(transactions, month)) {
    if (!isOfMetric(transaction, metric)) continue;
    const { day } = toJalali(transaction.tarikh!);
    days.set(day, (days.get(day) ?? 0) + amountOf(transaction));
  }
  return days;
}
