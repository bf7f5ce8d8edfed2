// Whether each category of expenses is a need or a want: which ones still lack the answer, and giving it.
import { atom } from 'jotai';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { expenseMiscCategoryId, isCopyOf } from '#core/model/misc-category.ts';
import { rialsOf } from '#core/model/money.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { declinedSuggestions } from '#core/state/declined-suggestions.ts';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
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

const mostAsked = 3;
const lookBack = 30 * dayMs;

/** The undecided categories on which most was spent of late, the dearest first. Nobody can say of "other expenses". */
export const dearestUndecidedProvider = atom((get): readonly TransactionCategory[] => {
  const undecided = get(visibleCategoriesProvider).filter(
    (category) => category.type === 'hazine' && !category.isNeedSetAt && !isCopyOf(category, expenseMiscCategoryId),
  );
  if (undecided.length === 0) return [];
  const rates = get(currencyRatesProvider);
  const today = get(todayProvider);
  const spent = new Map(undecided.map(({ id }) => [id, 0]));
  // The newest are enough, and there from the first look on: nothing is pushed away later.
  const newest = get(collections.transaction.beginningProvider) ?? [];
  for (const transaction of entriesBetween(newest, today - lookBack, startOfDay(today, 1))) {
    const { categoryId, transactionType, includeInReport } = transaction;
    const sum = spent.get(categoryId ?? '');
    if (sum === undefined || transactionType !== 'hazine' || !includeInReport) continue;
    spent.set(categoryId!, sum + (rialsOf(transaction, rates) ?? 0));
  }
  return undecided
    .filter(({ id }) => spent.get(id)! > 0)
    .sort((a, b) => spent.get(b.id)! - spent.get(a.id)!)
    .slice(0, mostAsked);
});

/** The question about the dearest categories was answered or put off, and is not asked again. */
export const needAskDoneProvider = prefAtom('category.needAskDone', booleans, false);

/** What the home page asks about. */
export const needAskCategoriesProvider = atom((get): readonly TransactionCategory[] =>
  get(needAskDoneProvider) ? [] : get(dearestUndecidedProvider),
);
