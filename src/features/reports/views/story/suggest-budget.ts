// From a figure of the story to the form for a budget.
import { roundUp } from '#core/model/budgets/suggestions.ts';
import { currencyScaleProvider } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { budgetSuggestionLink } from '#features/budgets/index.ts';

/** The form counts in the person's currency, the story in rials. */
export const suggestedBudgetLink = (categoryId: string, rials: number) =>
  budgetSuggestionLink(categoryId, roundUp(rials / (appStore().get(currencyScaleProvider)?.factor ?? 10)));

export const suggestBudget = (categoryId: string, rials: number) => pushRoute(suggestedBudgetLink(categoryId, rials));
