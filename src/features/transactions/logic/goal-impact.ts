// What the server says about a purchase and the household's savings goals.
import { docOf, isTrue, jsonMapOf, roundedOrNull, textOf } from '#core/model/json.ts';

export interface GoalDelay {
  readonly title: string;
  readonly days: number;
  /** The server's own sentence; often empty. */
  readonly text: string;
}

/** The goal that a purchase put off most; undefined when nothing is worth saying. */
export function largestGoalDelay(answer: unknown): GoalDelay | undefined {
  const { large, discretionary, items } = jsonMapOf(answer, 'items');
  if (!isTrue(large) || !isTrue(discretionary) || !Array.isArray(items)) return;
  return items
    .map(docOf)
    .filter(({ hadafId }) => textOf(hadafId))
    .map(({ onvan, delayDays, text }) => ({
      title: textOf(onvan),
      days: roundedOrNull(delayDays) ?? 0,
      text: textOf(text),
    }))
    .filter(({ days }) => days >= 1)
    .sort((a, b) => b.days - a.days)[0];
}
