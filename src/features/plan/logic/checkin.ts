// The weekly look back.
import { dayNumber } from '#core/model/day-number.ts';
import type { When } from '#core/model/jalali.ts';
import { docOf, jsonMapOf, parseDateOnly } from '#core/model/json.ts';
import { type WeekGoal, WeeklyCheckin } from '#core/model/plan/checkin.ts';

/** Undefined for an answer without a week: it comes from a server that looks back on none yet. */
export function readCheckin(answer: unknown): WeeklyCheckin | undefined {
  const sent = jsonMapOf(answer, 'week');
  return Object.keys(docOf(sent.week)).length > 0 || 'goals' in sent ? WeeklyCheckin.read(sent) : undefined;
}

/** On the first days of a week the one before it is looked back on. */
export function isWeekOver({ to }: WeeklyCheckin['week'], today: When): boolean {
  const last = parseDateOnly(to);
  return last !== null && dayNumber(last) < dayNumber(today);
}

/** What is still missing of the week's share of a goal. */
export const missingOf = ({ planWeekRial, weekDepositRial }: WeekGoal): number =>
  Math.max(planWeekRial - weekDepositRial, 0);

const isKept = ({ status }: WeekGoal): boolean => status === 'on_track' || status === 'reached';

/** How many goals keep to their plan, of those that have one. */
export function keptOf(goals: readonly WeekGoal[]) {
  const planned = goals.filter(({ status }) => status !== 'no_plan');
  return { kept: planned.filter(isKept).length, planned: planned.length };
}
