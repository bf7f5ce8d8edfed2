// An ear for what is meant, without knowing why: it has heard some 180,000 sentences (sentences/*.tsv), and what it learnt
// from them (scripts/learn.ts) stands in learnt.bin.
import { readFileSync } from 'node:fs';
import { brotliDecompressSync } from 'node:zlib';
import { Networks } from './network.ts';
import { fingerprintSize } from './sentences.ts';
import { goesOnFeatures, wordsIn } from './words.ts';

interface Learnt {
  readonly form: Networks;
  readonly goingOn: Networks;
  readonly marks: Networks;
  /** On which page of the help a question about the app is answered. */
  readonly page: Networks;
  /** All that people said more than once, the commonest first. */
  readonly words: ReadonlySet<string>;
  /** Of the sentences from which it learnt. */
  readonly fingerprint: Buffer;
}

let known: Learnt | undefined;

/** Knows what these bytes hold, and nothing else. */
export function know(bytes: Buffer): Learnt {
  let end = 0;
  const next = (): Networks => {
    const [read, to] = Networks.fromBytes(bytes, end);
    end = to;
    return read;
  };
  const [form, goingOn, marks, page] = [next(), next(), next(), next()];
  const fingerprint = bytes.subarray(end, end + fingerprintSize);
  const words = new Set(bytes.toString('utf8', end + fingerprintSize).split(' '));
  known = { form, goingOn, marks, page, fingerprint, words };
  return known;
}

/** Reads what it learnt, which takes a moment the first time. */
export const recall = (): Learnt =>
  known ?? know(brotliDecompressSync(readFileSync(new URL('learnt.bin', import.meta.url))));

/** How surely a sentence goes on with one of that form. */
export const goesOnWith = (text: string, before: string): number => {
  const { goingOn } = recall();
  const shares = goingOn.hear(goesOnFeatures(wordsIn(text), before));
  return shares.reduce((sum, share, at) => (goingOn.kinds[at]!.startsWith('+') ? sum + share : sum), 0);
};
