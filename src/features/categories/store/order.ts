// The order in which the household's categories stand.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { collections } from '#core/storage/index.ts';

/** Gives the categories of one level the order in which they are passed. */
export async function reorderCategories(ordered: readonly TransactionCategory[]) {
  const moved = ordered.flatMap((category, sortOrder) =>
    category.sortOrder === sortOrder ? [] : [{ ...category, sortOrder }],
  );
  if (moved.length > 0) await collections['transaction-category'].save(...moved);
}
