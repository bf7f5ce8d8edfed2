// Into needs and wants: what a month cost in daily life, and whether needs take more of it than usual.
import type { NeedWantTone } from '#core/model/enums.ts';
import { medianOf } from '#core/model/median.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { CategoriesById } from '#features/categories/index.ts';
import type { AmountOf } from '#features/transactions/index.ts';

export interface NeedsAndWants {
  readonly needs: number;
  readonly wants: number;
}

/** Debts that were paid back and money that became an asset are neither. */
export function needsAndWantsOf(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  categories: CategoriesById,
  isEveryday: (transaction: Transaction) => boolean,
): NeedsAndWants {
  const sums = { needs: 0, wants: 0 };
  for (const transaction of transactions) {
    const category = categories.get(transaction.categoryId ?? '');
    if (!category || !isEveryday(transaction)) continue;
    sums[category.isNeed ? 'needs' : 'wants'] += amountOf(transaction);
  }
  return sums;
}

/** In percent; half of nothing. */
export const needsShareOf = ({ needs, wants }: NeedsAndWants): number =>
  needs + wants > 0 ? (needs / (needs + wants)) * 100 : 50;

export interface NeedsComparison {
  readonly share: number;
  /** In points; below 0 when needs take less than usual. */
  readonly aboveUsual: number;
  readonly tone: NeedWantTone;
}

const remarkable = 10;

/** @param earlier the months before; those without such expenses say nothing */
export function compareNeeds(now: NeedsAndWants, earlier: readonly NeedsAndWants[]): NeedsComparison | undefined {
  const shares = earlier.filter(({ needs, wants }) => needs + wants > 0).map(needsShareOf);
  if (now.needs + now.wants <= 0 || shares.length === 0) return;
  const share = needsShareOf(now);
  const aboveUsual = share - medianOf(shares);
  return { share, aboveUsual, tone: aboveUsual >= remarkable ? 'watch' : 'neutral' };
}

/** Where no category was ever called a need, everything looks like a want. */
export const isSplitDoubtful = ({ wants }: NeedsAndWants, categories: CategoriesById): boolean =>
  wants > 0 && ![...categories.values()].some(({ isNeed }) => isNeed);
