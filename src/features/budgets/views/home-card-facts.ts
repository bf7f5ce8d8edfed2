// What home asks about its card of budgets.
import type { Getter } from 'jotai';
import type { PlacedCard } from '#core/navigation/index.ts';
import { budgetsOnCard } from '../logic/home-card.ts';
import { currentBudgetsProvider } from '../store/budgets.ts';
import { worstOf } from '../store/worst.ts';

/**
 * An empty list counts as having none, since every is true for it, and so does a list of inactive
 * budgets only. Before the budgets are read the answer is false, so home does not take loading for
 * absence.
 */
export const hasNoBudgets = (get: Getter): boolean =>
  get(currentBudgetsProvider).value?.every(({ isActive }) => !isActive) ?? false;

/**
 * Explains the worst of the budgets this card follows, not of all budgets. Without any there is no
 * explanation.
 */
export const explanationOfCard = (get: Getter, card: PlacedCard) =>
  worstOf(get, budgetsOnCard(get(currentBudgetsProvider).value ?? [], card))?.explanation;
