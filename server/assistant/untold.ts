// What somebody tells of a purchase without its price.

import { arabicVerb } from './lexicon/arabic-verbs.ts';
import type { Mark } from './lexicon/read.ts';
import type { Reading } from './reading.ts';
import { isAskedIn } from './words/asking.ts';

const ofGiving: ReadonlySet<Mark> = new Set(['bought', 'paid', 'gave', 'got', 'took', 'account', 'record']);
/** "خریدم", "دادیم", "اشتريت" and "I bought" tell what one did. */
const firstPerson = /(?:[^ا]م|^(?:اشتریت|دفعت|اکلت|صرفت)|^(?:اشترینا|دفعنا|اکلنا|صرفنا))$/;

const isOurDeed = (word: string): boolean => {
  const verb = arabicVerb(word);
  return verb?.isPast === true && verb.isOurs;
};

/** "نون خریدم": something was bought, and for how much is not said. What is paid may be a question without its mark. */
export function isWithoutAmount(
  { text, heard, pieces, words, times, amounts, counts, unknown }: Omit<Reading, 'isOfAccounts' | 'language'>,
  now: number,
): boolean {
  if (isAskedIn(text) || amounts.length + counts.length > 0 || pieces.length + unknown.length === 0) return false;
  const verb = heard.find(({ marks }) => ['bought', 'paid', 'got'].some((mark) => marks.includes(mark)));
  const isDay = times.length === 1 && times[0]!.period.kind === 'day' && +times[0]!.period.from <= now;
  const isTold =
    verb !== undefined &&
    heard.every(({ marks }) => marks.some((mark) => ofGiving.has(mark))) &&
    (words.slice(verb.from, verb.to).some(({ word }) => firstPerson.test(word) || isOurDeed(word)) ||
      ['i', 'we'].includes(words[0]?.word ?? ''));
  const isMoney = words.some(({ word }) => word === 'پول');
  // "قبض برق رو دادم", "شهریه‌شو دادم"
  const isDefinite = /^(?:رو|را|.{3,}و)$/.test(words[(verb?.from ?? 0) - 1]?.word ?? '') && verb?.to === words.length;
  // "دفعت للحلاقة", "Paid the plumber" ask for nothing.
  const first = words[verb?.from ?? 0]?.word ?? '';
  const isMine = /^[a-z]+[dt]$/.test(first) || (isOurDeed(first) && /ت(?:ه|ها|له|لها)?$/.test(first));
  const isSure = verb?.from === 0 && isMine;
  return isTold && (isDay || (times.length === 0 && (!verb.marks.includes('paid') || isMoney || isSure || isDefinite)));
}
