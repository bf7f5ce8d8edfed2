// Which categories made the difference: against the month before, and against what they usually cost.
import type { PeriodSummary } from '#features/transactions/index.ts';

export interface CategoryChange {
  readonly categoryId: string | null;
  /** Below 0: less than before. */
  readonly change: number;
}

/** Between the last month and the one before it; the largest changes first. */
export function categoryChangesOf({ months, previous }: PeriodSummary, limit = 3): readonly CategoryChange[] {
  const changes = new Map(previous.categoryShares.map(({ categoryId, amount }) => [categoryId, -amount]));
  for (const { categoryId, amount } of months.at(-1)!.categoryShares) {
    changes.set(categoryId, (changes.get(categoryId) ?? 0) + amount);
  }
  return Array.from(changes, ([categoryId, change]) => ({ categoryId, change }))
    .filter(({ change }) => change !== 0)
    .sort((a, b) => Math.abs(b.change) - Math.abs(a.change))
    .slice(0, limit);
}

export interface CategorySpike {
  readonly categoryId: string | null;
  /** In the last month. */
  readonly amount: number;
  /** In those earlier months of the period that have some of it. */
  readonly usualAmount: number;
}

/** The category that cost far more in the last month of a period than it usually does; small sums are none. */
export function categorySpikeOf({ months }: PeriodSummary): CategorySpike | undefined {
  const last = months.at(-1)!;
  const spikes = last.categoryShares.flatMap(({ categoryId, amount }): CategorySpike[] => {
    const earlier = months
      .slice(0, -1)
      .flatMap(({ categoryShares }) => categoryShares.filter((share) => share.categoryId === categoryId));
    if (earlier.length === 0) return [];
    const usualAmount = earlier.reduce((sum, share) => sum + share.amount, 0) / earlier.length;
    const isSpike = amount / usualAmount >= 1.4 && amount - usualAmount >= last.expense * 0.08;
    return isSpike ? [{ categoryId, amount, usualAmount }] : [];
  });
  return spikes.toSorted((a, b) => b.amount / b.usualAmount - a.amount / a.usualAmount)[0];
}
