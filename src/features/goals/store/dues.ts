// The deadlines of open goals, among everything that falls due.
import { atom } from 'jotai';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { goalValue, isReached } from '#core/model/goals/value.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import type { DuesOfFeature } from '#core/navigation/index.ts';
import { depositsOfGoal, goalsProvider, steadyPricesProvider } from './goals.ts';

/**
 * Undefined while the goals or their deposits are not read yet. It takes the steady prices, not
 * the live ones, so a tick does not derive the whole list again.
 */
export const goalDuesProvider = atom((get): DuesOfFeature => {
  const priceOf = get(steadyPricesProvider);
  return get(goalsProvider)?.flatMap((goal) => {
    const { id, onvan, tarikhHadaf } = goal;
    const value = goalValue(goal, get(depositsOfGoal(id)), priceOf);
    // An empty array makes flatMap drop the goal.
    if (!tarikhHadaf || !isOpenGoal(goal) || isReached(value)) return [];
    // Without a price the spread adds nothing: the deadline is listed with no amount at all, not
    // with zero.
    return {
      kind: 'hadaf',
      id,
      title: onvan,
      date: tarikhHadaf,
      ...(value.isPriced && { amount: roundAway(value.remaining) }),
      currencyId: rialCurrencyId,
      // What is put aside stays with the household.
      flow: 'none',
      opens: `/app/hadaf/${encodeURIComponent(id)}`,
    };
  });
});
