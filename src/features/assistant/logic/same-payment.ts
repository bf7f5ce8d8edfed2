// Whether a bank has already told of what the assistant is about to write down.
import { dayNumber } from '#core/model/day-number.ts';
import type { When } from '#core/model/jalali.ts';

export interface Told {
  readonly isRecorded: boolean;
  readonly accountId: string;
  /** In rials. */
  readonly amount: number;
  readonly direction: 'hazine' | 'daramad';
  readonly receivedAt: number;
}

export interface Proposed {
  readonly rials: number;
  readonly direction: 'hazine' | 'daramad';
  readonly accountId: string | null;
  readonly date: When;
}

/** A toman lost in rounding. */
const slack = 10;
const mostShown = 2;

/** Messages that tell of the same money, the newest first: on the same day, the one before or the one after. */
export const messagesOfSame = <T extends Told>(messages: readonly T[], proposed: Proposed): readonly T[] =>
  messages
    .filter(
      ({ isRecorded, accountId, amount, direction, receivedAt }) =>
        !isRecorded &&
        direction === proposed.direction &&
        (!proposed.accountId || accountId === proposed.accountId) &&
        Math.abs(amount - proposed.rials) <= slack &&
        Math.abs(dayNumber(receivedAt) - dayNumber(proposed.date)) <= 1,
    )
    .toSorted((a, b) => b.receivedAt - a.receivedAt)
    .slice(0, mostShown);
