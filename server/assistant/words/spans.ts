// Stretches of the calendar that people speak of: a day, a month, a season, so many weeks back or ahead.
import { startOfDay } from '#core/model/day-number.ts';
import {
  addJalaliMonths,
  addMonths,
  dayInMonth,
  jalaliMonthLength,
  jalaliMonthNames,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  type YearMonth,
  yearMonthOf,
} from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { gregorianMonth, gregorianMonths } from './gregorian.ts';
import type { Lists } from './pattern.ts';

export interface Period {
  readonly kind: 'day' | 'week' | 'month' | 'year' | 'span';
  readonly from: Date;
  /** No longer in it. */
  readonly to: Date;
  /** As it stands in a sentence. */
  readonly name: string;
  /** The same day or month to come, for who named neither year nor week. */
  readonly ahead?: Period;
  /** "تا عید": it begins today since it is what is left, and not as a season does. */
  readonly isRest?: true;
}

export interface Span {
  readonly kind: Period['kind'];
  readonly from: Date;
  readonly to: Date;
  readonly name?: TextTriple;
  readonly ahead?: Span;
  readonly isRest?: true;
}
export type Row = readonly [pattern: string, span: (now: Date, captured: readonly number[]) => Span | undefined];

export const dayAt = (from: Date, name?: TextTriple): Span => ({
  kind: 'day',
  from,
  to: startOfDay(from, 1),
  ...(name && { name }),
});
export const day = (ahead: number, name?: TextTriple) => (now: Date) => dayAt(startOfDay(now, ahead), name);
export const weekAt = (now: Date, ahead: number, name?: TextTriple): Span => {
  const from = startOfDay(weekStart(now), 7 * ahead);
  return { kind: 'week', from, to: startOfDay(from, 7), ...(name && { name }) };
};
export const monthAt = (now: Date, ahead: number, name?: TextTriple): Span => {
  const own = addMonths(yearMonthOf(now), ahead);
  return { kind: 'month', from: jalaliMonthStart(own), to: jalaliMonthStart(addMonths(own, 1)), ...(name && { name }) };
};
export const yearAt = (now: Date, ahead: number, name?: TextTriple): Span => {
  const own = toJalali(now).year + ahead;
  return { kind: 'year', from: jalaliToDate(own, 1), to: jalaliToDate(own + 1, 1), ...(name && { name }) };
};
export const span = (from: Date, to: Date, name?: TextTriple): Span => ({
  kind: 'span',
  from,
  to,
  ...(name && { name }),
});

const counted = (count: number, [fa, en, ar]: TextTriple): TextTriple => [
  `${count} ${fa} گذشته`,
  `The last ${count} ${en}`,
  `آخر ${count} ${ar}`,
];
export const comingCount = (count: number, [fa, en, ar]: TextTriple): TextTriple => [
  `${count} ${fa} آینده`,
  `The next ${count} ${en}`,
  `خلال ${count} ${ar}`,
];

export const first = 'اول|ابتدا|آغاز|شروع|اولا|نخست';
export const before = 'پیش|قبل|قبلی|گذشته|پیشین|قبلش|last|ago|ماضی|فائت|سابق|ماضیه';
export const after = 'بعد|بعدی|آینده|اینده|دیگه|دیگر|next|قادم|قادمه|جاي';
export const lately = 'آخر|اخیر|گذشته|اخیره|ماضیه|ماضی';
/** "شهریه ۱ میلیون و ۲۰۰ هفته پیش" was paid last week, and not two hundred weeks ago. */
export const mostAgo = 100;
export const aFew = ([least, most]: readonly number[], at: (most: number) => Span): Span | undefined =>
  most === least! + 1 && most < 10 ? at(most) : undefined;
