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
  readonly remaining: number;
  readonly deadline: Date;
  /** What is meant to be saved each month. */
  readonly planned: number;
  /** @param change what each month brings beyond the usual */
  readonly paceWith: (change?: number) => GoalPace;
}

/** A month of grace: what is put in at the end of a month is missed at its beginning. */
const grace = 1;

/** What each month will bring, what it would have to bring, and what will be missing on the day of the deadline. */
function outlookOf({ remaining, planned }: Pick<Situation, 'remaining' | 'planned'>, pace: GoalPace) {
  const monthly = pace.monthly || planned;
  const needed = pace.neededMonthly && roundUp(pace.neededMonthly);
  const isMissing = needed !== null && needed > monthly;
  return { monthly, needed, isMissing, behind: isMissing ? remaining * (1 - monthly / needed) : remaining };
}

/** 0 for a goal that is on its way. */
export const missingOnDeadline = (goal: Pick<Situation, 'remaining' | 'planned'>, pace: GoalPace): number =>
  pace.isOnTrack ? 0 : outlookOf(goal, pace).behind;

/** Null for a goal that is on its way. */
export function goalRecovery({ remaining, deadline, planned, paceWith }: Situation): GoalRecovery | null {
  const pace = paceWith();
  if (pace.isOnTrack) return null;
  const { monthly, needed, isMissing, behind } = outlookOf({ remaining, planned }, pace);
  const wayWith = (rials: number): GoalWay | null => {
    const { date } = paceWith(rials - pace.monthly);
    return date && { monthly: rials, deadline: addJalaliMonths(date, grace) };
  };
  const half = isMissing && needed ? roundUp((monthly + needed) / 2) : 0;
  return {
    behind,
    later: monthly > 0 ? wayWith(monthly) : null,
    more: isMissing && needed && needed > planned ? { monthly: needed, deadline } : null,
    between: half > monthly && half !== needed ? wayWith(half) : null,
  };
}
