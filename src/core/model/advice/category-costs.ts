// What each category costs this month beside what it usually does, for whoever looks for a way to spend less.

import type { When } from '../jalali.ts';
import type { CategoriesById } from '../plan/spending.ts';
import { isNeed } from '../plan/spending.ts';
import { monthSpan, within } from './compare.ts';
import { flowOf } from './flow.ts';
import type { Movement } from './meaning.ts';

export interface CategoryCost {
  readonly categoryId: string | null;
  /** In rials, up to now. */
  readonly thisMonth: number;
  /** What a month of the last three cost; 0 when it is new. */
  readonly usual: number;
  /** The household said that it could do without. */
  readonly isWant: boolean;
}

const monthsBefore = [1, 2, 3];

/** The dearest of this month first. */
export function categoryCosts(
  movements: readonly Movement[],
  categories: CategoriesById,
  today: When,
): readonly CategoryCost[] {
  const sumsOf = (ahead: number) =>
    new Map(
      flowOf(within(movements, monthSpan(today, ahead))).categories.map(({ categoryId, amount }) => [
        categoryId,
        amount,
      ]),
    );
  const now = sumsOf(0);
  const before = monthsBefore.map((back) => sumsOf(-back)).filter(({ size }) => size > 0);
  const usualOf = (id: string | null) =>
    before.reduce((sum, month) => sum + (month.get(id) ?? 0), 0) / Math.max(before.length, 1);
  return [...new Set([now, ...before].flatMap((month) => [...month.keys()]))]
    .map((categoryId) => ({
      categoryId,
      thisMonth: now.get(categoryId) ?? 0,
      usual: usualOf(categoryId),
      isWant: isNeed(categoryId, categories) === false,
    }))
    .sort((one, other) => other.thisMonth - one.thisMonth);
}
