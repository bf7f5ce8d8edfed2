// Which category made the difference against what it usually costs.
import type { PeriodSummary } from '#features/transactions/index.ts';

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
