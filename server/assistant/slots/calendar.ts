// Stretches of the calendar: days, months, terms, those that come again, and how each is called.

import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { localizedDigits } from '#core/model/format.ts';
import {
  addJalaliMonths,
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  type When,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { type AppLanguage, type TextTriple, textsIn } from '#core/model/language.ts';
import { weekStart } from '#core/model/plan/week.ts';

export interface Period {
  readonly kind: 'day' | 'week' | 'month' | 'year' | 'span';
  readonly from: Date;
  /** No longer in it. */
  readonly to: Date;
  /** As it stands in a sentence. */
  readonly name: string;
  /** The same to come, for who named neither year nor week. */
  readonly ahead?: Period;
  /** "تا عید": it begins today since it is what is left, and not as a season does. */
  readonly isRest?: true;
  /** The day that is meant: a feast has what is bought for it in the weeks before, and "تا پنجشنبه" begins today. */
  readonly day?: Date;
}

export type Per = 'day' | 'week' | 'month' | 'year';

export interface Every {
  readonly per: Per;
  /** "هر دو ماه" */
  readonly count: number;
}

export interface Calendar {
  readonly now: number;
  readonly language: AppLanguage;
  /** The last payday and the next one. */
  readonly paydays: () => readonly [last: Date, next: Date];
}

export type Unit = Per | 'season' | 'term' | 'schoolyear';

export interface Stretch extends Omit<Period, 'name' | 'ahead'> {
  readonly name?: TextTriple;
}

/** One stretch, or one that comes again: every year has its Azar. */
export interface Time {
  readonly unit: Unit | 'span';
  readonly cycle?: 'week' | 'month' | 'year';
  /** In their order. */
  readonly all: readonly Stretch[];
  /** Where what was and what will be are different things: "قبل عید". */
  readonly pair?: Pair;
}

interface Pair {
  readonly past?: Stretch | undefined;
  readonly ahead?: Stretch | undefined;
}

export const stretch = (from: Date, to: Date, name?: TextTriple, kind: Period['kind'] = 'span'): Stretch => ({
  ...{ kind, from, to },
  ...(name && { name }),
});
export const dayAt = (from: Date, name?: TextTriple) => stretch(from, startOfDay(from, 1), name, 'day');
export const days = (from: Date, count: number) => stretch(from, startOfDay(from, count));

const near: Readonly<Partial<Record<Unit, Readonly<Record<number, TextTriple>>>>> = {
  day: {
    [-2]: ['پریروز', 'The day before yesterday', 'أول أمس'],
    [-1]: ['دیروز', 'Yesterday', 'أمس'],
    0: ['امروز', 'Today', 'اليوم'],
    1: ['فردا', 'Tomorrow', 'غدًا'],
    2: ['پس‌فردا', 'The day after tomorrow', 'بعد غد'],
  },
  week: {
    [-1]: ['هفته‌ی گذشته', 'Last week', 'الأسبوع الماضي'],
    0: ['این هفته', 'This week', 'هذا الأسبوع'],
    1: ['هفته‌ی آینده', 'Next week', 'الأسبوع القادم'],
  },
  month: {
    [-1]: ['ماه گذشته', 'Last month', 'الشهر الماضي'],
    0: ['این ماه', 'This month', 'هذا الشهر'],
    1: ['ماه آینده', 'Next month', 'الشهر القادم'],
  },
  year: {
    [-1]: ['پارسال', 'Last year', 'العام الماضي'],
    0: ['امسال', 'This year', 'هذا العام'],
    1: ['سال آینده', 'Next year', 'العام القادم'],
  },
};

/** Of a school year: the month in which they begin, and how many they have. */
const terms = [
  [7, 4],
  [11, 5],
] as const;

export const stretches: Readonly<Record<Unit, (now: Date, step: number) => Stretch>> = {
  day: (now, step) => dayAt(startOfDay(now, step)),
  week: (now, step) => {
    const from = startOfDay(weekStart(now), 7 * step);
    return { ...days(from, 7), kind: 'week' };
  },
  month: (now, step) => {
    const month = addMonths(yearMonthOf(now), step);
    return { ...monthsFrom(month.year, month.month, 1), kind: 'month' };
  },
  season: (now, step) => {
    const { year, month } = toJalali(now);
    const first = addMonths({ year, month: month - ((month - 1) % 3) }, 3 * step);
    return monthsFrom(first.year, first.month, 3);
  },
  year: (now, step) => yearOf(toJalali(now).year + step),
  term: (now, step) => {
    const { year, month } = toJalali(now);
    const place = 2 * year + terms.filter(([first]) => month >= first).length - 1 + step;
    const [first, count] = terms[place & 1]!;
    return monthsFrom(Math.floor(place / 2), first, count);
  },
  schoolyear: (now, step) => monthsFrom(addMonths(yearMonthOf(now), -6).year + step, 7, 9),
};

export const yearOf = (year: number): Stretch =>
  stretch(jalaliToDate(year, 1), jalaliToDate(year + 1, 1), undefined, 'year');
export const monthsFrom = (year: number, month: number, count: number): Stretch =>
  stretch(jalaliToDate(year, month), jalaliMonthStart(addMonths({ year, month }, count)));

/** Of January to December, from 1 on. */
export const gregorianMonth = (year: number, month: number): Stretch =>
  stretch(new Date(year, month - 1), new Date(year, month), undefined, 'month');
/** No Persian month begins with one of those. */
const isGregorian = ({ kind, from }: Pick<Stretch, 'kind' | 'from'>): boolean =>
  kind === 'month' && toJalali(from).day > 1;

export const once = (found: Stretch | undefined, unit: Time['unit'] = 'span'): Time | undefined =>
  found && { unit, all: [found] };
const beside = (now: Date, unit: Unit, step: number): Stretch => {
  const name = near[unit]?.[step];
  return { ...stretches[unit](now, step), ...(name && { name }) };
};
export const nearby = (now: Date, unit: Unit, step: number): Time => ({ unit, all: [beside(now, unit, step)] });

/** Weeks, months and years from the running one, of which people speak. */
const around = Array.from({ length: 16 }, (_, at) => at - 12);
export const each = (now: Date, unit: Unit): Time => ({
  ...{ unit, cycle: unit === 'week' || unit === 'month' ? unit : 'year' },
  all: around.map((step) => beside(now, unit, step)),
});
export const inYears = (now: Date, at: (year: number) => Stretch, unit: Time['unit']): Time => ({
  ...{ unit, cycle: 'year' },
  all: around.map((step) => at(toJalali(now).year + step)),
});
/** Not all have one: "۳۱ آذر", "اوایل امروز". */
export const partOf = (whole: Time, part: (of: Stretch) => Stretch | undefined, unit: Time['unit'] = 'span'): Time => ({
  ...{ ...whole, unit },
  all: whole.all.flatMap((one) => part(one) ?? []).filter(({ from, to }) => +from < +to),
});

export interface Basis extends Omit<Calendar, 'now'> {
  readonly now: Date;
}

const soon = 31;
/** The last that has begun, and the next that has not ended. */
export function chosen(now: Date, time: Time): Pair {
  if (time.pair) return time.pair;
  const past = time.all.findLast(({ from }) => +from <= +now);
  const ahead = time.all.find(({ to }) => +to > +now);
  // "۲۰ دی", said on the 11th, is no day of last year.
  const isNear = time.cycle === 'year' && time.unit === 'day' && ahead && dayNumber(ahead.from) - dayNumber(now) < soon;
  return isNear ? { ahead } : { past, ahead };
}
export const lastOf = (now: Date, time: Time): Stretch | undefined => {
  const { past, ahead } = chosen(now, time);
  return past ?? ahead;
};
export const nextOf = (now: Date, time: Time): Stretch | undefined => {
  const { past, ahead } = chosen(now, time);
  return ahead ?? past;
};
export const overBefore = (now: Date, { all }: Time) => all.findLast(({ to }) => +to <= +startOfDay(now));
export const beginsAfter = (now: Date, { all }: Time) => all.find(({ from }) => +from > +now);

export const both = (past: Stretch | undefined, ahead: Stretch | undefined): Time | undefined => {
  const time = once(past ?? ahead);
  return time && { ...time, pair: { past, ahead } };
};

export const isRunning = (now: Date, { from, to }: Stretch) => +from <= +now && +to > +now;

export const nameIn = (basis: Basis, found: Stretch): TextTriple =>
  found.name ??
  ((['fa', 'en', 'ar'] as const).map((language) => nameOf(found, +basis.now, language)) as unknown as TextTriple);

export const unitDays: Readonly<Record<Unit, number>> = {
  day: 1,
  week: 7,
  month: 30,
  season: 90,
  term: 120,
  schoolyear: 270,
  year: 365,
};
const unitMonths: Readonly<Partial<Record<Unit, number>>> = { month: 1, season: 3, year: 12 };

export const moved = (from: Date, unit: Unit, count: number): Date => {
  const months = unitMonths[unit];
  return startOfDay(
    months ? addJalaliMonths(from, Math.round(months * count)) : from,
    months ? 0 : Math.round(unitDays[unit] * count),
  );
};
const units: Readonly<Partial<Record<Unit, TextTriple>>> = {
  day: ['روز', 'day', 'أيام'],
  week: ['هفته', 'week', 'أسابيع'],
  month: ['ماه', 'month', 'أشهر'],
  year: ['سال', 'year', 'سنوات'],
};
/** "۳ ماه", "یک هفته" */
const counted = (count: number, unit: Unit): TextTriple => {
  const [fa, en, ar] = units[unit] ?? units.month!;
  return count === 1 ? [`یک ${fa}`, en, `${count} ${ar}`] : [`${count} ${fa}`, `${count} ${en}s`, `${count} ${ar}`];
};
export const lately = (now: Date, count: number, unit: Unit): Stretch => {
  const [fa, en, ar] = counted(count, unit);
  const name: TextTriple = [`${fa} گذشته`, `The last ${en}`, `آخر ${ar}`];
  return stretch(startOfDay(moved(now, unit, -count), 1), startOfDay(now, 1), name);
};
export const coming = (now: Date, count: number, unit: Unit): Stretch => {
  const [fa, en, ar] = counted(count, unit);
  const name: TextTriple = [`${fa} آینده`, `The next ${en}`, `خلال ${ar}`];
  return { ...stretch(startOfDay(now), startOfDay(moved(now, unit, count), 1), name), isRest: true };
};

/** The so-manieth part of some weeks or months in a longer stretch; the last one for -1. */
export function block(of: Stretch, count: number, unit: Unit, place: number): Stretch | undefined {
  const from = place < 0 ? moved(of.to, unit, -count) : moved(of.from, unit, count * (place - 1));
  const to = place < 0 ? of.to : moved(from, unit, count);
  // The fourth week has the rest of the month.
  const isLast = unit === 'week' && place === 4;
  return +from < +of.to ? stretch(from, isLast || +to > +of.to ? of.to : to) : undefined;
}
export const half = (of: Stretch, place: number): Stretch => {
  const isYear = dayNumber(of.to) - dayNumber(of.from) > 300;
  const middle = isYear ? moved(of.from, 'month', 6) : startOfDay(of.from, 15);
  return place === 1 ? stretch(of.from, middle) : stretch(middle, of.to);
};

/** A short month has no 31st. */
export const dayIn = ({ from, to }: Stretch, number: number): Stretch | undefined => {
  const day = startOfDay(from, number - 1);
  return number >= 1 && +day < +to ? dayAt(day) : undefined;
};

const seasons: readonly TextTriple[] = [
  ['بهار', 'Spring', 'الربيع'],
  ['تابستان', 'Summer', 'الصيف'],
  ['پاییز', 'Autumn', 'الخريف'],
  ['زمستان', 'Winter', 'الشتاء'],
];
/** Undefined where the stretch is no whole season. */
function seasonOf({ from, to }: Stretch, now: number): TextTriple | undefined {
  const { year, month, day } = toJalali(from);
  if (day > 1 || month % 3 !== 1 || +jalaliMonthStart(addMonths({ year, month }, 3)) !== +to) return;
  const [fa, en, ar] = seasons[(month - 1) / 3]!;
  const ago = toJalali(now).year - year;
  if (ago === 1) return [`${fa} پارسال`, `${en} last year`, `${ar} في العام الماضي`];
  const of = ago === 0 ? '' : ` ${year}`;
  return [fa + of, en + of, ar + of];
}

const gregorian = { month: 'long', year: 'numeric' } as const;

function nameOf(found: Stretch, now: number, language: AppLanguage): string {
  const { kind, from, to } = found;
  const t = textsIn[language];
  const name = found.name ?? (kind === 'span' ? seasonOf(found, now) : undefined);
  if (name) return t(...name);
  if (isGregorian(found))
    return localizedDigits(from.toLocaleDateString(`${language}-u-ca-gregory-nu-latn`, gregorian), language);
  if (kind === 'month') {
    const year = toJalali(now).year - yearMonthOf(from).year;
    const [month = ''] = formatJalaliMonthYear(yearMonthOf(from), language).split(' ');
    // A year before a sum is read as a part of it.
    if (year === 0 && +from <= now) return month;
    if (year === 1) return t(`${month} پارسال`, `${month} last year`, `${month} العام الماضي`);
    return formatJalaliMonthYear(yearMonthOf(from), language);
  }
  if (kind === 'year') return t(`سال ${toJalali(from).year}`, `${toJalali(from).year}`, `سنة ${toJalali(from).year}`);
  const first = formatJalaliDateShort(from, now, language);
  const last = formatJalaliDateShort(startOfDay(to, -1), now, language);
  if (kind === 'day' || last === first) return first;
  return t(`${first} تا ${last}`, `${first} to ${last}`, `${first} إلى ${last}`);
}

const named = (found: Stretch, now: number, language: AppLanguage): Period => ({
  ...found,
  name: nameOf(found, now, language),
});

export function periodOf({ past, ahead }: Pair, { now, language }: Pick<Calendar, 'now' | 'language'>) {
  if (!past) return ahead && named(ahead, now, language);
  return { ...named(past, now, language), ...(ahead && ahead !== past && { ahead: named(ahead, now, language) }) };
}

/** Whether a day lies in a time. */
export const isIn = ({ from, to }: Pick<Period, 'from' | 'to'>, day: When | null | undefined): boolean =>
  Boolean(day) && +new Date(day!) >= +from && +new Date(day!) < +to;

/** The running one, for who names no time. */
export const periodAround = (now: number, unit: Per, language: AppLanguage): Period =>
  named(beside(new Date(now), unit, 0), now, language);

export const periodFrom = (from: Date, to: Date, now: number, language: AppLanguage): Period =>
  named(stretch(from, to), now, language);

export interface Beside {
  /** That of the other time where none was said. */
  readonly unit: Unit | undefined;
  readonly steps: number;
  /** "The Friday before": the last of those that is over by then, or the first that comes. */
  readonly again?: Time;
}

/**
 * So many of them before another time or behind it; for 0 the one in which that lies.
 * @param told undefined where no time was spoken of before
 */
export function periodBeside(told: Period | undefined, place: Beside, now: number, language: AppLanguage): Period {
  const of = told ?? periodAround(now, place.again ? 'day' : 'month', language);
  const { kind, from, to } = of;
  const { unit = kind === 'span' ? undefined : kind, steps: said, again } = place;
  // "ذاك الشهر", where none was spoken of, is not this one.
  const count = !told && !again && said === 0 ? -1 : said;
  if (again) {
    const found = count < 0 ? again.all.findLast((one) => +one.to <= +from) : again.all.find((one) => +one.from >= +to);
    if (found) return named(found, now, language);
  }
  if (unit === 'month' && isGregorian(of))
    return named(gregorianMonth(from.getFullYear(), from.getMonth() + 1 + count), now, language);
  // "The year before", after a summer, is the summer before.
  const found = unit && named(stretches[unit](from, count), now, language);
  if (found) return told && unit === 'year' && count !== 0 ? spanOf(told, found, now, language) : found;
  const length = dayNumber(to) - dayNumber(from);
  return named(days(startOfDay(from, count * length), length), now, language);
}

const wholeYear = 365;
/**
 * The same part of another year; the year itself where the first is no part of one.
 * @param isDayToo "یلدای پارسال" is held against this one, while "و امسال؟", after today, is all of the year
 */
export function spanOf(part: Period, year: Period, now: number, language: AppLanguage, isDayToo = false): Period {
  const isPart =
    part.kind !== 'year' && (isDayToo || part.kind !== 'day') && dayNumber(part.to) - dayNumber(part.from) < wholeYear;
  if (!isPart) return year;
  const months = 12 * (toJalali(year.from).year - toJalali(startOfDay(part.to, -1)).year);
  const [from, to] = [part.from, part.to].map((at) => startOfDay(addJalaliMonths(at, months))) as [Date, Date];
  return named(stretch(from, to, undefined, part.kind), now, language);
}

/** "تابستون، مرداد رو میگم", "پارسال این موقع‌ها، دی ماه": the narrower one, in the year of the other. */
export function narrowest(all: readonly Period[], now: number, language: AppLanguage): Period {
  const lengthOf = ({ from, to }: Period) => +to - +from;
  const [part, whole] = all.toSorted((one, other) => lengthOf(one) - lengthOf(other) || +other.from - +one.from);
  const isWithin = +part!.from < +whole!.to && +part!.to > +whole!.from;
  return isWithin ? part! : spanOf(part!, periodAround(+whole!.from, 'year', language), now, language, true);
}
