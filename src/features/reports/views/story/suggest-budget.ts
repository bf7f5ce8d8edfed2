// From a figure of the story to the form for a budget.
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { suggestedBudgetLinkProvider } from '#features/budgets/index.ts';

export const suggestBudget = (categoryId: string, rials: number) =>
  pushRoute(appStore().get(suggestedBudgetLinkProvider)(categoryId, rials));
