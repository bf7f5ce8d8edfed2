// A small network. Each thing that can be noticed lies somewhere in a space of a few dozen dimensions; what is noticed
// together meets in between, and each kind lies in a direction of its own.
import type { Example } from './model.ts';
import { buckets } from './words.ts';

const size = 32;

/** What lies behind is bent, so that two things together may say more than each by itself. */
const bent = 0.1;

interface Layers {
  /** For each thing noticed its place, one behind the other. */
  readonly places: Float32Array | Int8Array;
  /** Of one step in `places`. */
  readonly scale: number;
  /** For each kind its direction. */
  readonly directions: Float32Array;
  readonly leanings: Float32Array;
}

/** Where they meet. */
function meet({ places, scale }: Layers, rows: Uint32Array, met: Float32Array) {
  met.fill(0);
  for (const row of rows) {
    const from = row * size;
    for (let at = 0; at < size; at++) met[at]! += places[from + at]!;
  }
  const share = scale / Math.sqrt(rows.length || 1);
  for (let at = 0; at < size; at++) met[at]! *= met[at]! > 0 ? share : share * bent;
}

/** The share of each kind, from 0 to 1. */
function judge({ directions, leanings }: Layers, met: Float32Array, shares: Float32Array) {
  let most = Number.NEGATIVE_INFINITY;
  for (let kind = 0; kind < shares.length; kind++) {
    let sum = leanings[kind]!;
    const from = kind * size;
    for (let at = 0; at < size; at++) sum += directions[from + at]! * met[at]!;
    shares[kind] = sum;
    if (sum > most) most = sum;
  }
  let all = 0;
  for (let kind = 0; kind < shares.length; kind++) all += shares[kind] = Math.exp(shares[kind]! - most);
  for (let kind = 0; kind < shares.length; kind++) shares[kind]! /= all;
}

const inBytes = (array: Uint32Array | Float32Array | Int8Array): Buffer =>
  Buffer.from(array.buffer, array.byteOffset, array.byteLength);

export class Network {
  readonly kinds: readonly string[];
  readonly #layers: Layers;
  readonly #features: Uint32Array;
  /** By feature: its row, counted from 1. */
  readonly #rows = new Uint32Array(buckets);

  constructor(kinds: readonly string[], features: Uint32Array, layers: Layers) {
    this.kinds = kinds;
    this.#features = features;
    this.#layers = layers;
    for (const [row, feature] of features.entries()) this.#rows[feature] = row + 1;
  }

