// Tells what prices and partners did to a goal since yesterday: how far it has come, or that its price ran away. What
// somebody put in by themselves the app answers at once.
import { startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { goalValue, isReached } from '#core/model/goals/value.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import type { NotificationKind } from '#core/model/notification-kinds.ts';
import { daysIn, type Source, type Telling } from '#server/api/telling.ts';
import type { Household } from '#server/people/household.ts';
import { goalsOf, type KnownGoal, pricesAt } from './goals.ts';

const hour = 10;
/**
 * Larger first, because find takes the first match: a goal that goes from 40% to 80% is told of
 * 75% alone.
 */
const steps = [0.75, 0.5];
/** Of the whole goal, within a week. */
const jump = 0.1;

/**
 * Compares each open, named goal at two moments and tells at most one thing of it: a step forward
 * if there is one, otherwise a jump in price.
 */
export const goalSteps: Source = (household, span) => {
  const days = daysIn(span, hour);
  const [latest] = days;
  if (!latest) return [];
  // The hour of the telling on that day, not the clock, so a late run still uses the prices of the
  // day it tells about.
  const now = new Date(latest).setHours(hour);
  // A server that slept tells of all the days that it missed.
  const before = +startOfDay(now, -days.length);
  const { db, owner } = household;
  // Goals with a blank name are left out, since every title quotes the name.
  return goalsOf(db, owner, now)
    .filter(({ goal }) => isOpenGoal(goal) && goal.onvan.trim())
    .flatMap((known) => stepOf(household, known, before, now) ?? jumpOf(household, known, now) ?? []);
};

/**
 * Returning nothing lets the caller go on to jumpOf, which also happens for a goal that was
 * unpriced or already reached before.
 */
function stepOf({ db, owner, t, language }: Household, known: KnownGoal, before: number, now: number) {
  const { goal, deposits } = known;
  // A deposit without a contributor is the owner's.
  const isOwn = (contributorId: string | null) => (contributorId ?? owner) === owner;
  const earlier = deposits.filter(({ tarikh }) => Date.parse(tarikh) < before);
  // Everything from before, and of the newer deposits just those of partners. The owner's own new
  // ones are left out, so a step that they alone bring about is not told here.
  const brought = deposits.filter(({ tarikh, contributorId }) => Date.parse(tarikh) < before || !isOwn(contributorId));
  const was = goalValue(goal, earlier, pricesAt(db, owner, before));
  const is = goalValue(goal, brought, pricesAt(db, owner, now));
  // Without a price at the start there is nothing to compare with, and a goal that was reached
  // then cannot be reached anew.
  if (!was.isPriced || isReached(was)) return;
  const name = goal.onvan.trim();
  const tell = (event: NotificationKind, key: string, title: string, message: string, pct: number): Telling => ({
    key: `goal ${goal.id} ${key}`,
    news: { event, type: 'success', title, message, payload: { hadafId: goal.id, pct } },
  });
  // Comes before the steps, so a goal that passes 75% and 100% at once is only told as reached.
  if (isReached(is)) {
    return tell(
      'hadaf.reached',
      'reached',
      t(`به «${name}» رسیدی`, `You reached “${name}”`, `بلغت «${name}»`),
      t('پولش آماده است.', 'The money for it is there.', 'المال اللازم له جاهز.'),
      100,
    );
  }
  // The step has to be crossed between the two moments: from 45% to 55% tells of 50%, while from
  // 55% to 70% tells nothing.
  const step = steps.find((share) => was.progress < share && is.progress >= share);
  if (!step) return;
  const share = formatPercent(step * 100, language);
  return tell(
    'hadaf.milestone',
    `${step}`,
    t(`${share} راه «${name}» طی شد`, `${share} of “${name}” is there`, `اكتمل ${share} من «${name}»`),
    t('همین‌طور ادامه بده.', 'Keep going like this.', 'واصل على هذا النحو.'),
    step * 100,
  );
}

function jumpOf({ db, owner, t, money }: Household, { goal, deposits }: KnownGoal, now: number): Telling | undefined {
  const weekAgo = +startOfDay(now, -7);
  // Both moments are valued with the same deposits, so money put in during the week cannot hide or
  // cause a jump; only prices differ.
  const [was, is] = [weekAgo, now].map((at) => goalValue(goal, deposits, pricesAt(db, owner, at)));
  // Measured against the whole target of a week ago: with a target of 100 million, a remainder
  // that grows from 40 to 52 million is told, and one that grows to 45 is not.
  if (!was?.isPriced || !is?.isPriced || is.remaining - was.remaining < was.target * jump) return;
  const { year, month } = yearMonthOf(now);
  const name = goal.onvan.trim();
  const [more, left] = [is.remaining - was.remaining, is.remaining].map((rials) => money.ofRials(rials));
  // The key names the month, so further jumps of the same goal within it carry the same key.
  return {
    key: `goal ${goal.id} jump ${year}-${month}`,
    news: {
      event: 'hadaf.target_jump',
      type: 'warning',
      title: t(`«${name}» گران‌تر شد`, `“${name}” got more expensive`, `ارتفع سعر «${name}»`),
      message: t(
        `در یک هفته ${more} دورتر شد؛ حالا ${left} مانده.`,
        `It moved ${more} away within a week; ${left} is left now.`,
        `ابتعد ${more} خلال أسبوع؛ بقي الآن ${left}.`,
      ),
      payload: { hadafId: goal.id },
    },
  };
}
