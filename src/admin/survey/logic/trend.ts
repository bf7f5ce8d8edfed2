interface Day {
  readonly tedad: number;
  /** Null where nobody knows it. */
  readonly miangin: number | null;
}

/** Each day counts as often as people answered on it. */
export function averageOver(days: readonly Day[]): number | null {
  let [answers, stars] = [0, 0];
  for (const { tedad, miangin } of days) {
    if (miangin === null) continue;
    answers += tedad;
    stars += miangin * tedad;
  }
  return answers > 0 ? stars / answers : null;
}
