// What the clock asks its sources: what is a person to be told between these two moments?

import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { Household } from '#server/people/household.ts';
import type { Change } from '#server/store/changes.ts';
import type { News } from './notifications.ts';

/** From just after the one moment up to the other, in epoch milliseconds. */
export interface Span {
  readonly after: number;
  readonly until: number;
}

export interface Telling {
  /** Names it for good: nobody is told the same thing twice. */
  readonly key: string;
  readonly news: News;
  /** What becomes of records once it is told. */
  readonly changes?: readonly Change[];
}

/** What becomes of records without a word. */
export interface Noting {
  readonly changes: readonly Change[];
}

export type Source = (household: Household, span: Span) => readonly (Telling | Noting)[];

/** A server that slept for longer than this tells only of the last month. */
const longest = 31;

/** The days on which this hour lies in the span, the latest first: for what is told once a day. */
export function daysIn({ after, until }: Span, hour: number): readonly Date[] {
  const count = Math.min(dayNumber(until) - dayNumber(after) + 1, longest);
  return Array.from({ length: count }, (_, index) => startOfDay(until, -index)).filter((day) => {
    const moment = new Date(day).setHours(hour);
    return moment > after && moment <= until;
  });
}
