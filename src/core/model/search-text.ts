// Makes texts comparable whatever keyboard, digits or letter forms they were typed with. There are three forms on
// purpose: stored keys and groups depend on the exact rules of each, so they must not be merged.
import { toLatinDigits } from './format.ts';

/** Swaps letters one for one. */
function letterSwap(from: string, to: string) {
  const letters = new Map([...from].map((letter, index) => [letter, to[index]!]));
  const any = new RegExp(`[${from}]`, 'g');
  return (text: string) => text.replace(any, (letter) => letters.get(letter)!);
}

const searchLetters = letterSwap('ةكي', 'هکی');
/** For matching names and categories: joined words stay joined. */
export const normalizeForSearch = (text: string): string =>
  searchLetters(toLatinDigits(text))
    .replace(/[\u0640\u200c\u064b-\u065f\u0670\u06d6-\u06ed]/g, '')
    .toLowerCase();

const persianLetters = letterSwap('يىئكةۀأإآٱؤ', 'یییکههااااو');
/** For search boxes: half-spaces separate words, hamza and punctuation do not count. */
export const normalizePersianText = (text: string): string =>
  persianLetters(toLatinDigits(text.toLowerCase()).replace(/[\u064b-\u0652\u0640\u0670]/g, ''))
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim();

const patternLetters = letterSwap('يك\u200c', 'یک ');
/** For grouping payments by their title. */
export const normalizePatternTitle = (text: string | null): string =>
  patternLetters((text ?? '').toLowerCase())
    .replace(/\s+/g, ' ')
    .trim();

/** The words of a Markdown text, without images, addresses and marks. A bracket that stays open is no reason to read on. */
export const stripMarkdown = (text: string): string =>
  text
    .replace(/!\[[^[\]]*\]\((?:(?!\]\()[^)])*\)/g, ' ')
    .replace(/\]\((?:(?!\]\()[^)])*\)/g, ' ')
    .replace(/[#*_`>~[\]()!|-]+/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
