// A linear model: each thing noticed speaks for some kinds and against others.
import { buckets } from './words.ts';

export interface Example {
  readonly features: Uint32Array;
  readonly kind: string;
}

/** Shares from 0 to 1, of sums that grow with the number of things noticed. */
function sharesOf(sums: Float32Array, noticed: number): Float32Array {
  const most = Math.max(...sums);
  const scale = 1 / Math.sqrt(noticed);
  let all = 0;
  for (let at = 0; at < sums.length; at++) all += sums[at] = Math.exp((sums[at]! - most) * scale);
  for (let at = 0; at < sums.length; at++) sums[at]! /= all;
  return sums;
}

const rounds = 4;
const rate = 0.6;
/** So little a weight moves at first that nothing is learnt from what hardly matters. */
const inertia = 1e-3;
const worthLearning = 0.002;
/** Weights below it change nothing. */
const worthKeeping = 0.35;
/** How finely a weight is kept: in one byte. */
const fineness = 16;

interface Row {
  readonly feature: number;
  readonly kinds: Uint8Array;
  readonly weights: Int8Array;
}

export class Model {
  readonly kinds: readonly string[];
  readonly #bytes: Buffer;
  /** Where in them the row of each feature begins, or 0: there are so many that each is read only when it is noticed. */
  readonly #places: Uint32Array;

  private constructor(kinds: readonly string[], bytes: Buffer, places: Uint32Array) {
    this.kinds = kinds;
    this.#bytes = bytes;
    this.#places = places;
  }

  /** The share of each kind, from 0 to 1. */
  hear(features: Uint32Array): Float32Array {
    const bytes = this.#bytes;
    const sums = new Float32Array(this.kinds.length);
    for (const feature of features) {
      const place = this.#places[feature]!;
      if (place === 0) continue;
      const count = bytes[place]!;
      for (let at = place + 1; at <= place + count; at++) sums[bytes[at]!]! += bytes.readInt8(at + count) / fineness;
    }
    return sharesOf(sums, features.length);
  }

  likeliest(features: Uint32Array): readonly [kind: string, share: number] {
    const shares = this.hear(features);
    let best = 0;
    for (let at = 1; at < shares.length; at++) if (shares[at]! > shares[best]!) best = at;
    return [this.kinds[best]!, shares[best]!];
  }

  toBytes(): Buffer {
    return this.#bytes;
  }

  static of(kinds: readonly string[], rows: readonly Row[]): Model {
    const names = Buffer.from(JSON.stringify(kinds));
    const head = Buffer.alloc(8);
    head.writeUInt32LE(names.length, 0);
    head.writeUInt32LE(rows.length, 4);
    const written = rows.map((row) => {
      const start = Buffer.alloc(5);
      start.writeUInt32LE(row.feature, 0);
      start.writeUInt8(row.kinds.length, 4);
      return Buffer.concat([start, row.kinds, new Uint8Array(row.weights.buffer)]);
    });
    return Model.fromBytes(Buffer.concat([head, names, ...written]))[0];
  }

  /** The model that begins there, and where it ends. */
  static fromBytes(all: Buffer, from = 0): readonly [Model, number] {
    const bytes = all.subarray(from);
    const names = bytes.readUInt32LE(0);
    const size = bytes.readUInt32LE(4);
    let at = 8 + names;
    const kinds: readonly string[] = JSON.parse(bytes.toString('utf8', 8, at));
    const places = new Uint32Array(buckets);
    for (let row = 0; row < size; row++) {
      places[bytes.readUInt32LE(at)] = at + 4;
      at += 5 + 2 * bytes[at + 4]!;
    }
    return [new Model(kinds, bytes.subarray(0, at), places), from + at];
  }
}

/** What was noticed once only says nothing. */
function columnsOf(examples: readonly Example[]): ReadonlyMap<number, number> {
  const times = new Map<number, number>();
  for (const { features } of examples)
    for (const feature of features) times.set(feature, (times.get(feature) ?? 0) + 1);
  return new Map([...times].filter(([, count]) => count > 1).map(([feature], at) => [feature, at]));
}

export function learn(examples: readonly Example[]): Model {
  const kinds = [...new Set(examples.map(({ kind }) => kind))].sort();
  const size = kinds.length;
  const columns = columnsOf(examples);
  const lessons = examples.map(({ features, kind }) => ({
    kind: kinds.indexOf(kind),
    known: Uint32Array.from([...features].flatMap((feature) => columns.get(feature) ?? [])),
    noticed: features.length,
  }));
  const weights = new Float32Array(columns.size * size);
  // Each weight moves less, the more it has moved already.
  const moved = new Float32Array(weights.length).fill(inertia);
  const sums = new Float32Array(size);
  // Always in the same order, in which no kind stands together.
  const stride = 7919;
  for (let round = 0; round < rounds; round++)
    for (let turn = 0; turn < lessons.length; turn++) {
      const { known, kind, noticed } = lessons[(turn * stride + round * 31) % lessons.length]!;
      sums.fill(0);
      for (const column of known) for (let at = 0; at < size; at++) sums[at]! += weights[column * size + at]!;
      const shares = sharesOf(sums, noticed);
      shares[kind]! -= 1;
      const scale = 1 / Math.sqrt(noticed);
      for (let at = 0; at < size; at++) {
        const slope = shares[at]! * scale;
        if (Math.abs(shares[at]!) < worthLearning) continue;
        for (const column of known) {
          const index = column * size + at;
          moved[index]! += slope * slope;
          weights[index]! -= (rate * slope) / Math.sqrt(moved[index]!);
        }
      }
    }
  const rows = [...columns].flatMap(([feature, column]) => {
    const own = weights.subarray(column * size, (column + 1) * size);
    const kept = [...own.keys()].filter((at) => Math.abs(own[at]!) > worthKeeping);
    const inByte = (weight: number) => Math.max(-127, Math.min(127, Math.round(weight * fineness)));
    return kept.length > 0
      ? [{ feature, kinds: Uint8Array.from(kept), weights: Int8Array.from(kept, (at) => inByte(own[at]!)) }]
      : [];
  });
  return Model.of(kinds, rows);
}
