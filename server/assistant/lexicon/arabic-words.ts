// The words of an Arabic sentence, each for itself and in one spelling.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { isMoneyWord } from '../words/amounts.ts';
import { apart } from '../words/arabic.ts';
import { numberAt } from '../words/numbers.ts';
import { type Word, wordsOfArabic } from '../words/spelling.ts';
import { isOfTime } from '../words/times.ts';
import { inContext } from './arabic-small-words.ts';
import { isSaidInArabic, phraseAt } from './read.ts';
import { isPartOfTalk } from './talk/index.ts';

interface Names {
  readonly isWritten: (word: string) => boolean;
  /**
   * Weaker than `isWritten`: it counts only in the second test handed to `apart`, not in `says`.
   */
  readonly knows: (word: string) => boolean;
}
/**
 * Without names, both tests handed to `apart` accept the same words.
 */
const nobody: Names = { isWritten: () => false, knows: () => false };

export function arabicWords(text: string, names: Names = nobody): readonly Word[] {
  // `numberAt` reads from a list, so the word is wrapped alone, with positions that play no part
  // in the result.
  const says = (word: string) =>
    isSaidInArabic(word) ||
    isPartOfTalk(word, 'ar') ||
    isOfTime(word) ||
    isMoneyWord(word) ||
    names.isWritten(word) ||
    numberAt([{ word, from: 0, to: 0 }], 0) !== undefined ||
    everydayThings('hazine', [word]).length > 0;
  const words = apart(wordsOfArabic(text), says, (word) => says(word) || names.knows(word));
  // The indexes are those of the parted words, so this comes after `apart`. A phrase of two words
  // gives 2, even one that only helps; where none begins it is 0.
  return inContext(words, (at) => phraseAt(words, at, 'ar', () => true)?.length ?? 0);
}
