// Budgets that would suit a household, from its habits. Only those that can be steered get one: rent, loans and other fixed
// bills cost what they cost.
import type { Facts } from '../advice/facts.ts';
import { sentences } from '../advice/sentences.ts';
import { installmentCategoryId } from '../installments/category.ts';
import { expenseMiscCategoryId, isCopyOf } from '../misc-category.ts';
import { rialCurrencyId } from '../money.ts';
import type { TransactionCategory } from '../records/transaction-category.ts';
import type { Budget } from './budget.ts';

export interface BudgetSuggestion {
  readonly categoryId: string;
  readonly currencyId: string;
  /** What a month costs as a rule. */
  readonly average: number;
  /** The same, rounded up to a cap that a person would choose. */
  readonly amount: number;
}

const most = 5;

/**
 * The dearest habits first.
 * @param budgets those of the month for which suggestions are wanted
 * @param currencyId the home currency in which the person counts
 */
export function suggestBudgets(
  facts: Facts,
  budgets: readonly Budget[],
  currencyId: string,
): readonly BudgetSuggestion[] {
  const { categories, rates } = facts.books;
  return [...categories.values()]
    .filter(canBeSteered)
    .flatMap(({ id: categoryId }) => {
      const average = rates.convert(sentences.capIt(facts, categoryId, budgets) ?? 0, rialCurrencyId, currencyId) ?? 0;
      return average > 0 ? { categoryId, currencyId, average, amount: roundUp(average) } : [];
    })
    .sort((a, b) => b.average - a.average || a.categoryId.localeCompare(b.categoryId))
    .slice(0, most);
}

const canBeSteered = (category: TransactionCategory) =>
  category.type === 'hazine' &&
  !isCopyOf(category, installmentCategoryId) &&
  !isCopyOf(category, expenseMiscCategoryId);

/** To two digits that count: 2,960,000 becomes 3,000,000. */
export function roundUp(amount: number): number {
  const step = Math.max(10 ** (Math.floor(Math.log10(amount)) - 1), 0.01);
  // Steps below 1 are not exact.
  return Number((Math.ceil(Number((amount / step).toFixed(6))) * step).toFixed(2));
}
