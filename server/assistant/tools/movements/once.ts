// "کلاس زبان ترمی چنده", "مرغ کیلویی چند خریدیم", "شارژ پارسال چند بود": what one payment comes to. What is paid seldom, or always at the
// same price, was never paid as a mean.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { eachTime, usual } from './means.ts';
import { linkTo, namesOn, nextOf, titleOf } from './naming.ts';
import { lastAmount } from './payment.ts';
import type { Picked } from './pick.ts';
import { pricedIn } from './prices.ts';
import { type Entry, entriesOf, ever, latestOf, type Query, sumOf } from './query.ts';
import { lastMonths } from './stretches.ts';
import { nothing } from './sums.ts';

const [halfYear, few] = [180, 4];
/** "آخرین بار کی شهریه داده‌ایم" beside a class is about the fee for it. */
const fees = /^(?:شهریه|پول|هزینه|حق)$/;

/** "کیلویی چند", "هر لیتر", "a kilo"; with a number before it is no price of one. */
const units: readonly (readonly [unit: string, said: RegExp])[] = [
  ['کیلو', /(?:^|\s)(?:کیلویی|کیلوی|هر کیلو|کیلو چن\S*|للكيلو|الكيلو)(?=\s|$)|\b(?:a|per) (?:kilo|kg)\b/iu],
  ['لیتر', /(?:^|\s)(?:لیتری|هر لیتر|للتر|اللتر)(?=\s|$)|\b(?:a|per) lit(?:re|er)\b/iu],
  ['دانه', /(?:^|\s)(?:دو?نه[\u200c ]?ای|دانه[\u200c ]?ای|عددی|هر دو?نه|هر عدد)(?=\s|$)|\bapiece\b|\beach one\b/iu],
  ['متر', /(?:^|\s)(?:متری|هر متر)(?=\s|$)|\b(?:a|per) met(?:re|er)\b/iu],
  ['بسته', /(?:^|\s)(?:بسته[\u200c ]?ای|هر بسته)(?=\s|$)|\b(?:a|per) pack\b/iu],
  ['کیسه', /(?:^|\s)(?:کیسه[\u200c ]?ای|هر کیسه|گونی[\u200c ]?ای)(?=\s|$)|\b(?:a|per) bag\b/iu],
];

const isUnit = /^(?:کیلو|گرم|لیتر)/u;
/** "چند کیلو بود", "کم كيلو" */
const howMuch =
  /(?<!\p{L})(?:چن\S{0,2}|چقدر|كم|شكد|how many)(?: تا)?\s?(کیلو(?!متر)|كيلو(?!متر)|گرم|لیتر|لتر|kilo|kg|lit(?:re|er))/iu;

const isSpending = ({ marks }: Heard) =>
  marks.some((mark) => ['spending', 'total', 'count', 'most', 'least'].includes(mark));
const season = 80 * 86_400_000;

function hasOnePrice(query: Query, pick: Picked): boolean {
  const [all, ...others] = pricedIn(query, pick);
  const sums = (all ?? []).slice(0, 12).map(({ rials }) => rials);
  return others.length === 0 && sums.length > 5 && new Set(sums).size < 4;
}

/** "دارو پارسال چند می‌خریدیم", "پارسال مرغ چند بود": a price of that time, and no sum of it. */
function isPriceThen({ reading: { words, times, heard, text } }: Question, query: Query, pick: Picked): boolean {
  const [time, ...others] = times;
  const isPast = /بود|می.?(?:خرید|گرفت|داد)/u.test(text);
  const isAsked = words.some(({ word }) => word === 'چند' || word === 'چنده') && isPast;
  if (!time || others.length > 0 || !isPast || heard.some(isSpending)) return false;
  // "اجاره پارسال چقدر بود": what costs the same each month has a price.
  if (!isAsked) return /چقدر? بود/u.test(text) && hasOnePrice(query, pick);
  const isLong = +time.period.to - +time.period.from > season;
  return isLong ? entriesOf(query, time.period).length > 2 : pricedIn(query, pick).length === 1;
}

