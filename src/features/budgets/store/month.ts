// What a month tells beside its budgets: where the money went, and which budgets would suit.
import { atom } from 'jotai';
import { changeSinceLastMonth, compositionOf } from '#core/model/budgets/composition.ts';
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { type BudgetSuggestion, suggestBudgets } from '#core/model/budgets/suggestions.ts';
import { monthOfYm, ymOf } from '#core/model/budgets/year-month.ts';
import { addMonths, type YearMonth } from '#core/model/jalali.ts';
import { recentFactsProvider } from '#core/money/advice.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { budgetsOfMonth, homeCurrencyProvider, parentOfProvider } from './budgets.ts';
import { expensesOfMonth } from './expenses.ts';

/**
 * Equal months give equal keys, whichever object they come in. The atoms below turn the key back
 * into a month with `monthOfYm(Number(ym))`.
 */
const keyOf = (month: YearMonth) => String(ymOf(month));

/** Undefined as long as not every expense is known here. */
const spendings = perKey((ym) =>
  atom((get) => {
    const month = monthOfYm(Number(ym));
    const expenses = get(expensesOfMonth(month));
    const before = get(expensesOfMonth(addMonths(month, -1)));
    const { value: budgets } = get(budgetsOfMonth(month));
    // Only undefined stops here; a month with an empty list of expenses goes on. The month before
    // must be known too, because `change` compares with it, so the composition also waits for
    // both.
    if (!expenses || !before || !budgets) return;
    const rates = get(currencyRatesProvider);
    return {
      ...compositionOf(expenses, budgets, get(parentOfProvider), rates),
      /** In percent. */
      change: changeSinceLastMonth(expenses, before, placeInMonth(month, get(todayProvider)), rates),
    };
  }),
);
export const spendingOfMonth = (month: YearMonth) => spendings(keyOf(month));

/**
 * One shared list, so that a recomputation without suggestions yields the same reference and Jotai
 * does not tell subscribers of a change.
 */
const noSuggestions: readonly BudgetSuggestion[] = [];

const suggestions = perKey((ym) =>
  atom((get) => {
    const { value: budgets } = get(budgetsOfMonth(monthOfYm(Number(ym))));
    // An empty list in place of unknown budgets would tell `suggestBudgets` that the month has
    // none.
    if (!budgets) return noSuggestions;
    const facts = get(recentFactsProvider);
    return facts ? suggestBudgets(facts, budgets, get(homeCurrencyProvider)) : noSuggestions;
  }),
);
export const suggestionsForMonth = (month: YearMonth) => suggestions(keyOf(month));

/** The expenses of half a year up to a month, the oldest month first. */
const halfYears = perKey((ym) =>
  atom((get) =>
    [-5, -4, -3, -2, -1, 0].map((ahead) => {
      // Counting back crosses the year: five months before 140502 is 140409.
      const month = addMonths(monthOfYm(Number(ym)), ahead);
      // A month whose expenses are not known yet counts as empty, so the result keeps its six
      // entries; a reader can't tell the two cases apart here.
      return { month, expenses: get(expensesOfMonth(month)) ?? [] };
    }),
  ),
);
export const halfYearUpTo = (month: YearMonth) => halfYears(keyOf(month));
