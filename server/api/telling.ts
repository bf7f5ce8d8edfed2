// What the clock asks its sources: what is a person to be told between these two moments?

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
