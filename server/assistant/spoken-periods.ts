// The days that a question is about: "این ماه", "last week", "۵ دی", "سه ماه گذشته".
import { startOfDay } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import {
  addJalaliMonths,
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthLength,
  jalaliMonthNames,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  yearMonthOf,
} from '#core/model/jalali.ts';
import type { AppLanguage, TextTriple } from '#core/model/language.ts';
import { textsIn } from '#core/model/language.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { plainWords } from './likeness.ts';

/**
 * Finds the time that a Persian, English or Arabic question names, and gives it as a stretch of
 * days with a start, an end and a name. spokenPeriod first tries two times joined into one span,
 * then a single one; both go through onePeriod, which cuts the matched words out so that what is
 * left can be searched again. Dates are worked out from the `now` that is handed in, with months
 * and years of the Jalali calendar. spokenDayAhead stands apart: it takes the text as typed and
 * looks for one day still to come.
 */
export interface Period {
  readonly kind: 'day' | 'week' | 'month' | 'year' | 'span';
  readonly from: Date;
  /** No longer in it. */
  readonly to: Date;
  /** As it stands in a sentence. */
  readonly name: string;
  /** The same day of the week ahead, for who only named that. */
  readonly next?: Date;
}

type Span = readonly [from: Date, to: Date];
type Row = readonly [said: string, kind: Period['kind'], span: (now: Date) => Span, name: TextTriple];

/**
 * The offset comes first and the moment later, so the rows below can hold day(-2) long before a
 * question is asked.
 */
const day =
  (ahead: number) =>
  (now: Date): Span => [startOfDay(now, ahead), startOfDay(now, ahead + 1)];
const week =
  (ahead: number) =>
  (now: Date): Span => {
    const start = startOfDay(weekStart(now), 7 * ahead);
    return [start, startOfDay(start, 7)];
  };
const month =
  (ahead: number) =>
  (now: Date): Span => {
    // The shift is made on year and month, not on a date: one back from month 1 is month 12 of the
    // year before.
    const own = addMonths(yearMonthOf(now), ahead);
    return [jalaliMonthStart(own), jalaliMonthStart(addMonths(own, 1))];
  };
const year =
  (ahead: number) =>
  (now: Date): Span => {
    const own = toJalali(now).year + ahead;
    return [jalaliToDate(own, 1), jalaliToDate(own + 1, 1)];
  };

const before = '(?:قبلی|قبل|پیش|گذشته|پیشین)';
const after = '(?:بعدی|بعد|اینده|دیگه)';

/**
 * The first row that matches wins, so a longer phrase has to stand above the one it contains: "day
 * before yesterday" above "yesterday", "پس فردا" above "فردا".
 */
const rows: readonly Row[] = [
  ['پریروز|day before yesterday|اول امس', 'day', day(-2), ['پریروز', 'The day before yesterday', 'أول أمس']],
  ['پریشب', 'day', day(-2), ['پریروز', 'The day before yesterday', 'أول أمس']],
  ['دیروز|دیشب|yesterday|last night|امس|البارحه', 'day', day(-1), ['دیروز', 'Yesterday', 'أمس']],
  ['امروز|امشب|امروزم|today|tonight|الیوم', 'day', day(0), ['امروز', 'Today', 'اليوم']],
  ['پس فردا|پسفردا', 'day', day(2), ['پس‌فردا', 'The day after tomorrow', 'بعد غد']],
  ['فردا|tomorrow|غدا', 'day', day(1), ['فردا', 'Tomorrow', 'غدًا']],
  [`هفته (?:ی )?${before}|last week|الاسبوع الماضی`, 'week', week(-1), ['هفته‌ی گذشته', 'Last week', 'الأسبوع الماضي']],
  [`هفته ${after}|next week|الاسبوع القادم`, 'week', week(1), ['هفته‌ی آینده', 'Next week', 'الأسبوع القادم']],
  ['این هفته|هفته جاری|this week|هذا الاسبوع', 'week', week(0), ['این هفته', 'This week', 'هذا الأسبوع']],
  [`ماه ${before}|last month|الشهر الماضی`, 'month', month(-1), ['ماه گذشته', 'Last month', 'الشهر الماضي']],
  [`ماه ${after}|next month|الشهر القادم`, 'month', month(1), ['ماه آینده', 'Next month', 'الشهر القادم']],
  [
    'از اول (?:این )?(?:ماه|برج)|این ماه|این برج|ماه جاری|this month s|this month|هذا الشهر',
    'month',
    month(0),
    ['این ماه', 'This month', 'هذا الشهر'],
  ],
  [
    `پارسال|سال ${before}|last year|العام الماضی|السنه الماضیه`,
    'year',
    year(-1),
    ['پارسال', 'Last year', 'العام الماضي'],
  ],
  [`سال ${after}|next year|العام القادم`, 'year', year(1), ['سال آینده', 'Next year', 'العام القادم']],
  [
    'از اول (?:امسال|سال)|امسال|این سال|سال جاری|this year|هذا العام|هذه السنه',
    'year',
    year(0),
    ['امسال', 'This year', 'هذا العام'],
  ],
];

