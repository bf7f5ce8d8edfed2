// How much to put aside each month for a savings goal.
import { plannedMonthly } from '#core/model/goals/goal.ts';
import { type GoalPace, goalPace } from '#core/model/goals/pace.ts';
import { isMoneyUnit } from '#core/model/goals/units.ts';
import { type GoalValue, goalValue, isReached } from '#core/model/goals/value.ts';
import type { When } from '#core/model/jalali.ts';
import { amountText } from '#core/model/money.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';

/** A goal in money that goes on without anybody knowing what it takes each month. */
export const needsMonthlyPlan = (goal: Hadaf, value: GoalValue): boolean =>
  goal.vaziat === 'faal' && isMoneyUnit(goal) && plannedMonthly(goal) === 0 && !isReached(value);

/** What reaches the goal in time, and a quarter less; in the unit of what is needed. */
export function monthlyAmounts(needed: number) {
  const suggested = Math.ceil(needed);
  return { suggested, lighter: Math.ceil(suggested * 0.75) };
}

/** When so much is together, by the rules that hold for goals; in rials. */
export function paceOfSaving(remaining: number, monthly: number, today: When, payday: number): GoalPace {
  const rial = { vahedType: 'rial', meghdar: amountText(remaining), mahaneBarname: amountText(monthly) };
  const goal = Hadaf.read({ id: '', ...rial });
  const value = goalValue(goal, [], () => ({ rials: 1, at: null }));
  return goalPace(goal, [], value, () => 0, today, { payday });
}
