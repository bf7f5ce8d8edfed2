// Where a transaction belongs whose form left the category open, since it was recorded beside something else: nobody is
// asked later what their own entry was for.
import { natures } from '#core/model/advice/meaning.ts';
import { suggestCategory } from '#core/model/filing/suggest-category.ts';
import { installmentCategoryId } from '#core/model/installments/category.ts';
import { isCopyOf } from '#core/model/misc-category.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { appStore } from '#core/state/app-store.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { suggestEngineProvider } from './suggest-engine.ts';

/** What the transaction is recorded with. */
export type Beside = 'debt' | 'asset';

export function likelyCategoryOf(transaction: Transaction, beside: Beside | undefined): string | undefined {
  const { transactionType, description, tags, hesabBankiId } = transaction;
  const store = appStore();
  const categoriesById = store.get(categoriesByIdProvider);
  if (beside) {
    const natureOf = natures(categoriesById);
    const ofType = [...categoriesById.values()].filter(({ type, isPublic }) => type === transactionType && !isPublic);
    const known =
      ofType.find(({ id }) => natureOf(id) === `${beside}Move`) ??
      (beside === 'debt' && ofType.find((category) => isCopyOf(category, installmentCategoryId)));
    if (known) return known.id;
  }
  const title = description ?? '';
  const query = { kind: transactionType, title, tags, amount: 0, accountId: hesabBankiId, weekday: 0 };
  const { confidence, rankedCategoryIds } = suggestCategory(store.get(suggestEngineProvider), query);
  return confidence === 'high' ? rankedCategoryIds[0] : undefined;
}
