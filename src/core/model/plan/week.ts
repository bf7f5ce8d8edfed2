// How a household's week goes beside its usual ones. Weeks begin on Saturday; every sum is in rials.
import { startOfDay } from '../day-number.ts';
import { toJalali, type When } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { type CurrencyRates, rialsOf } from '../money.ts';
import { entriesBetween } from '../newest-first.ts';
import { percentChange } from '../percent-change.ts';
import type { Transaction } from '../records/transaction.ts';

export const weekStart = (today: When): Date => startOfDay(today, 1 - toJalali(today).weekday);

/** The usual week is the middle one of so many. */
export const comparedWeeks = 8;
/** On the first days the usual spending is so small that a single loaf makes a large difference. */
const firstTelling = 3;
/** Fewer than this are no habit yet. */
const fewestWeeks = 3;

export interface WeekSpending {
  readonly spent: number;
  /** 0 while there is no usual week yet. */
  readonly usual: number;
  /** In percent, against the same part of a usual week; null where that says nothing. */
  readonly change: number | null;
}

/** @param expenses since the first of the compared weeks, the newest first */
export function weekSpending(expenses: readonly Transaction[], rates: CurrencyRates, today: When): WeekSpending {
  const start = weekStart(today);
  const { weekday } = toJalali(today);
  const sumOf = (from: Date, days: number) =>
    entriesBetween(expenses, from, startOfDay(from, days)).reduce(
      (sum, expense) => sum + (rialsOf(expense, rates) ?? 0),
      0,
    );
  const weeks = Array.from({ length: comparedWeeks }, (_, index) => startOfDay(start, -7 * (index + 1)));
  // Whoever began a month ago had no empty weeks before: there were none.
  const first = weeks.findLastIndex((week) => sumOf(week, 7) > 0);
  const known = weeks.slice(0, first + 1);
  const spent = sumOf(start, weekday);
  if (known.length < fewestWeeks) return { spent, usual: 0, change: null };
  const usualByNow = medianOf(known.map((week) => sumOf(week, weekday)));
  return {
    spent,
    usual: medianOf(known.map((week) => sumOf(week, 7))),
    change: weekday < firstTelling || usualByNow <= 0 ? null : percentChange(usualByNow, spent),
  };
}
