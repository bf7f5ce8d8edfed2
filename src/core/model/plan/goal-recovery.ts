// The ways back for a savings goal that will miss its deadline. Every sum is in rials.
import type { GoalPace } from '../goals/pace.ts';
import { addJalaliMonths } from '../jalali.ts';
import { roundUp } from './split.ts';

/** What each month has to bring, and when the goal is reached with it. */
export interface GoalWay {
  readonly monthly: number;
  readonly deadline: Date;
}

export interface GoalRecovery {
  /** What will be missing on the day of the deadline. */
  readonly behind: number;
  /** Saving on as before. */
  readonly later: GoalWay | null;
  /** For the same deadline; null when there is no month left, or when the plan says so already. */
  readonly more: GoalWay | null;
  /** Half of both. */
  readonly between: GoalWay | null;
}

interface Situation {
  readonly deadline: Date;
  /** @param change what each month brings beyond its share */
  readonly paceWith: (change?: number) => GoalPace;
}

/** A month of grace: what is put in at the end of a month is missed at its beginning. */
const grace = 1;

/** Null for a goal that is on its way. */
export function goalRecovery({ deadline, paceWith }: Situation): GoalRecovery | null {
  const pace = paceWith();
  if (pace.isOnTrack) return null;
  const monthly = pace.monthly ?? 0;
  const wayWith = (rials: number): GoalWay | null => {
    const { date } = paceWith(rials - monthly);
    return date && { monthly: rials, deadline: addJalaliMonths(date, grace) };
  };
  const needed = pace.neededMonthly && roundUp(pace.neededMonthly);
  const isMissing = needed !== null && needed > monthly;
  const half = isMissing && needed ? roundUp((monthly + needed) / 2) : 0;
  return {
    behind: pace.behind,
    later: monthly > 0 ? wayWith(monthly) : null,
    more: isMissing && needed ? { monthly: needed, deadline } : null,
    between: half > monthly && half !== needed ? wayWith(half) : null,
  };
}
