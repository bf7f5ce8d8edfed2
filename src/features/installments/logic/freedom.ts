// How far a plan is, when it ends, and how much is missing to the next quarter of the way.
import { dayNumber } from '#core/model/day-number.ts';
import { monthsUntil } from '#core/model/installments/debt-free-day.ts';
import {
  installmentPaidRatio,
  isReceivable,
  isSettled,
  planPaid,
  planRemaining,
  planTotal,
} from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import { addJalaliMonths, type When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { roundAway } from '#core/model/round.ts';

export const milestones = [25, 50, 75, 100] as const;
export type Milestone = (typeof milestones)[number];

/** Half of the installments are half of the way, though rounding may have left a few tomans to the last one. */
const isReached = (ratio: number) => (milestone: Milestone) => roundAway(ratio * 100, 2) >= milestone;

/** The milestone that a payment reached, told by the shares paid before and after it; the end is told otherwise. */
export const crossedMilestone = (before: number, after: number): Milestone | undefined =>
  milestones.findLast((milestone) => milestone < 100 && isReached(after)(milestone) && !isReached(before)(milestone));

export interface FreedomDay {
  /** From 0 to 1. */
  readonly progress: number;
  readonly nextMilestone: Milestone;
  readonly amountToMilestone: number;
  /** Only loans say when their installments are due. */
  readonly schedule: {
    readonly date: Date;
    readonly monthsLeft: number;
    readonly daysLeft: number;
    readonly installmentsLeft: number;
    readonly installmentCount: number;
    readonly installmentsToMilestone: number;
  } | null;
}

/** Null for a plan that is settled or has no amount. */
export function freedomDayOf(plan: Aghsat, now: When): FreedomDay | null {
  if (planTotal(plan) <= 0 || isSettled(plan)) return null;
  const progress = installmentPaidRatio(plan);
  const nextMilestone = milestones.find((milestone) => !isReached(progress)(milestone)) ?? 100;
  const amountToMilestone = Math.max((planTotal(plan) * nextMilestone) / 100 - planPaid(plan), 0);
  return { progress, nextMilestone, amountToMilestone, schedule: endOf(plan, nextMilestone, now) };
}

function endOf(plan: Aghsat, milestone: Milestone, now: When): FreedomDay['schedule'] {
  const all = plan.aghsatBanki ? buildInstallmentSchedule(plan, now) : [];
  const open = all.filter(({ left }) => left > 0);
  const date = open.at(-1)?.dueDate;
  if (!date) return null;
  let paid = planPaid(plan);
  const reaching = open.findIndex(({ left }) => {
    paid += left;
    return isReached(paid / planTotal(plan))(milestone);
  });
  return {
    date,
    monthsLeft: monthsUntil(date, now),
    daysLeft: Math.max(dayNumber(date) - dayNumber(now), 0),
    installmentsLeft: open.length,
    installmentCount: all.length,
    installmentsToMilestone: reaching < 0 ? open.length : reaching + 1,
  };
}

export interface PayoffPace {
  readonly perMonth: number;
  readonly monthsLeft: number;
  /** Null when it is so far away that a date would mean nothing. */
  readonly date: Date | null;
  readonly paymentCount: number;
}

const paymentsForPace = 3;
const longestPace = 120;

/** When a plan without terms ends if the person goes on paying as of late. */
export function payoffPaceOf(plan: Aghsat, now: When): PayoffPace | null {
  if (plan.aghsatBanki || isReceivable(plan) || isSettled(plan)) return null;
  const latest = plan.items
    .flatMap(({ tarikhPardakht, mablagh }) =>
      tarikhPardakht && readAmount(mablagh) > 0
        ? [{ day: dayNumber(tarikhPardakht), amount: readAmount(mablagh) }]
        : [],
    )
    .sort((a, b) => a.day - b.day)
    .slice(-paymentsForPace);
  const days = latest.length < paymentsForPace ? 0 : latest.at(-1)!.day - latest[0]!.day;
  if (days <= 0) return null;
  const perMonth = latest.reduce((sum, { amount }) => sum + amount, 0) / (days / (365.25 / 12) + 1);
  const monthsLeft = Math.ceil(planRemaining(plan) / perMonth);
  const date = monthsLeft <= longestPace ? addJalaliMonths(now, monthsLeft) : null;
  return { perMonth, monthsLeft, date, paymentCount: latest.length };
}
