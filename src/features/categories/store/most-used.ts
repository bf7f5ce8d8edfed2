// The categories that a household reaches for most these days.
import { atom } from 'jotai';
import { expenseMiscCategoryId, incomeMiscCategoryId, isCopyOf } from '#core/model/misc-category.ts';
import { collections } from '#core/storage/index.ts';
import { visibleCategoriesProvider } from './lists.ts';

const newest = 400;

/** The most used first; without the heap for whatever fits nowhere else. */
export const mostUsedCategoriesProvider = atom((get) => {
  const uses = new Map<string | null, number>();
  for (const { categoryId } of (get(collections.transaction.beginningProvider) ?? []).slice(0, newest)) {
    uses.set(categoryId, (uses.get(categoryId) ?? 0) + 1);
  }
  return get(visibleCategoriesProvider)
    .filter((category) => uses.has(category.id))
    .filter((category) => !isCopyOf(category, expenseMiscCategoryId) && !isCopyOf(category, incomeMiscCategoryId))
    .sort((a, b) => uses.get(b.id)! - uses.get(a.id)!);
});
