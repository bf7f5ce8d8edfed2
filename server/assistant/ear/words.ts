// What the ear makes of a text: its words, and what can be noticed of them.
import { toLatinDigits } from '#core/model/format.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { isGivenName } from '../words/people.ts';
import { drawnOut, type Word } from '../words/spelling.ts';
import { meaningsOf } from './meanings.ts';

/** Figures of one length are all alike, and so are names: that they are there says enough. */
export type HeardWord = Word;

/** Features are below it. */
const buckets = 1 << 22;
export const noticed = (feature: string): number => {
  let hash = 0x811c9dc5;
  for (let at = 0; at < feature.length; at++) hash = Math.imul(hash ^ feature.charCodeAt(at), 0x01000193);
  return (hash ^ (hash >>> 15)) & (buckets - 1);
};

/** Arabic for "on", "on me", "larger" and "smaller", which name hardly anybody. */
const rarelyNames = /^(?:على|عل[يی]ّ?|[أا]كبر|[أا]صغر)$/;
const longestFigure = 4;
const plain = (typed: string): string => {
  if (typed === '؟') return '?';
  if (typed === '،') return ',';
  const word = normalizePersianText(toLatinDigits(typed)).replaceAll(' ', '').replace(drawnOut, '$1');
  if (/^\d/.test(word)) return '0'.repeat(Math.min(word.length, longestFigure));
  return isGivenName(word) && !rarelyNames.test(typed) ? '@' : word || typed;
};

export const wordsIn = (text: string): readonly HeardWord[] =>
  [...text.matchAll(/[\d۰-۹٠-٩]+(?:[.,٫٬/][\d۰-۹٠-٩]+)*|[\p{L}\p{M}]+(?:\u200c[\p{L}\p{M}]+)*|[؟?.،,!]/gu)].map(
    ({ 0: typed, index }) => ({
      word: plain(typed),
      from: index,
      to: index + typed.length,
    }),
  );

const partsOf = (word: string): readonly string[] => {
  const whole = `<${word}>`;
  return [3, 4].flatMap((length) =>
    Array.from({ length: Math.max(0, whole.length - length + 1) }, (_, from) => whole.slice(from, from + length)),
  );
};

const mostMeanings = 15;

/** Of the whole sentence. */
export function sentenceFeatures(heard: readonly HeardWord[], before: string | undefined): Uint32Array {
  const words = heard.map(({ word }) => word).filter((word) => !/^[.،,!]$/.test(word));
  const found = new Set<number>();
  const add = (feature: string) => found.add(noticed(feature));
  for (const [at, word] of words.entries()) {
    add(word);
    if (at > 0) add(`${words[at - 1]} ${word}`);
    if (at > 1) add(`${words[at - 2]} … ${word}`);
    for (const part of partsOf(word)) add(`-${part}`);
  }
  const meant = words.map(meaningsOf).filter((meanings) => meanings.length > 0);
  for (const [at, meanings] of meant.entries())
    for (const meaning of meanings) {
      add(`means ${meaning}`);
      for (const last of meant[at - 1] ?? []) add(`means ${last} ${meaning}`);
    }
  // Each language has another order.
  const inOrder = [...new Set(meant.flat())].slice(0, mostMeanings).sort();
  for (const [at, one] of inOrder.entries()) for (const other of inOrder.slice(at + 1)) add(`both ${one} ${other}`);
  add(`first ${words[0]}`);
  add(`last ${words.at(-1)}`);
  add(`length ${Math.min(words.length, 12) >> 1}`);
  if (before) {
    add(`after ${before}`);
    for (const word of words.slice(0, 4)) add(`after ${before} ${word}`);
  }
  return Uint32Array.from(found);
}