/**
 * Counted back from today, with today in it: 3 days run from two days ago to the end of today, 2
 * weeks are 14 days. Months start on the day after the same date that many months ago.
 */
const spans: Readonly<Record<string, (count: number, now: Date) => Span>> = {
  day: (count, now) => [startOfDay(now, 1 - count), startOfDay(now, 1)],
  week: (count, now) => [startOfDay(now, 1 - 7 * count), startOfDay(now, 1)],
  month: (count, now) => [startOfDay(addJalaliMonths(now, -count), 1), startOfDay(now, 1)],
};
const units: readonly (readonly [said: string, unit: keyof typeof spans, names: TextTriple])[] = [
  ['روز|days?|ایام|یوم', 'day', ['روز', 'days', 'أيام']],
  ['هفته|weeks?|اسابیع|اسبوع', 'week', ['هفته', 'weeks', 'أسابيع']],
  ['ماه|months?|اشهر|شهر', 'month', ['ماه', 'months', 'أشهر']],
];
/**
 * The place in the list is the number, so "three" in the third line counts as 3. A line moved or
 * put in between shifts the ones after it.
 */
const counts = new Map(
  [
    'یک یه one',
    'دو two',
    'سه three ثلاثه',
    'چهار four',
    'پنج five',
    'شش شیش six',
    'هفت seven',
    'هشت',
    'نه',
    'ده ten',
  ].flatMap((words, index) => words.split(' ').map((word) => [word, index + 1] as const)),
);
/**
 * Brings one capture group of its own, from which the callers read the count. Digits go up to 999.
 */
const countWord = `(\\d{1,3}|${[...counts.keys()].join('|')})`;
const countOf = (word: string) => counts.get(word) ?? Number(word);

/**
 * Saturday has index 0. The arithmetic with the weekday in onePeriod rests on this order.
 */
const weekdays = [
  'شنبه|saturday|السبت',
  'یک ?شنبه|sunday|الاحد',
  'دو ?شنبه|monday|الاثنین',
  'سه ?شنبه|tuesday|الثلاثا',
  'چهار ?شنبه|wednesday|الاربعا',
  'پنج ?شنبه|thursday|الخمیس',
  'جمعه|friday',
];
/**
 * The names pass through plainWords to get the spelling of the words they are compared with. Just
 * the first word of a name is kept, and the Set drops one that languages share.
 */
const monthNames = jalaliMonthNames.fa.map((_, index) =>
  [...new Set((['fa', 'en', 'ar'] as const).map((language) => plainWords(jalaliMonthNames[language][index]!)[0]!))]
    .join('|')
    // In Arabic "for Dey" is "I have".
    .replace(/^دی/, '(?<!ل)دی'),
);

export interface SpokenPeriod {
  readonly period: Period | undefined;
  /** The words without it, one blank between two. */
  readonly rest: string;
  /** Nothing else is said about when. */
  readonly isOnly: boolean;
}

const joined = '(?:تا|الی|to|until|till|حتی)';
/**
 * Holds a capture group too, so in the pattern below the days are groups 1 and 3, the link is 2
 * and the month 4.
 */
const dayOfMonth = '(\\d{1,2})(?:م|ام)?';
/** "۵ تا ۱۰ دی" names the month once. */
const daysOfOneMonth = new RegExp(
  `(?<=^| )${dayOfMonth} (${joined}|و|and) ${dayOfMonth} (${monthNames.join('|')})(?= |$)`,
  'u',
);
const beginning = /(?:^| )(?:از|بین|from|between|من)$/u;
const untilNow = /^(?:حالا|الان|اینجا|امروز|now|today|الیوم)(?= |$)/u;

