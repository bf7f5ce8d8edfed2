// The household's categories as all screens read them.
import { atom } from 'jotai';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import type { CategoriesById } from '../logic/category-tree.ts';

/** Its own ones; those that are offered to everybody are left out. */
export const categoriesProvider = atom((get): readonly TransactionCategory[] =>
  (get(collections['transaction-category'].listProvider) ?? []).filter((category) => !category.isPublic),
);

/** For names: there with the first rows of a start. */
export const categoriesByIdProvider = atom((get): CategoriesById => {
  const categories = get(collections['transaction-category'].beginningProvider) ?? [];
  return new Map(categories.filter(({ isPublic }) => !isPublic).map((category) => [category.id, category]));
});

/** Without those whose deletion waits for its undo. */
export const visibleCategoriesProvider = atom((get) => {
  const deleted = get(pendingDeletionIdsProvider);
  return get(categoriesProvider).filter(({ id }) => !deleted.has(id));
});
