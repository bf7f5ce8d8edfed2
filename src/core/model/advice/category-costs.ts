// What each category costs this month beside what it usually does, for whoever looks for a way to spend less.
import { monthSpan, within } from './compare.ts';
import type { Facts } from './facts.ts';
import { flowOf } from './flow.ts';

export interface CategoryCost {
  readonly categoryId: string | null;
  /** In rials, up to now. */
  readonly thisMonth: number;
  /** What a month costs; 0 for what is no habit. */
  readonly usual: number;
  /** The household said that it could do without. */
  readonly isWant: boolean;
}

/** The dearest of this month first. */
export function categoryCosts(facts: Facts): readonly CategoryCost[] {
  const now = flowOf(within(facts.movements, monthSpan(facts.today))).categories;
  const thisMonth = new Map(now.map(({ categoryId, amount }) => [categoryId, amount]));
  return [...new Set([...thisMonth.keys(), ...facts.habits.keys()])]
    .map((categoryId) => ({
      categoryId,
      thisMonth: thisMonth.get(categoryId) ?? 0,
      usual: facts.habit(categoryId) ?? 0,
      isWant: facts.isWant(categoryId),
    }))
    .sort((one, other) => other.thisMonth - one.thisMonth);
}
