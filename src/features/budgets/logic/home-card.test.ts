/*
 * Checks which budgets a home card shows for its size and settings, and in which order. The rows
 * share three budgets with a cap of 100 each, so the amount spent is also the percentage used.
 */
import { expect, test } from 'vitest';
import { readBudget } from '#core/model/budgets/budget.ts';
import type { PlacedCard } from '#core/navigation/home-card.ts';
import { budgetsOnCard } from './home-card.ts';

/**
 * `off` is the fullest at 99 but inactive, so no row may show it, even where the settings name it.
 */
const budgets = [
  { id: 'calm', spentAmount: 10 },
  { id: 'full', spentAmount: 90 },
  { id: 'off', spentAmount: 99, isActive: false },
].map(({ spentAmount, ...budget }) => readBudget({ budget: { amount: 100, ...budget }, spentAmount }));

test.each<[string, Pick<PlacedCard, 'size' | 'config'>, readonly string[]]>([
  ['all active ones without a choice', { size: 'medium', config: {} }, ['full', 'calm']],
  ['those that were chosen', { size: 'medium', config: { budgetIds: ['calm', 'off'] } }, ['calm']],
  ['the others when the chosen are gone', { size: 'medium', config: { budgetIds: ['off', 'gone'] } }, ['full', 'calm']],
  ['one when it is small', { size: 'small', config: { budgetId: 'calm' } }, ['calm']],
  ['the fullest when that one is gone', { size: 'small', config: { budgetId: 'off' } }, ['full']],
])('a card shows %s', (_what, card, shown) => {
  expect(budgetsOnCard(budgets, card).map(({ id }) => id)).toEqual(shown);
});
