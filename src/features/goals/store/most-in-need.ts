// Of several goals the one that most needs a look, and how it gets on.
import type { Getter } from 'jotai';
import type { Explanation } from '#core/model/explanation.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { moneyProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { explainGoal } from '../logic/explanation.ts';
import { goalPaceOf, goalValueOf } from './goals.ts';

export interface ExplainedGoal {
  readonly goal: Hadaf;
  readonly explanation: Explanation;
}

/**
 * The order of the goals decides between equals: the first at risk wins, or else the first that
 * can be explained. With A calm and B and C at risk, it gives B. Undefined when no goal has an
 * explanation, as for an empty list.
 */
export function mostInNeed(get: Getter, goals: readonly Hadaf[]): ExplainedGoal | undefined {
  const words = { language: get(localeControllerProvider), money: get(moneyProvider) };
  const all = goals.flatMap((goal): ExplainedGoal | never[] => {
    const pace = get(goalPaceOf(goal.id));
    // A goal that is not known by its id has no pace, and drops out here.
    const explanation = pace && explainGoal(goal, get(goalValueOf(goal.id)), pace, words);
    return explanation ? { goal, explanation } : [];
  });
  return all.find(({ explanation }) => explanation.tone === 'risk') ?? all[0];
}
