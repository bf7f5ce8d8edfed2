// On the day on which the salary comes: what the household wanted to put aside of it, ready to be confirmed.
import { dayNumber } from '#core/model/day-number.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import type { Source } from '#server/api/telling.ts';
import { adviceFor } from '#server/features/advice/advice.ts';
import { isReminderDay } from '#server/features/goals/goal-reminders.ts';
import { basisFor } from './basis.ts';
import { goalKey, monthPlanOf, savedPlan } from './month-plan.ts';

/**
 * Read with getHours, so this is nine o'clock in the time zone in which the server runs.
 */
const hour = 9;

/**
 * Goes from the cheap checks to the dear ones, and the month's plan is divided only once a salary
 * and a confirmed plan are there. It gives one piece of news at most, however many goals still
 * wait for money.
 */
export const paydaySaving: Source = (household, { until }) => {
  // Goals with a blank title are left out, since the message names the goal and each draft belongs
  // to a goal that can be named.
  const goals = household.recordsOf('hadaf', Hadaf).filter((goal) => isOpenGoal(goal) && goal.onvan.trim());
  if (goals.length === 0 || new Date(until).getHours() < hour) return [];
  const { movements, plan } = adviceFor(household, until);
  const today = dayNumber(until);
  const salary = movements.find(({ day, meaning }) => day === today && meaning === 'regular');
  // A small regular income is not taken for the salary. With an income of 600 million rials in the
  // cycle, 200 million is enough and 150 million is not. Without any regular movement today this
  // is undefined and ends the work below.
  const isLarge = salary && salary.rials >= plan.income / 3;
  // Only what somebody decided is "as planned".
  if (!isLarge || !savedPlan(household, plan.cycle)?.isConfirmed) return [];
  const lines = monthPlanOf(basisFor(household, until)).lines;
  const open = goals.flatMap((goal) => {
    // It asks for the same today.
    if (isReminderDay(goal, new Date(until))) return [];
    const line = lines.find(({ key }) => key === goalKey(goal.id));
    // What is still missing from this cycle's share: 120 million planned and 50 million put in
    // leaves 70 million. A goal without a line counts as 0, and one that has its share or more
    // gives no draft.
    const amountRial = Math.round((line?.rials ?? 0) - (line?.actual ?? 0));
    return amountRial > 0 ? { hadafId: goal.id, onvan: goal.onvan.trim(), amountRial } : [];
  });
  if (open.length === 0) return [];
  const { t, money } = household;
  // Summed over the same drafts that go into the payload, so the amount in the message is the one
  // that gets confirmed.
  const amount = money.ofRials(open.reduce((sum, { amountRial }) => sum + amountRial, 0));
  const names = open.map(({ onvan }) => onvan);
  // The key holds the start of the cycle and not today's date, so a second large salary in the
  // same cycle comes under the same key.
  return [
    {
      key: `payday ${isoDateText(plan.cycle.from)}`,
      news: {
        event: 'plan.payday_save',
        title: t('حقوقت رسید', 'Your salary is here', 'وصل راتبك'),
        message:
          open.length === 1
            ? t(
                `طبق برنامه ${amount} برای «${names[0]}» کنار بگذار.`,
                `Put ${amount} aside for “${names[0]}”, as planned.`,
                `ادخر ${amount} لـ«${names[0]}» كما خططت.`,
              )
            : t(
                `طبق برنامه ${amount} برای هدف‌هایت کنار بگذار.`,
                `Put ${amount} aside for your goals, as planned.`,
                `ادخر ${amount} لأهدافك كما خططت.`,
              ),
        payload: { drafts: open.map(({ hadafId, amountRial }) => ({ hadafId, amountRial })) },
      },
    },
  ];
};
