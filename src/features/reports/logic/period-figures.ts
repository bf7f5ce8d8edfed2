// What a period came to, with the dearest day of each of its months. Transactions are given with the newest first.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { jalaliToDate, toJalali, type When } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import {
  type AmountOf,
  type Day,
  isOfMetric,
  type PeriodSummary,
  summarizeCustomRange,
  summarizePeriod,
  transactionsOfDays,
  transactionsOfMonth,
} from '#features/transactions/index.ts';
import { biggestDayOf } from './month-report.ts';
import { advisorPeriodOf, type StoryPeriod, weekBefore } from './period.ts';

export interface DearDay {
  readonly date: Day;
  readonly amount: number;
}

export interface PeriodFigures extends PeriodSummary {
  readonly period: StoryPeriod;
  /** Of the months, in their order; undefined for a month without expenses. */
  readonly dearestDays: readonly (DearDay | undefined)[];
}

export function figuresOfPeriod(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  period: StoryPeriod,
  today: When,
): PeriodFigures {
  const { kind, end } = period;
  // A week is no run of whole months, so it is summed as a custom range against the seven days
  // before it, and its dearestDays has a single entry.
  if (kind === 'week') {
    const summary = summarizeCustomRange(transactions, amountOf, period, weekBefore(period), today);
    const own = transactionsOfDays(transactions, period);
    return { ...summary, period, dearestDays: [dearestDayOf(own, amountOf)] };
  }
  // The early return leaves only the kinds made of months, which advisorPeriodOf demands. Of end,
  // the year and month name the last month.
  const summary = summarizePeriod(transactions, amountOf, advisorPeriodOf(kind), end, today);
  const dearestDays = summary.months.map((month) => dearestDayOf(transactionsOfMonth(transactions, month), amountOf));
  return { ...summary, period, dearestDays };
}

/**
 * Adds up expenses per day number and lets biggestDayOf choose, so of two equal days the later
 * wins. Both callers pass transactions picked by date, which the ! on tarikh relies on.
 */
function dearestDayOf(transactions: readonly Transaction[], amountOf: AmountOf): DearDay | undefined {
  const days = new Map<number, number>();
  for (const transaction of transactions) {
    if (!isOfMetric(transaction, 'expense')) continue;
    const day = dayNumber(transaction.tarikh!);
    days.set(day, (days.get(day) ?? 0) + amountOf(transaction));
  }
  const dearest = biggestDayOf(days);
  return dearest && { date: dateOfDay(dearest[0]), amount: dearest[1] };
}

/**
 * A fixed point for turning day numbers back into dates; only the distance from it matters, so
 * another day would serve as well.
 */
const firstDay = jalaliToDate(1400, 1, 1);

/** @param day as `dayNumber` counts */
export function dateOfDay(day: number): Day {
  // A number 31 above that of 1 Farvardin 1400 gives month 2, day 1, since the first month has 31
  // days. Smaller numbers count backwards from it.
  const { year, month, day: dayOfMonth } = toJalali(startOfDay(firstDay, day - dayNumber(firstDay)));
  return { year, month, day: dayOfMonth };
}
