// The goals of a household with when they will be reached: the first deposit is expected when the money comes.
import { toJalali } from '#core/model/jalali.ts';
import { goalsOf, type KnownGoal } from '#server/features/goals/goals.ts';
import type { Household } from '#server/people/household.ts';
import { adviceFor } from './advice.ts';

export const goalsFor = (household: Household, now: number): readonly KnownGoal[] =>
  goalsOf(household.db, household.owner, now, toJalali(adviceFor(household, now).nextIncome.date).day);
