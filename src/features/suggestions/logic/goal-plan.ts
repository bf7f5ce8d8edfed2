// How much to put aside each month for a savings goal, counted in the goal's own money.
import { dayNumber } from '#core/model/day-number.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { roundAway } from '#core/model/round.ts';

const rialsPerUnit: Readonly<Record<string, number>> = { rial: 1, toman: 10 };

/** What is missing at today's prices; 0 for a goal that is not counted in money. */
export function remainingOf({ vahedType, meghdar, pasAndaz }: Hadaf): number {
  const scale = rialsPerUnit[vahedType];
  return scale ? Math.max(0, readAmount(meghdar) - readAmount(pasAndaz) / scale) : 0;
}

/** A goal in money that goes on without anybody knowing what it takes each month. */
export const needsMonthlyPlan = (goal: Hadaf): boolean =>
  goal.vaziat === 'faal' && !(readAmount(goal.mahaneBarname) > 0) && remainingOf(goal) > 0;

const longest = 600;

export function monthsUntil(deadline: Date, now: Date): number {
  const days = dayNumber(deadline) - dayNumber(now);
  return Math.min(Math.max(Math.ceil(days / 30), 1), longest);
}

/** What reaches the goal in time, and a quarter less. */
export function monthlyAmounts(remaining: number, deadline: Date, now: Date) {
  const suggested = roundAway(remaining / monthsUntil(deadline, now));
  return { suggested, lighter: roundAway(suggested * 0.75) };
}

/** Undefined when the goal lies out of reach. */
export function estimateReachDate(remaining: number, monthly: number, now: Date) {
  const months = Math.ceil(remaining / monthly);
  if (!(monthly > 0) || !(months >= 1) || months > longest) return;
  return { months, date: new Date(now.getFullYear(), now.getMonth() + months, now.getDate()) };
}
