// What each of the last days left over, for a chart.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { When } from '#core/model/jalali.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Doc } from '#core/model/record.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, countsInReports } from '#features/transactions/index.ts';

export const chartRanges = [30, 60, 90] as const;

export const chartDaysOf = ({ days }: Doc): number => chartRanges.find((range) => range === days) ?? chartRanges[0];

export interface DayNet {
  readonly day: Date;
  /** Below 0 when more was spent than earned. */
  readonly net: number;
}

/**
 * The days up to today, the oldest first.
 * @param transactions the newest first
 */
export function dailyNet(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  count: number,
  today: When,
): readonly DayNet[] {
  const first = startOfDay(today, 1 - count);
  const days = Array.from({ length: count }, (_, index) => ({ day: startOfDay(first, index), net: 0 }));
  for (const transaction of entriesBetween(transactions, first, startOfDay(today, 1))) {
    if (!countsInReports(transaction)) continue;
    const amount = amountOf(transaction);
    const day = days[dayNumber(transaction.tarikh!) - dayNumber(first)]!;
    day.net += transaction.transactionType === 'hazine' ? -amount : amount;
  }
  return days;
}
