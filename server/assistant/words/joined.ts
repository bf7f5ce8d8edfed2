// Persian without its blanks: behind a letter that joins no other nobody sees them, and people in a hurry leave them out:
// "چقدخرج کردم", "دکترامسال".
import type { Word } from './spelling.ts';

const joinsNothing = /[ادذرزژو]/;
const shortest = 2;
const mostParts = 4;

/** The fewest known words of which it is made. */
function partsOf(word: string, isKnown: (part: string) => boolean, most: number): readonly string[] | undefined {
  if (isKnown(word)) return [word];
  if (most < 2) return;
  let best: readonly string[] | undefined;
  for (let end = shortest; end <= word.length - shortest; end++) {
    if (!joinsNothing.test(word[end - 1]!) || !isKnown(word.slice(0, end))) continue;
    const rest = partsOf(word.slice(end), isKnown, (best?.length ?? most + 1) - 2);
    if (rest && rest.length + 1 < (best?.length ?? most + 1)) best = [word.slice(0, end), ...rest];
  }
  return best;
}

/**
 * @param isWhole whether a word says something as it stands
 * @param isKnown the same for a part, letter by letter
 * @param isTelling whether a part is worth parting a word for: a "باربری" is no load that somebody carries
 */
export const parted = (
  words: readonly Word[],
  isWhole: (word: string) => boolean,
  isKnown: (part: string) => boolean,
  isTelling: (part: string) => boolean,
): readonly Word[] =>
  words.flatMap((one) => {
    const { word, from, to } = one;
    if (word.length < 2 * shortest || /^[\da-z]/.test(word) || isWhole(word)) return [one];
    const parts = partsOf(word, isKnown, mostParts);
    if (!parts || parts.length < 2 || !parts.some(isTelling)) return [one];
    // Marks above the letters would shift what was typed.
    const isPlain = to - from === word.length;
    let at = from;
    return parts.map((part) => {
      const own = { word: part, from: isPlain ? at : from, to: isPlain ? at + part.length : to };
      at += part.length;
      return own;
    });
  });
