// What counts against a budget: the expenses of its category and of those directly below it.
import { addMonths, jalaliMonthStart, type YearMonth } from '../jalali.ts';
import { amountText, type CurrencyRates, hasMoved, readAmount, rialCurrencyId, rialsOf } from '../money.ts';
import { entriesBetween } from '../newest-first.ts';
import type { Transaction } from '../records/transaction.ts';
import type { Budget } from './budget.ts';

/** Gives the category above one. */
export type ParentOf = (categoryId: string) => string | null | undefined;

export const isExpense = (transaction: Transaction): boolean =>
  transaction.transactionType === 'hazine' && transaction.includeInReport && hasMoved(transaction);

/**
 * What a month cost: its expenses, each without what came back of it, however late, and without what friends bear.
 * @param transactions from the month on, the newest first
 * @param ownPartOf of an expense that was split, from 0 to 1
 */
export function expensesIn(
  month: YearMonth,
  transactions: readonly Transaction[],
  rates: CurrencyRates,
  ownPartOf: (dongTransactionId: string) => number | undefined = () => undefined,
): readonly Transaction[] {
  const refunds = new Map<string, number>();
  for (const refund of transactions) {
    const { refundOfId, transactionType, includeInReport } = refund;
    if (!refundOfId || transactionType !== 'daramad' || !includeInReport) continue;
    refunds.set(refundOfId, (refunds.get(refundOfId) ?? 0) + (rialsOf(refund, rates) ?? 0));
  }
  const own = entriesBetween(transactions, jalaliMonthStart(month), jalaliMonthStart(addMonths(month, 1)));
  return own.filter(isExpense).map((expense) => {
    const [back, rials] = [refunds.get(expense.id) ?? 0, rialsOf(expense, rates) ?? 0];
    const ownPart = expense.dongTransactionId ? (ownPartOf(expense.dongTransactionId) ?? 1) : 1;
    const part = ownPart * (back > 0 && rials > 0 ? Math.max(1 - back / rials, 0) : 1);
    if (part === 1) return expense;
    const kept = (amount: string) => amountText(readAmount(amount) * part);
    const { mablagh, rialMablagh } = expense;
    return { ...expense, mablagh: kept(mablagh), rialMablagh: rialMablagh && kept(rialMablagh) };
  });
}

/** The amount in another currency; null for foreign money whose worth nobody knows. */
function worthIn(currencyId: string, transaction: Transaction, rates: CurrencyRates): number | null {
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
