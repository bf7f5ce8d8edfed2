// How a network learns: example after example it is moved a little towards what would have been right.
import { bent, judge, shareOf, type Trained } from './network.ts';

export interface Example {
  readonly features: Uint32Array;
  readonly kind: string;
}

export interface Course {
  /** Dimensions. */
  readonly size: number;
  readonly rounds: number;
  /** What was noticed less often says nothing. */
  readonly leastTimes: number;
  /** Which share of the things noticed is not there for a moment: none may matter alone. */
  readonly missing: number;
}

const pace = 0.1;
/** Weights move little at first, and less the more they have moved. */
const inertia = 1e-3;
const worthLearning = 1e-3;

/** Always the same: who learns twice knows the same. */
function dice(turn: number): () => number {
  let state = 0x9e3779b9 + turn * 77_777;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return (state >>> 0) / 2 ** 32;
  };
}

const kindsOf = (examples: readonly Example[]): readonly string[] =>
  [...new Set(examples.map(({ kind }) => kind))].sort();

function featuresOf(examples: readonly Example[], { leastTimes }: Course): Uint32Array {
  const times = new Map<number, number>();
  for (const { features } of examples)
    for (const feature of features) times.set(feature, (times.get(feature) ?? 0) + 1);
  return Uint32Array.from([...times].flatMap(([feature, count]) => (count >= leastTimes ? feature : []))).sort();
}

/** @param turn each learns in another way */
export function train(examples: readonly Example[], course: Course, turn = 0): Trained {
  const { size, rounds, missing } = course;
  const kinds = kindsOf(examples);
  const features = featuresOf(examples, course);
  const rowOf = new Map(Array.from(features, (feature, row) => [feature, row]));
  const lessons = examples.map(({ features: noticed, kind }) => ({
    kind: kinds.indexOf(kind),
    rows: Uint32Array.from([...noticed].flatMap((feature) => rowOf.get(feature) ?? [])),
  }));
  const roll = dice(turn);
  const somewhere = (length: number) => Float32Array.from({ length }, () => (roll() - 0.5) * 0.3);
  const [places, directions] = [somewhere(features.length * size), somewhere(kinds.length * size)];
  const leanings = new Float32Array(kinds.length);
  const layers = { kinds, features, places, directions, leanings };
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
      met.fill(0);
      for (const row of rows) for (let at = 0, index = row * size; at < size; at++, index++) met[at]! += places[index]!;
      const share = shareOf(rows.length);
      for (let at = 0; at < size; at++) met[at]! *= met[at]! > 0 ? share : share * bent;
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
  return layers;
}
