// The category for whatever fits nowhere else. Every household owns a copy of the one provided for expenses and of the
// one for incomes; the copy keeps the id of its original as its template.
import type { Transaction } from './records/transaction.ts';
import type { TransactionCategory } from './records/transaction-category.ts';

export const expenseMiscCategoryId = '0192a1c8-3f3e-8eb7-9a0b-1c2d3e4f5a6b';
export const incomeMiscCategoryId = '0192a1c7-2e2d-7f0a-d5b7-8c9d0e1f2a3b';

export const isCopyOf = (category: TransactionCategory, templateId: string): boolean =>
  category.id === templateId || category.templateId === templateId;

/** The misc category of a kind of transaction, else the first category of that kind. */
export function defaultCategoryFor(
  categories: readonly TransactionCategory[],
  type: string,
): TransactionCategory | undefined {
  const ofType = categories.filter((category) => category.type === type);
  const templateId = type === 'hazine' ? expenseMiscCategoryId : incomeMiscCategoryId;
  return ofType.find((category) => isCopyOf(category, templateId)) ?? ofType[0];
}

/** The category of a transaction, or the default one where that is not among the household's own of its type. */
export function fittingCategoryId(
  { categoryId, transactionType }: Pick<Transaction, 'categoryId' | 'transactionType'>,
  categories: readonly TransactionCategory[],
): string | null {
  const own = categories.filter((category) => !category.isPublic);
  const fits = own.some((category) => category.id === categoryId && category.type === transactionType);
  // With no category on the phone yet, the one that was given counts.
  if (own.length === 0 || fits) return categoryId;
  return defaultCategoryFor(own, transactionType)?.id ?? null;
}
