// What something is called, as it was typed: "اسپاتیفای" in "اسپاتیفای ۲۹۰ هر ماه ۱۵م میره".
import { isFiller } from '../../lexicon/read.ts';
import type { Reading } from '../../reading.ts';
import { isOfTime } from '../../words/times.ts';
import { deedOf } from '../../words/verbs.ts';
import type { Clause } from './clauses.ts';

const markers =
  /^(?:رو|را|نه|از|به|تو|توی|یکی|همون|اون|این|خودت|اشتباهی?|ی|یه|یک|م|میخوا.*|ماهی|ماهانه|هر|کنار|پول|برام|برای|واسه|برا|تا|که|جزو|هدف|شده|می|خط|پاک|حذف|لغو|در|بیخیال|دو|دوبار|بار|ثبت)$/;

/**
 * Word positions are indexes into the whole reading, not into the slice, so index is shifted by
 * from before it is looked up. What a time, sum or count covers goes, as do fillers, markers and
 * verbs; if nothing is left the result is an empty string, which callers test for.
 */
export function nameIn(
  { words, text, heard, times, amounts, counts }: Reading,
  { from, to }: Pick<Clause, 'from' | 'to'>,
): string {
  const isSaid = (at: number) =>
    [...heard, ...times, ...amounts, ...counts].some((one) => at >= one.from && at < one.to);
  return words
    .slice(from, to)
    .flatMap((word, index) => {
      const isLeftOut =
        isSaid(from + index) ||
        isFiller(word.word) ||
        markers.test(word.word) ||
        isOfTime(word.word) ||
        deedOf(word.word);
      // The name is cut from the raw text, so the typed spelling stays. A glued "و" or "رو" comes
      // off after three letters, except in words such as "دارو".
      return isLeftOut ? [] : [text.slice(word.from, word.to).replace(/(?<=.{3})(?:(?<!دار|کاد|جار)و|رو)$/u, '')];
    })
    .join(' ');
}