export const dayWords = 'روز|روزه|day|days|يوم|يوما|أيام';
export const weekWords = 'هفته|week|weeks|أسبوع|أسبوعا|أسابيع';
export const monthWords = 'ماه|ماهه|برج|month|months|شهر|شهرا|أشهر|شهور';
export const yearWords = 'سال|ساله|year|years|سنة|سنوات|عام|عاما';
export const names = {
  days: ['روز', 'days', 'أيام'],
  weeks: ['هفته', 'weeks', 'أسابيع'],
  months: ['ماه', 'months', 'أشهر'],
  years: ['سال', 'years', 'سنوات'],
} as const;

/** Of a month that was named without a year: the last that has begun, and the next that has not ended. */
export function monthNamed(now: Date, at: (year: number) => Span | undefined, year?: number): Span | undefined {
  if (year !== undefined && year > 0) return at(year);
  const present = toJalali(now).year;
  return lastAndNext(
    now,
    [present - 1, present, present + 1].flatMap((own) => at(own) ?? []),
  );
}

/** The last that has begun, and beside it the next that has not ended. */
function lastAndNext(now: Date, all: readonly Span[]): Span | undefined {
  const past = all.findLast(({ from }) => +from <= +now);
  const ahead = all.find(({ to }) => +to > +now);
  return past && ahead && past !== ahead ? { ...past, ahead } : (past ?? ahead);
}

export const wholeMonth = (month: number) => (year: number) => ({
  kind: 'month' as const,
  from: jalaliToDate(year, month),
  to: jalaliMonthStart(addMonths({ year, month }, 1)),
});
export const dayOf =
  (month: number, number: number) =>
  (year: number): Span | undefined =>
    month <= 12 && number >= 1 && number <= jalaliMonthLength(year, month)
      ? dayAt(jalaliToDate(year, month, number))
      : undefined;
/** "۳۸۰ تا ۲۰ دی" is an amount, and then a day. */
export const partOf =
  (month: number, first: number, last: number) =>
  (year: number): Span | undefined =>
    first >= 1 && first <= last && first <= jalaliMonthLength(year, month)
      ? span(jalaliToDate(year, month, first), startOfDay(dayInMonth({ year, month }, last), 1))
      : undefined;

const longestMonth = 31;
const partIn = ({ year, month }: YearMonth, first: number, last: number): Span | undefined =>
  partOf(month, first < 1 ? jalaliMonthLength(year, month) + first : first, last)(year);
/** "ده روز اول ماه"; days below 1 are counted from the end of the month. */
export const partOfMonth = (now: Date, first: number, last = longestMonth): Span | undefined =>
  lastAndNext(
    now,
    [-1, 0, 1].flatMap((ahead) => partIn(addMonths(yearMonthOf(now), ahead), first, last) ?? []),
  );
export const lastWeekOf =
  (month: number) =>
  (year: number): Span | undefined =>
    partIn({ year, month }, 1 - 7, longestMonth);
export const partOfLastMonth = (now: Date, first: number, last = longestMonth): Span | undefined =>
  partIn(addMonths(yearMonthOf(now), -1), first, last);

/** The last such day up to today, and the next one. A shorter month has its last day for it, but nobody calls today so. */
export function dayOfMonth(now: Date, number: number): Span | undefined {
  if (!Number.isInteger(number) || number < 1 || number > longestMonth) return;
  const days = [-1, 0, 1].flatMap((ahead) => {
    const month = addMonths(yearMonthOf(now), ahead);
    const day = dayAt(dayInMonth(month, number));
    const isOther = toJalali(day.from).day !== number;
    return isOther && +day.from <= +now && +day.to > +now ? [] : [day];
  });
  return lastAndNext(now, days);
}

/** With what is bought for it in the weeks before. */
export const nowruz = (ahead: number) => (now: Date) => {
  const year = toJalali(now).year + ahead;
  const name: TextTriple = [`نوروز ${year}`, `Nowruz ${year}`, `نوروز ${year}`];
  return span(jalaliToDate(year - 1, 12), jalaliToDate(year, 1, 14), name);
};

