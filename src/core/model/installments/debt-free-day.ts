// The day on which the last installment of all loans is paid.
import { type When, yearMonthOf } from '../jalali.ts';
import type { Aghsat } from '../records/aghsat.ts';
import { monthNumber } from './due-months.ts';
import { isSettled } from './plan.ts';
import { buildInstallmentSchedule } from './schedule.ts';

/**
 * Finds the latest final due date among the unsettled debts and counts the calendar months until
 * then. Purchases without loan terms have no known end, so they are only counted beside it.
 */
export interface DebtFreeDay {
  readonly lastDueDate: Date;
  readonly monthsLeft: number;
  /** Open purchases, of which nobody knows when they end. */
  readonly plansWithoutTerms: number;
}

/**
 * Days are ignored and past months give 0: from month 11 to month 2 of the next year is 3.
 */
export const monthsUntil = (date: When, now: When): number =>
  Math.max(monthNumber(yearMonthOf(date)) - monthNumber(yearMonthOf(now)), 0);

export function debtFreeDayOf(debts: readonly Aghsat[], now: When): DebtFreeDay | null {
  const open = debts.filter((plan) => !isSettled(plan));
  const ends = open
    .filter(({ aghsatBanki }) => aghsatBanki)
    .flatMap((plan) => buildInstallmentSchedule(plan, now).at(-1)?.dueDate ?? []);
  // Without any end date there is no day to name, even if open purchases remain.
  if (ends.length === 0) return null;
  const lastDueDate = new Date(Math.max(...ends.map(Number)));
  const plansWithoutTerms = open.filter(({ aghsatBanki }) => !aghsatBanki).length;
  return { lastDueDate, monthsLeft: monthsUntil(lastDueDate, now), plansWithoutTerms };
}
