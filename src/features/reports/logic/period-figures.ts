// What a period came to, with the dearest day of each of its months. Transactions are given with the newest first.
import { toJalali, type When } from '#core/model/jalali.ts';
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
import { advisorPeriodOf, type StoryPeriod, weekBefore } from './period.ts';

export interface DearDay {
  readonly date: Day;
  readonly amount: number;
  /** What a day of that time usually costs. */
  readonly usualDay: number;
}

export interface PeriodFigures extends PeriodSummary {
  readonly period: StoryPeriod;
  /** Of the months, in their order; undefined for a month without expenses. */
  readonly dearestDays: readonly (DearDay | undefined)[];
}

const daysOfFinishedMonth = 30;

export function figuresOfPeriod(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  period: StoryPeriod,
  today: When,
): PeriodFigures {
  const { kind, end } = period;
  if (kind === 'week') {
    const summary = summarizeCustomRange(transactions, amountOf, period, weekBefore(period), today);
    const usualDay = summary.expense / summary.begunDays;
    return {
      ...summary,
      period,
      dearestDays: [dearestDayOf(transactionsOfDays(transactions, period), amountOf, usualDay)],
    };
  }
  const summary = summarizePeriod(transactions, amountOf, advisorPeriodOf(kind), end, today);
  const dearestDays = summary.months.map((month, index) => {
    const runs = summary.isRunning && index === summary.months.length - 1;
    const usualDay = month.expense / (runs ? summary.begunDays : daysOfFinishedMonth);
    return dearestDayOf(transactionsOfMonth(transactions, month), amountOf, usualDay);
  });
  return { ...summary, period, dearestDays };
}

function dearestDayOf(transactions: readonly Transaction[], amountOf: AmountOf, usualDay: number) {
  const days = new Map<string, DearDay>();
  let dearest: DearDay | undefined;
  for (const transaction of transactions) {
    if (!isOfMetric(transaction, 'expense')) continue;
    const { year, month, day } = toJalali(transaction.tarikh!);
    const key = `${month}/${day}`;
    const amount = (days.get(key)?.amount ?? 0) + amountOf(transaction);
    const dearDay = { date: { year, month, day }, amount, usualDay };
    days.set(key, dearDay);
    if (amount > (dearest?.amount ?? 0)) dearest = dearDay;
  }
  return dearest;
}
