// The time of which a sentence speaks: "ماه پیش", "بیست و پنجم آذر", "last three months", "از آبان تا حالا".
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import {
  addJalaliMonths,
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthStart,
  toJalali,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import { type AppLanguage, type TextTriple, textsIn } from '#core/model/language.ts';
import { isMoneyWord } from './amounts.ts';
import { withoutArticle } from './endings.ts';
import { numberAt } from './numbers.ts';
import { isAmong, matchAt, mayBegin, type Pattern, patternOf } from './pattern.ts';
import {
  day,
  dayOf,
  dayOfMonth,
  ever,
  lists,
  monthAt,
  nowruz,
  type Period,
  type Row,
  type Span,
  span,
  weekAt,
  wholeYear,
  yearAt,
} from './spans.ts';
import { spelled, type Word, wordSet } from './spelling.ts';
import { rows } from './time-rows.ts';
import { isCounted } from './units.ts';

export interface SpokenTime {
  readonly period: Period;
  readonly from: number;
  readonly to: number;
  readonly beside?: Beside;
}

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
/** "از ۲۰ اسفند تا ۵ فروردین", asked on the first: that one is still to come. */
function upTo(other: Found | undefined, one: Found, words: readonly Word[]): Found | undefined {
  const isEnd = other?.from === one.to + 1 && /^(?:تا|الی|to|until|till|حتی)$/.test(words[one.to]!.word);
  const ahead = isEnd && +other.found.to <= +one.found.from && other.found.ahead;
  return ahead ? { ...other!, found: ahead } : other;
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
    // "۱۴۰۴ چند ۱۴۰۵ چند", "امسال چند، پارسال چند" name two.
    const isAsked = ['چند', 'چن', 'many', 'ای'].includes(words[at - 1]?.word ?? '');
    const isCountless = isAsked && !/^(?:14\d\d|(?:پار|ام|پیرار)سال|(?:ام|دی|پری)(?:روز|شب))$/.test(words[at]!.word);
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
    const other = upTo(single[index + 1], one, words);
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
      const period: Period = { kind: 'span', from: startOfDay(now), to: next.from, name, isRest: true };
      made.push({ period, from: start, to: one.to });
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
        period: { kind: 'span', from: startOfDay(now), to: until.to, name, isRest: true },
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

const happened = /^(?:کرد|داد|خرید|گرفت|داشت|بود|شد)/;
const halfYear = 183 * dayMs;
/** "اسفند بیشتر خرج کردیم یا بهمن؟", asked in Bahman, is about the Bahman before that Esfand. */
function inSameWinter(times: readonly SpokenTime[], now: number, language: AppLanguage) {
  const isNamed = ({ period: { kind, from, to, name } }: SpokenTime) =>
    (kind === 'month' || kind === 'span') && name === nameOf({ kind, from, to }, now, language);
  const running = times.find(({ period }) => +period.from <= now && +period.to > now);
  const isLongOver = times.some(({ period }) => now - +period.to > halfYear);
  if (times.length !== 2 || !running || !isLongOver || !times.every(isNamed)) return;
  const period = periodOf(inOtherYear(running.period, -1), now, language);
  return times.map((time) => (time === running ? { ...time, period } : time));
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
  const inOneWinter = words.some(({ word }) => happened.test(word)) && inSameWinter(times, now, language);
  if (inOneWinter) return inOneWinter;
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

/** "تا عید" and "فردا"; a week or season runs, also on the day it began. */
export const isToCome = (period: Period, now: number): boolean => isAhead(period, now) || period.isRest === true;
