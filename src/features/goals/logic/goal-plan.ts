// How much to put aside each month for a savings goal, counted in the goal's own money.
import { dayNumber } from '#core/model/day-number.ts';
import { plannedMonthly } from '#core/model/goals/goal.ts';
import { isMoneyUnit } from '#core/model/goals/units.ts';
import { type GoalValue, isReached } from '#core/model/goals/value.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { roundAway } from '#core/model/round.ts';

/** A goal in money that goes on without anybody knowing what it takes each month. */
export const needsMonthlyPlan = (goal: Hadaf, value: GoalValue): boolean =>
  goal.vaziat === 'faal' && isMoneyUnit(goal) && plannedMonthly(goal) === 0 && !isReached(value);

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
