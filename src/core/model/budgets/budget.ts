// A budget in one month: what a household lets a category cost, and what was spent of it.
import type { BudgetTone } from '../enums.ts';
import { docOf, textOf, textOrNull, wholeOrZero } from '../json.ts';
import { readAmount, rialCurrencyId } from '../money.ts';
import type { Doc } from '../record.ts';
import { everYm } from './year-month.ts';

export interface Budget {
  readonly id: string;
  readonly categoryId: string | null;
  readonly currencyId: string;
  /** The most that the month should cost. */
  readonly amount: number;
  readonly spentAmount: number;
  readonly isActive: boolean;
  /** The first and the last month of the whole budget, whatever its cap was in between; null: it has no end. */
  readonly effectiveFromYm: number;
  readonly effectiveToYm: number | null;
}

/** As the server sends it, and as the device keeps it. */
export function readBudget(row: unknown): Budget {
  const { budget, spentAmount } = docOf(row);
  const held = docOf(budget);
  return {
    id: textOf(held.id),
    categoryId: textOrNull(held.categoryId),
    currencyId: textOrNull(held.currencyId) ?? rialCurrencyId,
    amount: readAmount(held.amount),
    spentAmount: readAmount(spentAmount),
    isActive: held.isActive !== false,
    effectiveFromYm: wholeOrZero(held.effectiveFromYm) || everYm,
    effectiveToYm: wholeOrZero(held.effectiveToYm) || null,
  };
}

export function budgetRow({ spentAmount, ...budget }: Budget): Doc {
  const remainingAmount = budget.amount - spentAmount;
  return {
    budget,
    spentAmount,
    remainingAmount,
    exceededAmount: Math.max(-remainingAmount, 0),
    isExceeded: remainingAmount < 0,
  };
}

type Use = Pick<Budget, 'amount' | 'spentAmount'>;

/** From this share on there is still time to act. */
export const nearCap = 0.75;

/** 1 when all of it is spent; it goes on from there. */
export const usedShareOf = ({ amount, spentAmount }: Use): number => (amount > 0 ? spentAmount / amount : 0);

export function budgetToneOf(budget: Use): BudgetTone {
  if (budget.spentAmount > budget.amount) return 'exceeded';
  return usedShareOf(budget) >= nearCap ? 'warning' : 'healthy';
}

/** Active ones first. */
export const mostUsedFirst = (budgets: readonly Budget[]): readonly Budget[] =>
  budgets.toSorted((a, b) => Number(b.isActive) - Number(a.isActive) || usedShareOf(b) - usedShareOf(a));
