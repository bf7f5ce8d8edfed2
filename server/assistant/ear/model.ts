// A linear model over the words of a sentence and their parts: which kind of sentence it is, and how surely.
import { toLatinDigits } from '#core/model/format.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { isGivenName } from '../words/people.ts';

export interface Example {
  readonly kind: string;
  readonly text: string;
}

const buckets = 1 << 16;
const bucketOf = (feature: string): number => {
  let hash = 0x811c9dc5;
  for (let at = 0; at < feature.length; at++) hash = Math.imul(hash ^ feature.charCodeAt(at), 0x01000193);
  return (hash ^ (hash >>> 15)) & (buckets - 1);
};

/** Names and figures say nothing of what a sentence is about, only that they are there. */
const plain = (word: string) => (/^\d/.test(word) ? '0' : isGivenName(word) ? '@' : word);
const wordsIn = (text: string): readonly string[] =>
  (
    normalizePersianText(toLatinDigits(text))
      .toLowerCase()
      .match(/\d+(?:[.,٫٬/]\d+)*|[\p{L}\p{M}]+|[؟?]/gu) ?? []
  ).map(plain);

const partLengths = [3, 4];

function featuresOf(text: string): Uint16Array {
  const words = wordsIn(text);
  const found = new Set<number>();
  const add = (feature: string) => found.add(bucketOf(feature));
  for (const [at, word] of words.entries()) {
    add(word);
    if (at > 0) add(`${words[at - 1]} ${word}`);
    if (at > 1) add(`${words[at - 2]} … ${word}`);
    const whole = `<${word}>`;
    for (const length of partLengths)
      for (let from = 0; from + length <= whole.length; from++) add(`-${whole.slice(from, from + length)}`);
  }
  add(`first ${words[0]}`);
  add(`last ${words.at(-1)}`);
  return Uint16Array.from(found);
}

const atOnce = 100;

export class Model {
  readonly #kinds: readonly string[];
  readonly #weights: Float32Array;

  constructor(examples: readonly Example[]) {
    this.#kinds = [...new Set(examples.map(({ kind }) => kind))].sort();
    this.#weights = new Float32Array(buckets * this.#kinds.length);
  }

  /** In steps of some milliseconds, between which others may have their turn. */
  *learn(examples: readonly Example[], rounds = 3): Generator<void> {
    const size = this.#kinds.length;
    const weights = this.#weights;
    // Each weight moves less, the more it has moved already.
    const moved = new Float32Array(weights.length).fill(1e-8);
    const rows: { readonly features: Uint16Array; readonly kind: number }[] = [];
    for (const { kind, text } of examples) {
      rows.push({ features: featuresOf(text), kind: this.#kinds.indexOf(kind) });
      if (rows.length % atOnce === 0) yield;
    }
    // Always in the same order, in which no kind stands together.
    const step = 1597;
    for (let round = 0; round < rounds; round++)
      for (let turn = 0; turn < rows.length; turn++) {
        const { features, kind } = rows[(turn * step + round) % rows.length]!;
        const shares = this.#sharesOf(features);
        shares[kind]! -= 1;
        const norm = Math.sqrt(features.length);
        for (const feature of features)
          for (let at = 0; at < size; at++) {
            const slope = shares[at]! / norm;
            const index = feature * size + at;
            moved[index]! += slope * slope;
            weights[index]! -= (0.3 * slope) / Math.sqrt(moved[index]!);
          }
        if (turn % atOnce === 0) yield;
      }
  }

  #sharesOf(features: Uint16Array): Float32Array {
    const size = this.#kinds.length;
    const shares = new Float32Array(size);
    for (const feature of features)
      for (let at = 0; at < size; at++) shares[at]! += this.#weights[feature * size + at]!;
    const norm = Math.sqrt(features.length);
    const most = Math.max(...shares);
    let sum = 0;
    for (let at = 0; at < size; at++) sum += shares[at] = Math.exp((shares[at]! - most) / norm);
    return shares.map((share) => share / sum);
  }

  /** The share of each kind, from 0 to 1. */
  hear = (text: string): ReadonlyMap<string, number> => {
    const shares = this.#sharesOf(featuresOf(text));
    return new Map(this.#kinds.map((kind, at) => [kind, shares[at]!]));
  };
}