/** "از آبان تا حالا", "بین ۵ و ۱۰ دی". */
function fromOneToAnother(words: string, now: number, language: AppLanguage): SpokenPeriod | undefined {
  // Gives both days their month, so that each side can be read alone: "۵ تا ۱۰ دی" becomes "۵ دی
  // تا ۱۰ دی".
  const whole = words.replace(daysOfOneMonth, '$1 $4 $2 $3 $4');
  for (const { 0: link, index } of whole.matchAll(new RegExp(` (?:${joined}|و|and) `, 'gu'))) {
    const [before, after] = [whole.slice(0, index), whole.slice(index + link.length)];
    const first = onePeriod(before, now, language);
    // "Until now" is taken as today, so the span reaches to the end of the day.
    const second = untilNow.test(after)
      ? { period: onePeriod('امروز', now, language).period, rest: after.replace(untilNow, '').trim() }
      : onePeriod(after, now, language);
    // The first time must end its side and the second must begin its own. If other words stand
    // between a time and the link, what is left is no longer a prefix or suffix, and the link
    // joins something else.
    const isWhole = before.startsWith(first.rest) && after.endsWith(second.rest);
    // A bare "and" may just list two times; it makes a span only after "between".
    const isJoined = !/ (?:و|and) /.test(link) || /(?:^| )(?:بین|between) /u.test(before);
    const [one, other] = [first.period, second.period];
    if (!one || !other || !isWhole || !isJoined || +one.from >= +other.to) continue;
    const name = textsIn[language](
      `${one.name} تا ${other.name}`,
      `${one.name} to ${other.name}`,
      `${one.name} إلى ${other.name}`,
    );
    // In "spent from aban to today" the first side leaves "spent from"; without cutting the
    // "from", it would stay among the words of the question.
    const rest = `${first.rest.replace(beginning, '')} ${second.rest}`.trim();
    return { period: { kind: 'span', from: one.from, to: other.to, name }, rest, isOnly: true };
  }
}

/** Looks for the time that is said. `words` are normalized, with one blank between two. */
export function spokenPeriod(words: string, now: number, language: AppLanguage): SpokenPeriod {
  // Has to come first, because onePeriod would take one end of "from aban to dey" for the whole
  // answer.
  const span = fromOneToAnother(words, now, language);
  if (span) return span;
  const found = onePeriod(words, now, language);
  // A second search in the remaining words tells whether another time is named: "yesterday or last
  // week" gives yesterday, with isOnly false.
  return { ...found, isOnly: !found.period || !onePeriod(found.rest, now, language).period };
}

/**
 * Tries counted spans, fixed phrases, months and then weekdays, and returns the first hit. Counted
 * spans must lead: "سه ماه گذشته" contains "ماه گذشته", which the rows would read as last month.
 */
function onePeriod(words: string, now: number, language: AppLanguage): Omit<SpokenPeriod, 'isOnly'> {
  const t = textsIn[language];
  const today = new Date(now);
  // With a blank at both ends, the first and last words can match like those in the middle.
  const padded = ` ${words} `;
  const without = (match: RegExpExecArray) =>
    `${padded.slice(0, match.index)} ${padded.slice(match.index + match[0].length)}`.replace(/\s+/g, ' ').trim();
  // Matches whole words, but allows a joined one-letter prefix and a short ending. The blank
  // behind is only looked at, not consumed.
  const said = (pattern: string) => new RegExp(` (?:ب|ل|و)?(?:${pattern})(?:م|مو|ی|و|ه)?(?= )`, 'u').exec(padded);

  for (const [pattern, unit, names] of units) {
    const match =
      said(`${countWord} (?:${pattern}) ?ی? ?(?:اخیر|گذشته|قبل|پیش|الماضیه|الاخیره)`) ??
      said(`(?:last|past) ${countWord} (?:${pattern})`) ??
      said(`اخر ${countWord} (?:${pattern})`);
    if (!match) continue;
    const count = countOf(match[1]!);
    if (!(count > 0)) continue;
    // "Three days ago" is one day, "the last three days" are all of them.
    const isOneDay = unit === 'day' && /(?:پیش|قبل) ?$/.test(match[0]);
    // With 3, one day is the whole day three days back, while the span begins two days back and
    // includes today.
    const [from, to] = isOneDay ? day(-count)(today) : spans[unit]!(count, today);
    const name = isOneDay
      ? formatJalaliDateShort(from, now, language)
      : t(`${count} ${names[0]} گذشته`, `The last ${count} ${names[1]}`, `آخر ${count} ${names[2]}`);
    return { period: { kind: isOneDay ? 'day' : 'span', from, to, name }, rest: without(match) };
  }

  for (const [pattern, kind, span, name] of rows) {
    const match = said(pattern);
    if (!match) continue;
    const [from, to] = span(today);
    return { period: { kind, from, to, name: t(...name) }, rest: without(match) };
  }

  for (const [index, names] of monthNames.entries()) {
    // Group 1 is the day and group 2 a year from 1300 to 1499; both may be absent.
    const match = said(`(?:(\\d{1,2}) ?(?:م|ام)? )?(?:(?:ماه|شهر) )?(?:${names})(?: ماه)?(?: (1[34]\\d\\d))?`);
    if (!match) continue;
    const number = index + 1;
    const present = toJalali(now);
    // Without a year it is the last one that has begun.
    const ownYear = Number(match[2]) || (number > present.month ? present.year - 1 : present.year);
    // Without a day this is NaN, which fails both comparisons below, so the whole month is meant.
    const dayOfMonth = Number(match[1]);
    // Day 31 of month 7, which has 30 days, is no date; the search goes on instead of spilling
    // into month 8.
    if (dayOfMonth > jalaliMonthLength(ownYear, number)) continue;
    if (dayOfMonth > 0) {
      const from = jalaliToDate(ownYear, number, dayOfMonth);
      const name = formatJalaliDateShort(from, now, language);
      return { period: { kind: 'day', from, to: startOfDay(from, 1), name }, rest: without(match) };
    }
    const own = { year: ownYear, month: number };
    const name = formatJalaliMonthYear(own, language);
    const [from, to] = [jalaliMonthStart(own), jalaliMonthStart(addMonths(own, 1))];
    return { period: { kind: 'month', from, to, name }, rest: without(match) };
  }

  // "سه شنبه" also ends on "شنبه": that comes last.
  for (const weekday of weekdays.toReversed()) {
    const match = said(weekday);
    if (!match) continue;
    // Days back to the latest such weekday, from 0 to 6. On a Monday (weekday 3), Thursday has
    // index 5: (3 - 1 - 5 + 7) % 7 = 4. Today's own weekday gives 0, so today.
    const back = (toJalali(now).weekday - 1 - weekdays.indexOf(weekday) + 7) % 7;
    const [from, to] = day(-back)(today);
    const name = formatJalaliDateShort(from, now, language);
    return { period: { kind: 'day', from, to, name, next: startOfDay(from, 7) }, rest: without(match) };
  }
  return { period: undefined, rest: words };
}