/** What tells that a sentence goes on with one of that form. */
export function goesOnFeatures(heard: readonly HeardWord[], before: string): Uint32Array {
  const words = heard.map(({ word }) => word);
  const [topic] = before.split('.');
  const size = `size ${Math.min(words.length, 10)}`;
  const found = [
    ...[size, `${size} ${words[0]}`, `${size} ${words.at(-1) === '?'}`],
    ...[2, 3].map((many) => `begins ${words.slice(0, many).join(' ')}`),
    // "What is left?" speaks of the loan before it, and hardly of the coins.
    ...words.map((word) => `${topic} ${word}`),
    ...words.flatMap(meaningsOf).flatMap((meaning) => [`${topic} means ${meaning}`, `${before} means ${meaning}`]),
  ];
  return Uint32Array.from(new Set([...sentenceFeatures(heard, before), ...found.map(noticed)]));
}

export interface WordAmongOthers {
  readonly words: readonly HeardWord[];
  readonly at: number;
  /** What the whole sentence is. */
  readonly form: string;
  /** At least those of the words before it. */
  readonly marks: readonly string[];
}

const stop = /^[.،,؟?!]$/;
const asking =
  /^(?:چق?د(?:ر|ه|ره|و|شو)?|چند(?:ه|م|تا|مه)?|چن|چی(?:ا|ه|و)?|چه|چیه|کی|کیه|کجا\S*|کدو?ا?م\S*|چرا|چطور\S*|آیا|؟|\?|how|what|when|which|who|where|كم|متى|ماذا|هل|أين|شگد|شكد|چم|بيش|شنو|وين|يمته)$/;

/** Whether something is asked in the part of the sentence in which the word stands: before it, behind it, or not at all. */
export function askedBeside(words: readonly HeardWord[], at: number): string {
  for (let away = 0; at - away >= 0 && (away === 0 || !stop.test(words[at - away]!.word)); away++)
    if (asking.test(words[at - away]!.word)) return 'before';
  for (let next = at + 1; next < words.length; next++) {
    if (asking.test(words[next]!.word)) return 'behind';
    if (stop.test(words[next]!.word)) return 'no';
  }
  return 'no';
}

/** Of one word: itself, its neighbours, and the marks before it. */
export function wordFeatures({ words, at, form, marks }: WordAmongOthers): Uint32Array {
  const of = (away: number) => words[at + away]?.word ?? '|';
  const [last, beforeLast] = [marks[at - 1] ?? '|', marks[at - 2] ?? '|'];
  const word = of(0);
  const asked = askedBeside(words, at);
  const said = new Set(marks.slice(0, at).filter((mark) => mark && !mark.startsWith('+')));
  const found = [
    `0 ${word}`,
    `-1 ${of(-1)}`,
    `+1 ${of(1)}`,
    `-2 ${of(-2)}`,
    `+2 ${of(2)}`,
    `-1+0 ${of(-1)} ${word}`,
    `0+1 ${word} ${of(1)}`,
    `-1+1 ${of(-1)} ${of(1)}`,
    `f ${form}`,
    `f0 ${form} ${word}`,
    `f-1 ${form} ${of(-1)}`,
    `f+1 ${form} ${of(1)}`,
    `l ${last}`,
    `l0 ${last} ${word}`,
    `l-1 ${last} ${of(-1)}`,
    `l+1 ${last} ${of(1)}`,
    `lf ${last} ${form}`,
    `ll ${beforeLast} ${last}`,
    `first ${at === 0}`,
    ...[...said].flatMap((mark) => [`said ${mark}`, `said ${mark} ${word}`]),
    `asked ${asked}`,
    `asked ${asked} ${word}`,
    `asked ${asked} ${form}`,
    ...[2, 3, 4].flatMap((length) => [`s${word.slice(-length)}`, `p${word.slice(0, length)}`]),
    ...[-1, 0, 1].flatMap((away) => meaningsOf(of(away)).map((meaning) => `m${away} ${meaning}`)),
    `s+1 ${of(1).slice(-3)}`,
    `s-1 ${of(-1).slice(-3)}`,
  ];
  return Uint32Array.from(new Set(found.map(noticed)));
}
