// What a household puts aside: in a usual month, as a share of its income, and what this month still has room for.

import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { addMonths, formatJalaliMonthYear, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import type { Question } from '../question.ts';
import { type Answer, listed } from '../tool.ts';
import type { Period } from '../words/spans.ts';
import { thisMonth } from '../words/times.ts';
import { factsSince } from './earlier-facts.ts';
import { entriesOf, sumOf } from './movements/query.ts';

/**
 * Answers questions on saving: averages, comparisons of periods, the best months, the share of
 * income and the room left this month. Past sums come from `putAside` of the facts, while the room
 * comes from the plan in `advice`. `whole` turns a period, whose end is exclusive, into the first
 * and last day that `putAside` takes. A handler returns undefined where the question or the
 * records give it nothing to answer with.
 */
const whole = ({ from, to, kind }: Period) => ({ isWeek: kind === 'week', first: from, last: startOfDay(to, -1) });
const toReports = ({ basis: { t } }: Question) => [
  { title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' },
];

/** "میانگین پس‌انداز سه ماه گذشته" */
function putAsideOnAverage(question: Question, period: Period): Answer | undefined {
  const { basis } = question;
  const { t, money, now } = basis;
  // A period that still runs is cut at now, so days to come do not thin the average. 92 days give
  // 92 / 30.4 = 3.03, so 3 months; 15 days round to 0 and get no average.
  const months = Math.round((Math.min(+period.to, now) - +period.from) / (monthLength * dayMs));
  if (months < 1) return;
  const total = factsSince(basis, period.from).putAside(whole(period)) ?? 0;
  const mean = money.ofRials(Math.round(total / months / roundTo) * roundTo);
  return {
    text: t(
      `${period.name} به‌طور میانگین ماهی ${mean} کنار گذاشته‌ای.`,
      `${period.name}: you put ${mean} aside each month on average.`,
      `${period.name}: وضعت ${mean} جانبًا شهريًا في المتوسط.`,
    ),
    links: toReports(question),
  };
}
/**
 * An average month in days; the quotient is rounded, so a month of 29 to 31 days counts as one.
 */
const monthLength = 30.4;

/** "ماهی چقدر پس‌انداز می‌کنیم": of the months that were written down well. */
export function usuallyPutAside(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, advice } = basis;
  const { toldMonths: months, capacity } = advice;
  const { period } = question;
  if (period) return putAsideOnAverage(question, period);
  if (months.length === 0) return;
  const facts = factsFor(basis, basis.now);
  // One day on from `from` is still inside the month, so the month read there does not depend on
  // the hour at which the day number falls. Each month is then asked for with its first day as
  // both ends.
  const total = months
    .map(({ from }) => jalaliMonthStart(yearMonthOf(new Date((from + 1) * dayMs))))
    .reduce((sum, first) => sum + (facts.putAside({ isWeek: false, first, last: first }) ?? 0), 0);
  const isYearly = question.reading.heard.some(({ marks }) => marks.includes('aYear'));
  // The year is taken from the unrounded mean: 100,000,000 rials over 3 months show as 33,330,000
  // a month and 400,000,000 a year, not twelve times the rounded mean. A negative capacity is told
  // as 0, an unknown one is left out below.
  const [mean, left, yearly] = [total / months.length, Math.max(capacity ?? 0, 0), (total / months.length) * 12].map(
    (rials) => money.ofRials(Math.round(rials / roundTo) * roundTo),
  );
  const rest =
    capacity === null
      ? ''
      : t(
          ` از درآمدت هم ماهی حدود ${left} می‌ماند.`,
          ` About ${left} of your income is left each month.`,
          ` ويبقى من دخلك نحو ${left} شهريًا.`,
        );
  const text = t(
    `به‌طور میانگین ماهی ${mean} کنار گذاشته‌ای (${months.length} ماه کامل اخیر).`,
    `On average you put ${mean} aside each month (the last ${months.length} whole months).`,
    `في المتوسط وضعت ${mean} جانبًا شهريًا (آخر ${months.length} أشهر كاملة).`,
  );
  const ofYear = t(` سالی می‌شود ${yearly}.`, ` That is ${yearly} a year.`, ` أي ${yearly} سنويًا.`);
  return { text: text + (isYearly ? ofYear : rest), links: toReports(question) };
}
/** To a thousand tomans. */
const roundTo = 10_000;

/** "آبان چقدر پس‌انداز کردیم نسبت به آذر", "are we saving more than last year": the running time stands beside a lone one. */
export function eachPutAside(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, now, language } = basis;
  const said = question.periods;
  const [first] = said;
  // A period that has not begun has nothing put aside yet, so the whole comparison is dropped.
  if (!first || said.some(({ from }) => +from > now)) return;
  // `to` is the start of tomorrow, so that `whole` ends on today.
  const year = { ...first, from: jalaliMonthStart({ year: yearMonthOf(now).year, month: 1 }), to: startOfDay(now, 1) };
  const running =
    first.kind === 'year'
      ? { ...year, name: t('امسال تا امروز', 'This year so far', 'هذا العام حتى اليوم') }
      : thisMonth(now, language);
  // A lone period that is over gets the running year or month set before it. One that still runs
  // has no partner, so it ends at the next check.
  const periods = said.length === 1 && +first.to <= now ? [running, first] : said;
  if (periods.length < 2) return;
  // One set of facts serves all lines, so it starts at the earliest period, in whatever order they
  // were said.
  const facts = factsSince(basis, new Date(Math.min(...periods.map(({ from }) => +from))));
  const lines = periods.map((period) => `${period.name}: ${money.ofRials(facts.putAside(whole(period)) ?? 0)}`);
  return {
    text: [t('کنار گذاشته‌ای:', 'You put aside:', 'وضعت جانبًا:'), listed(lines)].join('\n\n'),
    links: toReports(question),
  };
}

