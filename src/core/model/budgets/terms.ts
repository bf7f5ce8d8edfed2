// What a person decides about a budget, as it travels between a phone and the server.
import { amountText } from '../money.ts';
import { amount, flag, intOrNull, record, text } from '../record.ts';
import type { Budget } from './budget.ts';
import { everYm, monthOfYm } from './year-month.ts';

export const BudgetTerms = record(
  'BudgetTerms',
  {
    categoryId: text,
    currencyId: text,
    /** The most that a month should cost. */
    amount,
    isActive: flag(true),
    /** Its first month; none when it has been there from the beginning. */
    effectiveFromYear: intOrNull,
    effectiveFromMonth: intOrNull,
    /** Its last month; none when it has no end. */
    effectiveToYear: intOrNull,
    effectiveToMonth: intOrNull,
  },
  {
    together: [
      ['amount', 'currencyId'],
      ['effectiveFromYear', 'effectiveFromMonth'],
      ['effectiveToYear', 'effectiveToMonth'],
    ],
  },
);
export type BudgetTerms = ReturnType<typeof BudgetTerms.read>;

/** The terms of a budget as it is in one month. */
export function termsOf(budget: Omit<Budget, 'id' | 'spentAmount'>): BudgetTerms {
  const { categoryId, currencyId, isActive, effectiveFromYm: from, effectiveToYm } = budget;
  const first = from > everYm ? monthOfYm(from) : undefined;
  const last = effectiveToYm ? monthOfYm(effectiveToYm) : undefined;
  return {
    categoryId,
    currencyId,
    amount: amountText(budget.amount),
    isActive,
    effectiveFromYear: first?.year ?? null,
    effectiveFromMonth: first?.month ?? null,
    effectiveToYear: last?.year ?? null,
    effectiveToMonth: last?.month ?? null,
  };
}
