// The categories that somebody keeps an eye on: each with those below it, this month against the last.
import type { ReportMetric } from '#core/model/enums.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import type { CategoriesById } from '#features/categories/index.ts';
import type { SpendingBreakdown } from '#features/transactions/index.ts';

export interface WatchedCategory {
  readonly category: TransactionCategory;
  readonly metric: ReportMetric;
  readonly amount: number;
  /** Last month, up to the same day. */
  readonly before: number;
  /** Of all that was spent or earned this month. */
  readonly share: number;
}

export interface ComparedMonths {
  readonly now: SpendingBreakdown;
  readonly before: SpendingBreakdown;
}

/** In the order in which they were chosen; what was deleted since then is left out. */
export function watchedCategories(
  ids: readonly string[],
  categories: CategoriesById,
  months: Readonly<Record<ReportMetric, ComparedMonths>>,
): readonly WatchedCategory[] {
  return ids.flatMap((id): WatchedCategory[] => {
    const category = categories.get(id);
    if (!category) return [];
    const metric = category.type === 'hazine' ? 'expense' : 'income';
    const { now, before } = months[metric];
    const sumIn = ({ groups }: SpendingBreakdown) =>
      groups
        .filter(({ key }) => key === id || (key && categories.get(key)?.parentId === id))
        .reduce((sum, { amount }) => sum + amount, 0);
    const amount = sumIn(now);
    return [{ category, metric, amount, before: sumIn(before), share: now.total > 0 ? amount / now.total : 0 }];
  });
}
