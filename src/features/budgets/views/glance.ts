// This month's budgets as a widget of the phone shows them: one of them, or the most used first.
import { type Budget, budgetToneOf, usedShareOf } from '#core/model/budgets/budget.ts';
import { daysLeft, placeInMonth } from '#core/model/budgets/month-place.ts';
import type { BudgetTone, GlanceTone } from '#core/model/enums.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { budgetsOnCard } from '../logic/home-card.ts';
import { currentBudgetsProvider, currentMonthProvider } from '../store/budgets.ts';
import { budgetsTitle, categoryName, daysLeftText, shareText, spentOfText } from './texts.ts';

/**
 * Being a full Record, it makes the compiler ask for an entry whenever a budget tone is added.
 */
const tones: Readonly<Record<BudgetTone, GlanceTone>> = { healthy: 'good', warning: 'neutral', exceeded: 'bad' };

/**
 * Reads through the getter instead of hooks, as it is no component. The result has two shapes, a
 * single figure for a small card and rows for the others, which share the footer and the section.
 */
export const budgetsGlance: GlanceOf = (get, card) => {
  const { value, error } = get(currentBudgetsProvider);
  // Undefined stands for data still on its way, null for nothing to show. The same null is given
  // further down when the card has no budget.
  if (!value) return error ? null : undefined;
  const budgets = budgetsOnCard(value, card);
  const [first] = budgets;
  if (!first) return null;
  const [t, language, money] = [get(textsProvider), get(localeControllerProvider), get(moneyProvider)];
  const nameOf = ({ categoryId }: Budget) => categoryName(t, get(categoriesByIdProvider).get(categoryId ?? ''));
  const footer = daysLeftText(t, daysLeft(placeInMonth(get(currentMonthProvider), get(todayProvider))));
  // Spread into both the single figure and each row, so tone and progress are worked out the same
  // way in either shape.
  const look = (budget: Budget) => ({ tone: tones[budgetToneOf(budget)], progress: usedShareOf(budget) });
  if (card.size === 'small') {
    // The amounts are written in the currency of the first budget, the only one a small card
    // shows.
    const write = (amount: number) => money.own(amount, first.currencyId);
    const label = spentOfText(t, write(first.spentAmount), write(first.amount));
    return {
      title: nameOf(first),
      hero: { label, value: write(first.spentAmount), ...look(first) },
      footer,
      section: 'budgets',
    };
  }
  return {
    title: budgetsTitle(t),
    rows: budgets.map((budget) => ({
      label: nameOf(budget),
      value: shareText(usedShareOf(budget), language),
      ...look(budget),
    })),
    footer,
    section: 'budgets',
  };
};
