// Small patterns over words: "# روز|هفته پیش|قبل" is any number, one word of each group, one after another.
import { withoutArticle, withoutOwner } from './endings.ts';
import { numberAt, type SpokenNumber } from './numbers.ts';
import { spelled, type Word } from './spelling.ts';

/** "@month" is one word of a list that has this name; which one it was is captured. */
export type Lists = Readonly<Record<string, readonly (readonly string[])[]>>;

type Part =
  | { readonly kind: 'number'; readonly isOptional: boolean; readonly isOrdinal: boolean }
  | { readonly kind: 'list'; readonly isOptional: boolean; readonly list: readonly ReadonlySet<string>[] }
  | { readonly kind: 'words'; readonly isOptional: boolean; readonly words: ReadonlySet<string> };

export interface Match {
  readonly length: number;
  /** The numbers and the places in lists, in the order of the pattern; -1 for what was left out. */
  readonly captured: readonly number[];
}

export type Pattern = readonly Part[];

/** "?" behind a part: it may be missing. "#." is a place in a row: "the fifth". */
export const patternOf = (text: string, lists: Lists = {}): Pattern =>
  text.split(' ').map((part): Part => {
    const isOptional = part.endsWith('?');
    const plain = isOptional ? part.slice(0, -1) : part;
    if (plain === '#' || plain === '#.') return { kind: 'number', isOptional, isOrdinal: plain === '#.' };
    if (plain.startsWith('@')) return { kind: 'list', isOptional, list: setsOf(lists[plain.slice(1)]!) };
    return { kind: 'words', isOptional, words: new Set(plain.split('|').map(spelled)) };
  });

const known = new WeakMap<readonly (readonly string[])[], readonly ReadonlySet<string>[]>();
function setsOf(list: readonly (readonly string[])[]): readonly ReadonlySet<string>[] {
  const held = known.get(list) ?? list.map((words) => new Set(words.map(spelled)));
  known.set(list, held);
  return held;
}

const light = /(?:مون|ست|مو|رو|م|ش|ی|ه|و|s)$/;
/** "اليومي" is daily, and not today. */
const ofEvery = new Set(['اليومي', 'اليومية', 'يومي', 'يومية'].map(spelled));

/** As it stands, with one of the lightest endings, or behind an article. */
export const isAmong = (word: string, words: ReadonlySet<string>): boolean =>
  words.has(word) || (!ofEvery.has(word) && hasEnding(word, words));

const hasEnding = (word: string, words: ReadonlySet<string>): boolean =>
  (word.length > 3 && (words.has(word.replace(light, '')) || words.has(withoutOwner(word)))) ||
  words.has(withoutArticle(word));

/** Whether a match can begin with the word. */
export function mayBegin(pattern: Pattern, word: string): boolean {
  for (const part of pattern) {
    if (part.kind === 'number') return true;
    if (part.kind === 'words' ? isAmong(word, part.words) : part.list.some((one) => isAmong(word, one))) return true;
    if (!part.isOptional) return false;
  }
  return false;
}

export function matchAt(
  pattern: Pattern,
  words: readonly Word[],
  start: number,
  isFree: (index: number) => boolean,
): Match | undefined {
  const captured: number[] = [];
  let at = start;
  for (const part of pattern) {
    const word = isFree(at) ? words[at]?.word : undefined;
    let length = 0;
    let value = -1;
    if (word !== undefined) {
      if (part.kind === 'number') {
        const number: SpokenNumber | undefined = numberAt(words, at, isFree);
        if (number && (number.isOrdinal || !part.isOrdinal)) [length, value] = [number.length, number.value];
      } else if (part.kind === 'list') {
        value = part.list.findIndex((one) => isAmong(word, one));
        length = value < 0 ? 0 : 1;
      } else if (isAmong(word, part.words)) length = 1;
    }
    if (length === 0 && !part.isOptional) return;
    if (part.kind !== 'words') captured.push(value);
    at += length;
  }
  return at > start ? { length: at - start, captured } : undefined;
}
