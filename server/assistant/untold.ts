// What somebody tells of a purchase without its price.
import type { Mark } from './lexicon/read.ts';
import type { Reading } from './reading.ts';

const ofGiving: ReadonlySet<Mark> = new Set(['bought', 'paid', 'gave', 'got', 'took', 'account', 'record']);
/** "خریدم", "دادیم", "اشتريت" and "I bought" tell what one did. */
const firstPerson = /(?:[^ا]م|^(?:اشتریت|دفعت|اکلت|صرفت)|^(?:اشترینا|دفعنا|اکلنا|صرفنا))$/;

/** "نون خریدم": something was bought, and for how much is not said. What is paid may be a question without its mark. */
export function isWithoutAmount(
  { text, heard, pieces, words, times, amounts, counts, unknown }: Omit<Reading, 'isOfAccounts'>,
  now: number,
): boolean {
  if (/[؟?]/.test(text) || amounts.length + counts.length > 0 || pieces.length + unknown.length === 0) return false;
  const verb = heard.find(({ marks }) => ['bought', 'paid', 'got'].some((mark) => marks.includes(mark)));
  const isDay = times.length === 1 && times[0]!.period.kind === 'day' && +times[0]!.period.from <= now;
  const isTold =
    verb !== undefined &&
    heard.every(({ marks }) => marks.some((mark) => ofGiving.has(mark))) &&
    (words.slice(verb.from, verb.to).some(({ word }) => firstPerson.test(word)) ||
      ['i', 'we'].includes(words[0]?.word ?? ''));
  const isMoney = words.some(({ word }) => word === 'پول');
  return isTold && (isDay || (times.length === 0 && (!verb.marks.includes('paid') || isMoney)));
}
