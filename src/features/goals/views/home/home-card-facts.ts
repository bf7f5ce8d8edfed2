// What home asks about its card of goals.
import type { Getter } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Explanation } from '#core/model/explanation.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { roundAway } from '#core/model/round.ts';
import type { ExplanationStep, PlacedCard } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { usualDeposit } from '../../logic/deposit-form.ts';
import { depositsOfGoal, goalsProvider, openGoalsProvider } from '../../store/goals.ts';
import { mostInNeed } from '../../store/most-in-need.ts';
import { plainQuantitiesProvider } from '../../store/quantities.ts';
import { openDeposit } from '../open.tsx';
import { depositText } from '../texts.ts';

/**
 * False as long as the goals are unread, so that home does not take a card for empty before it
 * knows. Closed goals do not count: with nothing but those the answer is true.
 */
export const hasNoGoals = (get: Getter): boolean =>
  get(goalsProvider) !== undefined && get(openGoalsProvider).length === 0;

/** A small card shows the one that was chosen, or the first. */
export const goalsOnCard = (goals: readonly Hadaf[], { size, config }: PlacedCard): readonly Hadaf[] =>
  size === 'small'
    ? [goals.find(({ id }) => id === config.hadafId) ?? goals[0]].filter((goal) => goal !== undefined)
    : goals;

/**
 * Searches only among the goals that the card shows. The explanation and the deposit step both go
 * through here, so they speak of the same goal, and a small card never explains one that it does
 * not display.
 */
const explained = (get: Getter, card: PlacedCard) => mostInNeed(get, goalsOnCard(get(openGoalsProvider), card));

export const explanationOfCard = (get: Getter, card: PlacedCard): Explanation | undefined =>
  explained(get, card)?.explanation;

/** Puts as much into it as usual. */
export function depositStep(get: Getter, card: PlacedCard): ExplanationStep | undefined {
  const goal = explained(get, card)?.goal;
  // No step is offered when no goal stands out, or when the person may not create deposits.
  if (!goal || !get(permissionSetProvider).allows('hadaf_variz_create')) return;
  const usual = usualDeposit(goal, get(depositsOfGoal(goal.id)));
  // Rounded to the decimals of the goal's own unit, so that the suggested amount is one which that
  // unit can express.
  const amount = roundAway(usual, get(plainQuantitiesProvider).decimalsOf(goal));
  return { label: depositText(get(textsProvider)), icon: 'add', onPress: () => void openDeposit(goal, { amount }) };
}
