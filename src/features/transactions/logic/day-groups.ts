// Transactions by the day on which they happened, newest first, with what each day brought in and cost.

import { momentOf } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, totalsOf } from '#core/model/totals.ts';

export interface DayTransactions {
  /** Its start, in local time. */
  readonly day: Date;
  readonly transactions: readonly Transaction[];
  readonly income: number;
  readonly expense: number;
}

function dayOf(start: number, transactions: readonly Transaction[], amountOf: AmountOf): DayTransactions {
  const { income, expense } = totalsOf(transactions, amountOf);
  return { day: new Date(start), transactions, income, expense };
}

/**
 * @param sorted newest first, the undated, which belong to no day, last
 * @param mostDays a long list needs no more days than it shows
 */
export function groupTransactionsByDay(
  sorted: readonly Transaction[],
  amountOf: AmountOf,
  mostDays = Number.POSITIVE_INFINITY,
): readonly DayTransactions[] {
  const days: DayTransactions[] = [];
  let next = 0;
  while (next < sorted.length && days.length < mostDays) {
    const first = next;
    const moment = momentOf(sorted[first]!);
    if (!Number.isFinite(moment)) break;
    const start = new Date(moment).setHours(0, 0, 0, 0);
    while (next < sorted.length && momentOf(sorted[next]!) >= start) next++;
    days.push(dayOf(start, sorted.slice(first, next), amountOf));
  }
  return days;
}

export const recentDayLimit = 8;

/** The newest transactions of at most eight days; one that is cut short is still summed up whole, as everywhere. */
export function takeRecentDays(days: readonly DayTransactions[], limit = 15): readonly DayTransactions[] {
  const recent: DayTransactions[] = [];
  let room = limit;
  for (const day of days.slice(0, recentDayLimit)) {
    if (room === 0) break;
    const transactions = day.transactions.slice(0, room);
    recent.push({ ...day, transactions });
    room -= transactions.length;
  }
  return recent;
}