/**
 * Compared with the typed text rather than normalized words, hence spellings such as "أيام" here.
 */
const unitsAhead: readonly (readonly [said: string, ahead: (now: Date, count: number) => Date])[] = [
  ['روز|days?|أيام|يوم', (now, count) => startOfDay(now, count)],
  ['هفته|weeks?|أسابيع|أسبوع', (now, count) => startOfDay(now, 7 * count)],
  ['ماه|months?|أشهر|شهر', (now, count) => startOfDay(addJalaliMonths(now, count))],
];
const dayOfMonthAhead =
  /(?<!\S)(?:(?:on |by )?the (\d{1,2})(?:st|nd|rd|th)|(\d{1,2}) ?(?:م|ام|اُم) (?:ماه|برج)|(?:اول|سر) (?:ماه|برج))(?: (?:بعدی?|آینده))?(?!\S)/u;

/** "In three days", "دو هفته دیگه", "on the 1st", "سر برج": the day ahead that is meant, and the text without it. */
export function spokenDayAhead(text: string, now: number): { readonly day: Date; readonly rest: string } | undefined {
  // Matches are found in this copy but cut out of `text` by position, so the two must line up
  // character for character.
  const plain = toLatinDigits(text).toLowerCase();
  const without = ({ 0: said, index }: RegExpExecArray) => text.slice(0, index) + text.slice(index + said.length);
  for (const [unit, ahead] of unitsAhead) {
    const match = new RegExp(
      `(?<!\\S)(?:(?:in|بعد) ${countWord} (?:${unit})|${countWord} (?:${unit}) (?:دیگه|دیگر|بعد))(?!\\S)`,
      'u',
    ).exec(plain);
    if (match) return { day: ahead(new Date(now), countOf((match[1] ?? match[2])!)), rest: without(match) };
  }
  const match = dayOfMonthAhead.exec(plain);
  if (!match) return;
  const wanted = Number(match[1] ?? match[2] ?? 1);
  // Looks at this month and the next two, leaving out those too short for the day. On the 15th,
  // "the 10th" is next month's; today's date also moves on, since its midnight is not after now.
  const day = [0, 1, 2]
    .map((ahead) => addMonths(yearMonthOf(now), ahead))
    .filter(({ year: own, month: number }) => wanted > 0 && wanted <= jalaliMonthLength(own, number))
    .map(({ year: own, month: number }) => jalaliToDate(own, number, wanted))
    .find((one) => +one > now);
  return day && { day, rest: without(match) };
}

/**
 * A period that has already begun, such as today or this month, is not ahead, even if part of it
 * is still to come.
 */
export const isAhead = ({ from }: Period, now: number): boolean => +from > now;

export function lastWeek(now: number, language: AppLanguage): Period {
  const [from, to] = week(-1)(new Date(now));
  return { kind: 'week', from, to, name: textsIn[language]('هفته‌ی گذشته', 'Last week', 'الأسبوع الماضي') };
}

/** The month that runs, for whoever asks without naming a time. */
export function thisMonth(now: number, language: AppLanguage): Period {
  const [from, to] = month(0)(new Date(now));
  return { kind: 'month', from, to, name: textsIn[language]('این ماه', 'This month', 'هذا الشهر') };
}
