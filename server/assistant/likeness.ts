// How alike two texts are, whatever endings, half-spaces and slips of the finger they were typed with.
import { normalizePersianText } from '#core/model/search-text.ts';

/** Pieces of three characters, each with its weight. */
export type Pieces = ReadonlyMap<string, number>;

/** @param weightOf how much a word says; all the same when left out */
export function piecesOf(words: readonly string[], weightOf: (word: string) => number = () => 1): Pieces {
  const pieces = new Map<string, number>();
  for (const word of words) {
    const padded = ` ${word} `;
    const weight = weightOf(word);
    for (let start = 0; start + 3 <= padded.length; start++) {
      const piece = padded.slice(start, start + 3);
      pieces.set(piece, (pieces.get(piece) ?? 0) + weight);
    }
  }
  return pieces;
}

export const sizeOf = (pieces: Pieces) => Math.sqrt([...pieces.values()].reduce((sum, weight) => sum + weight ** 2, 0));

/** From 0, nothing in common, to 1. */
export function alike(one: Pieces, other: Pieces): number {
  let shared = 0;
  for (const [piece, weight] of one) shared += weight * (other.get(piece) ?? 0);
  return shared === 0 ? 0 : shared / (sizeOf(one) * sizeOf(other));
}

export const plainWords = (text: string): readonly string[] => normalizePersianText(text).split(' ').filter(Boolean);

export const likeness = (one: string, other: string): number =>
  alike(piecesOf(plainWords(one)), piecesOf(plainWords(other)));

/** One letter more, less, other or swapped with its neighbour. Short words differ by as little and mean something else. */
export function isSlipOf(word: string, meant: string): boolean {
  const [long, short] = word.length >= meant.length ? [word, meant] : [meant, word];
  if (short.length < 4 || long.length < 5 || long.length - short.length > 1) return false;
  let start = 0;
  while (start < short.length && long[start] === short[start]) start++;
  const rest = (text: string, skipped: number) => text.slice(start + skipped);
  if (long.length > short.length) return rest(long, 1) === rest(short, 0);
  const isSwapped = long[start] === short[start + 1] && long[start + 1] === short[start];
  return rest(long, 1) === rest(short, 1) || (isSwapped && rest(long, 2) === rest(short, 2));
}

/** "بوجه" for "بودجه", "مدسه" for "مدرسه": of a short word only a letter inside it may be missing. */
export const lacksLetterOf = (word: string, meant: string): boolean =>
  word.length === 4 && meant.length === 5 && [1, 2, 3].some((at) => meant.slice(0, at) + meant.slice(at + 1) === word);
