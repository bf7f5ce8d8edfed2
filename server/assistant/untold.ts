// What somebody tells of a purchase without its price.

import { arabicVerb } from './lexicon/arabic-verbs.ts';
import type { Mark } from './lexicon/read.ts';
import type { Heard, Reading } from './reading.ts';
import { isAskedIn } from './words/asking.ts';
import { isGivenName } from './words/people.ts';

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
  // "اجاره رو امیر داد"
  const isByOther = ({ from }: Heard) =>
    /^(?:داد|ریخت|پرداخت)$/.test(words[from]?.word ?? '') &&
    isGivenName(words[from - 1]?.word ?? '') &&
    /^(?:رو|را)$/.test(words[from - 2]?.word ?? '');
  const verb = heard.find(
    (one) => ['bought', 'paid', 'got'].some((mark) => one.marks.includes(mark)) || isByOther(one),
  );
  const isDay = times.length === 1 && times[0]!.period.kind === 'day' && +times[0]!.period.from <= now;
  // "اجاره‌ی دی رو دادم"
  const isOfMonth = times.length === 1 && times[0]!.period.kind === 'month' && +times[0]!.period.from <= now;
  const isTold =
    verb !== undefined &&
    heard.every((one) => one.marks.some((mark) => ofGiving.has(mark)) || isByOther(one)) &&
    (words.slice(verb.from, verb.to).some(({ word }) => firstPerson.test(word) || isOurDeed(word)) ||
      isByOther(verb) ||
      ['i', 'we'].includes(words[0]?.word ?? ''));
  const isMoney = words.some(({ word }) => word === 'پول');
  // "قبض برق رو دادم", "شهریه‌شو دادم"
  const isDefinite =
    /^(?:رو|را|.{3,}و)$/.test(words[(verb?.from ?? 0) - 1]?.word ?? '') &&
    (verb?.to === words.length || words[verb?.to ?? 0]?.word === 'به');
  // "دفعت للحلاقة", "Paid the plumber" ask for nothing.
  const first = words[verb?.from ?? 0]?.word ?? '';
  const isMine = /^[a-z]+[dt]$/.test(first) || (isOurDeed(first) && /ت(?:ه|ها|له|لها)?$/.test(first));
  const isSure = verb?.from === 0 && isMine;
  return (
    isTold &&
    (isDay ||
      (isOfMonth && isDefinite) ||
      (times.length === 0 && (!verb.marks.includes('paid') || isMoney || isSure || isDefinite)))
  );
}
