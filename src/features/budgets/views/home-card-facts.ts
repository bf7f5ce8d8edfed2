// What home asks about its card of budgets.
import type { Getter } from 'jotai';
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { explainWorst } from '../logic/explanation.ts';
import { budgetsOnCard } from '../logic/home-card.ts';
import { currentBudgetsProvider, currentMonthProvider } from '../store/budgets.ts';
import { categoryName } from './texts.ts';

export const hasNoBudgets = (get: Getter): boolean =>
  get(currentBudgetsProvider).value?.every(({ isActive }) => !isActive) ?? false;

export function explanationOfCard(get: Getter, card: PlacedCard) {
  const t = get(textsProvider);
  const categoriesById = get(categoriesByIdProvider);
  const place = placeInMonth(get(currentMonthProvider), get(todayProvider));
  return explainWorst(budgetsOnCard(get(currentBudgetsProvider).value ?? [], card), place, {
    t,
    money: get(moneyProvider),
    nameOf: ({ categoryId }) => categoryName(t, categoriesById.get(categoryId ?? '')),
  });
}
