// Savings goals: what is missing, and when they are reached at this pace.
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import { formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';

const notFound = ({ t }: Basis, [name]: readonly string[]): string =>
  name
    ? t(
        `هدفی به نام «${name}» پیدا نکردم. هدف‌هایت این‌هاست:`,
        `I found no goal called “${name}”. These are yours:`,
        `لم أجد هدفًا باسم «${name}». أهدافك هي:`,
      )
    : '';

function goals(question: Question): Answer {
  const { basis, own } = question;
  const { t, money, now, language } = basis;
  const named = question.named('goal');
  const open = goalsFor(basis, now).filter(({ goal }) => isOpenGoal(goal));
  const held = open.filter(({ goal }) => !named || goal.id === named.id);
  // A goal that nobody has is said to be missing, beside those that there are.
  const missing = named ? [] : question.pieces.map((piece) => question.take(piece).said);
  const links = named
    ? [{ title: named.name, route: `/app/hadaf/${encodeURIComponent(named.id)}` }]
    : [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];
  const reached = named && goalsFor(basis, now).find(({ goal }) => goal.id === named.id && goal.vaziat === 'takmil');
  if (reached) {
    const { onvan } = reached.goal;
    return {
      text: t(
        `«${onvan}» تمام شده است؛ به آن رسیده‌ای.`,
        `“${onvan}” is done: you got there.`,
        `«${onvan}» اكتمل: لقد وصلت إليه.`,
      ),
      links,
    };
  }
  if (held.length === 0) {
    return { text: t('هیچ هدفی باز نیست.', 'You have no open goals.', 'لا أهداف مفتوحة لديك.'), links };
  }
  const lineOf = ({ goal, value, paceWith }: (typeof held)[number]) => {
    if (!value.isPriced)
      return t(
        `${goal.onvan}: قیمت واحدش معلوم نیست`,
        `${goal.onvan}: the price of its unit is unknown`,
        `${goal.onvan}: سعر وحدته غير معروف`,
      );
    if (isReached(value)) return t(`${goal.onvan}: رسیدی`, `${goal.onvan}: reached`, `${goal.onvan}: تحقق`);
    const { date } = paceWith();
    const [saved, rest] = [value.current, value.remaining].map((rials) => money.ofRials(rials));
    const day = date ? formatJalaliMonthYear(yearMonthOf(date), language) : '';
    return date
      ? t(
          `${goal.onvan}: ${saved} جمع شده و ${rest} مانده؛ با این روند ${day} می‌رسی`,
          `${goal.onvan}: ${saved} saved, ${rest} to go; at this pace you get there in ${day}`,
          `${goal.onvan}: جُمع ${saved} وبقي ${rest}؛ تصل بهذه الوتيرة في ${day}`,
        )
      : t(
          `${goal.onvan}: ${saved} جمع شده و ${rest} مانده؛ با روند فعلی تاریخی ندارد`,
          `${goal.onvan}: ${saved} saved, ${rest} to go; no date at the present pace`,
          `${goal.onvan}: جُمع ${saved} وبقي ${rest}؛ لا تاريخ بالوتيرة الحالية`,
        );
  };
  return {
    text: [notFound(basis, missing), listed(held.map(lineOf))].filter(Boolean).join('\n\n'),
    visuals: [
      {
        kind: 'progress',
        title: t('هدف‌ها', 'Goals', 'الأهداف'),
        points: held
          .filter(({ value }) => value.isPriced)
          .map(({ goal, value }) => ({
            label: goal.onvan,
            value: own(value.current),
            cap: own(value.target),
            percent: value.progress * 100,
          })),
      },
    ],
    links,
  };
}

export const goalTools = {
  analyze_goal_eta: tool(['هدف‌ها', 'savings goals', 'الأهداف'], ['analyze_goal_eta'], goals),
};