export const afterNowruz = (now: Date): Span => {
  const year = toJalali(startOfDay(now, -13)).year;
  const ahead = span(jalaliToDate(year + 1, 1, 14), jalaliToDate(year + 1, 2, 1));
  return { ...span(jalaliToDate(year, 1, 14), startOfDay(now, 1)), ahead };
};
/** The last that has begun and the next, or that of last year. */
export const halfOfYear =
  (first: 1 | 7, isLast = false) =>
  (now: Date) => {
    const { year } = toJalali(now);
    const halfOf = (own: number) => {
      const from = jalaliToDate(own, first);
      const of = own === year ? '' : ` ${own}`;
      const name: TextTriple =
        first === 1
          ? [`نیمه‌ی اول سال${of}`, `The first half of the year${of}`, `النصف الأول من السنة${of}`]
          : [`نیمه‌ی دوم سال${of}`, `The second half of the year${of}`, `النصف الثاني من السنة${of}`];
      return span(from, startOfDay(addJalaliMonths(from, 6)), name);
    };
    return isLast ? halfOf(year - 1) : lastAndNext(now, [year - 1, year, year + 1].map(halfOf));
  };

/** As much of last month as has gone by of this one. */
export const sameDaysLastMonth = (now: Date) =>
  span(monthAt(now, -1).from, startOfDay(addJalaliMonths(now, -1), 1), [
    'همین روزهای ماه گذشته',
    'The same days of last month',
    'الأيام نفسها من الشهر الماضي',
  ]);

export const seasonNow = (now: Date): Span => {
  const { month } = toJalali(now);
  return season(month - ((month - 1) % 3))(now);
};
export const seasonBefore = (now: Date): Span => seasonNow(startOfDay(seasonNow(now).from, -1));

export const season = (first: number) => (now: Date) => {
  const present = toJalali(now);
  const year = first > present.month ? present.year - 1 : present.year;
  return span(jalaliToDate(year, first), jalaliMonthStart(addMonths({ year, month: first }, 3)));
};

const seasonLastYear = (first: number) => (now: Date) => {
  const year = toJalali(now).year - 1;
  return span(jalaliToDate(year, first), jalaliMonthStart(addMonths({ year, month: first }, 3)));
};

export const seasonIn =
  (first: number) =>
  (_: Date, [year]: readonly number[]): Span | undefined =>
    year! > 1390 && year! < 1500
      ? span(jalaliToDate(year!, first), jalaliMonthStart(addMonths({ year: year!, month: first }, 3)))
      : undefined;

/** The last that is over. */
export const seasonPast = (first: number) => (now: Date) => {
  const last = season(first)(now);
  return +last.to > +now ? seasonLastYear(first)(now) : last;
};

/** The last that has begun of these months, up to now. */
export const sinceMonth = (now: Date, months: readonly number[]) => {
  const begun = months.map((month) => season(month)(now).from).sort((a, b) => +b - +a);
  return span(begun[0]!, startOfDay(now, 1));
};

export const sinceSeason = (first: number) => (now: Date) => span(season(first)(now).from, startOfDay(now, 1));

const weekdays: Lists[string] = [
  ['شنبه', 'شمبه', 'saturday', 'السبت', 'سبت'],
  ['یکشنبه', 'یکشمبه', 'sunday', 'الأحد', 'أحد'],
  ['دوشنبه', 'دوشمبه', 'monday', 'الاثنين', 'الإثنين', 'التنين', 'اثنين'],
  ['سهشنبه', 'سشنبه', 'سهشمبه', 'tuesday', 'الثلاثاء', 'الثلاثا', 'التلاتا', 'ثلاثاء'],
  ['چهارشنبه', 'چارشنبه', 'چهارشمبه', 'چارشمبه', 'wednesday', 'الأربعاء', 'الأربعا', 'أربعاء'],
  ['پنجشنبه', 'پنجشمبه', 'پنشنبه', 'پنشمبه', 'thursday', 'الخميس', 'خميس'],
  ['جمعه', 'friday', 'الجمعة'],
];
export const lists: Lists = {
  weekday: weekdays,
  gregorian: gregorianMonths,
  month: jalaliMonthNames.fa.map((name, index) => [
    name,
    jalaliMonthNames.en[index]!.toLowerCase(),
    jalaliMonthNames.ar[index]!,
    // "آبان وآذر", "آذرماه".
    `و${name}`,
    `${name}ماه`,
    ...({ 4: ['امرداد'], 9: ['dey'], 8: ['azar'], 7: ['aban'], 10: ['bahman'] }[index] ?? []),
  ]),
};

