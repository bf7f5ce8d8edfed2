// What the reports know of a person: when they joined, came and recorded something. Hours are those of hours.ts.
import type { Stretch } from './hours.ts';

/** An hour in which somebody was here. */
export interface Visit {
  readonly hour: number;
  /** Calls that changed something. */
  readonly writes: number;
  readonly platform: string;
  readonly version: string;
}

/** What somebody recorded in an hour of one kind. */
export interface Made {
  readonly hour: number;
  readonly kind: string;
  readonly count: number;
}

export interface User {
  readonly id: string;
  readonly joined: number;
  /** How they heard of the app; null when nobody asked. */
  readonly source: string | null;
  /** The office has closed the account. */
  readonly isClosed: boolean;
  /** The oldest first, as what they made. */
  readonly visits: readonly Visit[];
  readonly made: readonly Made[];
  /** When the app first told them something about their own money. */
  readonly firstInsight: number | null;
}

/** The place of the first one at that hour or later. */
function placeOf(hours: readonly { readonly hour: number }[], hour: number): number {
  let [low, high] = [0, hours.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (hours[middle]!.hour < hour) low = middle + 1;
    else high = middle;
  }
  return low;
}

export function within<T extends { readonly hour: number }>(all: readonly T[], { from, to }: Stretch): readonly T[] {
  const first = placeOf(all, from);
  return all.slice(first, Math.max(first, placeOf(all, to)));
}

export const isAnyIn = (all: readonly { readonly hour: number }[], { from, to }: Stretch): boolean =>
  (all[placeOf(all, from)]?.hour ?? Number.POSITIVE_INFINITY) < to;

export const cameIn = ({ visits }: User, stretch: Stretch): boolean => isAnyIn(visits, stretch);

/** The last one before that hour. */
export const lastBefore = ({ visits }: User, hour: number): Visit | undefined => visits[placeOf(visits, hour) - 1];

export const countOf = <T>(all: readonly T[], fits: (one: T) => boolean): number => {
  let count = 0;
  for (const one of all) if (fits(one)) count++;
  return count;
};

export const sumOf = <T>(all: readonly T[], amountOf: (one: T) => number): number => {
  let sum = 0;
  for (const one of all) sum += amountOf(one);
  return sum;
};
