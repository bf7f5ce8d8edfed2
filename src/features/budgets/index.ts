// Budgets: what a household lets its categories cost in a month.
import { selectAtom } from 'jotai/utils';
import type { CarryOut, Feature, HomeCard } from '#core/navigation/index.ts';
import { currentBudgetsProvider, renewBudgets } from './store/budgets.ts';
import { followDeletions } from './store/deletions.ts';
import { budgetStories } from './store/stories.ts';
import { explanationOfCard, hasNoBudgets } from './views/home-card-facts.ts';

/**
 * Describes the card on the home page without loading its views. The facts that tell whether it is
 * empty, and its explanation, are imported at the top and so are there from the start.
 */
const homeCard: HomeCard = {
  key: 'budget',
  title: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
  about: ['از بودجه‌ی این ماه چقدر مانده.', 'What is left of this month’s budget.', 'ما بقي من ميزانية هذا الشهر.'],
  icon: 'pie_chart_outline',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  permission: 'transaction_menu',
  repeats: true,
  page: '/app/budgets',
  // The import runs when view is called, which keeps the component out of the code loaded at the
  // start. The glance and the settings do the same.
  view: () => import('./views/home-card.tsx').then((module) => module.BudgetsHomeCard),
  glance: async () => (await import('./views/glance.ts')).budgetsGlance,
  askSettings: async (card) => (await import('./views/choose-budgets.tsx')).chooseBudgets(card),
  // Needs no import of its own, since the store is loaded with this module anyway.
  renew: () => renewBudgets(),
  isEmpty: hasNoBudgets,
  explanation: explanationOfCard,
};

// The server is asked whenever a page shows them; an answer that says nothing new sets nobody calculating.
const knownBudgetsProvider = selectAtom(
  currentBudgetsProvider,
  ({ value }) => ({ budgets: value ?? [] }),
  (one, other) => JSON.stringify(one) === JSON.stringify(other),
);

/** Loaded when the assistant first proposes something. */
const carryOut: CarryOut = async (proposal) => (await import('./store/proposals.ts')).carryOut(proposal);

/**
 * Gathers what the budgets offer the rest of the app. Its books come from knownBudgetsProvider,
 * which hands out the earlier object again when a new answer has the same JSON, so those who read
 * it are not set off; before any value is there it gives an empty list.
 */
export const feature: Feature = {
  pages: {
    // The card above leads to this page by its path, so the key and that path must change
    // together.
    budgets: () => import('./views/budgets-screen.tsx').then((module) => module.BudgetsScreen),
  },
  effects: [followDeletions],
  homeCards: [homeCard],
  stories: [budgetStories],
  books: knownBudgetsProvider,
  proposals: { create_budget: carryOut },
  tours: { budgets: async (start) => (await import('./tour.ts')).budgetsTour(start) },
};

export { budgetLink, budgetSuggestionLink } from './logic/links.ts';
export { budgetsOfMonth, currentBudgetsProvider } from './store/budgets.ts';
export { suggestedBudgetLinkProvider } from './store/suggested-link.ts';
export { openBudget } from './views/open-budget.tsx';
