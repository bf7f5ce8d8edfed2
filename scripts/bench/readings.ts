// What a measurement gives, and how one is made out of several.

export interface Reading {
  readonly value: number;
  /** What took most of it, told when the goal is missed. */
  readonly mainly: string;
}

/** The reading in the middle: a moment in which the machine was busy does not count. */
export async function repeat(times: number, measure: () => Promise<Reading>): Promise<Reading> {
  const readings: Reading[] = [];
  for (let round = 0; round < times; round++) readings.push(await measure());
  return readings.toSorted((a, b) => a.value - b.value)[times >> 1]!;
}

/** What several figures need is made for the first of them. */
export function once<T>(make: () => Promise<T>): () => Promise<T> {
  let made: Promise<T> | undefined;
  return () => {
    made ??= make();
    return made;
  };
}