const isNow = new Set(['چنده', 'چقدره', 'چقده']);
/** "پول اینترنت چقدره": what costs the same each month has a price. */
const isPriceNow = ({ reading: { words, times, heard } }: Question, query: Query, pick: Picked): boolean =>
  times.length === 0 &&
  words.some(({ word }) => isNow.has(word)) &&
  !heard.some(isSpending) &&
  pricedIn(query, pick).length === 1;

const summing = new Set('aDay aWeek aMonth aYear byMonth byDay mean share or compare more less which who'.split(' '));
/** "نون چنده": what is bought again and again, each time for another sum, cost as much as the last time. */
const isPriceAsked = ({ reading: { words, times, heard } }: Question): boolean =>
  times.length === 0 &&
  words.some(({ word }) => word === 'چنده') &&
  !heard.some((one) => isSpending(one) || one.marks.some((mark) => summing.has(mark)));

const dateOf = ({ basis: { now, language } }: Query, { transaction }: Entry) =>
  formatJalaliDateShort(transaction.tarikh!, now, language);

/** How many of them it was stands nowhere. */
function ofUnit(query: Query, last: Entry, unit: string | undefined): string {
  const { t, money } = query.basis;
  const [name, sum, day] = [titleOf(query.basis, last), money.ofRials(last.rials), dateOf(query, last)];
  if (!unit)
    return t(
      `«${name}» آخرین بار ${day} بود، ${sum}. مقدارش نوشته نشده است.`,
      `“${name}” was last on ${day}, ${sum}. Nobody wrote down how much it was.`,
      `«${name}» آخر مرة في ${day}، ${sum}. لم تُكتب الكمية.`,
    );
  return t(
    `«${name}» آخرین بار ${sum} شد، ${day}. مقدارش نوشته نشده، برای همین قیمت هر ${unit} معلوم نیست.`,
    `“${name}” came to ${sum} the last time, on ${day}. Nobody wrote down how much it was, so the price of one is not known.`,
    `«${name}» كلّف ${sum} آخر مرة، في ${day}. لم تُكتب الكمية، فسعر الوحدة غير معروف.`,
  );
}

/** Undefined for what is bought again and again, each time for another sum. */
function told(query: Query, entries: readonly Entry[], period: Period | undefined): string | undefined {
  const { t, money, now } = query.basis;
  const [last, before] = entries;
  const name = titleOf(query.basis, last!);
  const [sum, day] = [money.ofRials(last!.rials), dateOf(query, last!)];
  const next = nextOf(query.basis, last!);
  const all = money.ofRials(sumOf(entries));
  const isOver = period !== undefined && +period.to <= now;
  const when = period?.name ?? '';
  const days = before ? dayNumber(last!.transaction.tarikh!) - dayNumber(before.transaction.tarikh!) : 0;
  const each = days > 25 && days < 35 ? t('ماهی', 'a month', 'شهريًا') : t('هر بار', 'each time', 'كل مرة');
  if (entries.length > 1 && entries.every(({ rials }) => rials === last!.rials))
    return isOver
      ? t(
          `«${name}» ${when} ${each} ${sum} بود، روی هم ${all}.`,
          `${when}: “${name}” was ${sum} ${each}, ${all} in all.`,
          `${when}: «${name}» كان ${sum} ${each}، ومجموعه ${all}.`,
        )
      : t(
          `«${name}» ${each} ${sum} است؛ آخرین بار ${day}${next}.`,
          `“${name}” is ${sum} ${each}; the last one was on ${day}${next}.`,
          `«${name}» ${sum} ${each}؛ آخرها في ${day}${next}.`,
        );
  if (entries.length === 1 && period)
    return t(
      `«${name}» ${when} ${sum} بود، ${day}.`,
      `${when}: “${name}” was ${sum}, on ${day}.`,
      `${when}: «${name}» كان ${sum} في ${day}.`,
    );
  if (entries.length <= few && !period) {
    const was = before
      ? t(
          ` بار پیش ${money.ofRials(before.rials)} بود، ${dateOf(query, before)}.`,
          ` The time before it was ${money.ofRials(before.rials)}, on ${dateOf(query, before)}.`,
          ` وكان قبلها ${money.ofRials(before.rials)} في ${dateOf(query, before)}.`,
        )
      : '';
    return (
      t(
        `«${name}» آخرین بار ${sum} بود، ${day}.`,
        `“${name}” was ${sum} the last time, on ${day}.`,
        `«${name}» كان ${sum} آخر مرة، في ${day}.`,
      ) + was
    );
  }
  // "اجاره پارسال چند بود": it rose in that time.
  const steps = [...new Set(entries.toReversed().map(({ rials }) => money.ofRials(rials)))];
  if (period && steps.length < few && entries.length > steps.length + 1)
    return t(
      `«${name}» ${when} ${steps.join(' و بعد ')} بود، روی هم ${all}.`,
      `${when}: “${name}” was ${steps.join(', then ')}, ${all} in all.`,
      `${when}: «${name}» كان ${steps.join('، ثم ')}، ومجموعه ${all}.`,
    );
}

