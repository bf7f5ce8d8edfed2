// An ear for what is meant, without knowing why: it has heard some 73,000 sentences (sentences/*.tsv), and what it learnt
// from them (scripts/learn.ts) stands in learnt.bin.
import { readFileSync } from 'node:fs';
import { brotliDecompressSync } from 'node:zlib';
import type { Marks } from '../plain/ways.ts';
import { Model } from './model.ts';
import { askedBeside, goesOnFeatures, sentenceFeatures, wordFeatures, wordsIn } from './words.ts';

export interface Impression {
  readonly form: string;
  /** How surely, from 0 to 1. */
  readonly share: number;
  readonly marks: Marks;
  /** How surely it is known of each word what it is there for: the least of them. */
  readonly clarity: number;
  /** Words that are passed over, and perhaps should not be. */
  readonly doubtful: readonly string[];
}

interface Learnt {
  readonly form: Model;
  readonly goingOn: Model;
  readonly marks: Model;
  /** Of the sentences from which it learnt. */
  readonly fingerprint: Buffer;
}

let known: Learnt | undefined;

/** Reads what it learnt, which takes a moment the first time. */
export function recall(): Learnt {
  if (known) return known;
  const bytes = brotliDecompressSync(readFileSync(new URL('learnt.bin', import.meta.url)));
  const [form, afterForm] = Model.fromBytes(bytes);
  const [goingOn, afterGoingOn] = Model.fromBytes(bytes, afterForm);
  const [marks, end] = Model.fromBytes(bytes, afterGoingOn);
  known = { form, goingOn, marks, fingerprint: bytes.subarray(end) };
  return known;
}

/** How surely a sentence goes on with one of that form. */
export const goesOnWith = (text: string, before: string): number => {
  const { goingOn } = recall();
  return goingOn.hear(goesOnFeatures(wordsIn(text), before))[goingOn.kinds.indexOf('yes')]!;
};

/** So surely a word has to be beside the point to be passed over. */
const surelyBeside = 0.9;

/** "رضا پولو نداد؟ امیر روش نمیشه بگه" is about one of them, and "عید میریم شمال، پارسال چقدر شد" asks about one time. */
const isSaidOnce = (mark: keyof Marks, between: string) =>
  mark === 'who' || (mark === 'when' && /[،,.؟?!]|\S+\s+\S+\s+\S+/.test(between));

/** @param before the form of the sentence with which it goes on */
export function impressionOf(text: string, before?: string): Impression | undefined {
  const words = wordsIn(text);
  if (words.length === 0) return;
  const { form: forms, marks: ofWords } = recall();
  const [form, share] = forms.likeliest(sentenceFeatures(words, before));
  const marks: string[] = [];
  const sureness: number[] = [];
  const doubtful: string[] = [];
  for (const at of words.keys()) {
    const [mark, sure] = ofWords.likeliest(wordFeatures({ words, at, form, marks }));
    marks.push(mark);
    sureness.push(sure);
    if (!mark && sure < surelyBeside) doubtful.push(text.slice(words[at]!.from, words[at]!.to));
  }
  const said: Partial<Record<keyof Marks, string>> = {};
  const weightOf: Partial<Record<keyof Marks, number>> = {};
  let end = 0;
  for (const [at, { from }] of words.entries()) {
    const mark = marks[at]! as keyof Marks;
    if (!mark || mark.startsWith('+')) continue;
    let last = at;
    while (marks[last + 1] === `+${mark}`) last++;
    const piece = text.slice(from, words[last]!.to).replace(/^و\s+/, '');
    const before = said[mark];
    const between = text.slice(end, from);
    end = words[last]!.to;
    // "میوه خیلی گران شده، پول میوه" speaks of one thing, "شلوار گرفتم با دوتا جوراب" of two.
    if (before?.includes(piece) || piece === 'و') continue;
    const isOther = before !== undefined && isSaidOnce(mark, between);
    // What stands beside the question counts more than what was said in passing.
    const weight = sureness[at]! + (askedBeside(words, at) === 'no' ? 0 : 1);
    if (isOther && weight < weightOf[mark]!) continue;
    const link = /(?:^|\s)(?:و|با)(?:\s|$)|[،,]/.test(between) ? ' و ' : ' ';
    said[mark] = before && !isOther ? `${before}${link}${piece}` : piece;
    weightOf[mark] = weight;
  }
  return { form, share, clarity: Math.min(...sureness), doubtful, marks: said };
}
