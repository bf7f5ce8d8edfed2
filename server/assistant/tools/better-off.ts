// "وضعمون از پارسال بهتره؟": what came in, went out and was left so far, beside the same days of the time before.
import { startOfDay } from '#core/model/day-number.ts';
import {
  addJalaliMonths,
  addMonths,
  formatJalaliMonthYear,
  jalaliMonthStart,
  yearMonthOf,
} from '#core/model/jalali.ts';
import type { Stretch } from '../books/recorded.ts';
import { wealthAt } from '../owning/totals.ts';
import type { Question } from '../question.ts';
import { type Answer, listed } from '../tool.ts';
import { entriesOf, sumOf } from './movements/query.ts';

const monthsOfYear = 12;

/** What runs, and the same days before: of last year where no month was named. */
function stretches({ basis: { now, language, t }, reading }: Question) {
  const today = startOfDay(now, 1);
  const present = yearMonthOf(now);
  // "پارسال همین موقع" is about the year.
  const isYearAgo = (from: Date) => yearMonthOf(from).month === present.month;
  const month = reading.times
    .map(({ period }) => period)
    .find(({ kind, from, to }) => kind === 'month' && +to <= now && !isYearAgo(from));
  const from = jalaliMonthStart(month ? present : { year: present.year, month: 1 });
  const then = month ? yearMonthOf(month.from) : addMonths(yearMonthOf(from), -monthsOfYear);
  const back = (then.year - yearMonthOf(from).year) * monthsOfYear + then.month - yearMonthOf(from).month;
  return {
    isOfYear: month === undefined,
    own: { from, to: today },
    before: { from: jalaliMonthStart(then), to: addJalaliMonths(today, back) },
    name: month ? formatJalaliMonthYear(then, language) : t('پارسال', 'last year', 'السنة الماضية'),
    running: month
      ? t('این ماه تا امروز', 'This month so far', 'هذا الشهر حتى اليوم')
      : t('امسال تا امروز', 'This year so far', 'هذا العام حتى اليوم'),
  };
}

export function betterOff(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  const { name, running, isOfYear, ...spans } = stretches(question);
  const all = { basis, picks: [], without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const flowsIn = (stretch: Stretch) => {
    const [came, went] = (['daramad', 'hazine'] as const).map((flow) => sumOf(entriesOf({ ...all, flow }, stretch)));
    return { came: came!, went: went!, left: came! - went! };
  };
  const [own, before] = [flowsIn(spans.own), flowsIn(spans.before)];
  if (before.came + before.went === 0) return;
  for (const time of question.reading.times) question.take(time);
  const change = money.ofRials(Math.abs(own.left - before.left));
  const lineOf = (label: string, { came, went, left }: typeof own) => {
    const [income, spent, rest] = [came, went, Math.abs(left)].map((rials) => money.ofRials(rials));
    return left >= 0
      ? t(
          `${label}: ${income} درآمد، ${spent} خرج، ${rest} مانده`,
          `${label}: ${income} came in, ${spent} went out, ${rest} left`,
          `${label}: دخل ${income}، خرج ${spent}، بقي ${rest}`,
        )
      : t(
          `${label}: ${income} درآمد، ${spent} خرج، ${rest} کم`,
          `${label}: ${income} came in, ${spent} went out, ${rest} short`,
          `${label}: دخل ${income}، خرج ${spent}، نقص ${rest}`,
        );
  };
  const [worth, was] = [basis.now, +spans.before.to].map((at) => money.ofRials(wealthAt(basis, at)));
  const wealth = t(
    `حساب‌ها و دارایی‌ها (بدون ملک): الان ${worth}، آن روز ${was}`,
    `Accounts and assets, without property: ${worth} now, ${was} then`,
    `الحسابات والأصول دون العقارات: الآن ${worth}، وحينها ${was}`,
  );
  const head =
    own.left >= before.left
      ? t(
          `بهتر از ${name}: تا همین روز ${change} بیشتر مانده است.`,
          `Better than ${name}: ${change} more is left by the same day.`,
          `أفضل من ${name}: بقي ${change} أكثر حتى اليوم نفسه.`,
        )
      : t(
          `از ${name} سخت‌تر: تا همین روز ${change} کمتر مانده است.`,
          `Tighter than ${name}: ${change} less is left by the same day.`,
          `أصعب من ${name}: بقي ${change} أقل حتى اليوم نفسه.`,
        );
  return {
    text: [
      head,
      listed([
        lineOf(running, own),
        lineOf(t(`${name} تا همین روز`, `By the same day, ${name}`, `${name} حتى اليوم نفسه`), before),
        ...(isOfYear ? [wealth] : []),
      ]),
    ].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}
