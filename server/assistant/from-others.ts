// "مامانم چقدر عیدی داد؟", "آموزشگاه پول کلاس‌ها رو ریخته؟": what somebody else gave came in, and was not paid.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { Reading } from './reading.ts';
import { formsOf } from './words/endings.ts';
import { isRelative } from './words/people.ts';
import type { Word } from './words/spelling.ts';
import { verbOf } from './words/verbs.ts';

const giving = new Set(['داد', 'ریخت', 'زد', 'فرستاد', 'پرداخت', 'اورد']);
/** "داده", "ریختن", "داد": he or they; "بده" is what one is asked for. */
const isOfOthers = (word: string): boolean => {
  const form = verbOf(word);
  return (
    form !== undefined &&
    !form.isNot &&
    !word.startsWith('ب') &&
    giving.has(form.verb) &&
    (word === form.verb || /[^ا][هن]$/.test(word))
  );
};
const toOrFor = new Set(['به', 'از', 'با', 'برای', 'واسه', 'برا', 'بابت', 'پول', 'قرض', 'طلب']);

/** "خیریه چیزی دادن؟": it takes money. */
const isBought = ({ word }: Word) => everydayThings('hazine', [word], formsOf).length > 0;

/** Who it was; empty where nobody else gave anything. */
export function giversIn({ words, unknown, pieces }: Pick<Reading, 'words' | 'unknown' | 'pieces'>): readonly Word[] {
  // "کتونی رو کی خریدم؟ میشه پس داد" is about what I did.
  const isOurs = words.some(({ word }) => /[^ا]م$/.test(word) && verbOf(word)?.isNot === false);
  // "جریمه پرداخت شده؟" tells of nobody who paid.
  const isDoing = ({ word }: Word, at: number) => isOfOthers(word) && !/^شد/.test(words[at + 1]?.word ?? '');
  if (isOurs || !words.some(isDoing)) return [];
  const isGiver = (word: Word, at: number) =>
    !toOrFor.has(words[at - 1]?.word ?? '') &&
    ((at === 0 && isRelative(word.word)) ||
      (!pieces.some(({ from, to }) => at >= from && at < to) &&
        (isRelative(word.word) || (at === 0 && unknown.includes(word) && !isBought(word)))));
  return words.filter(isGiver).slice(0, 1);
}
