// An ear for what is meant, without knowing why: it has heard some 73,000 sentences (sentences/*.tsv), and what it learnt
// from them (scripts/learn.ts) stands in learnt.bin.
import { readFileSync } from 'node:fs';
import { brotliDecompressSync } from 'node:zlib';
import { Model } from './model.ts';
import { Network } from './network.ts';
import { fingerprintSize } from './sentences.ts';
import { goesOnFeatures, wordsIn } from './words.ts';

interface Ear {
  readonly kinds: readonly string[];
  readonly hear: (features: Uint32Array) => Float32Array;
}

interface Learnt {
  readonly form: Ear;
  readonly goingOn: Model;
  readonly marks: Model;
  /** On which page of the help a question about the app is answered. */
  readonly page: Ear;
  /** All that people said more than once. */
  readonly words: ReadonlySet<string>;
  /** Of the sentences from which it learnt. */
  readonly fingerprint: Buffer;
}

/** Two that learnt the same in different ways err less together. */
const together = (one: Ear, other: Ear): Ear => ({
  kinds: one.kinds,
  hear: (features) => {
    const shares = other.hear(features);
    return one.hear(features).map((share, at) => (share + shares[at]!) / 2);
  },
});

let known: Learnt | undefined;

/** Reads what it learnt, which takes a moment the first time. */
export function recall(): Learnt {
  if (known) return known;
  const bytes = brotliDecompressSync(readFileSync(new URL('learnt.bin', import.meta.url)));
  let end = 0;
  const next = <Read>([read, to]: readonly [Read, number]): Read => {
    end = to;
    return read;
  };
  const [goingOn, marks] = [next(Model.fromBytes(bytes, end)), next(Model.fromBytes(bytes, end))];
  const both = () => together(next(Model.fromBytes(bytes, end)), next(Network.fromBytes(bytes, end)));
  const [form, page] = [both(), both()];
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
