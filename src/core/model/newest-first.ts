// The order of every list of records: newest first and the undated last, those of one moment in the order of their
// arrival. Lists are kept in it entry by entry: a walk through 50,000 would take longer than the tap that caused it may.
import type { When } from './jalali.ts';

/** In epoch milliseconds. */
export function momentOf(entry: object): number {
  const { tarikh } = entry as { readonly tarikh?: string | null };
  return tarikh ? Date.parse(tarikh) : Number.NEGATIVE_INFINITY;
}

export function sortNewestFirst<T extends object>(entries: readonly T[]): readonly T[] {
  const moments = Float64Array.from(entries, momentOf);
  // As a rule they come in this order already.
  if (moments.every((moment, index) => index === 0 || moments[index - 1]! >= moment)) return entries;
  // Compared, not subtracted: the difference of two undated ones is no number.
  return Array.from(entries, (_, index) => index)
    .sort((a, b) => Number(moments[b]! > moments[a]!) - Number(moments[b]! < moments[a]!))
    .map((index) => entries[index]!);
}

/** What takes the place of an entry; null: nothing. What is new takes the place of none. */
export type Exchange<T> = readonly [before: T | undefined, after: T | null];

/** For few of them: each costs a look for one place. */
export function exchangeEntries<T extends object>(
  sorted: readonly T[],
  exchanges: readonly Exchange<T>[],
): readonly T[] {
  const result = [...sorted];
  for (const [before, after] of exchanges) {
    const place = before ? result.indexOf(before) : -1;
    if (before && after && momentOf(before) === momentOf(after)) {
      result[place] = after;
      continue;
    }
    if (before) result.splice(place, 1);
    if (after) result.splice(placeOf(result, momentOf(after)), 0, after);
  }
  return result;
}

/** Behind all that are as new or newer. */
function placeOf(sorted: readonly object[], moment: number): number {
  let low = 0;
  let high = sorted.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (momentOf(sorted[middle]!) >= moment) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** The entries from one moment up to another, which is no longer among them. */
export const entriesBetween = <T extends object>(sorted: readonly T[], from: When, to: When): readonly T[] =>
  sorted.slice(placeOf(sorted, +new Date(to)), placeOf(sorted, +new Date(from)));
