// Which of two times a comparison speaks of: "پارسال بیشتر خرج کردیم؟" of last year, "از پارسال بیشتر شده؟" of this one.
import { localizedDigits, toLatinDigits } from '#core/model/format.ts';
import { addJalaliMonths, formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Period } from '../../words/spans.ts';
import type { Word } from '../../words/spelling.ts';
import { stretchOf } from '../../words/times.ts';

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
/** "از پارسال", "نسبت به پارسال": what comes from there on is only held against. */
export const isThan = (words: readonly Word[], at: number): boolean =>
  than.has(words[at - 1]?.word ?? words[at]?.word ?? '') || than.has(words[at]?.word ?? '');

/** What became more became so until now. */
const becomes =
  /(?<!\p{L})(?:(?:ن?می[\s\u200c]?)?ش(?:د|ده|دن|ه|ود)(?:\s?[اا]ست)?|رفته|[اآ]ومده|بالا|پایین|فرق|نسبت|برابر|مقایسه|حالا|الان|دیگه)(?!\p{L})/u;
const isVerb = /(?:کردیم|کردم|کردن|کرد|بود|نبود|بودن|داشتیم|داشتم|رفتیم|خریدیم|دادیم|گرفتیم|می\S+یم|زدیم)(?!\p{L})/u;

/** The one time that is named is over, and was more or less itself. */
export function isOfThen({ reading: { words, times, text }, basis: { now } }: Question): boolean {
  const [time, ...others] = times;
  return (
    time !== undefined &&
    others.length === 0 &&
    +time.period.to <= now &&
    !isThan(words, time.from) &&
    !becomes.test(text) &&
    isVerb.test(text)
  );
}

const aYear = 12;
/** The same time of the next year: a feast, a season or a month of last year is held against that of this one. */
export function yearLater({ now, language }: Basis, { kind, from, to, name }: Period): Period | undefined {
  if (kind === 'year' || +from === 0) return;
  const [first, last] = [addJalaliMonths(from, aYear), addJalaliMonths(to, aYear)];
  if (+first > now || +first < +to) return;
  const later = stretchOf(first, last, now, language);
  // "نوروز ۱۴۰۴"
  const ofYear = toLatinDigits(name).replace(/\d{4}/, (year) => `${Number(year) + 1}`);
  if (kind === 'month') return { ...later, kind, name: formatJalaliMonthYear(yearMonthOf(first), language) };
  return { ...later, kind, ...(ofYear !== toLatinDigits(name) && { name: localizedDigits(ofYear, language) }) };
}
