// Before a transaction is written, what it points to must exist: its category among the person's own of its type, its
// accounts among those on the phone. What does not fit is repaired.

import { fittingCategoryId } from '#core/model/misc-category.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';

export class MissingCategoryError extends Error {}

/**
 * @param likelyId where it belongs when nobody has chosen a category
 * @throws MissingCategoryError when an expense or an income can be given no category
 */
export function resolveReferences(
  transaction: Transaction,
  categories: readonly TransactionCategory[],
  accounts: readonly HesabBanki[],
  likelyId?: string,
): Transaction {
  const chosenId = transaction.categoryId ?? likelyId ?? null;
  const categoryId = fittingCategoryId({ ...transaction, categoryId: chosenId }, categories);
  if (!categoryId && transaction.transactionType !== 'enteghal') throw new MissingCategoryError();
  const known = (id: string | null) =>
    accounts.length === 0 || accounts.some((account) => account.id === id) ? id : null;
  return {
    ...transaction,
    categoryId,
    hesabBankiId: known(transaction.hesabBankiId),
    hesabBankiMaghsadId: known(transaction.hesabBankiMaghsadId),
  };
}