const mostMonths = 12;
const mostTold = 3;

/** "بیشترین پس‌انداز رو کدوم ماه داشتیم": of the last twelve whole months. */
export function monthsPutAside(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, now, language } = basis;
  const present = yearMonthOf(now);
  // Index 0 is last month and index 11 the one twelve months back, so the unfinished month stays
  // out and `at(-1)` is the earliest.
  const months = Array.from({ length: mostMonths }, (_, index) => addMonths(present, -index - 1));
  const facts = factsSince(basis, jalaliMonthStart(months.at(-1)!));
  // The sort is stable and the months run from newest to oldest, so of two equal months the later
  // one comes first.
  const told = months
    .map((month) => {
      const first = jalaliMonthStart(month);
      return {
        name: formatJalaliMonthYear(month, language),
        rials: facts.putAside({ isWeek: false, first, last: first }) ?? 0,
      };
    })
    .toSorted((a, b) => b.rials - a.rials);
  const [top, ...others] = told.slice(0, mostTold).map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`);
  const head = t(`${top} کنار گذاشته‌ای.`, `${top} put aside.`, `${top} وضعتها جانبًا.`);
  return { text: [head, listed(others)].join('\n\n'), links: toReports(question) };
}

/** "امسال چند درصد درآمدمونو پس‌انداز کردیم" */
export function shareAside(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, now, language } = basis;
  // "چند درصد درآمد رو پس‌انداز می‌کنیم" asks for no month that has just begun.
  const period = question.period ?? {
    kind: 'year' as const,
    from: jalaliMonthStart({ year: yearMonthOf(now).year, month: 1 }),
    to: startOfDay(now, 1),
    name: t('امسال', 'This year', 'هذا العام'),
  };
  if (+period.from > now) return;
  const aside = factsSince(basis, period.from).putAside(whole(period)) ?? 0;
  // No picks, exclusions or bounds on the amount: flow and period alone choose the entries.
  const all = { basis, picks: [], without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const income = sumOf(entriesOf({ ...all, flow: 'daramad' }, period));
  // Without income there is nothing to divide by. 30 million aside of 120 million is 25 percent.
  if (income <= 0) return;
  const [put, came] = [aside, income].map((rials) => money.ofRials(rials));
  const share = formatPercent((aside / income) * 100, language);
  const { name } = period;
  return {
    text: t(
      `${name} ${share} درآمدت را کنار گذاشته‌ای: ${put} از ${came}.`,
      `${name}: you put ${share} of your income aside, ${put} of ${came}.`,
      `${name}: وضعت ${share} من دخلك جانبًا، ${put} من ${came}.`,
    ),
    links: toReports(question),
  };
}

/** "این ماه میتونیم چیزی پس‌انداز کنیم؟": the plan of the month, with what everyday life still costs until its end. */
export function roomThisMonth({ basis }: Question): Answer | undefined {
  const { t, money, advice } = basis;
  const { plan, usualThisMonth } = advice;
  if (!plan.isIncomeKnown) return;
  const everyday = plan.everyday + usualThisMonth;
  // With an income of 500 million, dues of 200, goals of 50 and everyday costs of 180, 70 million
  // are left. Exactly 0 already counts as no room.
  const room = plan.income - plan.dues - plan.goals - everyday;
  // Rounding comes after the subtraction, figure by figure, so `room` itself stays exact for the
  // test below.
  const [rest, income, dues, goals, spent] = [Math.abs(room), plan.income, plan.dues, plan.goals, everyday].map(
    (rials) => money.ofRials(Math.round(rials / roundTo) * roundTo),
  );
  const forGoals = plan.goals > 0 ? t(`، ${goals} هدف‌ها`, `, ${goals} for goals`, `، ${goals} للأهداف`) : '';
  const parts = t(
    `از ${income} درآمد، ${dues} سررسیدهاست${forGoals} و ${spent} خرج روزمره تا آخر ماه.`,
    `Of ${income} of income, ${dues} goes to dues${forGoals} and ${spent} to everyday spending until month end.`,
    `من دخل ${income} يذهب ${dues} للاستحقاقات${forGoals} و${spent} للإنفاق اليومي حتى نهاية الشهر.`,
  );
  const head =
    room > 0
      ? t(
          `بله، این ماه حدود ${rest} جا برای پس‌انداز هست.`,
          `Yes, there is room to save about ${rest} this month.`,
          `نعم، يمكنك ادخار نحو ${rest} هذا الشهر.`,
        )
      : t(
          'نه، این ماه از درآمدت چیزی برای پس‌انداز نمی‌ماند.',
          'No, nothing of this month’s income is left to save.',
          'لا، لا يبقى من دخل هذا الشهر شيء للادخار.',
        );
  return {
    text: `${head} ${parts}`,
    links: [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }],
  };
}
