// By how much the monthly saving can be changed: whole millions of rials, cut from what a month leaves.
import { roundAway } from '#core/model/round.ts';

const shares = [-0.5, -0.25, -0.1, 0, 0.1, 0.25, 0.5, 0.75, 1];
const step = 1_000_000;
/** Where a month leaves nothing, the question is all the more what a little would change. */
const usualCapacity = 10_000_000;

/** The least first; 0 is always one of them. */
export function savingSteps(capacity: number): readonly number[] {
  const base = capacity >= 1 ? capacity : usualCapacity;
  const rounded = shares.map((share) => roundAway((base * share) / step) * step);
  return [...new Set(rounded.map((rials) => rials || 0))];
}
