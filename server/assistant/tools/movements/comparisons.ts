// Two stretches of time or two things, one beside the other.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import {
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthStart,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Word } from '../../words/spelling.ts';
import { isAhead, type Period, type SpokenTime, thisMonth } from '../../words/times.ts';
import { lineOf } from './lists.ts';
import { linkTo } from './naming.ts';
import { lastOfEach } from './payment.ts';
import { type Entry, entriesOf, ever, latestOf, type Query, sumOf } from './query.ts';

interface Side {
  readonly name: string;
  readonly rials: number;
}

function beside({ t, money, language }: Basis, one: Side, other: Side, note: string): Answer {
  const [first, second] = [one, other].map(({ rials }) => money.ofRials(rials));
  const difference = Math.abs(one.rials - other.rials);
  const gap = money.ofRials(difference);
  const share = other.rials > 0 ? formatPercent((difference / other.rials) * 100, language) : '';
  const percent = share && t(`، ${share}`, `, ${share}`, `، ${share}`);
  const text =
    difference === 0
      ? t(`هر دو یک اندازه‌اند: ${first}.`, `Both are the same: ${first}.`, `كلاهما متساويان: ${first}.`)
      : one.rials > other.rials
        ? t(
            `«${one.name}» ${gap} بیشتر است${percent}.`,
            `“${one.name}” is ${gap} more${percent}.`,
            `«${one.name}» أكثر بـ${gap}${percent}.`,
          )
        : t(
            `«${one.name}» ${gap} کمتر است${percent}.`,
            `“${one.name}” is ${gap} less${percent}.`,
            `«${one.name}» أقل بـ${gap}${percent}.`,
          );
  return {
    text: [`${text}${note}`, listed([`${one.name}: ${first}`, `${other.name}: ${second}`])].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

/** A running month is held against as much of the other one. */
function sideBySide(
  query: Query,
  one: Period,
  other: Period,
): { readonly sides: readonly [Side, Side]; readonly isCut: boolean } {
  const { now } = query.basis;
  const isRunning = (period: Period) => +period.from <= now && +period.to > now && period.kind !== 'day';
  const cut = isRunning(one) ? one : isRunning(other) ? other : undefined;
  const days = cut ? dayNumber(now) - dayNumber(cut.from) + 1 : 0;
  const upTo = ({ from, to }: Period) => {
    const end = cut ? startOfDay(from, days) : to;
    return { from, to: +end < +to ? end : to };
  };
  const sideOf = (period: Period): Side => ({ name: period.name, rials: sumOf(entriesOf(query, upTo(period))) });
  return { sides: [sideOf(one), sideOf(other)], isCut: cut !== undefined };
}

/** The stretch before, for who only says that it is more now. */
function periodBefore({ kind, from, to }: Period, basis: Basis): Period | undefined {
  const { t } = basis;
  if (kind === 'month') {
    const month = addMonths(yearMonthOf(from), -1);
    return { kind, from: jalaliMonthStart(month), to: from, name: formatJalaliMonthYear(month, basis.language) };
  }
  if (kind === 'week')
    return { kind, from: startOfDay(from, -7), to: from, name: t('هفته‌ی قبل', 'the week before', 'الأسبوع السابق') };
  if (kind === 'day')
    return {
      kind,
      from: startOfDay(from, -1),
      to: from,
      name: formatJalaliDateShort(startOfDay(from, -1), basis.now, basis.language),
    };
  const days = dayNumber(to) - dayNumber(from);
  if (+from === 0) return;
  const name =
    kind === 'year'
      ? t('سال قبل', 'the year before', 'السنة السابقة')
      : t('همین‌قدر پیش از آن', 'as long before that', 'المدة نفسها قبلها');
  return { kind, from: startOfDay(from, -days), to: from, name };
}

const year = 365;
const longAgo = 330;
/** "نسبت به مهر", "از مهر": the time with whose prices today's are compared; undefined for a year ago. */
function thenOf({ now, language }: Basis, time: SpokenTime | undefined): Period | undefined {
  if (!time || dayNumber(now) - dayNumber(time.period.from) > longAgo) return;
  if (+time.period.to <= now) return time.period;
  const month = yearMonthOf(time.period.from);
  const [from, to] = [jalaliMonthStart(month), jalaliMonthStart(addMonths(month, 1))];
  return +to > now ? undefined : { kind: 'month', from, to, name: formatJalaliMonthYear(month, language) };
}

/** The last and the first year of a stretch of several. */
function yearsOf({ from, to }: Period, { t }: Basis): readonly Period[] {
  if (+from === 0 || dayNumber(to) - dayNumber(from) < 2 * year) return [];
  return [
    { kind: 'span', from: startOfDay(to, -year), to, name: t('سال آخر', 'the last year', 'السنة الأخيرة') },
    { kind: 'span', from, to: startOfDay(from, year), name: t('سال اول', 'the first year', 'السنة الأولى') },
  ];
}

/** The running stretch of the same kind. */
function presentOf({ now, t, language }: Basis, kind: Period['kind'] = 'month'): Period {
  const today = startOfDay(now);
  if (kind === 'year') {
    const { year } = yearMonthOf(now);
    const [from, to] = [jalaliMonthStart({ year, month: 1 }), jalaliMonthStart({ year: year + 1, month: 1 })];
    return { kind, from, to, name: t('امسال', 'This year', 'هذا العام') };
  }
  if (kind === 'week')
    return {
      kind,
      from: weekStart(now),
      to: startOfDay(weekStart(now), 7),
      name: t('این هفته', 'This week', 'هذا الأسبوع'),
    };
  if (kind === 'day') return { kind, from: today, to: startOfDay(now, 1), name: t(...words.today) };
  return thisMonth(now, language);
}

const mostReasons = 3;
/** Why it was so much: beside the time before, and the largest payments. */
export function explained(question: Question, query: Query, on: string): Answer | undefined {
  const answer = compared(question, query, on, true);
  const { basis } = query;
  const period = question.period ?? thisMonth(basis.now, basis.language);
  const largest = entriesOf(query, period)
    .toSorted((a, b) => b.rials - a.rials)
    .slice(0, mostReasons);
  if (!answer || largest.length === 0) return answer;
  const head = basis.t('بیشترش این‌ها بود:', 'Most of it was:', 'معظمه كان:');
  return { ...answer, text: [answer.text, head, listed(largest.map((entry) => lineOf(basis, entry)))].join('\n\n') };
}

const aYear = 330;
const dearer = /^(?:گرون|گران|ارزون|ارزان)/;

const [fewest, quarter, halfYear] = [3, 90, 180];
/**
 * What is bought every other day costs each time another sum: there one payment tells nothing.
 * @param then with which time its price is compared; a year ago where none was named
 */
function eachNowAndThen(query: Query, on: string, then?: Period): Answer | undefined {
  const { basis } = query;
  const { t, now } = basis;
  const each = t('هر بار', 'each time', 'كل مرة');
  const sides = [
    {
      name: t('هر بار، سه ماه گذشته', 'each time, last three months', 'كل مرة، آخر ثلاثة أشهر'),
      from: startOfDay(now, -quarter),
      to: startOfDay(now, 1),
      least: then ? 1 : fewest,
    },
    {
      name: then
        ? `${each}${t('، ', ', ', '، ')}${then.name}`
        : t('هر بار، یک سال پیش', 'each time, a year ago', 'كل مرة، قبل سنة'),
      from: then?.from ?? startOfDay(now, -year - quarter),
      to: then?.to ?? startOfDay(now, 1 - year),
      least: then ? 1 : fewest,
    },
  ].flatMap(({ name, least, ...stretch }): readonly Side[] => {
    const entries = entriesOf(query, stretch);
    return entries.length < least ? [] : [{ name, rials: Math.round(sumOf(entries) / entries.length) }];
  });
  const [present, past] = sides;
  if (!present || !past) return;
  const answer = beside(basis, present, past, '');
  return { ...answer, text: `${on.trim()}: ${answer.text}` };
}

/** "قبض آب این دوره نسبت به دوره‌ی پیش" */
function lastTwo(query: Query, on: string, apart = 0): Answer | undefined {
  const { basis } = query;
  const [last, ...earlier] = apart > 0 ? entriesOf(query, ever(query.basis)) : latestOf(query);
  const dayOf = ({ transaction }: Entry) => dayNumber(transaction.tarikh!);
  const before = earlier.find((one) => dayOf(last!) - dayOf(one) >= apart) ?? earlier.at(-1);
  if (!last || !before || query.picks.length !== 1) return;
  const [one, other] = [last, before].map(
    ({ transaction, rials }): Side => ({
      name: formatJalaliDateShort(transaction.tarikh!, basis.now, basis.language),
      rials,
    }),
  );
  const answer = beside(basis, one!, other!, '');
  return { ...answer, text: `${on.trim()}: ${answer.text}` };
}

const usualMonths = 6;
/** "بیشتر از میانگین": held against as much of each of the months before. */
function besideUsual(question: Question, query: Query, on: string): Answer | undefined {
  const { basis } = query;
  const { t } = basis;
  const one = question.period ?? presentOf(basis);
  if (one.kind !== 'month' || question.periods.length > 1) return;
  const before: Period[] = [];
  for (let month = periodBefore(one, basis); month && before.length < usualMonths; month = periodBefore(month, basis))
    before.push(month);
  const held = before.map((month) => sideBySide(query, one, month));
  const mean = Math.round(held.reduce((sum, { sides }) => sum + sides[1].rials, 0) / held.length);
  const name = t('میانگین شش ماه پیش از آن', 'the mean of the six months before', 'متوسط الأشهر الستة قبله');
  const note = held[0]!.isCut ? t(' (تا همین روز)', ' (up to the same day)', ' (حتى اليوم نفسه)') : '';
  const answer = beside(basis, held[0]!.sides[0], { name, rials: mean }, note);
  return on ? { ...answer, text: `${on.trim()}: ${answer.text}` } : answer;
}

const against = new Set([
  'نسبت',
  'از',
  'به',
  'با',
  'مع',
  'ب',
  'with',
  'than',
  'compared',
  'to',
  'versus',
  'من',
  'عن',
  'مقارنه',
]);
/** "از ماه پیش", "نسبت به آذر", "ارزون‌تر نبود؟" */
export const isAgainst = (words: readonly Word[]): boolean =>
  words.some(({ word }) => against.has(word) || /(?:تر|تره|شتر|شتره)$/.test(word));
const than = new Set(['از', 'به', 'than', 'من', 'عن']);

/** "حقوقم این ماه کمتره": it comes at the end of the month, and so cannot be held against the last one yet. */
function stillToCome(query: Query, one: Period, other: Period): Answer | undefined {
  const { basis } = query;
  const { t, now } = basis;
  const [running, whole] = +one.to > now ? [one, other] : [other, one];
  const entries = entriesOf(query, whole);
  if (query.picks.length === 0 || entries.length === 0 || entriesOf(query, running).length > 0) return;
  const head = t(
    `${running.name} هنوز چیزی ثبت نشده است. ${whole.name}:`,
    `Nothing is recorded yet for ${running.name.toLowerCase()}. ${whole.name}:`,
    `لا شيء مسجل بعد: ${running.name}. ${whole.name}:`,
  );
  return {
    text: [head, listed(entries.slice(0, mostReasons).map((entry) => lineOf(basis, entry)))].join('\n\n'),
    links: [linkTo(query, whole, entries)],
  };
}

/** @param isWhy what was so much is held against the time before it */
export function compared(question: Question, query: Query, on: string, isWhy = false): Answer | undefined {
  question.has('how', 'list', 'sum', 'which', 'share');
  const { basis } = query;
  const { t } = basis;
  if (question.has('mean')) return besideUsual(question, query, on);
  // "پول نقدم از هفته پیش کمتر شده؟" asks for what lies there, and not for what went out of it.
  const isPlace = query.picks.length > 0 && query.picks.every(({ kind }) => kind === 'account');
  if (isPlace && !question.has('spending', 'paid', 'bought', 'income')) return;
  if (question.has('previous')) return lastTwo(query, on);
  // "برنج چقدر گرون شده" is about its price, and not about how often it was bought.
  const isPrice = question.reading.words.some(({ word }) => dearer.test(word));
  const [pick, ...more] = query.picks;
  const isThing = more.length === 0 && pick !== undefined && pick.kind !== 'account';
  const { times } = question.reading;
  if (isPrice && pick?.kind === 'title' && isThing && times.length === 0)
    return eachNowAndThen(query, on) ?? lastTwo(query, on, aYear);
  const dearerThan =
    isPrice && isThing && times.length < 2 ? eachNowAndThen(query, on, thenOf(basis, times[0])) : undefined;
  if (dearerThan) {
    for (const time of times) question.take(time);
    return dearerThan;
  }
  const { periods } = question;
  if (periods.some((period) => isAhead(period, basis.now))) return;
  const sameDay = (isCut: boolean) => (isCut ? t(' (تا همین روز)', ' (up to the same day)', ' (حتى اليوم نفسه)') : '');
  // "آب و برق از پارسال کمتر شده" holds both against last year.
  const [time] = question.reading.times;
  const isThanThen =
    periods.length === 1 &&
    +periods[0]!.to <= basis.now &&
    than.has(question.reading.words[time!.from - 1]?.word ?? question.reading.words[time!.from]?.word ?? '');
  if (query.picks.length === 2 && periods.length < 2 && !isThanThen) {
    const sumIn = (period: Period) => sumOf(entriesOf(query, period));
    // "درآمد ترجمه بیشتره یا ویرایش؟" is asked of more than a month in which neither came.
    // "مرغ بیشتر می‌خریم یا گوشت؟" is asked of what is bought again and again.
    const lately = { from: startOfDay(basis.now, -halfYear), to: startOfDay(basis.now, 1) };
    const isHabit =
      query.flow === 'hazine' &&
      periods.length === 0 &&
      query.picks.every(
        (pick) => pick.kind === 'title' && entriesOf({ ...query, picks: [pick] }, lately).length >= fewest,
      );
    const ofHabit: Period | undefined = isHabit
      ? { ...lately, kind: 'span', name: t('شش ماه گذشته', 'The last six months', 'آخر ستة أشهر') }
      : undefined;
    const period =
      periods[0] ?? ofHabit ?? [thisMonth(basis.now, basis.language)].find(sumIn) ?? presentOf(basis, 'year');
    // "حقوق نرگس بیشتره یا امیر؟" is no matter of this month.
    const latest = periods.length === 0 && !isHabit && !question.has('income') ? lastOfEach(query) : undefined;
    if (latest?.length === 2) {
      const [first, second] = latest.map((entry, at): Side => ({ name: query.picks[at]!.name, rials: entry.rials }));
      return beside(basis, first!, second!, '');
    }
    // "تاکسی یا اسنپ": what bears the name of the one is not counted for the other, too.
    const [one, other] = query.picks.map((pick): Side => {
      const apart = query.picks.filter((each) => each !== pick && each.kind === 'title' && pick.kind === 'category');
      const own = { ...query, picks: [pick], without: [...query.without, ...apart] };
      return { name: pick.name, rials: sumOf(entriesOf(own, period)) };
    });
    if (one!.rials + other!.rials === 0) return;
    const answer = beside(basis, one!, other!, '');
    return { ...answer, text: `${period.name}: ${answer.text}` };
  }
  if ((query.picks.length > 2 && periods.length < 2) || periods.length > 2) return;
  const [first, second] = periods;
  // "More than last month" is about this one.
  // "آذر خرجمون زیاد شد؟" holds Azar against the month before it.
  const isThen = first && !second && (isWhy ? !isThanThen : !isAgainst(question.reading.words));
  const one = first && (second || +first.to > basis.now || isThen) ? first : presentOf(basis, first?.kind);
  const other = second ?? (first && first !== one ? first : periodBefore(one, basis));
  if (!other) return;
  // "تو سه سال گذشته چقدر رشد کرده": its last year beside its first.
  const [last, begun] = yearsOf(one, basis);
  const isLong = first === one && !second && last && begun;
  const { sides, isCut } = isLong ? sideBySide(query, last, begun) : sideBySide(query, one, other);
  const notYet = sides.every(({ rials }) => rials === 0) ? stillToCome(query, one, other) : undefined;
  if (notYet) return notYet;
  // "قبض برق چرا زیاد اومد": neither month had one.
  const isBare = sides.every(({ rials }) => rials === 0) && periods.length === 0;
  const bills = isBare ? lastTwo(query, on, 1) : undefined;
  if (bills) return bills;
  // Of what was never paid then nothing is the same.
  if (sides.every(({ rials }) => rials === 0)) return;
  const answer = beside(basis, ...sides, sameDay(isCut));
  return on ? { ...answer, text: `${on.trim()}: ${answer.text}` } : answer;
}