const isEachTime = /هر ?\u200c?(?:بار|دفعه|سری|نوبت)|each time|every time|كل مرة/iu;
const isUneven = ([last, before]: readonly Entry[]): boolean =>
  before !== undefined && Math.max(last!.rials, before.rials) > 1.3 * Math.min(last!.rials, before.rials);

/** Undefined where no price of one was asked. */
export function costOfOne(question: Question, said: Query): Answer | undefined {
  const { basis } = said;
  const picks = said.picks.filter(({ name }) => said.picks.length === 1 || !fees.test(name));
  const [pick, ...others] = picks;
  if (!pick || picks.every(({ kind }) => kind === 'account')) return;
  const query = { ...said, picks };
  const [unit] = units.find(([, one]) => one.test(question.text)) ?? [];
  const isThen = others.length === 0 && (isPriceThen(question, query, pick) || isPriceNow(question, query, pick));
  const isHowMuch = !unit && howMuch.test(question.text);
  const newest = !unit && !isHowMuch && !isThen && others.length === 0 && isPriceAsked(question) ? latestOf(query) : [];
  if (newest.length > 0 && question.has('sum', 'priced'))
    return lastAmount({ question, basis, query, period: ever(basis), entries: newest, on: '', isSpent: true });
  if (!unit && !isHowMuch && !isThen && !question.has('perTime', 'price')) return;
  question.has(
    'sum',
    'does',
    'count',
    'mean',
    'paid',
    'bought',
    'spending',
    'last',
    'when',
    'took',
    'got',
    'perTime',
    'price',
  );
  const { period } = question;
  // "شارژ" is that of the building, which has a price, and no ticket for the metro.
  const priced = isThen ? pricedIn(query, pick) : [];
  const isIn = ({ transaction }: Entry) =>
    !period || (+new Date(transaction.tarikh!) >= +period.from && +new Date(transaction.tarikh!) < +period.to);
  const own = priced.length === 1 ? priced[0]!.filter(isIn).slice(0, period ? undefined : 2) : [];
  const recent = { from: startOfDay(basis.now, -halfYear), to: startOfDay(basis.now, 1) };
  const found = own.length > 0 ? own : entriesOf(query, period ?? recent);
  const entries = found.length > 0 || period ? found : entriesOf(query, ever(basis)).slice(0, few);
  const [last] = entries;
  if (!last) return period && nothing({ question, basis, query, period, entries, on: namesOn(query), isSpent: true });
  if (unit || isHowMuch)
    for (const word of question.reading.unknown)
      if (isUnit.test(word.word) || units.some(([, one]) => one.test(word.word))) question.take(word);
  const text = unit || isHowMuch ? ofUnit(query, last, unit) : told(query, entries, period);
  // "پول پوشک ماهی چنده" asks for a mean.
  const isVarying = new Set(entries.map(({ rials }) => rials)).size > 1;
  // "نرگس هر دفعه آرایشگاه چقدر میده": the last two tell nothing where they lie far apart.
  if (!period && isUneven(entries) && isEachTime.test(question.text))
    return eachTime({ question, basis, query, on: namesOn(query), isSpent: true, period: lastMonths(basis, 12) });
  if (isVarying && question.has('aMonth')) return usual(question, query, namesOn(query), 'month');
  if (!text) return eachTime({ question, basis, query, on: namesOn(query), isSpent: query.flow === 'hazine', period });
  return { text, links: [linkTo(query, period ?? ever(basis), entries)], about: [last.transaction.id] };
}
