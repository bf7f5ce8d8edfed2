// Leads to the form for a new budget with a round cap near an amount in rials; the form counts in the person's currency.
import { atom } from 'jotai';
import { roundUp } from '#core/model/budgets/suggestions.ts';
import { currencyScaleProvider } from '#core/money/index.ts';
import { budgetSuggestionLink } from '../logic/links.ts';

export const suggestedBudgetLinkProvider = atom((get) => {
  const { factor } = get(currencyScaleProvider) ?? { factor: 10 };
  return (categoryId: string, rials: number) => budgetSuggestionLink(categoryId, roundUp(rials / factor));
});
