// One month in figures, for expenses or for incomes. Transactions are given with the newest first, sums are in rials.
import type { ReportMetric } from '#core/model/enums.ts';
import { addMonths, toJalali, type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import {
  type AmountOf,
  countsInReports,
  dailyTotalsOfMonth,
  isOfMetric,
  type MonthTotals,
  summarizePeriod,
  type Totals,
  totalsOfMonth,
  transactionsOfMonth,
} from '#features/transactions/index.ts';

export interface MonthReport {
  readonly month: YearMonth;
  readonly totals: Totals;
  readonly isRunning: boolean;
  /** Six months, this one the last. */
  readonly months: readonly MonthTotals[];
  /** Of the metric, by day; days without any are absent. */
  readonly days: ReadonlyMap<number, number>;
  /** Of the metric; the first is Saturday. */
  readonly weekdays: readonly number[];
  /** Of the metric, the five largest. */
  readonly largest: readonly Transaction[];
  /** Whether no other month of its year has more. */
  readonly isRecord: boolean;
}

/** A month stands beside the five before it, and among all of its year. */
export const firstInReportOf = (month: YearMonth): YearMonth =>
  month.month > 5 ? { year: month.year, month: 1 } : addMonths(month, -5);

export function monthReportOf(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  metric: ReportMetric,
  month: YearMonth,
  today: When,
): MonthReport {
  const { months, isRunning } = summarizePeriod(transactions, amountOf, 'last6Months', month, today);
  const held = transactionsOfMonth(transactions, month).filter((transaction) => isOfMetric(transaction, metric));
  return {
    month,
    totals: months.at(-1)!,
    isRunning,
    months,
    days: dailyTotalsOfMonth(transactions, amountOf, metric, month),
    weekdays: weekdayTotals(held, amountOf),
    largest: largestFirst(held, amountOf).slice(0, 5),
    isRecord: isRecordMonth(yearTotals(transactions, amountOf, metric, month.year), month, today),
  };
}

function weekdayTotals(transactions: readonly Transaction[], amountOf: AmountOf): readonly number[] {
  const totals = [0, 0, 0, 0, 0, 0, 0];
  for (const transaction of transactions) totals[toJalali(transaction.tarikh!).weekday - 1]! += amountOf(transaction);
  return totals;
}

/** Reads each amount once: comparing asks for them a dozen times. */
export const largestFirst = (transactions: readonly Transaction[], amountOf: AmountOf): readonly Transaction[] =>
  transactions
    .map((transaction) => ({ transaction, rials: amountOf(transaction) }))
    .filter(({ rials }) => rials > 0)
    .sort((a, b) => b.rials - a.rials)
    .map(({ transaction }) => transaction);

/** What each of the twelve months of a year has of the metric. */
export const yearTotals = (
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  metric: ReportMetric,
  year: number,
): readonly number[] =>
  Array.from({ length: 12 }, (_, index) => totalsOfMonth(transactions, amountOf, { year, month: index + 1 })[metric]);

const fewestOthers = 2;

/** Only a month that is over, among others that are: of two, one may be the few days on which the household came. */
function isRecordMonth(year: readonly number[], own: YearMonth, today: When): boolean {
  const total = year[own.month - 1]!;
  const running = toJalali(today);
  const isOver = (month: number) => own.year < running.year || month < running.month;
  const others = year.filter((other, index) => other > 0 && index + 1 !== own.month && isOver(index + 1));
  return isOver(own.month) && total > 0 && year.every((other) => other <= total) && others.length >= fewestOthers;
}

/** The day with the largest sum, the latest of equal ones; undefined where none has any. */
export function biggestDayOf(days: ReadonlyMap<number, number>): readonly [day: number, amount: number] | undefined {
  const [largest] = [...days].sort(([dayA, a], [dayB, b]) => b - a || dayB - dayA);
  return largest && largest[1] > 0 ? largest : undefined;
}

/** The latest month up to this one in which something counts. */
export function latestMonthOf(transactions: readonly Transaction[], today: When): YearMonth | undefined {
  const end = addMonths(yearMonthOf(today), 1);
  const latest = transactions.find(
    (transaction) =>
      transaction.tarikh !== null && countsInReports(transaction) && isBefore(yearMonthOf(transaction.tarikh), end),
  );
  return latest && yearMonthOf(latest.tarikh!);
}

const isBefore = (a: YearMonth, b: YearMonth) => a.year * 12 + a.month < b.year * 12 + b.month;
