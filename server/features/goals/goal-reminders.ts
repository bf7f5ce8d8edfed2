// Reminds of putting money aside, on the days of the Persian month that a goal names.
import { isOpenGoal, plannedMonthly } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import { isoDateText, jalaliMonthLength, toJalali } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { daysIn, type Source } from '#server/api/telling.ts';
import { findGoal } from './goals.ts';

const hour = 9;
/** The last day of a shorter month stands for those that it lacks. */
export function isReminderDay({ yadavariRuzha }: Hadaf, date: Date): boolean {
  const { year, month, day } = toJalali(date);
  const length = jalaliMonthLength(year, month);
  // In a month of 30 days a wish for the 31st becomes min(31, 30) = 30 and fires on the 30th.
  // Wishes for both the 30th and the 31st then meet on one day, and some still answers with a
  // single yes.
  return yadavariRuzha.some((wanted) => Math.min(Number(wanted), length) === day);
}

export const goalReminders: Source = ({ db, owner, recordsOf, t, money }, span) => {
  const days = daysIn(span, hour);
  return recordsOf('hadaf', Hadaf)
    .filter(isOpenGoal)
    .flatMap((goal) => {
      // Takes just the first matching day, so a span of several days brings at most one reminder
      // for each goal.
      const day = days.find((date) => isReminderDay(goal, date));
      // The goal was listed a moment ago from the same owner's records, hence the non-null
      // assertion. A goal that is already reached needs no more money.
      if (!day || isReached(findGoal(db, owner, goal.id)!.value)) return [];
      const { id, onvan } = goal;
      // Zero when the goal has no monthly plan, which picks the message without an amount below.
      const monthly = plannedMonthly(goal);
      const amount = money.own(monthly, rialCurrencyId);
      return {
        key: `goal ${id} ${isoDateText(day)}`,
        news: {
          event: 'hadaf.reminder',
          title: t(`وقت واریز به «${onvan}» است`, `Time to save for “${onvan}”`, `حان وقت الادخار لـ«${onvan}»`),
          message: monthly
            ? t(`برنامه‌ات ماهی ${amount} است.`, `Your plan is ${amount} a month.`, `خطتك ${amount} شهريًا.`)
            : t('هر چقدر که می‌شود.', 'Whatever you can spare.', 'بقدر ما تستطيع.'),
          payload: { hadafId: id, route: `/app/hadaf/${id}?deposit=1` },
        },
      };
    });
};