  /** The share of each kind, from 0 to 1. */
  hear(features: Uint32Array): Float32Array {
    const [met, shares] = [new Float32Array(size), new Float32Array(this.kinds.length)];
    const known = features.map((feature) => this.#rows[feature]!).filter((row) => row > 0);
    meet(
      this.#layers,
      known.map((row) => row - 1),
      met,
    );
    judge(this.#layers, met, shares);
    return shares;
  }

  /** Each place in bytes of one step, as finely as the farthest allows. */
  toBytes(): Buffer {
    const { places, scale, directions, leanings } = this.#layers;
    let farthest = 0;
    for (const value of places) farthest = Math.max(farthest, Math.abs(value));
    const step = farthest / 127;
    const whole = Int8Array.from(places, (value) => Math.round(value / step));
    const names = Buffer.from(JSON.stringify({ kinds: this.kinds, rows: this.#features.length, scale: scale * step }));
    const head = Buffer.alloc(4);
    head.writeUInt32LE(names.length);
    return Buffer.concat([head, names, ...[this.#features, whole, directions, leanings].map(inBytes)]);
  }

  /** The model that begins there, and where it ends. */
  static fromBytes(bytes: Buffer, from = 0): readonly [Network, number] {
    let at = from + 4;
    const take = (length: number) => {
      const { buffer, byteOffset } = bytes;
      const start = byteOffset + at;
      at += length;
      return buffer.slice(start, start + length);
    };
    const head = Buffer.from(take(bytes.readUInt32LE(from))).toString();
    const { kinds, rows, scale }: { kinds: string[]; rows: number; scale: number } = JSON.parse(head);
    const features = new Uint32Array(take(4 * rows));
    const places = new Int8Array(take(rows * size));
    const directions = new Float32Array(take(4 * kinds.length * size));
    const leanings = new Float32Array(take(4 * kinds.length));
    return [new Network(kinds, features, { places, scale, directions, leanings }), at];
  }
}

const rounds = 8;
const pace = 0.1;
/** So many of the things noticed are not there for a moment: none may matter alone. */
const missing = 0.3;
const leastTimes = 3;
/** Weights move little at first, and less the more they have moved. */
const inertia = 1e-3;
const worthLearning = 1e-3;

/** Always the same: who learns twice knows the same. */
function dice(): () => number {
  let state = 0x9e3779b9;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return (state >>> 0) / 2 ** 32;
  };
}

function featuresOf(examples: readonly Example[]): Uint32Array {
  const times = new Uint32Array(buckets);
  for (const { features } of examples) for (const feature of features) times[feature]!++;
  return Uint32Array.from([...times.keys()].filter((feature) => times[feature]! >= leastTimes));
}

export function train(examples: readonly Example[]): Network {
  const kinds = [...new Set(examples.map(({ kind }) => kind))].sort();
  const features = featuresOf(examples);
  const rowOf = new Map([...features].map((feature, row) => [feature, row]));
  const lessons = examples.map(({ features: noticed, kind }) => ({
    kind: kinds.indexOf(kind),
    rows: Uint32Array.from([...noticed].flatMap((feature) => rowOf.get(feature) ?? [])),
  }));
  const roll = dice();
  const somewhere = (length: number) => Float32Array.from({ length }, () => (roll() - 0.5) * 0.3);
  const [places, directions] = [somewhere(features.length * size), somewhere(kinds.length * size)];
  const leanings = new Float32Array(kinds.length);
  const layers: Layers = { places, scale: 1, directions, leanings };
  const placeMoved = new Float32Array(features.length).fill(inertia);
  const directionMoved = new Float32Array(directions.length).fill(inertia);
  const leaningMoved = new Float32Array(kinds.length).fill(inertia);
  const [met, back, shares] = [new Float32Array(size), new Float32Array(size), new Float32Array(kinds.length)];
  // In the same order each round, in which no kind stands together.
  const stride = 7919;
  for (let round = 0; round < rounds; round++) {
    const step = pace * (1.05 - round / rounds);
    for (let turn = 0; turn < lessons.length; turn++) {
      const lesson = lessons[(turn * stride) % lessons.length]!;
      const rows = lesson.rows.filter(() => roll() >= missing);
      meet(layers, rows, met);
      judge(layers, met, shares);
      shares[lesson.kind]! -= 1;
      back.fill(0);
      for (let kind = 0; kind < kinds.length; kind++) {
        const error = shares[kind]!;
        if (Math.abs(error) < worthLearning) continue;
        leaningMoved[kind]! += error * error;
        leanings[kind]! -= (step * error) / Math.sqrt(leaningMoved[kind]!);
        for (let at = 0, index = kind * size; at < size; at++, index++) {
          const slope = error * met[at]!;
          back[at]! += error * directions[index]!;
          directionMoved[index]! += slope * slope;
          directions[index]! -= (step * slope) / Math.sqrt(directionMoved[index]!);
        }
      }
      const share = 1 / Math.sqrt(rows.length || 1);
      let moved = 0;
      for (let at = 0; at < size; at++) {
        back[at]! *= met[at]! > 0 ? share : share * bent;
        moved += back[at]! ** 2 / size;
      }
      for (const row of rows) {
        placeMoved[row]! += moved;
        const length = step / Math.sqrt(placeMoved[row]!);
        for (let at = 0, index = row * size; at < size; at++, index++) places[index]! -= length * back[at]!;
      }
    }
  }
  return new Network(kinds, features, layers);
}
