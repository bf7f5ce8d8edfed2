// The two times that a comparison is about, of which one or both may be unsaid, and what is usual in such a time.
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { addJalaliMonths, toJalali } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Found, sumOf } from '../books/entries.ts';
import { wholeMonths } from '../books/months.ts';
import type { Stretch } from '../books/recorded.ts';
import type { Asked } from '../form.ts';
import { inTime } from '../say.ts';
import { type Period, periodAround, periodBeside, periodFrom, spanOf } from '../slots/calendar.ts';
import { wordsOf } from '../words/spelling.ts';

const back: Readonly<Record<Period['kind'], (date: Date, length: number) => Date>> = {
  day: (date) => startOfDay(date, -1),
  week: (date) => startOfDay(date, -7),
  month: (date) => addJalaliMonths(date, -1),
  year: (date) => addJalaliMonths(date, -12),
  span: (date, length) => startOfDay(date, -length),
};

export const endOf = ({ to }: Stretch, now: number): Date => new Date(Math.min(+to, +startOfDay(now, 1)));

/** The same part of the time before: of a month that runs only as many days as are over. */
function before({ kind, from, to }: Period, now: number): Stretch {
  const end = endOf({ from, to }, now);
  const length = Math.round((+end - +from) / dayMs);
  return { from: back[kind](from, length), to: +end === +to ? back[kind](to, length) : back[kind](end, length) };
}

/** The month, week or year that runs. */
const running = (kind: Period['kind'], now: number, language: Basis['language']): Period =>
  periodAround(now, kind === 'week' || kind === 'year' ? kind : 'month', language);

const longMonth = 40;
/** "خرجمون از تابستون بیشتر شده؟" is asked of as many months. */
function asLong(basis: Basis, { from, to }: Period): Period | undefined {
  const length = (+to - +from) / dayMs;
  if (length < longMonth || length > 300) return;
  const span = wholeMonths(basis, Math.round(length / 30.4));
  return periodFrom(span.from, span.to, basis.now, basis.language);
}

/** "از مهر تا حالا" begins with a month, "از پارسال" with a year: then it was otherwise. */
function beginOf(period: Period, now: number, language: Basis['language']): Period | undefined {
  const { month, day: first } = toJalali(period.from);
  if (+period.to !== +startOfDay(now, 1) || first !== 1) return;
  return periodBeside(period, { unit: month === 1 ? 'year' : 'month', steps: 0 }, now, language);
}

interface Two {
  readonly later: Period;
  readonly earlier: Period;
  /** Of which only the same part counts. */
  readonly whole?: Period;
}

/** Two times that are held against each other are not the same, and the earlier ends before the later begins. */
function apartFrom(said: Period, second: Period, now: number, language: Basis['language']): Period {
  // "یلدا از پارسال گرون‌تر شد؟"
  if (said.kind === 'day' && second.kind === 'year') return spanOf(said, second, now, language, true);
  // "This spring" and "last spring", said in winter
  const yearBefore = periodAround(+startOfDay(second.from, -365), 'year', language);
  return +said.from === +second.from ? spanOf(second, yearBefore, now, language, true) : second;
}

/** The two times that are held against each other: one of them, or both, may be unsaid. */
export function timesOf({ basis, slots }: Asked): Two {
  const { now, language } = basis;
  // "از پارسال تا امسال" is about no time to come.
  const isRest = slots.period()?.isRest === true;
  const said = isRest ? undefined : slots.period();
  const second = (isRest ? slots.with(slots.in('when2')) : slots).period('when2');
  const against = said && second ? apartFrom(said, second, now, language) : second;
  // "تابستان پارسال بیشتر بود؟" is held against this summer, "از پارسال تا حالا" against this year.
  const since = said && !against ? beginOf(said, now, language) : undefined;
  const past = since ?? (said && !against && toJalali(said.from).year < toJalali(now).year ? said : undefined);
  const same = past && !since ? spanOf(past, running('year', now, language), now, language, true) : undefined;
  const present = same && +same.from <= now ? same : undefined;
  const isPast = past !== undefined && (since !== undefined || present !== undefined);
  // In Dey three months back are autumn itself: then the days since are held against as many of it.
  // "Did we spend more last summer?" is asked beside this one.
  const isOld = against !== undefined && toJalali(against.from).year < toJalali(now).year;
  const thisYear = !said && isOld ? spanOf(against, running('year', now, language), now, language, true) : undefined;
  const long = thisYear && +thisYear.to <= now ? thisYear : against && asLong(basis, against);
  const isSince = !said && long !== undefined && +long.from === +against!.from;
  const one = isPast
    ? (present ?? running(past.kind, now, language))
    : (said ?? (isSince ? undefined : long) ?? running(against?.kind ?? 'month', now, language));
  const other = isPast ? past : against;
  const [later, former] = other && +other.from > +one.from ? [other, one] : [one, other];
  const whole = former ?? periodBeside(later, { unit: undefined, steps: -1 }, now, language);
  // Eleven days of this month are not held against all of another.
  const days = dayNumber(now) + 1 - dayNumber(later.from);
  const end = startOfDay(whole.from, days);
  const isRunning = (isSince || whole.kind === later.kind) && +later.to > +startOfDay(now, 1) && +end < +whole.to;
  return isRunning ? { later, earlier: periodFrom(whole.from, end, now, language), whole } : { later, earlier: whole };
}

