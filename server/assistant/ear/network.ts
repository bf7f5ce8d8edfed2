// Small networks that learnt the same in different ways: together they err less. Each thing that can be noticed lies somewhere in a
// space of a few dozen dimensions; what is noticed together meets in between, and each kind lies in a direction of its own.

/** What lies behind is bent, so that two things together may say more than each by itself. */
export const bent = 0.1;
/** The more things are noticed, the less each of them counts. */
export const shareOf = (things: number): number => Math.max(things, 1) ** -0.6;

/** One of them. */
export interface Layers {
  /** For each thing noticed its place, one behind the other. */
  readonly places: Float32Array | Int8Array;
  /** For each kind its direction. */
  readonly directions: Float32Array;
  readonly leanings: Float32Array;
}

export interface Trained extends Layers {
  readonly kinds: readonly string[];
  /** Whatever else is noticed says nothing. */
  readonly features: Uint32Array;
}

/** The share of each kind, from 0 to 1. */
export function judge({ directions, leanings }: Layers, met: Float32Array, shares: Float32Array) {
  const size = met.length;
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

/** Places are kept in so few steps to each side, since finer ones would change nothing. */
const steps = 2;
/** Four sizes of a step lie between one and its double. */
const stepOf = (size: number): number => 2 ** (size / 4);

interface Kept extends Layers {
  /** In steps, two in a byte. */
  readonly places: Int8Array;
  /** How large a step is for each thing noticed. */
  readonly sizes: Int8Array;
}

function asKept({ places, directions, leanings }: Layers, dimensions: number): Kept {
  const sizes = Int8Array.from({ length: places.length / dimensions }, (_, row) => {
    let farthest = 0;
    for (let at = row * dimensions; at < (row + 1) * dimensions; at++)
      farthest = Math.max(farthest, Math.abs(places[at]!));
    return Math.ceil(4 * Math.log2(farthest / steps || 1));
  });
  const inSteps = (at: number) => Math.round(places[at]! / stepOf(sizes[Math.trunc(at / dimensions)]!));
  const inPairs = Int8Array.from(
    { length: places.length / 2 },
    (_, at) => (inSteps(2 * at) << 4) | (inSteps(2 * at + 1) & 15),
  );
  return { places: inPairs, sizes, directions, leanings };
}

const inBytes = (array: Uint32Array | Float32Array | Int8Array): Buffer =>
  Buffer.from(array.buffer, array.byteOffset, array.byteLength);

export class Networks {
  readonly kinds: readonly string[];
  readonly #features: Uint32Array;
  readonly #rows: ReadonlyMap<number, number>;
  readonly #all: readonly Kept[];

  constructor(kinds: readonly string[], features: Uint32Array, all: readonly Kept[]) {
    this.kinds = kinds;
    this.#features = features;
    this.#rows = new Map(Array.from(features, (feature, row) => [feature, row]));
    this.#all = all;
  }

  /** Of those that learnt from the same examples. */
  static of(all: readonly Trained[]): Networks {
    const [{ kinds, features, directions }] = all as [Trained];
    const kept = all.map((layers) => asKept(layers, directions.length / kinds.length));
    return new Networks(kinds, features, kept);
  }

  /** The share of each kind, from 0 to 1. */
  hear(features: Uint32Array): Float32Array {
    const rows = [...features].flatMap((feature) => this.#rows.get(feature) ?? []);
    const [sums, shares] = [new Float32Array(this.kinds.length), new Float32Array(this.kinds.length)];
    const share = shareOf(rows.length);
    for (const layers of this.#all) {
      const { places, sizes, directions } = layers;
      const met = new Float32Array(directions.length / this.kinds.length);
      for (const row of rows) {
        const scale = stepOf(sizes[row]!) * share;
        for (let at = 0, index = (row * met.length) / 2; at < met.length; at += 2, index++) {
          const pair = places[index]!;
          met[at]! += (pair >> 4) * scale;
          met[at + 1]! += ((pair << 28) >> 28) * scale;
        }
      }
      for (let at = 0; at < met.length; at++) if (met[at]! < 0) met[at]! *= bent;
      judge(layers, met, shares);
      for (let kind = 0; kind < sums.length; kind++) sums[kind]! += shares[kind]! / this.#all.length;
    }
    return sums;
  }

  toBytes(): Buffer {
    const head = {
      kinds: this.kinds,
      rows: this.#features.length,
      places: this.#all.map(({ places }) => places.length),
    };
    const names = Buffer.from(JSON.stringify(head));
    const length = Buffer.alloc(4);
    length.writeUInt32LE(names.length);
    const all = this.#all.flatMap(({ places, sizes, directions, leanings }) => [places, sizes, directions, leanings]);
    return Buffer.concat([length, names, ...[this.#features, ...all].map(inBytes)]);
  }

  /** Those that begin there, and where they end. */
  static fromBytes(bytes: Buffer, from = 0): readonly [Networks, number] {
    let at = from + 4;
    const take = (length: number) => {
      const start = bytes.byteOffset + at;
      at += length;
      return bytes.buffer.slice(start, start + length) as ArrayBuffer;
    };
    const head = Buffer.from(take(bytes.readUInt32LE(from))).toString();
    const { kinds, rows, places }: { kinds: string[]; rows: number; places: number[] } = JSON.parse(head);
    const features = new Uint32Array(take(4 * rows));
    const all = places.map(
      (length): Kept => ({
        places: new Int8Array(take(length)),
        sizes: new Int8Array(take(rows)),
        directions: new Float32Array(take((8 * length * kinds.length) / rows)),
        leanings: new Float32Array(take(4 * kinds.length)),
      }),
    );
    return [new Networks(kinds, features, all), at];
  }
}
