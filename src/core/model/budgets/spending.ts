// What counts against a budget: the expenses of its category and of those directly below it.
import { type CurrencyRates, readAmount, rialCurrencyId, rialsOf } from '../money.ts';
import type { Transaction } from '../records/transaction.ts';
import type { Budget } from './budget.ts';

/** Gives the category above one. */
export type ParentOf = (categoryId: string) => string | null | undefined;

export const isExpense = ({ transactionType, includeInReport }: Transaction): boolean =>
  transactionType === 'hazine' && includeInReport;

/** The amount in another currency; null for foreign money whose worth nobody knows. */
export function worthIn(currencyId: string, transaction: Transaction, rates: CurrencyRates): number | null {
  if ((transaction.currencyId || rialCurrencyId) === currencyId) return readAmount(transaction.mablagh);
  const rials = rialsOf(transaction, rates);
  return rials === null ? null : rates.convert(rials, rialCurrencyId, currencyId);
}

/** The categories whose budgets an expense of this one counts against. */
export function cappedBy(categoryId: string | null, parentOf: ParentOf): readonly string[] {
  if (!categoryId) return [];
  const parentId = parentOf(categoryId);
  return parentId && parentId !== categoryId ? [categoryId, parentId] : [categoryId];
}

/** The expenses that count against the budget; foreign money whose worth nobody knows does not. */
export const expensesUnder = (
  { categoryId, currencyId }: Pick<Budget, 'categoryId' | 'currencyId'>,
  expenses: readonly Transaction[],
  parentOf: ParentOf,
  rates: CurrencyRates,
): readonly Transaction[] =>
  expenses.filter(
    (expense) =>
      cappedBy(expense.categoryId, parentOf).some((id) => id === categoryId) &&
      worthIn(currencyId, expense, rates) !== null,
  );

export const totalIn = (currencyId: string, expenses: readonly Transaction[], rates: CurrencyRates): number =>
  expenses.reduce((total, expense) => total + (worthIn(currencyId, expense, rates) ?? 0), 0);

/**
 * The budgets with what was spent of each.
 * @param expenses those of the month
 */
export const withSpending = (
  budgets: readonly Budget[],
  expenses: readonly Transaction[],
  parentOf: ParentOf,
  rates: CurrencyRates,
): readonly Budget[] =>
  budgets.map((budget) => ({
    ...budget,
    spentAmount: totalIn(budget.currencyId, expensesUnder(budget, expenses, parentOf, rates), rates),
  }));
