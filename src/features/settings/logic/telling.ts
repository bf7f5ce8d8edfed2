// What the app tells by itself and people put off is told once more a week later. Then it rests.
import { dayMs } from '#core/model/day-number.ts';

const week = 7 * dayMs;
const forGood = -1;

/** What to remember when it is told now; undefined while it is not its turn. */
export function nextTelling(earlier: number | undefined, now: number): number | undefined {
  if (earlier === undefined) return now;
  return earlier !== forGood && now - earlier >= week ? forGood : undefined;
}
