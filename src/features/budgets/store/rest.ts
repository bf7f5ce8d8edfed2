// What the rest of this month will take from a budget.
import { atom } from 'jotai';
import type { RestOf } from '#core/model/budgets/month-figures.ts';
import { restOfBudgets } from '#core/model/budgets/rest.ts';
import { recentFactsProvider } from '#core/money/advice.ts';

/** Says that nobody knows while the books are being read. */
export const budgetRestProvider = atom((get): RestOf => {
  const facts = get(recentFactsProvider);
  return (budget) => (facts ? restOfBudgets(facts, [budget], budget.currencyId) : null);
});
