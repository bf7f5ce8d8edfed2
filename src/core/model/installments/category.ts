// The category of what installments cost and bring.
import { defaultCategoryFor, isCopyOf } from '../misc-category.ts';
import type { TransactionCategory } from '../records/transaction-category.ts';

/** Every household owns a copy of this one, whatever it is called by then. */
export const installmentCategoryId = '29000cba-865d-4b30-bdca-d5190761062d';

export const installmentCategoryFor = (
  categories: readonly TransactionCategory[],
  isIncome: boolean,
): TransactionCategory | undefined =>
  isIncome
    ? defaultCategoryFor(categories, 'daramad')
    : (categories.find((category) => isCopyOf(category, installmentCategoryId)) ??
      defaultCategoryFor(categories, 'hazine'));
