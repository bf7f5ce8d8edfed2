// An ear for what is meant, without knowing why: it has heard some 73,000 sentences (sentences/*.tsv), and what it learnt
// from them (scripts/learn.ts) stands in learnt.bin.
import { readFileSync } from 'node:fs';
import { brotliDecompressSync } from 'node:zlib';
import { Model } from './model.ts';
import { fingerprintSize } from './sentences.ts';
import { goesOnFeatures, wordsIn } from './words.ts';

interface Learnt {
  readonly form: Model;
  readonly goingOn: Model;
  readonly marks: Model;
  /** On which page of the help a question about the app is answered. */
  readonly page: Model;
  /** All that people said more than once. */
  readonly words: ReadonlySet<string>;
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
  const [marks, afterMarks] = Model.fromBytes(bytes, afterGoingOn);
  const [page, end] = Model.fromBytes(bytes, afterMarks);
  const fingerprint = bytes.subarray(end, end + fingerprintSize);
  const words = new Set(bytes.toString('utf8', end + fingerprintSize).split(' '));
  known = { ...{ form, goingOn, marks, page }, fingerprint, words };
  return known;
}

/** How surely a sentence goes on with one of that form. */
export const goesOnWith = (text: string, before: string): number => {
  const { goingOn } = recall();
  return goingOn.hear(goesOnFeatures(wordsIn(text), before))[goingOn.kinds.indexOf('yes')]!;
};
