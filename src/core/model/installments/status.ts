// How a plan stands today: whether something is late, how soon the next installment falls due, how much is asked for now.
import { dayNumber } from '../day-number.ts';
import type { AghsatStatus, AghsatVis } from '../enums/installments.ts';
import type { When } from '../jalali.ts';
import type { Aghsat } from '../records/aghsat.ts';
import { nextDueDate } from './due-dates.ts';
import { isSettled } from './plan.ts';
import { buildInstallmentSchedule } from './schedule.ts';

/** Infinity when nothing is due on a known day. */
export function daysToNextDue(plan: Aghsat, now: When): number {
  const next = nextDueDate(plan);
  return next ? dayNumber(next) - dayNumber(now) : Number.POSITIVE_INFINITY;
}

export function installmentStatusOf(plan: Aghsat, now: When): AghsatStatus {
  if (isSettled(plan)) return 'paid';
  return daysToNextDue(plan, now) < 0 ? 'overdue' : 'current';
}

export function installmentUrgencyOf(plan: Aghsat, now: When): AghsatVis {
  const status = installmentStatusOf(plan, now);
  if (status !== 'current') return status === 'paid' ? 'settled' : 'overdue';
  return daysToNextDue(plan, now) > 7 ? 'onTime' : 'dueSoon';
}

export const overdueAmountOf = (plan: Aghsat, now: When): number =>
  buildInstallmentSchedule(plan, now)
    .filter(({ state }) => state === 'overdue')
    .reduce((sum, { left }) => sum + left, 0);

/** What is open of the installment that is next, late or not. */
export const amountDueNow = (plan: Aghsat, now: When): number =>
  buildInstallmentSchedule(plan, now).find(({ left }) => left > 0)?.left ?? 0;
