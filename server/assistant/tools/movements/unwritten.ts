// "کادوی معلم", "دکتر واسه گوشش": words that tell a thing more exactly than anybody wrote it down.
import type { Piece } from '../../household.ts';
import type { Reading } from '../../reading.ts';
import type { Word } from '../../words/spelling.ts';
import { verbOf } from '../../words/verbs.ts';

const forWhat = new Set(['برای', 'برا', 'واسه', 'بابت', 'for']);
const isThing = ({ named, parts, titles }: Piece) =>
  titles.length > 0 || (named.some(({ kind }) => kind === 'category') && !parts.some(({ kind }) => kind === 'person'));

/**
 * Each follows the thing, or says what that was for.
 * @param titles what was found: "تولد دوست هستی" is not "تولد هستی"
 */
export function unwrittenIn({ words, unknown, pieces }: Reading, titles: readonly string[]): readonly Word[] {
  const isOwned = (at: number) =>
    pieces.some(({ from, to }) => from === at + 1 && titles.some((title) => title.includes(words[to - 1]!.word)));
  const things = pieces.filter(isThing);
  const found: Word[] = [];
  for (const [at, word] of words.entries()) {
    const before = words[at - 1];
    const isBehind = things.some(({ to }) => to === at) || (before !== undefined && found.includes(before));
    const isReason = things.length > 0 && forWhat.has(before?.word ?? '');
    // "گاز اخطار زده" names no gas.
    const isOfVerb = verbOf(words[at + 1]?.word ?? '') !== undefined;
    if (unknown.includes(word) && !verbOf(word.word) && !isOfVerb && !isOwned(at) && (isBehind || isReason))
      found.push(word);
  }
  return found;
}
