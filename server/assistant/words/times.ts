// The time of which a sentence speaks: "ماه پیش", "بیست و پنجم آذر", "last three months", "از آبان تا حالا".
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import {
  addJalaliMonths,
  addMonths,
  dayInMonth,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthLength,
  jalaliMonthNames,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import { type AppLanguage, type TextTriple, textsIn } from '#core/model/language.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { isMoneyWord } from './amounts.ts';
import { withoutArticle } from './endings.ts';
import { gregorianMonth, gregorianMonths, lastRamadan } from './gregorian.ts';
import { numberAt } from './numbers.ts';
import { isAmong, type Lists, matchAt, mayBegin, type Pattern, patternOf } from './pattern.ts';
import { spelled, type Word, wordSet } from './spelling.ts';
import { isCounted } from './units.ts';

export interface Period {
  readonly kind: 'day' | 'week' | 'month' | 'year' | 'span';
  readonly from: Date;
  /** No longer in it. */
  readonly to: Date;
  /** As it stands in a sentence. */
  readonly name: string;
  /** The same day or month to come, for who named neither year nor week. */
  readonly ahead?: Period;
}

export interface SpokenTime {
  readonly period: Period;
  readonly from: number;
  readonly to: number;
  readonly beside?: Beside;
}

interface Span {
  readonly kind: Period['kind'];
  readonly from: Date;
  readonly to: Date;
  readonly name?: TextTriple;
  readonly ahead?: Span;
}
type Row = readonly [pattern: string, span: (now: Date, captured: readonly number[]) => Span | undefined];

const dayAt = (from: Date, name?: TextTriple): Span => ({
  kind: 'day',
  from,
  to: startOfDay(from, 1),
  ...(name && { name }),
});
const day = (ahead: number, name?: TextTriple) => (now: Date) => dayAt(startOfDay(now, ahead), name);
const weekAt = (now: Date, ahead: number, name?: TextTriple): Span => {
  const from = startOfDay(weekStart(now), 7 * ahead);
  return { kind: 'week', from, to: startOfDay(from, 7), ...(name && { name }) };
};
const monthAt = (now: Date, ahead: number, name?: TextTriple): Span => {
  const own = addMonths(yearMonthOf(now), ahead);
  return { kind: 'month', from: jalaliMonthStart(own), to: jalaliMonthStart(addMonths(own, 1)), ...(name && { name }) };
};
const yearAt = (now: Date, ahead: number, name?: TextTriple): Span => {
  const own = toJalali(now).year + ahead;
  return { kind: 'year', from: jalaliToDate(own, 1), to: jalaliToDate(own + 1, 1), ...(name && { name }) };
};
const span = (from: Date, to: Date, name?: TextTriple): Span => ({ kind: 'span', from, to, ...(name && { name }) });

const counted = (count: number, [fa, en, ar]: TextTriple): TextTriple => [
  `${count} ${fa} گذشته`,
  `The last ${count} ${en}`,
  `آخر ${count} ${ar}`,
];
const comingCount = (count: number, [fa, en, ar]: TextTriple): TextTriple => [
  `${count} ${fa} آینده`,
  `The next ${count} ${en}`,
  `خلال ${count} ${ar}`,
];

const first = 'اول|ابتدا|آغاز|شروع|اولا|نخست';
const before = 'پیش|قبل|قبلی|گذشته|پیشین|قبلش|last|ago|ماضی|فائت|سابق|ماضیه';
const after = 'بعد|بعدی|آینده|اینده|دیگه|دیگر|next|قادم|قادمه|جاي';
const lately = 'آخر|اخیر|گذشته|اخیره|ماضیه|ماضی';
/** "شهریه ۱ میلیون و ۲۰۰ هفته پیش" was paid last week, and not two hundred weeks ago. */
const mostAgo = 100;
const aFew = ([least, most]: readonly number[], at: (most: number) => Span): Span | undefined =>
  most === least! + 1 && most < 10 ? at(most) : undefined;
const dayWords = 'روز|روزه|day|days|يوم|يوما|أيام';
const weekWords = 'هفته|week|weeks|أسبوع|أسبوعا|أسابيع';
const monthWords = 'ماه|ماهه|برج|month|months|شهر|شهرا|أشهر|شهور';
const yearWords = 'سال|ساله|year|years|سنة|سنوات|عام|عاما';
const names = {
  days: ['روز', 'days', 'أيام'],
  weeks: ['هفته', 'weeks', 'أسابيع'],
  months: ['ماه', 'months', 'أشهر'],
  years: ['سال', 'years', 'سنوات'],
} as const;

/** Of a month that was named without a year: the last that has begun, and the next that has not ended. */
function monthNamed(now: Date, month: number, at: (year: number) => Span | undefined, year?: number): Span | undefined {
  if (year !== undefined && year > 0) return at(year);
  const present = toJalali(now);
  const past = at(month > present.month ? present.year - 1 : present.year);
  if (!past) return;
  const ahead = at(month >= present.month ? present.year : present.year + 1);
  return ahead && +ahead.from !== +past.from ? { ...past, ahead } : past;
}

const wholeMonth = (month: number) => (year: number) => ({
  kind: 'month' as const,
  from: jalaliToDate(year, month),
  to: jalaliMonthStart(addMonths({ year, month }, 1)),
});
const dayOf =
  (month: number, number: number) =>
  (year: number): Span | undefined =>
    month <= 12 && number >= 1 && number <= jalaliMonthLength(year, month)
      ? dayAt(jalaliToDate(year, month, number))
      : undefined;
/** "۳۸۰ تا ۲۰ دی" is an amount, and then a day. */
const partOf =
  (month: number, first: number, last: number) =>
  (year: number): Span | undefined =>
    first >= 1 && first <= last && first <= jalaliMonthLength(year, month)
      ? span(jalaliToDate(year, month, first), startOfDay(dayInMonth({ year, month }, last), 1))
      : undefined;

/** The last such day up to today, and the next one. */
function dayOfMonth(now: Date, number: number): Span | undefined {
  const months = [-1, 0, 1].map((ahead) => addMonths(yearMonthOf(now), ahead));
  const days = months.flatMap(({ year, month }) => dayOf(month, number)(year) ?? []);
  const past = days.findLast(({ from }) => +from <= +now);
  const ahead = days.find(({ to }) => +to > +now);
  return past && ahead && past !== ahead ? { ...past, ahead } : (past ?? ahead);
}

/** With what is bought for it in the weeks before. */
const nowruz = (ahead: number) => (now: Date) => {
  const year = toJalali(now).year + ahead;
  const name: TextTriple = [`نوروز ${year}`, `Nowruz ${year}`, `نوروز ${year}`];
  return span(jalaliToDate(year - 1, 12), jalaliToDate(year, 1, 14), name);
};

const afterNowruz = (now: Date): Span => {
  const { year } = toJalali(now);
  const ahead = span(jalaliToDate(year + 1, 1, 14), jalaliToDate(year + 1, 2, 1));
  return { ...span(jalaliToDate(year, 1, 14), startOfDay(now, 1)), ahead };
};
const halfOfYear = (first: number, ahead: number) => (now: Date) => {
  const from = jalaliToDate(toJalali(now).year + ahead, first);
  return span(from, startOfDay(addJalaliMonths(from, 6)));
};

/** As much of last month as has gone by of this one. */
const sameDaysLastMonth = (now: Date) =>
  span(monthAt(now, -1).from, startOfDay(addJalaliMonths(now, -1), 1), [
    'همین روزهای ماه گذشته',
    'The same days of last month',
    'الأيام نفسها من الشهر الماضي',
  ]);

const season = (first: number) => (now: Date) => {
  const present = toJalali(now);
  const year = first > present.month ? present.year - 1 : present.year;
  return span(jalaliToDate(year, first), jalaliMonthStart(addMonths({ year, month: first }, 3)));
};

const seasonLastYear = (first: number) => (now: Date) => {
  const year = toJalali(now).year - 1;
  return span(jalaliToDate(year, first), jalaliMonthStart(addMonths({ year, month: first }, 3)));
};

const seasonIn =
  (first: number) =>
  (_: Date, [year]: readonly number[]): Span | undefined =>
    year! > 1390 && year! < 1500
      ? span(jalaliToDate(year!, first), jalaliMonthStart(addMonths({ year: year!, month: first }, 3)))
      : undefined;

/** The last that is over. */
const seasonPast = (first: number) => (now: Date) => {
  const last = season(first)(now);
  return +last.to > +now ? seasonLastYear(first)(now) : last;
};

/** The last that has begun of these months, up to now. */
const sinceMonth = (now: Date, months: readonly number[]) => {
  const begun = months.map((month) => season(month)(now).from).sort((a, b) => +b - +a);
  return span(begun[0]!, startOfDay(now, 1));
};

const sinceSeason = (first: number) => (now: Date) => span(season(first)(now).from, startOfDay(now, 1));

const weekdays: Lists[string] = [
  ['شنبه', 'شمبه', 'saturday', 'السبت', 'سبت'],
  ['یکشنبه', 'یکشمبه', 'sunday', 'الأحد', 'أحد'],
  ['دوشنبه', 'دوشمبه', 'monday', 'الاثنين', 'الإثنين', 'التنين', 'اثنين'],
  ['سهشنبه', 'سشنبه', 'سهشمبه', 'tuesday', 'الثلاثاء', 'الثلاثا', 'التلاتا', 'ثلاثاء'],
  ['چهارشنبه', 'چارشنبه', 'چهارشمبه', 'چارشمبه', 'wednesday', 'الأربعاء', 'الأربعا', 'أربعاء'],
  ['پنجشنبه', 'پنجشمبه', 'پنشنبه', 'پنشمبه', 'thursday', 'الخميس', 'خميس'],
  ['جمعه', 'friday', 'الجمعة'],
];
const lists: Lists = {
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

function weekdayAt(now: Date, weekday: number, week?: number): Span {
  const present = toJalali(now).weekday - 1;
  if (week !== undefined) return dayAt(startOfDay(weekStart(now), 7 * week + weekday));
  const past = dayAt(startOfDay(now, -((present - weekday + 7) % 7)));
  return present === weekday ? { ...past, ahead: past } : { ...past, ahead: dayAt(startOfDay(past.from, 7)) };
}

/** "۰۴" and "۴۰۴" are 1404. */
const full = (year: number) => (year > 0 && year < 100 ? 1400 + year : year >= 390 && year < 500 ? 1000 + year : year);
const wholeYear = (year: number | undefined): Span | undefined =>
  year === undefined ? undefined : { kind: 'year', from: jalaliToDate(year, 1), to: jalaliToDate(year + 1, 1) };

/** The first that fits counts; longer ones come before those that they hold. */
const rows: readonly Row[] = [
  ['the? day before yesterday', day(-2, ['پریروز', 'The day before yesterday', 'أول أمس'])],
  ['أول|قبل أمس|البارحة|مبارح', day(-2, ['پریروز', 'The day before yesterday', 'أول أمس'])],
  ['پریروز|پریشب', day(-2, ['پریروز', 'The day before yesterday', 'أول أمس'])],
  ['last night', day(-1, ['دیروز', 'Yesterday', 'أمس'])],
  [
    'دیروز|دیشب|دیروزی|yesterday|أمس|البارحة|مبارح|امبارح صبح|ظهر|عصر|شب|المسا|المساء|مساء|ليلا|بالليل|الصبح?',
    day(-1, ['دیروز', 'Yesterday', 'أمس']),
  ],
  ['day after tomorrow', day(2, ['پس‌فردا', 'The day after tomorrow', 'بعد غد'])],
  ['پس فردا', day(2, ['پس‌فردا', 'The day after tomorrow', 'بعد غد'])],
  ['پسفردا', day(2, ['پس‌فردا', 'The day after tomorrow', 'بعد غد'])],
  ['بعد غد', day(2, ['پس‌فردا', 'The day after tomorrow', 'بعد غد'])],
  ['امروز|امشب|today|tonight|اليوم صبح|ظهر|عصر?', day(0, ['امروز', 'Today', 'اليوم'])],
  ['farda', day(1, ['فردا', 'Tomorrow', 'غدًا'])],
  ['emrooz|emruz', day(0, ['امروز', 'Today', 'اليوم'])],
  ['dirooz|diruz|dishab', day(-1, ['دیروز', 'Yesterday', 'أمس'])],
  ['this morning|afternoon|evening', day(0, ['امروز', 'Today', 'اليوم'])],
  ['امروز|امشب|today|tonight', day(0, ['امروز', 'Today', 'اليوم'])],
  ['فردا|tomorrow|غدا|غد|بكرة صبح|ظهر|عصر|شب?', day(1, ['فردا', 'Tomorrow', 'غدًا'])],

  [
    '# تا|الی|to|until|- # @month',
    (now, [first, last, month]) => monthNamed(now, month! + 1, partOf(month! + 1, first!, last!)),
  ],
  [
    '#. تا|الی|to # @month',
    (now, [first, last, month]) => monthNamed(now, month! + 1, partOf(month! + 1, first!, last!)),
  ],
  ['# روز اول @month', (now, [count, month]) => monthNamed(now, month! + 1, partOf(month! + 1, 1, count!))],
  ['نصف|نیمه|half اول|first @month', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 1, 15))],
  ['نصف|نیمه|half دوم|second @month', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 16, 31))],
  ['همین|همون|همان مدت|بازه|دوره از|تو|در? ماه|برج پیش|قبل|قبلی|گذشته', sameDaysLastMonth],
  ['same period|days of|in|from? last month', sameDaysLastMonth],
  ['نفس الفترة|المدة|الأيام من|في? الشهر الماضي|الفائت|السابق', sameDaysLastMonth],
  ['این یه|یک ماه اخیر|گذشته|آخر', (now) => lastMonths(now, 1)],
  [`تو|توی|در ماه|برج ${before}`, (now) => monthAt(now, -1, ['ماه گذشته', 'Last month', 'الشهر الماضي'])],
  ['تو|توی ماه|برج @month', (now, [month]) => monthNamed(now, month! + 1, wholeMonth(month! + 1))],
  ['دهه دوم|وسط @month', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 11, 20))],
  ['دهه آخر|سوم @month', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 21, 31))],
  ['از صبح|صب تا? حالا|الان?', day(0, ['امروز', 'Today', 'اليوم'])],
  ['دهه اول @month', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 1, 10))],
  ['اوایل @month ماه?', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 1, 10))],
  ['اواسط|وسطا @month ماه?', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 11, 20))],
  ['اواخر @month ماه?', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 21, 31))],
  [
    'هفته #. @month',
    (now, [week, month]) =>
      week! > 0 && week! < 5
        ? monthNamed(now, month! + 1, partOf(month! + 1, 7 * week! - 6, week === 4 ? 31 : 7 * week!))
        : undefined,
  ],
  ['از? @month به بعد', (now, [month]) => sinceMonth(now, [month! + 1])],
  [
    'از|since|منذ # تا? حالا|الان|امروز|کنون|اینجا',
    (now, [year]) => wholeYear(yearFrom(year!)) && span(wholeYear(yearFrom(year!))!.from, startOfDay(now, 1)),
  ],
  ['هفته اول @month', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 1, 7))],
  [`${first}|یکم @month ماه?`, (now, [month]) => monthNamed(now, month! + 1, dayOf(month! + 1, 1))],
  [
    '# مین? ماه? @month ماه? #?',
    (now, [number, month, year]) =>
      ofYear(year!, (own) => monthNamed(now, month! + 1, dayOf(month! + 1, number!), own)),
  ],
  ['# مین? ماه? @month', (now, [number, month]) => monthNamed(now, month! + 1, dayOf(month! + 1, number!))],
  [
    'on|by? the? # of? @month #?',
    (now, [number, month, year]) => monthNamed(now, month! + 1, dayOf(month! + 1, number!), yearFrom(year!)),
  ],
  [
    'بین|between # و|and # @month',
    (now, [first, last, month]) => monthNamed(now, month! + 1, partOf(month! + 1, first!, last!)),
  ],
  // "برج ۸" is the eighth month.
  [
    'برج #',
    (now, [month]) =>
      month! >= 1 && month! <= 12 && month! % 1 === 0 ? monthNamed(now, month!, wholeMonth(month!)) : undefined,
  ],
  ['پارسال @month ماه?', (now, [month]) => wholeMonth(month! + 1)(toJalali(now).year - 1)],
  ['ماه|شهر? @month ماه? پارسال', (now, [month]) => wholeMonth(month! + 1)(toJalali(now).year - 1)],
  [`ماه|شهر? @month ماه? سال ${before}`, (now, [month]) => wholeMonth(month! + 1)(toJalali(now).year - 1)],
  ['@month last year', (now, [month]) => wholeMonth(month! + 1)(toJalali(now).year - 1)],
  ['ماه|شهر? @month ماه? امسال', (now, [month]) => wholeMonth(month! + 1)(toJalali(now).year)],
  [
    'ماه|شهر? @month ماه? #?',
    (now, [month, number]) =>
      number! > 0 && number! <= 31 && number! % 1 === 0
        ? monthNamed(now, month! + 1, dayOf(month! + 1, number!))
        : monthNamed(now, month! + 1, wholeMonth(month! + 1), yearFrom(number!)),
  ],

  [`# ${dayWords}|شب پیش|قبل|قبلش|قبلتر|ago`, (now, [count]) => (count! < mostAgo ? day(-count!)(now) : undefined)],
  [`قبل|منذ # ${dayWords}`, (now, [count]) => day(-count!)(now)],
  [`# ${weekWords} پیش|قبل|ago`, (now, [count]) => (count! < mostAgo ? weekAt(now, -count!) : undefined)],
  [`# ${monthWords} پیش|قبل|ago`, (now, [count]) => (count! < mostAgo ? monthAt(now, -count!) : undefined)],
  [`قبل|منذ # ${monthWords}`, (now, [count]) => monthAt(now, -count!)],
  [`# ${yearWords} پیش|قبل|ago`, (now, [count]) => (count! < mostAgo ? yearAt(now, -count!) : undefined)],
  ['این? چند روز|روزه گذشته|اخیر|پیش|قبل', (now) => lastDays(now, 7)],
  ['این چند روز|روزه', (now) => lastDays(now, 7)],
  ['این? چند هفته گذشته|اخیر', (now) => lastWeeks(now, 3)],
  ['این چند هفته', (now) => lastWeeks(now, 3)],
  ['این? چند ماه|ماهه گذشته|اخیر', (now) => lastMonths(now, 3)],
  ['این چند ماه|ماهه', (now) => lastMonths(now, 3)],
  ['این چند وقت|وقته اخیر?', (now) => lastMonths(now, 3)],
  ['این? هفته|هفتهای|هفتهی ای? که گذشت', (now) => lastDays(now, 7)],
  ['این? ماه|ماهی|برج که گذشت', (now) => monthAt(now, -1, ['ماه گذشته', 'Last month', 'الشهر الماضي'])],
  ['سال|سالی که گذشت', (now) => yearAt(now, -1, ['پارسال', 'Last year', 'العام الماضي'])],
  ['these|the? last few days', (now) => lastDays(now, 7)],
  // "این دو سه ماه"
  [`این? # # ${dayWords} ${lately}`, (now, counts) => aFew(counts, (most) => lastDays(now, most))],
  [`این? # # ${weekWords} ${lately}`, (now, counts) => aFew(counts, (most) => lastWeeks(now, most))],
  [`این? # # ${monthWords} ${lately}`, (now, counts) => aFew(counts, (most) => lastMonths(now, most))],
  [`این # # ${dayWords}`, (now, counts) => aFew(counts, (most) => lastDays(now, most))],
  [`این # # ${weekWords}`, (now, counts) => aFew(counts, (most) => lastWeeks(now, most))],
  [`این # # ${monthWords}`, (now, counts) => aFew(counts, (most) => lastMonths(now, most))],
  [`# ${dayWords} ${lately}`, (now, [count]) => lastDays(now, count!)],
  [`# ${weekWords} ${lately}`, (now, [count]) => lastWeeks(now, count!)],
  [`# ${monthWords} ${lately}`, (now, [count]) => lastMonths(now, count!)],
  [`# ${yearWords} ${lately}`, (now, [count]) => (count! < mostAgo ? lastMonths(now, 12 * count!) : undefined)],
  [`این # ${dayWords} ${lately}`, (now, [count]) => lastDays(now, count!)],
  [`این # ${weekWords} ${lately}`, (now, [count]) => lastWeeks(now, count!)],
  [`این # ${monthWords} ${lately}`, (now, [count]) => lastMonths(now, count!)],
  // "سه ماه است که زیاد شده", "سه ماهه که"
  [`# ${weekWords} است|هست|میشه که`, (now, [count]) => lastWeeks(now, count!)],
  [`# ${monthWords} است|هست|میشه که`, (now, [count]) => lastMonths(now, count!)],
  [`# ${monthWords} که`, (now, [count]) => lastMonths(now, count!)],
  [`این # ${dayWords}`, (now, [count]) => lastDays(now, count!)],
  [`این # ${weekWords}`, (now, [count]) => lastWeeks(now, count!)],
  [`این # ${monthWords}`, (now, [count]) => lastMonths(now, count!)],
  [`این # ${yearWords}`, (now, [count]) => (count! < mostAgo ? lastMonths(now, 12 * count!) : undefined)],
  [`last|past|آخر # ${dayWords}`, (now, [count]) => lastDays(now, count!)],
  [`last|past|آخر # ${weekWords}`, (now, [count]) => lastWeeks(now, count!)],
  [`last|past|آخر # ${monthWords}`, (now, [count]) => lastMonths(now, count!)],
  [
    `# ماه|ماهه ${first} سال? ${before}|پارسال`,
    (now, [count]) => {
      const year = toJalali(now).year - 1;
      return span(jalaliToDate(year, 1), jalaliMonthStart(addMonths({ year, month: 1 }, count!)));
    },
  ],
  ['# ماه|ماهه دوم سال', (now, [count]) => (count === 6 ? halfOfYear(7, 0)(now) : undefined)],
  [`# ماه|ماهه دوم سال? ${before}|پارسال`, (now, [count]) => (count === 6 ? halfOfYear(7, -1)(now) : undefined)],
  [
    `# ماه ${first} سال|امسال`,
    (now, [count]) =>
      span(
        jalaliToDate(toJalali(now).year, 1),
        jalaliMonthStart(addMonths({ year: toJalali(now).year, month: 1 }, count!)),
      ),
  ],
  [`# ${dayWords} آینده`, (now, [count]) => nextDays(now, count!, count!, names.days)],
  [`next # ${dayWords}`, (now, [count]) => nextDays(now, count!, count!, names.days)],
  [`# ${weekWords} آینده`, (now, [count]) => nextDays(now, 7 * count!, count!, names.weeks)],
  [`# ${monthWords} آینده`, (now, [count]) => rest(now, monthAt(now, count!).to, comingCount(count!, names.months))],
  [`next # ${weekWords}`, (now, [count]) => nextDays(now, 7 * count!, count!, names.weeks)],
  [`# ${dayWords} دیگه|دیگر|بعد`, (now, [count]) => (count! < mostAgo ? day(count!)(now) : undefined)],
  [`in|بعد # ${dayWords}`, (now, [count]) => day(count!)(now)],
  ['بعد يوم', day(1)],
  ['in|بعد a? week|أسبوع', day(7)],
  ['in|بعد a? month|شهر', (now) => dayAt(startOfDay(addJalaliMonths(now, 1)))],
  [`# ${weekWords} دیگه|دیگر|بعد`, (now, [count]) => (count! < mostAgo ? day(7 * count!)(now) : undefined)],
  [`in|بعد # ${weekWords}`, (now, [count]) => day(7 * count!)(now)],
  [
    `# ${monthWords} دیگه|دیگر|بعد`,
    (now, [count]) => (count! < mostAgo ? dayAt(startOfDay(addJalaliMonths(now, count!))) : undefined),
  ],
  [
    `# ${yearWords} دیگه|دیگر|بعد`,
    (now, [count]) => (count! < mostAgo ? dayAt(startOfDay(addJalaliMonths(now, 12 * count!))) : undefined),
  ],
  [`in|بعد # ${monthWords}`, (now, [count]) => dayAt(startOfDay(addJalaliMonths(now, count!)))],

  [`@weekday هفته ${before}`, (now, [weekday]) => weekdayAt(now, weekday!, -1)],
  [`هفته ${before} @weekday`, (now, [weekday]) => weekdayAt(now, weekday!, -1)],
  [`@weekday هفته ${after}`, (now, [weekday]) => weekdayAt(now, weekday!, 1)],
  ['@weekday این هفته', (now, [weekday]) => weekdayAt(now, weekday!, 0)],
  ['last @weekday', (now, [weekday]) => weekdayAt(startOfDay(now, -1), weekday!)],
  ['next @weekday', (now, [weekday]) => weekdayAt(now, weekday!).ahead],
  ['يوم? @weekday پیش|قبل|گذشته|الماضي|ماضي', (now, [weekday]) => weekdayAt(startOfDay(now, -1), weekday!)],
  ['يوم? @weekday بعد|بعدی|آینده|دیگه|القادم|قادم', (now, [weekday]) => weekdayAt(startOfDay(now, 1), weekday!).ahead],
  ['on|يوم|روز? @weekday', (now, [weekday]) => weekdayAt(now, weekday!)],

  ['آخر|اخر هفته پیش|قبل|گذشته', (now) => weekendBefore(now)],
  ['آخر|اخر این? هفته', (now) => lastWeekend(now)],
  ['this|last? weekend', (now) => lastWeekend(now)],
  ['هفته پیش|قبل|قبلی|گذشته', (now) => weekAt(now, -1, ['هفته‌ی گذشته', 'Last week', 'الأسبوع الماضي'])],
  ['last week', (now) => weekAt(now, -1, ['هفته‌ی گذشته', 'Last week', 'الأسبوع الماضي'])],
  ['أسبوع الماضي|الفائت|اللي', (now) => weekAt(now, -1, ['هفته‌ی گذشته', 'Last week', 'الأسبوع الماضي'])],
  [`هفته ${after}`, (now) => weekAt(now, 1, ['هفته‌ی آینده', 'Next week', 'الأسبوع القادم'])],
  // "این هفته که میاد"
  ['این? هفته|هفتهای که میاد|بیاد|میایه', (now) => weekAt(now, 1, ['هفته‌ی آینده', 'Next week', 'الأسبوع القادم'])],
  ['این? ماه|ماهی|برج که میاد|بیاد|میایه', (now) => monthAt(now, 1, ['ماه آینده', 'Next month', 'الشهر القادم'])],
  ['next week', (now) => weekAt(now, 1, ['هفته‌ی آینده', 'Next week', 'الأسبوع القادم'])],
  ['أسبوع القادم|الجاي|المقبل', (now) => weekAt(now, 1, ['هفته‌ی آینده', 'Next week', 'الأسبوع القادم'])],
  ['این|همین|تو|توی|this|هذا|وهذا هفته|week|أسبوع', (now) => weekAt(now, 0, ['این هفته', 'This week', 'هذا الأسبوع'])],
  [`از ${first} این? هفته`, (now) => weekAt(now, 0, ['این هفته', 'This week', 'هذا الأسبوع'])],
  ['هفته جاری', (now) => weekAt(now, 0, ['این هفته', 'This week', 'هذا الأسبوع'])],
  ['سال جاری', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],

  ['ماه|برج پیش|قبل|قبلی|گذشته|پیشین', (now) => monthAt(now, -1, ['ماه گذشته', 'Last month', 'الشهر الماضي'])],
  ['last month', (now) => monthAt(now, -1, ['ماه گذشته', 'Last month', 'الشهر الماضي'])],
  ['شهر الماضي|الفائت|السابق', (now) => monthAt(now, -1, ['ماه گذشته', 'Last month', 'الشهر الماضي'])],
  ['اول|سر|یکم ماه|برج بعد|بعدی|آینده|دیگه', (now) => dayAt(monthAt(now, 1).from)],
  [`ماه|برج ${after}`, (now) => monthAt(now, 1, ['ماه آینده', 'Next month', 'الشهر القادم'])],
  ['next month', (now) => monthAt(now, 1, ['ماه آینده', 'Next month', 'الشهر القادم'])],
  ['شهر القادم|الجاي|المقبل', (now) => monthAt(now, 1, ['ماه آینده', 'Next month', 'الشهر القادم'])],
  ['منذ|من بداية|أول هذا? الشهر', (now) => monthAt(now, 0, ['این ماه', 'This month', 'هذا الشهر'])],
  [`از ${first} این? ماه|برج`, (now) => monthAt(now, 0, ['این ماه', 'This month', 'هذا الشهر'])],
  [`نصف|نیمه ${first} سال`, halfOfYear(1, 0)],
  ['نصف|نیمه دوم سال', halfOfYear(7, 0)],
  [`نصف|نیمه ${first} سال? ${before}|پارسال`, halfOfYear(1, -1)],
  [`نصف|نیمه دوم سال? ${before}|پارسال`, halfOfYear(7, -1)],
  [`${first}|یکم تا|الی #. @month`, (now, [last, month]) => monthNamed(now, month! + 1, partOf(month! + 1, 1, last!))],
  ['نصف|نیمه اول این? ماه', (now) => partOf(toJalali(now).month, 1, 15)(toJalali(now).year)],
  [
    'تا آخر|پایان|سر این? ماه|برج',
    (now) => rest(now, monthAt(now, 0).to, ['تا آخر ماه', 'Until month end', 'حتى نهاية الشهر']),
  ],
  [
    'until|till|til|by|before the? end of? the? this? month',
    (now) => rest(now, monthAt(now, 0).to, ['تا آخر ماه', 'Until month end', 'حتى نهاية الشهر']),
  ],
  ['لآخر|لنهاية الشهر', (now) => rest(now, monthAt(now, 0).to, ['تا آخر ماه', 'Until month end', 'حتى نهاية الشهر'])],
  [
    'حتى|قبل نهاية|آخر الشهر',
    (now) => rest(now, monthAt(now, 0).to, ['تا آخر ماه', 'Until month end', 'حتى نهاية الشهر']),
  ],
  [
    `تا آخر|پایان هفته ${after}`,
    (now) =>
      rest(now, weekAt(now, 1).to, ['تا آخر هفته‌ی آینده', 'Until the end of next week', 'حتى نهاية الأسبوع القادم']),
  ],
  [
    'تا آخر|پایان این? هفته',
    (now) => rest(now, weekAt(now, 0).to, ['تا آخر هفته', 'Until the end of the week', 'حتى نهاية الأسبوع']),
  ],
  [
    'until|till|til|by|before the? end? of? the? this? week|weekend',
    (now) => rest(now, weekAt(now, 0).to, ['تا آخر هفته', 'Until the end of the week', 'حتى نهاية الأسبوع']),
  ],
  [
    'حتى|قبل|ل نهاية|آخر هذا? الأسبوع',
    (now) => rest(now, weekAt(now, 0).to, ['تا آخر هفته', 'Until the end of the week', 'حتى نهاية الأسبوع']),
  ],
  [
    `تا آخر|پایان سال ${after}`,
    (now) =>
      rest(now, yearAt(now, 1).to, ['تا آخر سال آینده', 'Until the end of next year', 'حتى نهاية السنة القادمة']),
  ],
  [
    'تا آخر|پایان سال|امسال',
    (now) => rest(now, yearAt(now, 0).to, ['تا آخر سال', 'Until the end of the year', 'حتى نهاية السنة']),
  ],
  [
    'تا آخر|اخر|پایان @month',
    (now, [month]) => {
      const named = monthNamed(now, month! + 1, wholeMonth(month! + 1));
      return named && span(startOfDay(now), (named.ahead ?? named).to);
    },
  ],
  [
    'آخر|اخر|پایان|سلخ @month ماه?',
    (now, [month]) =>
      monthNamed(now, month! + 1, (year) => dayOf(month! + 1, jalaliMonthLength(year, month! + 1))(year)),
  ],
  ['اول|ابتدای|شروع این? سال|امسال', (now) => dayAt(yearAt(now, 0).from)],
  ['اول|سر|یکم این? ماه|برج', (now) => dayOfMonth(now, 1)],
  [`آخر|اخر|پایان سال ${after}`, (now) => dayAt(startOfDay(yearAt(now, 1).to, -1))],
  ['آخر|اخر|پایان سال', (now) => dayAt(startOfDay(yearAt(now, 0).to, -1))],
  ['آخر|اخر|پایان این? ماه|برج', (now) => dayAt(startOfDay(monthAt(now, 0).to, -1))],
  ['#. این? ماه|برج', (now, [number]) => dayOfMonth(now, number!)],
  ['# بالشهر', (now, [number]) => dayOfMonth(now, number!)],
  ['on|by? the #.', (now, [number]) => dayOfMonth(now, number!)],
  [
    'این|همین|تو|توی|this|هذا|وهذا ماه|برج|month|months|شهر',
    (now) => monthAt(now, 0, ['این ماه', 'This month', 'هذا الشهر']),
  ],
  ['in mah', (now) => monthAt(now, 0, ['این ماه', 'This month', 'هذا الشهر'])],
  ['mahe pish|ghabl', (now) => monthAt(now, -1, ['ماه گذشته', 'Last month', 'الشهر الماضي'])],
  ['in hafte', (now) => weekAt(now, 0, ['این هفته', 'This week', 'هذا الأسبوع'])],
  ['emsal', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  ['parsal', (now) => yearAt(now, -1, ['پارسال', 'Last year', 'العام الماضي'])],
  // Terms begin in Mehr and in Bahman, school in Mehr.
  ['پارسال همین ماه', (now) => monthAt(now, -12)],
  ['همین ماه پارسال', (now) => monthAt(now, -12)],
  ['از وقتی|زمانی که? مدرسه|مدارس|مدرسهها ها? شروع|باز شد|شده|شدن', (now) => sinceMonth(now, [7])],
  ['روز? سیزده بدر|بهدر', (now) => monthNamed(now, 1, dayOf(1, 13))],
  ['روز? سیزده به در', (now) => monthNamed(now, 1, dayOf(1, 13))],
  ['روز یلدا', (now) => monthNamed(now, 9, dayOf(9, 30))],
  ['این ترم', (now) => sinceMonth(now, [7, 11])],
  [`از ${first} مدرسه|مدارس|مدرسهها`, (now) => sinceMonth(now, [7])],
  [`از ${first}? سال تحصیلی`, (now) => sinceMonth(now, [7])],
  ['این? سال تحصیلی جاری?', (now) => sinceMonth(now, [7])],
  ['ماه|برج جاری', (now) => monthAt(now, 0, ['این ماه', 'This month', 'هذا الشهر'])],

  ['از اول? تا حالا|الان|امروز|کنون', (now) => ever(now)],
  [`از ${first} این? دفتر|دفترمون|حساب|حسابا`, (now) => ever(now)],
  ['تا حالا|الان|کنون|حال', (now) => ever(now)],
  ['از وقتی|روزی که? ثبت|یادداشت میکنیم|میکنم|کردیم|کردم', (now) => ever(now)],
  ['از وقتی|روزی که? مینویسیم|مینویسم|نوشتیم|نوشتم', (now) => ever(now)],
  ['تا به حال|حالا|الان|امروز', (now) => ever(now)],
  ['تابحال|تاحالا|تاکنون|تاالان', (now) => ever(now)],
  ['so far', (now) => ever(now)],
  ['until|till now', (now) => ever(now)],
  ['all time', (now) => ever(now)],
  ['in total ever', (now) => ever(now)],
  ['حتى الآن', (now) => ever(now)],

  [`${yearWords} #`, (_, [number]) => wholeYear(yearFrom(number!))],
  ['کل|کلا|تمام|تو|توی|در #', (_, [number]) => (number! > 1390 ? wholeYear(yearFrom(number!)) : undefined)],
  ['# تا حالا|الان|امروز', (_, [number]) => (number! > 1390 ? wholeYear(yearFrom(number!)) : undefined)],
  ['پارسال|پارسالم|پارسالمون', (now) => yearAt(now, -1, ['پارسال', 'Last year', 'العام الماضي'])],
  ['پیرارسال', (now) => yearAt(now, -2)],
  ['سال پیش|قبل|قبلی|گذشته', (now) => yearAt(now, -1, ['پارسال', 'Last year', 'العام الماضي'])],
  ['last year', (now) => yearAt(now, -1, ['پارسال', 'Last year', 'العام الماضي'])],
  ['عام|سنة الماضي|الماضية', (now) => yearAt(now, -1, ['پارسال', 'Last year', 'العام الماضي'])],
  [`سال ${after}`, (now) => yearAt(now, 1, ['سال آینده', 'Next year', 'العام القادم'])],
  ['next year', (now) => yearAt(now, 1, ['سال آینده', 'Next year', 'العام القادم'])],
  ['عام|سنة القادم|القادمة|الجاية', (now) => yearAt(now, 1, ['سال آینده', 'Next year', 'العام القادم'])],
  ['من|منذ أول|بداية السنة|العام', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  [`از ${first} این? سال|امسال`, (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  ['امسال|امسالم|امسالمون|امسالمان', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  ['این|this|هذا|هذه سال|year|عام|سنة', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  ['از عید|نوروز تا حالا|الان|امروز', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  ['از عید|نوروز', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  ['شب عید', nowruz(0)],
  ['بعد از? عید|نوروز|تعطیلات', afterNowruz],
  ['قبل از? عید|نوروز', (now) => monthNamed(now, 12, wholeMonth(12))],
  ['عید|نوروز امسال', nowruz(0)],
  ['امسال برای|واسه|برا? عید|نوروز نوروز?', nowruz(0)],
  ['عید|نوروز پارسال', nowruz(-1)],
  [`عید|نوروز ${before}`, nowruz(0)],
  ['پارسال برای|واسه|برا? عید|نوروز نوروز?', nowruz(-1)],
  [`سال ${before} برای|واسه|برا? عید|نوروز نوروز?`, nowruz(-1)],
  ['ایام|تعطیلات عید|نوروز پارسال', (now) => partOf(1, 1, 13)(toJalali(now).year - 1)],
  ['ایام|تعطیلات عید|نوروز امسال?', (now) => partOf(1, 1, 13)(toJalali(now).year)],
  ['تو|توی|در عید|نوروز پارسال', nowruz(-1)],
  ['تو|توی|در عید|نوروز امسال?', nowruz(0)],
  [
    'until|till|til|by|حتى nowruz|نوروز|عيد',
    (now) => rest(now, yearAt(now, 1).from, ['تا عید', 'Until Nowruz', 'حتى النوروز']),
  ],
  ['تا عید|نوروز', (now) => rest(now, yearAt(now, 1).from, ['تا عید', 'Until Nowruz', 'حتى النوروز'])],
  [`از ${first}? بهار`, sinceSeason(1)],
  [`از ${first}? تابستان|تابستون`, sinceSeason(4)],
  [`از ${first}? پاییز`, sinceSeason(7)],
  [`از ${first}? زمستان|زمستون`, sinceSeason(10)],
  ['بهار سال? #', seasonIn(1)],
  ['تابستان|تابستون سال? #', seasonIn(4)],
  ['پاییز سال? #', seasonIn(7)],
  ['زمستان|زمستون سال? #', seasonIn(10)],
  ['بهار|ربيع|spring گذشته|پیش|قبل|الماضي', seasonPast(1)],
  ['تابستان|تابستون|صيف|summer گذشته|پیش|قبل|الماضي', seasonPast(4)],
  ['پاییز|خريف|autumn گذشته|پیش|قبل|الماضي', seasonPast(7)],
  ['زمستان|زمستون|شتاء|winter گذشته|پیش|قبل|الماضي', seasonPast(10)],
  ['last spring', seasonPast(1)],
  ['last summer', seasonPast(4)],
  ['last autumn|fall', seasonPast(7)],
  ['last winter', seasonPast(10)],
  ['پارسال این موقع|موقعا|وقت', (now) => monthAt(now, -12)],
  ['این موقع|وقت پارسال', (now) => monthAt(now, -12)],
  ['این فصل', (now) => season(toJalali(now).month - ((toJalali(now).month - 1) % 3))(now)],

  ['شهر|in|during? @gregorian', (now, [month]) => ofGregorian(now, month!)],
  ['in|during|since may', (now) => ofGregorian(now, 4)],
  ['شهر آب', (now) => ofGregorian(now, 7)],
  ['كانون الأول|أول', (now) => ofGregorian(now, 11)],
  ['كانون الثاني|ثاني', (now) => ofGregorian(now, 0)],
  ['تشرين الأول|أول', (now) => ofGregorian(now, 9)],
  ['تشرين الثاني|ثاني', (now) => ofGregorian(now, 10)],
  ['since|منذ|من nowruz|نوروز|عيد', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  ['عطلة|إجازة nowruz|نوروز', (now) => monthNamed(now, 1, partOf(1, 1, 13))],
  ['in|over|during? the? nowruz holidays|holiday', (now) => monthNamed(now, 1, partOf(1, 1, 13))],
  ['عطلة|أيام? nowruz|نوروز', nowruz(0)],
  ['في|ب عيد|نوروز', nowruz(0)],
  ['قبل|before عيد|نوروز|nowruz', (now) => monthNamed(now, 12, wholeMonth(12))],
  ['at|over|for|during? nowruz this|هذه|هذا? year|سنة|عام?', nowruz(0)],
  ['nowruz last year', nowruz(-1)],
  ['نوروز|عيد الماضي', nowruz(0)],
  ['نوروز|عيد هذه|هذا سنة|عام', nowruz(0)],
  ['نوروز|عيد سنة|عام الماضي|الماضية', nowruz(-1)],
  ['at? the? end of the|this? month', (now) => dayAt(startOfDay(monthAt(now, 0).to, -1))],
  ['نهاية|آخر هذا? الشهر', (now) => dayAt(startOfDay(monthAt(now, 0).to, -1))],
  ['عطلة نهاية|آخر? الأسبوع?', (now) => lastWeekend(now)],
  ['نهاية الأسبوع', (now) => lastWeekend(now)],
  ['at? the? start|beginning of the|this? year', (now) => dayAt(yearAt(now, 0).from)],
  ['بداية|أول السنة|العام', (now) => dayAt(yearAt(now, 0).from)],
  ['منذ|من? بداية|أول الأسبوع', (now) => weekAt(now, 0, ['این هفته', 'This week', 'هذا الأسبوع'])],
  ['since|from the? start|beginning of the|this? year', (now) => yearAt(now, 0, ['امسال', 'This year', 'هذا العام'])],
  [
    'since|from? the? start|beginning of the|this? month',
    (now) => monthAt(now, 0, ['این ماه', 'This month', 'هذا الشهر']),
  ],
  ['منذ|من بداية|أول السنة|العام الدراسي|الدراسية', (now) => sinceSeason(7)(now)],
  ['since|from? the? start|beginning of the? school year', (now) => sinceSeason(7)(now)],
  ['this|same time last month', (now) => monthAt(now, -1, ['ماه گذشته', 'Last month', 'الشهر الماضي'])],
  [`${dayWords} # ${lately}`, (now, [count]) => lastDays(now, count!)],
  [`${weekWords} # ${lately}`, (now, [count]) => lastWeeks(now, count!)],
  [`${monthWords} # ${lately}`, (now, [count]) => lastMonths(now, count!)],
  ['#. من شهر? @month', (now, [number, month]) => monthNamed(now, month! + 1, dayOf(month! + 1, number!))],
  ['أول أسبوع من|في? @month', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 1, 7))],
  ['the? first week of|in @month', (now, [month]) => monthNamed(now, month! + 1, partOf(month! + 1, 1, 7))],
  [
    'في|ب|شهر|ماه|in|during|last? رمضان|رمضون|ramadan ماضي|گذشته|پارسال?',
    (now) => ({ kind: 'span', ...lastRamadan(now) }),
  ],
  ['over|at|during? christmas week?', (now) => christmas(now)],
  ['شهر? @month الماضي', (now, [month]) => monthNamed(now, month! + 1, wholeMonth(month! + 1))],
  ['last @month', (now, [month]) => monthNamed(now, month! + 1, wholeMonth(month! + 1))],
  ['شهر هذا', (now) => monthAt(now, 0, ['این ماه', 'This month', 'هذا الشهر'])],
  ['أسبوع هذا', (now) => weekAt(now, 0, ['این هفته', 'This week', 'هذا الأسبوع'])],
  ['شهر اللي|الي فات|راح|ماضي', (now) => monthAt(now, -1, ['ماه گذشته', 'Last month', 'الشهر الماضي'])],
  ['أسبوع اللي|الي فات|راح|ماضي', (now) => weekAt(now, -1, ['هفته‌ی گذشته', 'Last week', 'الأسبوع الماضي'])],
  ['سنة اللي|الي فات|فاتت|راحت|ماضي', (now) => yearAt(now, -1, ['پارسال', 'Last year', 'العام الماضي'])],
  ['before|by|قبل spring|ربيع', untilSeason(1, ['تا بهار', 'Until spring', 'حتى الربيع'])],
  ['before|by|قبل summer|صيف', untilSeason(4, ['تا تابستان', 'Until summer', 'حتى الصيف'])],
  ['before|by|قبل autumn|fall|خريف', untilSeason(7, ['تا پاییز', 'Until autumn', 'حتى الخريف'])],
  ['before|by|قبل winter|شتاء', untilSeason(10, ['تا زمستان', 'Until winter', 'حتى الشتاء'])],
  ['since|from|منذ|من the? start|beginning|بداية|أول of? the? spring|ربيع', (now) => sinceMonth(now, [1])],
  ['since|from|منذ|من the? start|beginning|بداية|أول of? the? summer|صيف', (now) => sinceMonth(now, [4])],
  ['since|from|منذ|من the? start|beginning|بداية|أول of? the? autumn|fall|خريف', (now) => sinceMonth(now, [7])],
  ['since|from|منذ|من the? start|beginning|بداية|أول of? the? winter|شتاء', (now) => sinceMonth(now, [10])],
  ['over|during the spring', season(1)],
  ['over|during the summer', season(4)],
  ['over|during the autumn|fall', season(7)],
  ['over|during the winter', season(10)],
  ['بهار|spring|ربيع', season(1)],
  ['تابستان|تابستون|summer|صيف', season(4)],
  ['پاییز|autumn|fall|خريف', season(7)],
  ['زمستان|زمستون|winter|شتاء', season(10)],
];

function untilSeason(month: number, name: TextTriple) {
  return (now: Date): Span => {
    const present = toJalali(now);
    return rest(now, jalaliToDate(present.month >= month ? present.year + 1 : present.year, month), name);
  };
}
function christmas(now: Date): Span {
  const { from, to } = gregorianMonth(now, 11);
  return span(startOfDay(from, 24), to, ['هفته‌ی کریسمس', 'Christmas week', 'أسبوع الميلاد']);
}
function ofGregorian(now: Date, month: number): Span {
  return {
    kind: 'month',
    ...gregorianMonth(now, month),
    // "By June" is the one to come.
    ahead: { kind: 'month', ...gregorianMonth(now, month, 1) },
  };
}
const weekendBefore = (now: Date): Span => {
  const from = startOfDay(weekStart(now), -2);
  return span(from, weekStart(now), ['آخر هفته‌ی گذشته', 'Last weekend', 'نهاية الأسبوع الماضي']);
};
/** Thursday and Friday, the last that have begun. */
function lastWeekend(now: Date): Span {
  const own = weekdayAt(now, 5);
  return span(own.from, startOfDay(own.from, 2), ['آخر هفته', 'The weekend', 'نهاية الأسبوع']);
}
const ever = (now: Date): Span => span(new Date(0), startOfDay(now, 1), ['تا امروز', 'So far', 'حتى اليوم']);
const yearFrom = (year: number): number | undefined =>
  full(year) > 1300 && full(year) < 1500 ? full(year) : undefined;
/** "۵ دی ۷۰۰ تومن": what is no year belongs to the next words. */
const ofYear = (said: number, at: (year?: number) => Span | undefined) =>
  said > 0 && yearFrom(said) === undefined ? undefined : at(yearFrom(said));
const rest = (now: Date, to: Date, name: TextTriple): Span => span(startOfDay(now), to, name);
const lastDays = (now: Date, count: number) =>
  span(startOfDay(now, 1 - count), startOfDay(now, 1), counted(count, names.days));
const lastWeeks = (now: Date, count: number) =>
  span(startOfDay(now, 1 - 7 * count), startOfDay(now, 1), counted(count, names.weeks));
const lastMonths = (now: Date, count: number) =>
  span(
    startOfDay(addJalaliMonths(now, -count), 1),
    startOfDay(now, 1),
    count > 12 && count % 12 === 0 ? counted(count / 12, names.years) : counted(count, names.months),
  );
const nextDays = (now: Date, days: number, count: number, name: TextTriple) =>
  span(startOfDay(now), startOfDay(now, days + 1), comingCount(count, name));

const compiled: readonly (readonly [Pattern, Row[1]])[] = rows.map(([pattern, make]) => [
  patternOf(pattern, lists),
  make,
]);
/** Whatever may stand in a time. */
const ofTimes = new Set(
  compiled.flatMap(([pattern]) =>
    pattern.flatMap((part) =>
      part.kind === 'words' ? [...part.words] : part.kind === 'list' ? part.list.flatMap((own) => [...own]) : [],
    ),
  ),
);
export const isOfTime = (word: string): boolean => ofTimes.has(word) || ofTimes.has(word.replace(/^ال/, ''));
const ordinalDay = patternOf('#.');
const isoDate = /^(1[34]\d\d)[/-](\d{1,2})[/-](\d{1,2})$/;

const ofNumbers = /^(?:کارت|شماره|کد|پلاک|مبلغ|قیمت)/;
/** "خرج ماشین ۱۴۰۴": few things cost just that many thousands, and many cost ۱۴۰۰. */
function bareYearAt(words: readonly Word[], at: number, now: Date): Span | undefined {
  const { word } = words[at]!;
  const year = /^14\d\d$/.test(word) ? Number(word) : 0;
  const isOther = ofNumbers.test(words[at - 1]?.word ?? '') || isCounted(words[at + 1]?.word ?? '');
  return year % 100 > 0 && year <= toJalali(now).year && !isOther ? wholeYear(year) : undefined;
}

/** Few of the hundreds of patterns begin with a given word; which ones is looked up once. */
const beginnings = new Map<string, typeof compiled>();
const mostBeginnings = 20_000;
function beginningWith(word: string): typeof compiled {
  const known = beginnings.get(word);
  if (known) return known;
  const found = compiled.filter(([pattern]) => mayBegin(pattern, word));
  if (beginnings.size >= mostBeginnings) beginnings.clear();
  beginnings.set(word, found);
  return found;
}

/** Amounts and card numbers stand beside times, too, and no calendar has their days. */
const isOfCalendar = (number: number) => Number.isInteger(number) && number < 1500;

const persianMonth = /^(?:فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|[آا]بان|[آا]ذر|دی|بهمن|اسفند)$/;
/** "۲۰ دی یه چک دارم", "۲۰ دی ۶ و نیم بدم": a year is not said so, but for "دی ۰۴". */
const isOfNext = (words: readonly Word[], last: number) =>
  /^(?:[1-9]\d?|یه|یک|دو|سه|چهار|پنج|شش|هفت|هشت|نه|ده)$/.test(words[last]!.word) &&
  persianMonth.test(words[last - 1]?.word ?? '') &&
  numberAt(words, last - 2) !== undefined;

function spanAt(words: readonly Word[], at: number, now: Date, isFree: (index: number) => boolean) {
  const [, year, month, number] = isoDate.exec(words[at]!.word) ?? [];
  if (year) {
    const found = dayOf(Number(month), Number(number))(Number(year));
    return found && { found, length: 1 };
  }
  let best: { readonly found: Span; readonly length: number } | undefined;
  for (const [pattern, make] of beginningWith(words[at]!.word)) {
    const match = matchAt(pattern, words, at, isFree);
    if (!match || match.length <= (best?.length ?? 0) || !match.captured.every(isOfCalendar)) continue;
    if (isOfNext(words, at + match.length - 1)) continue;
    const found = make(now, match.captured);
    if (found) best = { found, length: match.length };
  }
  if (best) return best;
  // "بیستم چقدر خرج کردم".
  const match = matchAt(ordinalDay, words, at, isFree);
  const found = match && match.captured[0]! > 3 ? dayOfMonth(now, match.captured[0]!) : undefined;
  if (found) return { found, length: match!.length };
  const bareYear = isFree(at) ? bareYearAt(words, at, now) : undefined;
  return bareYear && { found: bareYear, length: 1 };
}

const seasons: readonly TextTriple[] = [
  ['بهار', 'Spring', 'الربيع'],
  ['تابستان', 'Summer', 'الصيف'],
  ['پاییز', 'Autumn', 'الخريف'],
  ['زمستان', 'Winter', 'الشتاء'],
];
/** Undefined where the stretch is no whole season. */
function seasonOf({ from, to }: Span, now: number): TextTriple | undefined {
  const { year, month, day } = toJalali(from);
  const end = jalaliMonthStart(addMonths({ year, month }, 3));
  if (day > 1 || month % 3 !== 1 || +end !== +to) return;
  const of = year === toJalali(now).year ? '' : ` ${year}`;
  const [fa, en, ar] = seasons[(month - 1) / 3]!;
  return [fa + of, en + of, ar + of];
}

function nameOf(found: Span, now: number, language: AppLanguage): string {
  const { kind, from, to } = found;
  const t = textsIn[language];
  const name = found.name ?? (kind === 'span' ? seasonOf(found, now) : undefined);
  if (name) return t(...name);
  if (kind === 'month') return formatJalaliMonthYear(yearMonthOf(from), language);
  if (kind === 'year') return t(`سال ${toJalali(from).year}`, `${toJalali(from).year}`, `سنة ${toJalali(from).year}`);
  const first = formatJalaliDateShort(from, now, language);
  if (kind === 'day') return first;
  const last = formatJalaliDateShort(startOfDay(to, -1), now, language);
  return t(`${first} تا ${last}`, `${first} to ${last}`, `${first} إلى ${last}`);
}

/** Named as one would say it. */
export const stretchOf = (from: Date, to: Date, now: number, language: AppLanguage): Period =>
  periodOf(span(from, to), now, language);

const periodOf = (found: Span, now: number, language: AppLanguage): Period => {
  const { ahead, name: _, ...own } = found;
  return { ...own, name: nameOf(found, now, language), ...(ahead && { ahead: periodOf(ahead, now, language) }) };
};

const units = {
  روز: 'day',
  هفته: 'week',
  ماه: 'month',
  سال: 'year',
  day: 'day',
  week: 'week',
  month: 'month',
  [spelled('يوم')]: 'day',
  [spelled('أسبوع')]: 'week',
  [spelled('شهر')]: 'month',
  [spelled('سنة')]: 'year',
} as const;
/** "The month before that" goes on from the time of which one spoke last. */
export interface Beside {
  readonly unit: (typeof units)[keyof typeof units];
  readonly steps: number;
}
const anyUnit = 'روز|هفته|ماه|سال|day|week|month|يوم|أسبوع|شهر|سنة';
const besides: readonly (readonly [steps: number, pattern: Pattern])[] = [
  [-1, patternOf(`the? ${anyUnit} الذي|التي|اللي? قبلش|قبلترش|قبله|قبلها|before that?`)],
  [1, patternOf(`the? ${anyUnit} الذي|التي|اللي? بعدش|بعدترش|بعده|بعدها|after that`)],
  [0, patternOf(`همان|همون|اون|آن|that|نفس same? ${anyUnit}`)],
];

/** The same stretch before another or behind it, or the one in which that lies. */
export function periodBeside(
  { from }: Pick<Period, 'from'>,
  { unit, steps }: Beside,
  now: number,
  language: AppLanguage,
): Period {
  const of = {
    day,
    week: (ahead: number) => (at: Date) => weekAt(at, ahead),
    month: (ahead: number) => (at: Date) => monthAt(at, ahead),
    year: (ahead: number) => (at: Date) => yearAt(at, ahead),
  };
  return periodOf(of[unit](steps)(from), now, language);
}

/** "کلاه زمستونی" tells no time. */
const ofSeason = wordSet('زمستونی زمستانی تابستونی تابستانی پاییزی پاییزه بهاری بهاره عیدی');
const seasonWords = new Set(['winter', 'summer', 'spring', 'autumn', 'fall']);
const beforeSeason = new Set([
  'من',
  'منذ',
  'بداية',
  'أول',
  'before',
  'by',
  'in',
  'last',
  'this',
  'the',
  'since',
  'during',
  'of',
  'and',
  'than',
]);
const untilWords = new Set(['تا', 'الی', 'ل', 'to', 'until', 'till', 'حتی', 'لحد', 'و', 'and']);
/** "حقوق من امروز": in Persian that is I, in Arabic since. */
const behindMe = /^(?:ام(?:روز|شب|سال)|دی(?:روز|شب)|پری(?:روز|شب)|پارسال|این|ماه|هفته)$/;
const ofMine = /^(?:در(?:او|آ|ا)?مد|حقوق|خرج|هزینه|پاداش|عیدی)$/;
const isEndOf = ([until, end]: readonly Word[]): boolean =>
  untilWords.has(until?.word ?? '') && /^(?:[آا]خر|پایان)$/.test(end?.word ?? '');
const sinceWords = new Set(['از', 'since', 'from', 'من', 'منذ', 'بین', 'between']);
const nowWords = new Set(['حالا', 'الان', 'اکنون', 'now', 'اینجا', 'کنون', 'الن', 'امروز', 'today']);
/** "More than last month" is no beginning. */
const comparing = new Set([
  'زادت',
  'زاد',
  'ارتفعت',
  'ارتفع',
  'بیشتر',
  'کمتر',
  'زیادتر',
  'گرونتر',
  'گرانتر',
  'ارزونتر',
  'ارزانتر',
  'جلوتر',
  'جلو',
  'بالاتر',
  'پایینتر',
  'more',
  'less',
  'اکثر',
  'اقل',
  'اغلی',
  'اعلی',
  'ارخص',
  'dearer',
  'cheaper',
  'higher',
  'lower',
]);
const changed =
  /(?:^| )(?:بالا|پایین|زیاد|کم) (?:رفت|اومد|امد|شد)ه?(?: |$)|(?:^| )(?:رفت|اومد)ه? (?:بالا|پایین)(?: |$)|(?:^| )(?:رشد|افزایش|کاهش) /;
const isBefore = ({ word }: Word): boolean => /^(?:پارسال|پیش|قبل|قبلی|گذشته)$/.test(word);
/** "قبض‌ها از پارسال چقدر بالا رفته"; "اجاره از مهر زیاد شده" tells when it rose. */
const hasChanged = (words: readonly Word[]): boolean => changed.test(words.map(({ word }) => word).join(' '));
const ofTwo = new Set(['کدوم', 'کدام', 'کدومش', 'فرق', 'تفاوت', 'مقایسه', 'which', 'difference', 'فرقی', 'الفرق']);
const isOfTwo = ({ word }: Word) => ofTwo.has(word);
const betweenWords = new Set(['بین', 'between']);

/** So near a day has to be for "قبل از" it to mean from now on. */
const soon = 60 * dayMs;
const ofSteps = /^(?:روز|روزی|هفته|ماه|سال|شب|ساعت|days?|weeks?|months?|years?|یوم|ایام|اسبوع)$/;
/** "قبل از ۲۰ دی" looks ahead to the days until then, "دو روز قبل از ۲۰ دی" to one of them: where it begins, else undefined. */
function beforeThat(words: readonly Word[], at: number): number | undefined {
  const isLong = words[at - 1]?.word === 'از';
  const start = isLong ? at - 2 : at - 1;
  const before = isLong ? /^(?:قبل|پیش)$/ : /^(?:قبل|before)$/;
  const isBefore = before.test(words[start]?.word ?? '') && !ofSteps.test(words[start - 1]?.word ?? '');
  return isBefore ? start : undefined;
}

function besideAt(
  words: readonly Word[],
  at: number,
): { readonly beside: Beside; readonly length: number } | undefined {
  for (const [steps, pattern] of besides) {
    const length = matchAt(pattern, words, at, () => true)?.length;
    // "The day before yesterday" goes on with nothing.
    if (!length || ['yesterday', 'که'].includes(words[at + length]?.word ?? '')) continue;
    const [unit] = words
      .slice(at, at + length)
      .flatMap(({ word }) => memberOf<Beside['unit']>(units, withoutArticle(word)) ?? []);
    if (unit) return { beside: { unit, steps }, length };
  }
}

interface Found {
  readonly found: Span;
  readonly from: number;
  readonly to: number;
}
const mostOfYear = 200;
/** "زمستان سال گذشته", "پارسال ده روز اول دی": a part of a year beside its year. */
function inItsYear(one: Found, other: Found | undefined): Found | undefined {
  const [year, part] = other?.found.kind === 'year' ? [other, one] : [one, other];
  if (!part || one.to !== other!.from || year.found.kind !== 'year') return;
  const { from, to, kind } = part.found;
  const isPart = +from > 0 && dayNumber(to) - dayNumber(from) < mostOfYear;
  if (!isPart) return;
  const years = toJalali(year.found.from).year - toJalali(startOfDay(to, -1)).year;
  const [first, last] = [from, to].map((at) => startOfDay(addJalaliMonths(at, 12 * years)));
  return { found: { kind, from: first!, to: last! }, from: one.from, to: other!.to };
}

const sameStretch = patternOf('تا? همین|این موقع|موقعا|وقت|وقتا|روز|روزا|جا|لحظه|زمان');
const thisYear = new Set(['امسال', 'امسالو', 'امسالم']);
/** "پارسال تا همین موقع": as much of it as has gone by of the running one. "پارسال همین موقع" is that month, unless it is held against this year. */
function upToSameDay(one: Found, words: readonly Word[], now: Date, language: AppLanguage): Found | undefined {
  const { kind, from, to } = one.found;
  const length = matchAt(sameStretch, words, one.to, () => true)?.length;
  if (!length || +to > +now || (kind !== 'month' && kind !== 'year')) return;
  const [then, present] = [toJalali(from), toJalali(now)];
  const years = then.year - present.year;
  const isMonth = kind === 'year' && words[one.to]!.word !== 'تا' && !words.some(({ word }) => thisYear.has(word));
  if (isMonth) return { found: monthAt(now, 12 * years), from: one.from, to: one.to + length };
  const end = startOfDay(addJalaliMonths(now, 12 * years + (kind === 'month' ? then.month - present.month : 0)), 1);
  const [own, day] = [nameOf(one.found, +now, language), formatJalaliDateShort(startOfDay(end, -1), now, language)];
  const name: TextTriple = [`${own} تا ${day}`, `${own} up to ${day}`, `${own} حتى ${day}`];
  return { found: span(from, end, name), from: one.from, to: one.to + length };
}

/** "در روز پنجم دی", "ماه‌های تابستان": what kind of time it is belongs to it. */
const leading: Readonly<Record<string, ReadonlySet<string>>> = {
  day: wordSet('روز تاریخ مورخ مورخه'),
  span: wordSet('ماههای ماهای فصل ایام روزهای روزای عید'),
};

/** All times of a sentence, those that belong together as one. */
export function timesIn(words: readonly Word[], now: number, language: AppLanguage): readonly SpokenTime[] {
  const today = new Date(now);
  const single: Found[] = [];
  for (let at = 0; at < words.length; ) {
    const relative = besideAt(words, at);
    if (relative) {
      const { beside, length } = relative;
      const said = { from: at, to: at + length };
      // "ماه پیش بیشتر خرج کردیم یا ماه قبلش": that one goes on from the time before it.
      const [first] = timesIn(words.slice(0, at), now, language);
      if (first) return [first, { ...said, period: periodBeside(first.period, beside, now, language) }];
      return [{ ...said, period: periodBeside({ from: today }, beside, now, language), beside }];
    }
    // "How many more months" names none, and neither does "أي شهر".
    // "۱۴۰۴ چند ۱۴۰۵ چند" names two.
    const isAsked = ['چند', 'چن', 'many', 'ای'].includes(words[at - 1]?.word ?? '');
    const isCountless = isAsked && !/^14\d\d$/.test(words[at]!.word);
    // "۵ دی ۵۰ تومن" names no year.
    const isNoMoney = (index: number) =>
      index < words.length &&
      !ofSeason.has(words[index]!.word) &&
      // "20k a month" is no month, "in a month" is one.
      (words[index - 1]?.word !== 'a' || words[index - 2]?.word === 'in') &&
      // "Winter tyres" tell no time, "in winter" does.
      !(seasonWords.has(words[index]!.word) && !beforeSeason.has(words[index - 1]?.word ?? '')) &&
      !isMoneyWord(words[index + (numberAt(words, index, () => true)?.length ?? words.length)]?.word ?? '');
    // "از مهر تا آخر آذر" began in Mehr, "تا آخر آذر" begins now.
    const isEnd =
      single.at(-1)?.to === at && +single.at(-1)!.found.from < +startOfDay(today) && isEndOf(words.slice(at, at + 2));
    // "تابستون از بهار بیشتر خرج کردیم": held against it, and not since then.
    const isThan =
      (single.length > 0 || words[at + 2]?.word !== 'تا') &&
      words[at]!.word === 'از' &&
      /^(?:بهار|تابست|پاییز|زمست)/.test(words[at + 1]?.word ?? '') &&
      words.some(({ word }) => isAmong(word, comparing));
    const next = isCountless || isEnd || isThan ? undefined : spanAt(words, at, today, isNoMoney);
    const isLed = next && leading[next.found.kind]?.has(words[at - 1]?.word ?? '');
    const own = next && { found: next.found, from: isLed ? at - 1 : at, to: at + next.length };
    const before = single.at(-1);
    const whole = own && before && inItsYear(before, own);
    if (whole) single.pop();
    const said = whole ?? own;
    const found = said && (upToSameDay(said, words, today, language) ?? said);
    if (found) single.push(found);
    at = found?.to ?? at + 1;
  }
  const made: SpokenTime[] = [];
  for (let index = 0; index < single.length; index++) {
    const one = single[index]!;
    const other = single[index + 1];
    const wordBefore = words[one.from - 1]?.word ?? '';
    const link = words[one.to]?.word ?? '';
    const isCompared =
      words.some(({ word }) => isAmong(word, comparing)) ||
      (hasChanged(words) && words.slice(one.from, one.to).some(isBefore));
    // "Bills from last month" are those of that month.
    const isOf = wordBefore === 'from' && words[one.from]!.word === 'last';
    const isMe =
      wordBefore === 'من' && (behindMe.test(words[one.from]!.word) || ofMine.test(words[one.from - 2]?.word ?? ''));
    const isSince = sinceWords.has(wordBefore) && !isCompared && !isOf && !isMe;
    const next = one.found.ahead ?? (+one.found.from > now ? one.found : undefined);
    const start = next && +next.from > now && +next.from - now < soon ? beforeThat(words, one.from) : undefined;
    if (next && start !== undefined) {
      const day = nameOf(next, now, language);
      const name = textsIn[language](`پیش از ${day}`, `Before ${day}`, `قبل ${day}`);
      made.push({ period: { kind: 'span', from: startOfDay(now), to: next.from, name }, from: start, to: one.to });
      continue;
    }
    // "از آبان تا حالا": the second one holds the first.
    if (other && other.from === one.to && +other.found.from === 0) {
      const first = nameOf(one.found, now, language);
      const name = textsIn[language](`از ${first} تا امروز`, `Since ${first}`, `منذ ${first}`);
      // "This week so far" is this week.
      const isRunning = +one.found.to > now;
      const period: Period = isRunning
        ? periodOf(one.found, now, language)
        : { kind: 'span', from: one.found.from, to: startOfDay(now, 1), name };
      made.push({ period, from: isSince ? one.from - 1 : one.from, to: other.to });
      index++;
      continue;
    }
    const isOpen = wordBefore !== '' && betweenWords.has(wordBefore);
    // "بین آبان و آذر کدوم بیشتر بود" is about two months.
    const isAnd = ['و', 'and'].includes(link);
    const isLinked = untilWords.has(link) && (isAnd ? isOpen && !isCompared && !words.some(isOfTwo) : true);
    const from = isSince ? one.from - 1 : one.from;
    if (isLinked && other && other.from === one.to + 1 && +one.found.from < +other.found.to) {
      const isRunning = +one.found.to > now && +other.found.to === +startOfDay(today, 1);
      if (isRunning) {
        made.push({ period: periodOf(one.found, now, language), from, to: other.to });
        index++;
        continue;
      }
      const found = span(one.found.from, other.found.to);
      const [first, last] = [one, other].map((each) => nameOf(each.found, now, language));
      const name = textsIn[language](`${first} تا ${last}`, `${first} to ${last}`, `${first} إلى ${last}`);
      made.push({ period: { ...periodOf(found, now, language), name }, from, to: other.to });
      index++;
      continue;
    }
    const isUntilNow = isLinked && nowWords.has(words[one.to + 1]?.word ?? '');
    if (
      +one.found.from <= now &&
      (isUntilNow || (isSince && !isOpen && (one.found.kind !== 'span' || wordBefore === 'since')))
    ) {
      const first = nameOf(one.found, now, language);
      const name = textsIn[language](`از ${first} تا امروز`, `Since ${first.toLowerCase()}`, `منذ ${first}`);
      const period: Period = { kind: 'span', from: one.found.from, to: startOfDay(now, 1), name };
      made.push({ period, from, to: isUntilNow ? one.to + 2 : one.to });
      continue;
    }
    // "By Thursday" looks ahead.
    const until = one.found.ahead ?? (+one.found.from > now ? one.found : undefined);
    if (until && ['تا', 'until', 'till', 'by', 'حتی'].includes(wordBefore)) {
      const last = nameOf(until, now, language);
      const name = textsIn[language](`تا ${last}`, `Until ${last}`, `حتى ${last}`);
      made.push({
        period: { kind: 'span', from: startOfDay(now), to: until.to, name },
        from: one.from - 1,
        to: one.to,
      });
      continue;
    }
    made.push({ period: periodOf(one.found, now, language), from: one.from, to: one.to });
  }
  // "از امروز تا آخر ماه" begins now, as "تا آخر ماه" does.
  const [start, end] = made;
  const isFromToday =
    made.length === 2 &&
    start!.to === end!.from &&
    [start, end].every((time) => +time!.period.from === +startOfDay(today)) &&
    +start!.period.to === +startOfDay(today, 1) &&
    +end!.period.to > +start!.period.to;
  if (isFromToday) return [{ ...end!, from: start!.from }];
  // "This year so far" is this year.
  const [first, second] = alikeIn(made, now, language, words);
  const isEver = ({ period }: SpokenTime) => +period.from === 0;
  if (made.length === 2 && isEver(first!) !== isEver(second!)) {
    const [own, other] = isEver(first!) ? [second!, first!] : [first!, second!];
    if (+own.period.to > now) return [own, { ...other, period: own.period }];
  }
  // "امسال برای دکتر تا امروز چقدر دادیم"
  const isUpToToday = ({ period, from }: SpokenTime) =>
    words[from - 1]?.word === 'تا' && period.kind === 'day' && +period.from === +startOfDay(today);
  if (made.length === 2 && isUpToToday(second!) && +first!.period.from <= now && +first!.period.to > now)
    return [first!, { ...second!, period: first!.period }];
  // "تا امروز برای بیمه چقدر دادیم" is all that was paid so far.
  const isOfSum = words.some(({ word }) => /^(?:چقدر?|چند|چه)$/.test(word));
  if (made.length === 1 && isUpToToday(first!) && isOfSum)
    return [{ ...first!, period: periodOf(ever(today), now, language), from: first!.from - 1 }];
  return alikeIn(made, now, language, words);
}

const isNowruz = ({ from, to }: Period) =>
  toJalali(from).month === 12 && toJalali(to).month === 1 && toJalali(to).day === 14;
const isSeason = ({ from, to }: Period) =>
  toJalali(from).month % 3 === 1 && +startOfDay(addJalaliMonths(from, 3)) === +to;
const inOtherYear = ({ kind, from, to }: Pick<Span, 'kind' | 'from' | 'to'>, years: number): Span => {
  const [first, last] = [from, to].map((at) => startOfDay(addJalaliMonths(at, 12 * years)));
  return { kind, from: first!, to: last! };
};
/** After the gifts of one Nowruz, or what was paid in Azar, "and last year?" asks for those of the one before. */
export function samePart(earlier: Period, said: Period, now: number, language: AppLanguage): Period {
  if (said.kind !== 'year') return said;
  if (isNowruz(earlier)) return periodOf(nowruz(0)(said.from), now, language);
  const years = toJalali(said.from).year - toJalali(earlier.from).year;
  // "این ماه" is no part of the year that anybody named.
  const { kind, from, to } = earlier;
  const isNamed = (kind === 'month' && earlier.name === nameOf({ kind, from, to }, now, language)) || isSeason(earlier);
  return years !== 0 && isNamed ? periodOf(inOtherYear(earlier, years), now, language) : said;
}

/** "پاداش اسفند امیر سال گذشته" is about one time, and with any of these about two. */
const twoTimes = new Set(
  'با یا از به و نسبت چی چطور درصد سهم کل بعد قبل الان حالا and or than to from with'.split(' '),
);
/** "تابستون امسال با پارسال" is about both summers: a year beside a part of another one is the same part of it. */
function alikeIn(
  times: readonly SpokenTime[],
  now: number,
  language: AppLanguage,
  words: readonly Word[],
): readonly SpokenTime[] {
  const nowruzOf = times.find(({ period }) => isNowruz(period));
  const ofYear = times.find(({ period }) => period.kind === 'year');
  // "پارسال برای عید …" is about one time.
  if (times.length === 2 && nowruzOf && ofYear) {
    const period = periodOf(nowruz(0)(ofYear.period.from), now, language);
    // "عید امسال از پارسال بیشتر خرج کردیم؟" is about two.
    const isHeld =
      +period.from !== +nowruzOf.period.from && words.some((one) => isAmong(one.word, comparing) || isOfTwo(one));
    return times.map((time) => (isHeld && time === nowruzOf ? time : { ...time, period }));
  }
  const year = times.find(({ period }) => period.kind === 'year');
  const part = times.find(({ period }) => period.kind === 'month' || isSeason(period));
  if (times.length !== 2 || !year || !part) return times;
  const years = toJalali(year.period.from).year - toJalali(part.period.from).year;
  const isOneTime = +year.period.to <= now && !words.some(({ word }) => twoTimes.has(word) || isAmong(word, comparing));
  if (years === 0) return isOneTime ? times.map((time) => ({ ...time, period: part.period })) : times;
  const period = periodOf(inOtherYear(part.period, years), now, language);
  return times.map((time) => (time === year || isOneTime ? { ...time, period } : time));
}

export function lastWeek(now: number, language: AppLanguage): Period {
  return periodOf(weekAt(new Date(now), -1, ['هفته‌ی گذشته', 'Last week', 'الأسبوع الماضي']), now, language);
}

/** The month that runs, for whoever asks without naming a time. */
export const thisMonth = (now: number, language: AppLanguage): Period =>
  periodOf(monthAt(new Date(now), 0, ['این ماه', 'This month', 'هذا الشهر']), now, language);

export const isAhead = ({ from }: Period, now: number): boolean => +from > now;
