// What a month's money was spent on, and how much of it a budget keeps an eye on. All sums are in rials.
import { toJalali } from '../jalali.ts';
import { type CurrencyRates, rialCurrencyId } from '../money.ts';
import { percentChange } from '../percent-change.ts';
import type { Transaction } from '../records/transaction.ts';
import type { Budget } from './budget.ts';
import type { MonthPlace } from './month-place.ts';
import { cappedBy, type ParentOf, totalIn } from './spending.ts';

export interface SpendingShare {
  /** Null for expenses without a category. */
  readonly categoryId: string | null;
  readonly amount: number;
  /** Of the whole month, 0 to 1. */
  readonly share: number;
  readonly hasBudget: boolean;
}

export interface SpendingComposition {
  readonly total: number;
  /** The part of it that counts against some budget. */
  readonly budgeted: number;
  /** The largest first. */
  readonly shares: readonly SpendingShare[];
}

/** Whether an expense of a category counts against an active budget. */
function coverageOf(budgets: readonly Budget[], parentOf: ParentOf) {
  const capped = new Set(budgets.filter(({ isActive }) => isActive).map(({ categoryId }) => categoryId));
  return (categoryId: string | null) => cappedBy(categoryId, parentOf).some((id) => capped.has(id));
}

const sum = (amounts: readonly { readonly amount: number }[]) =>
  amounts.reduce((total, { amount }) => total + amount, 0);

export function compositionOf(
  expenses: readonly Transaction[],
  budgets: readonly Budget[],
  parentOf: ParentOf,
  rates: CurrencyRates,
): SpendingComposition {
  const isCovered = coverageOf(budgets, parentOf);
  const parts = Array.from(
    Map.groupBy(expenses, ({ categoryId }) => categoryId),
    ([categoryId, spent]) => ({
      categoryId,
      amount: totalIn(rialCurrencyId, spent, rates),
      hasBudget: isCovered(categoryId),
    }),
  ).filter(({ amount }) => amount > 0);
  const total = sum(parts);
  return {
    total,
    budgeted: sum(parts.filter(({ hasBudget }) => hasBudget)),
    shares: parts.map((part) => ({ ...part, share: part.amount / total })).sort((a, b) => b.amount - a.amount),
  };
}

/**
 * In percent. While the month runs, it is held against the same days of the one before; null when nothing was spent then.
 */
export function changeSinceLastMonth(
  expenses: readonly Transaction[],
  lastExpenses: readonly Transaction[],
  { phase, begun }: MonthPlace,
  rates: CurrencyRates,
): number | null {
  const isComparable = ({ tarikh }: Transaction) => phase !== 'present' || toJalali(tarikh!).day <= begun;
  const before = totalIn(rialCurrencyId, lastExpenses.filter(isComparable), rates);
  return before > 0 ? percentChange(before, totalIn(rialCurrencyId, expenses.filter(isComparable), rates)) : null;
}
