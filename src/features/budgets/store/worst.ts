// The budget that most needs a look, and why.
import type { Getter } from 'jotai';
import type { Budget } from '#core/model/budgets/budget.ts';
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { moneyProvider } from '#core/money/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { explainWorst } from '../logic/explanation.ts';
import { categoryName } from '../views/texts.ts';
import { currentMonthProvider } from './budgets.ts';
import { budgetRestProvider } from './rest.ts';

/**
 * Reads everything through the getter it is handed, so an atom that calls this while it computes
 * depends on the month, the day, the texts, the rests and the categories, and computes anew when
 * one of them changes.
 */
export function worstOf(get: Getter, budgets: readonly Budget[]) {
  const t = get(textsProvider);
  const categoriesById = get(categoriesByIdProvider);
  return explainWorst(budgets, placeInMonth(get(currentMonthProvider), get(todayProvider)), {
    t,
    money: get(moneyProvider),
    restOf: get(budgetRestProvider),
    // The category may be missing from the budget or from the map; categoryName then has to find a
    // name without one.
    nameOf: ({ categoryId }) => categoryName(t, categoriesById.get(categoryId ?? '')),
  });
}
