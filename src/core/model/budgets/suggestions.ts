// Budgets that would suit a household, from what it spent in three months. Only habits that can be steered get one: rent,
// loans and other fixed bills cost what they cost, and a present now and then is no habit.
import { installmentCategoryId } from '../installments/category.ts';
import { expenseMiscCategoryId, isCopyOf } from '../misc-category.ts';
import { type CurrencyRates, isHomeCurrency, rialCurrencyId } from '../money.ts';
import type { Transaction } from '../records/transaction.ts';
import type { TransactionCategory } from '../records/transaction-category.ts';
import type { Budget } from './budget.ts';
import { elapsedShare, type MonthPlace } from './month-place.ts';
import { cappedBy, worthIn } from './spending.ts';

export interface BudgetSuggestion {
  readonly categoryId: string;
  readonly currencyId: string;
  /** What a month costs as a rule. */
  readonly average: number;
  /** The average, rounded up to a cap that a person would choose. */
  readonly amount: number;
}

export interface SpendingMonth {
  readonly expenses: readonly Transaction[];
  readonly place: MonthPlace;
}

interface Situation {
  /** Those of the month for which suggestions are wanted. */
  readonly budgets: readonly Budget[];
  readonly categoriesById: ReadonlyMap<string, TransactionCategory>;
  /** The home currency in which the person counts. */
  readonly currencyId: string;
  readonly rates: CurrencyRates;
}

const most = 5;

export function suggestBudgets(
  months: readonly SpendingMonth[],
  { budgets, categoriesById, currencyId, rates }: Situation,
): readonly BudgetSuggestion[] {
  const budgeted = new Set(budgets.map(({ categoryId }) => categoryId));
  const parentOf = (id: string) => categoriesById.get(id)?.parentId;
  const isOpen = ({ categoryId, recurringTransactionId }: Transaction) =>
    !recurringTransactionId &&
    canBeSteered(categoriesById.get(categoryId ?? '')) &&
    !cappedBy(categoryId, parentOf).some((id) => budgeted.has(id));

  const payments = months.flatMap(({ expenses, place }) =>
    expenses.filter(isOpen).flatMap((expense) => {
      const ownId = expense.currencyId || rialCurrencyId;
      const money = isHomeCurrency(ownId) ? currencyId : ownId;
      const amount = worthIn(money, expense, rates) ?? 0;
      return amount > 0 ? [{ categoryId: expense.categoryId!, money, amount, place }] : [];
    }),
  );
  const groups = Map.groupBy(payments, ({ categoryId, money }) => `${categoryId} ${money}`);
  return [...groups.values()]
    .flatMap((group) => {
      const { categoryId, money } = group[0]!;
      const places = new Set(group.map(({ place }) => place));
      const isHabit = group.length > places.size || places.size === months.length;
      const isFixed = new Set(group.map(({ amount }) => amount)).size === 1;
      if (!isHabit || isFixed) return [];
      const total = group.reduce((sum, { amount }) => sum + amount, 0);
      const average = total / weightOf(places);
      return [{ categoryId, currencyId: money, total, average, amount: roundUp(average) }];
    })
    .sort((a, b) => Number(b.currencyId === currencyId) - Number(a.currencyId === currencyId) || b.total - a.total)
    .slice(0, most)
    .map(({ total: _, ...suggestion }) => suggestion);
}

const canBeSteered = (category: TransactionCategory | undefined) =>
  category?.type === 'hazine' &&
  !isCopyOf(category, installmentCategoryId) &&
  !isCopyOf(category, expenseMiscCategoryId);

/** The first days of a month say little about the whole of it. */
const leastWeight = 0.5;

const weightOf = (places: ReadonlySet<MonthPlace>) =>
  [...places].reduce((sum, place) => sum + Math.max(elapsedShare(place), leastWeight), 0);

/** To two digits that count: 2,960,000 becomes 3,000,000. */
export function roundUp(amount: number): number {
  const step = Math.max(10 ** (Math.floor(Math.log10(amount)) - 1), 0.01);
  // Steps below 1 are not exact.
  return Number((Math.ceil(Number((amount / step).toFixed(6))) * step).toFixed(2));
}
