// Counts as the parts of a whole, the largest first.
import { roundAway } from '#core/model/round.ts';

export interface Share {
  readonly label: string;
  readonly count: number;
  /** In whole percent; undefined where there is no whole. */
  readonly percent: number | undefined;
}

export function sharesOf(counts: Readonly<Record<string, number>>, nameOf = (key: string) => key): readonly Share[] {
  const entries = Object.entries(counts);
  const total = entries.reduce((sum, [, count]) => sum + count, 0);
  return entries
    .map(([key, count]) => ({
      label: nameOf(key),
      count,
      percent: total ? roundAway((count * 100) / total) : undefined,
    }))
    .sort((a, b) => b.count - a.count);
}
