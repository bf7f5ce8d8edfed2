// What home asks about its card of goals.
import type { Getter } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Explanation } from '#core/model/explanation.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { roundAway } from '#core/model/round.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { ExplanationStep, PlacedCard } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { usualDeposit } from '../../logic/deposit-form.ts';
import { explainGoal } from '../../logic/explanation.ts';
import { depositsOfGoal, goalPaceOf, goalsProvider, goalValueOf, openGoalsProvider } from '../../store/goals.ts';
import { plainQuantitiesProvider } from '../../store/quantities.ts';
import { openDeposit } from '../open.tsx';
import { depositText } from '../texts.ts';

export const hasNoGoals = (get: Getter): boolean =>
  get(goalsProvider) !== undefined && get(openGoalsProvider).length === 0;

/** A small card shows the one that was chosen, or the first. */
export const goalsOnCard = (goals: readonly Hadaf[], { size, config }: PlacedCard): readonly Hadaf[] =>
  size === 'small'
    ? [goals.find(({ id }) => id === config.hadafId) ?? goals[0]].filter((goal) => goal !== undefined)
    : goals;

interface Explained {
  readonly goal: Hadaf;
  readonly explanation: Explanation;
}

/** The goal that most needs it. */
function explained(get: Getter, card: PlacedCard): Explained | undefined {
  const today = get(todayProvider);
  const words = { language: get(localeControllerProvider), money: get(moneyProvider) };
  const all = goalsOnCard(get(openGoalsProvider), card).flatMap((goal): Explained | never[] => {
    const pace = get(goalPaceOf(goal.id));
    const explanation = pace && explainGoal(goal, get(goalValueOf(goal.id)), pace, today, words);
    return explanation ? { goal, explanation } : [];
  });
  return all.find(({ explanation }) => explanation.tone === 'risk') ?? all[0];
}

export const explanationOfCard = (get: Getter, card: PlacedCard): Explanation | undefined =>
  explained(get, card)?.explanation;

/** Puts as much into it as usual. */
export function depositStep(get: Getter, card: PlacedCard): ExplanationStep | undefined {
  const goal = explained(get, card)?.goal;
  if (!goal || !get(permissionSetProvider).allows('hadaf_variz_create')) return;
  const usual = usualDeposit(goal, get(depositsOfGoal(goal.id)));
  const amount = roundAway(usual, get(plainQuantitiesProvider).decimalsOf(goal));
  return { label: depositText(get(textsProvider)), icon: 'add', onPress: () => void openDeposit(goal, { amount }) };
}
