// Where a goal stands: open or not, late or not, with a monthly plan or without.
import { dayNumber } from '../day-number.ts';
import type { When } from '../jalali.ts';
import type { Hadaf } from '../records/hadaf.ts';
import { isMoneyUnit, moneyInRials } from './units.ts';

/** What was put in is still there: who has reached a goal may buy the thing later. */
export const holdsSavings = ({ vaziat, kharidAt }: Pick<Hadaf, 'vaziat' | 'kharidAt'>): boolean =>
  vaziat !== 'laghv' && (vaziat !== 'takmil' || kharidAt === null);

export const isOpenGoal = ({ vaziat }: Pick<Hadaf, 'vaziat'>): boolean => vaziat !== 'takmil' && vaziat !== 'laghv';

/** Below 0 once it has passed; null without a deadline. */
export const daysUntilDeadline = ({ tarikhHadaf }: Pick<Hadaf, 'tarikhHadaf'>, today: When): number | null =>
  tarikhHadaf ? dayNumber(tarikhHadaf) - dayNumber(today) : null;

export const isGoalOverdue = (goal: Hadaf, today: When): boolean =>
  isOpenGoal(goal) && (daysUntilDeadline(goal, today) ?? 0) < 0;

/** What is meant to be saved each month, in rials; 0 without a plan. Only goals in money have one. */
export const plannedMonthly = (goal: Hadaf): number =>
  isMoneyUnit(goal) ? Math.max(moneyInRials(goal.mahaneBarname, goal), 0) : 0;

const endless = Number.POSITIVE_INFINITY;

/** Open ones first, then by deadline, then by name. */
export const goalOrder = (one: Hadaf, other: Hadaf): number => {
  const deadline = ({ tarikhHadaf }: Hadaf) => (tarikhHadaf ? Date.parse(tarikhHadaf) : endless);
  return (
    Number(isOpenGoal(other)) - Number(isOpenGoal(one)) ||
    (deadline(one) === deadline(other) ? 0 : deadline(one) - deadline(other)) ||
    one.onvan.localeCompare(other.onvan, 'fa')
  );
};
