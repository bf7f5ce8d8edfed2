// When the goals of a household will be reached, and how that moves when it saves more or less.
import { dayNumber } from '#core/model/day-number.ts';
import type { TimelineStatus } from '#core/model/enums.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { type GoalPace, standingOf } from '#core/model/goals/pace.ts';
import { isReached } from '#core/model/goals/value.ts';
import { isoDateText } from '#core/model/jalali.ts';
import type { TimelineEvent, WhatIf } from '#core/model/plan/timeline.ts';
import { roundAway } from '#core/model/round.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import type { KnownGoal } from '#server/features/goals/goals.ts';
import type { Basis } from './basis.ts';

/**
 * Puts dates to the open goals of a household and shows how they shift when the monthly saving
 * changes. Each goal brings a paceWith, which gives its pace as it is now or with an amount added,
 * and statusOf turns that pace into a status for the timeline. goalEvents gives the dated goals,
 * goalsWithoutDate names those that it has to leave out, and whatIfAnswer compares the two paces
 * of a goal. All of them start from the same choice of goals, so they speak of the same ones.
 */
type Optional = 'route' | 'refId' | 'note';

/**
 * Here the date is still a Date, so that events can be compared and sorted before it becomes text.
 */
export interface ComingEvent extends Omit<TimelineEvent, 'date' | Optional>, Partial<Pick<TimelineEvent, Optional>> {
  readonly date: Date;
}

/**
 * goalEvents and whatIfAnswer must build the same id, as it ties a shifted date to its event.
 */
const etaId = (goalId: string) => `goal_eta:${goalId}`;
/** Later than this is no slip any more. */
const muchTooLate = 90;

function statusOf({ goal, value }: KnownGoal, pace: GoalPace): TimelineStatus {
  const standing = standingOf(value, pace);
  if (standing === 'reached') return 'done';
  // A goal that has just begun is not late, but nobody says that it will be in time either.
  if (standing === 'begun') return 'info';
  // Without a date the goal is never reached at this pace, so this comes before any comparison of
  // dates.
  if (!pace.date) return 'at_risk';
  if (standing === 'onTrack') return 'on_track';
  // Needs a deadline, which a goal that is behind has. With a deadline on day 1000, arriving on
  // day 1090 is still behind, and on day 1091 at risk.
  return dayNumber(pace.date) - dayNumber(goal.tarikhHadaf!) <= muchTooLate ? 'behind' : 'at_risk';
}

/**
 * A goal without a price or with a target of zero has no sum to save towards, and so no date to
 * work out.
 */
const openGoalsOf = (basis: Basis) =>
  goalsFor(basis, basis.now).filter(({ goal, value }) => isOpenGoal(goal) && value.isPriced && value.target > 0);

/** The names of the goals that never come at the present pace and have no deadline either: the timeline lacks them. */
export const goalsWithoutDate = (basis: Basis): readonly string[] =>
  openGoalsOf(basis)
    .filter(({ goal, paceWith }) => !goal.tarikhHadaf && !paceWith().date)
    .map(({ goal }) => goal.onvan);

/**
 * A goal can give two events, the day it will be reached and the deadline, which share title, sum
 * and status. One with neither date gives none.
 */
export const goalEvents = (basis: Basis): ComingEvent[] =>
  openGoalsOf(basis).flatMap((known) => {
    const { goal, value, paceWith } = known;
    const pace = paceWith();
    const common = {
      title: goal.onvan,
      amountRial: roundAway(value.target),
      status: statusOf(known, pace),
      route: `/app/hadaf/${encodeURIComponent(goal.id)}`,
      refId: goal.id,
    };
    const { t, money } = basis;
    const monthly = money.ofRials(roundAway(pace.monthly ?? 0));
    return [
      ...(pace.date
        ? [
            {
              ...common,
              id: etaId(goal.id),
              kind: 'goal_eta' as const,
              date: pace.date,
              note:
                pace.monthsLeft === 0
                  ? t('پولش جمع شده است', 'You have saved it all', 'اكتمل المبلغ')
                  : t(
                      `با روند فعلی، ماهی ${monthly}`,
                      `At your present pace of ${monthly} a month`,
                      `بوتيرتك الحالية، ${monthly} شهريًا`,
                    ),
            },
          ]
        : []),
      ...(goal.tarikhHadaf
        ? [
            {
              ...common,
              id: `goal_deadline:${goal.id}`,
              kind: 'goal_deadline' as const,
              date: new Date(goal.tarikhHadaf),
              note: t('مهلتی که خودت گذاشتی', 'The deadline that you set', 'الموعد الذي حددته'),
            },
          ]
        : []),
    ];
  });

/** Each goal takes its part of the change, by what it gets now; equal parts where nothing is saved yet. */
export function whatIfAnswer(basis: Basis, change: number, onlyGoalId: string | undefined): WhatIf {
  // Reached goals are left out before the change is divided, so they take no part of it from the
  // others.
  const goals = openGoalsOf(basis).filter(
    ({ goal, value }) => !isReached(value) && (!onlyGoalId || goal.id === onlyGoalId),
  );
  // Kept in the order of the goals, because the loop below pairs them by index.
  const paces = goals.map(({ paceWith }) => paceWith());
  const total = paces.reduce((sum, { monthly }) => sum + (monthly ?? 0), 0);
  const events = goals.flatMap((known, index) => {
    const { monthly, date } = paces[index]!;
    // Without a present date there is nothing to measure a shift from. The goal's part of the
    // change is not passed on to the others.
    if (!date) return [];
    // With 3,000,000 and 1,000,000 saved a month, a change of 400,000 is split into 300,000 and
    // 100,000. If nothing is saved yet, two goals take half each, which also avoids dividing by
    // zero.
    const share = total > 0 ? (monthly ?? 0) / total : 1 / goals.length;
    // A negative change can leave a goal without any date; the new date and the shift are then
    // missing as well, and the status tells it. Otherwise a negative shift means that the goal
    // comes sooner.
    const changed = known.paceWith(change * share);
    return {
      id: etaId(known.goal.id),
      refId: known.goal.id,
      title: known.goal.onvan,
      date: isoDateText(date),
      newDate: changed.date && isoDateText(changed.date),
      shiftDays: changed.date && dayNumber(changed.date) - dayNumber(date),
      newStatus: statusOf(known, changed),
    };
  });
  const { t } = basis;
  // The note on sharing would make no sense with a single goal, so it needs at least two events.
  const honesty =
    events.length > 1
      ? [
          t(
            'این مبلغ به نسبتِ پس‌اندازِ فعلی بین هدف‌ها تقسیم شده است.',
            'The amount is shared out between your goals as your savings are now.',
            'وُزّع هذا المبلغ بين أهدافك بنسبة ادخارك الحالي.',
          ),
        ]
      : [];
  return { events, honesty };
}