export function weekdayAt(now: Date, weekday: number, week?: number): Span {
  const present = toJalali(now).weekday - 1;
  if (week !== undefined) return dayAt(startOfDay(weekStart(now), 7 * week + weekday));
  const past = dayAt(startOfDay(now, -((present - weekday + 7) % 7)));
  return present === weekday ? { ...past, ahead: past } : { ...past, ahead: dayAt(startOfDay(past.from, 7)) };
}

/** "۰۴" and "۴۰۴" are 1404. */
const full = (year: number) => (year > 0 && year < 100 ? 1400 + year : year >= 390 && year < 500 ? 1000 + year : year);
export const wholeYear = (year: number | undefined): Span | undefined =>
  year === undefined ? undefined : { kind: 'year', from: jalaliToDate(year, 1), to: jalaliToDate(year + 1, 1) };

/** The first that fits counts; longer ones come before those that they hold. */
export function untilSeason(month: number, name: TextTriple) {
  return (now: Date): Span => {
    const present = toJalali(now);
    return rest(now, jalaliToDate(present.month >= month ? present.year + 1 : present.year, month), name);
  };
}
export function christmas(now: Date): Span {
  const { from, to } = gregorianMonth(now, 11);
  return span(startOfDay(from, 24), to, ['هفته‌ی کریسمس', 'Christmas week', 'أسبوع الميلاد']);
}
export function ofGregorian(now: Date, month: number): Span {
  return {
    kind: 'month',
    ...gregorianMonth(now, month),
    // "By June" is the one to come.
    ahead: { kind: 'month', ...gregorianMonth(now, month, 1) },
  };
}
export const weekendBefore = (now: Date): Span => {
  const from = startOfDay(weekStart(now), -2);
  return span(from, weekStart(now), ['آخر هفته‌ی گذشته', 'Last weekend', 'نهاية الأسبوع الماضي']);
};
/** Thursday and Friday, the last that have begun. */
export function lastWeekend(now: Date): Span {
  const own = weekdayAt(now, 5);
  return span(own.from, startOfDay(own.from, 2), ['آخر هفته', 'The weekend', 'نهاية الأسبوع']);
}
export const ever = (now: Date): Span => span(new Date(0), startOfDay(now, 1), ['تا امروز', 'So far', 'حتى اليوم']);
export const yearFrom = (year: number): number | undefined =>
  full(year) > 1300 && full(year) < 1500 ? full(year) : undefined;
/** "۵ دی ۷۰۰ تومن": what is no year belongs to the next words. */
export const ofYear = (said: number, at: (year?: number) => Span | undefined) =>
  said > 0 && yearFrom(said) === undefined ? undefined : at(yearFrom(said));
export const rest = (now: Date, to: Date, name?: TextTriple): Span => ({
  ...span(startOfDay(now), to, name),
  isRest: true,
});
export const lastDays = (now: Date, count: number) =>
  span(startOfDay(now, 1 - count), startOfDay(now, 1), counted(count, names.days));
export const lastWeeks = (now: Date, count: number) =>
  span(startOfDay(now, 1 - 7 * count), startOfDay(now, 1), counted(count, names.weeks));
export const lastMonths = (now: Date, count: number) =>
  span(
    startOfDay(addJalaliMonths(now, -count), 1),
    startOfDay(now, 1),
    count > 12 && count % 12 === 0 ? counted(count / 12, names.years) : counted(count, names.months),
  );
export const nextDays = (now: Date, days: number, count: number, name: TextTriple) =>
  rest(now, startOfDay(now, days + 1), comingCount(count, name));
