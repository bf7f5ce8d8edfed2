// Whether each category of expenses is a need or a want: which ones still lack the answer, and giving it.
import { atom } from 'jotai';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { now } from '#core/platform/phone.ts';
import { declinedSuggestions } from '#core/state/declined-suggestions.ts';
import { collections } from '#core/storage/index.ts';
import { categoryTreeOrder } from '../logic/category-tree.ts';
import { visibleCategoriesProvider } from './lists.ts';

/** Categories about which the person does not know; setting it adds one. */
export const declinedNeedQuestionsProvider = declinedSuggestions('category.need');

export const categoriesToClassifyProvider = atom((get): readonly TransactionCategory[] => {
  const declined = get(declinedNeedQuestionsProvider);
  return categoryTreeOrder(get(visibleCategoriesProvider)).filter(
    ({ id, type, isNeedSetAt }) => type === 'hazine' && !isNeedSetAt && !declined.has(id),
  );
});

/** True for a need, false for a want, by the id of the category. */
export type NeedAnswers = ReadonlyMap<string, boolean>;

export function saveNeedAnswers(categories: readonly TransactionCategory[], answers: NeedAnswers) {
  const isNeedSetAt = new Date(now()).toISOString();
  const answered = categories.filter(({ id }) => answers.has(id));
  return collections['transaction-category'].save(
    ...answered.map((category) => ({ ...category, isNeed: answers.get(category.id)!, isNeedSetAt })),
  );
}