/** "Azar: 2 million (10%) more was spent on bread: 22 million, against 20 million in Aban" */
export function beside(
  { t, money, language }: Basis,
  { name, went }: Found,
  time: string,
  [rials, before]: readonly [number, number],
  against: string,
): string {
  const [amount, other, difference] = [rials, before, Math.abs(rials - before)].map((one) => money.ofRials(one));
  const much = `${difference}${before > 0 ? ` (${formatPercent(Math.abs(rials / before - 1) * 100, language)})` : ''}`;
  const how =
    rials === before
      ? t('همان‌قدر', 'as much', 'القدر نفسه')
      : rials > before
        ? t(`${much} بیشتر`, `${much} more`, `${much} أكثر`)
        : t(`${much} کمتر`, `${much} less`, `${much} أقل`);
  return t(
    `${time} ${how}${name} ${went}: ${amount}، در برابر ${other} ${against}.`,
    `${time}: ${how} ${went}${name}: ${amount}, against ${other} ${against}.`,
    `${time}: ${went} ${how}${name}: ${amount} مقابل ${other} ${against}.`,
  );
}

/** "In Aban", "last month" */
export const during = ({ t }: Basis, { name }: Period): string => t(`در ${name}`, inTime(name), `في ${name}`);

const timesBefore = 6;
export const units: Readonly<Record<Period['kind'], TextTriple>> = {
  day: ['روز', 'days', 'أيام'],
  week: ['هفته‌ی', 'weeks', 'أسابيع'],
  month: ['ماه', 'months', 'أشهر'],
  year: ['سال', 'years', 'سنوات'],
  span: ['دوره‌ی', 'such times', 'مرات'],
};

/** What the same part of the last months or weeks came to on average; undefined where none was written down. */
export function usually({ basis }: Asked, found: Found, period: Period) {
  const { now } = basis;
  const { came } = booksFor(basis, now);
  const earlier: Stretch[] = [];
  for (let one = before(period, now); earlier.length < timesBefore; one = before({ ...period, ...one }, now)) {
    if (came !== null && +one.from < +startOfDay(came, -1)) break;
    earlier.push(one);
  }
  if (earlier.length === 0) return;
  const rials = earlier.reduce((sum, one) => sum + sumOf(found.within(one)), 0) / earlier.length;
  return { rials: Math.round(rials / 1e4) * 1e4, count: earlier.length };
}

export const wholeWeek = [0, 1, 2, 3, 4, 5, 6];
const whichWeekday =
  /(?<!\p{L})(?:(?:روز|روزهای) (?:از )?هفته|weekdays?|days? of the week|يوم (?:من |ب|في )?(?:ال)?[أا]سبوع)(?!\p{L})/iu;
/** "جمعه‌ها بیشتر خرج می‌کنیم یا پنجشنبه‌ها؟"; "آخر هفته‌ها" are held against the other days. */
export function weekdaysIn({ slots, text }: Asked): readonly (readonly number[])[] {
  if (whichWeekday.test(text)) return wholeWeek.map((day) => [day]);
  const said = [...slots.in('when', 'when2').map((mark) => mark.said), ...wordsOf(text).map(({ word }) => word)];
  const named = said.map((one) => slots.weekdaysIn({ slot: 'without', said: one })).filter(({ length }) => length > 0);
  const [weekend] = named.filter(({ length }) => length > 1);
  if (weekend) return [weekend, wholeWeek.filter((day) => !weekend.includes(day))];
  return [...new Set(named.flat())].map((day) => [day]);
}
