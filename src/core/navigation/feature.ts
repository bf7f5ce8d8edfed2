// What a feature adds to the app. Its index.ts exports one entry of this kind, and the app's list of features names it:
// nothing else in the app knows which features exist.
import type { Atom } from 'jotai';
import type { ComponentType } from 'react';
import type { Books } from '#core/model/advice/books.ts';
import type { DueBadge, DueEntry } from '#core/model/due.ts';
import type { HomeStory, StoryPlace } from '#core/model/story.ts';
import type { AppStore } from '#core/state/app-store.ts';
import type { RecordEditors } from './editors.ts';
import type { SuggestedFix } from './fix.ts';
import type { HomeCard } from './home-card.ts';
import type { Opener } from './openers.ts';
import type { CarryOut } from './proposals.ts';
import type { SlotFillers } from './slots.tsx';
import type { TourBuilder } from './tour.ts';

/** Work that belongs to no screen. It runs while someone is signed in; what it gives back ends it. */
export type AppEffect = (store: AppStore) => (() => void) | undefined;

/** Undefined while they are being read. A list that is empty says that nothing is due. */
export type DuesOfFeature = readonly DueEntry[] | 'failed' | undefined;

export interface StorySource {
  readonly place: StoryPlace;
  /** Those that are true now; none while their records are being read. */
  readonly stories: Atom<readonly HomeStory[]>;
}

export interface AccountMessages {
  /** How many messages of an account nobody has recorded yet, by its id. */
  readonly waiting: ReadonlyMap<string, number>;
  /** Ids of the accounts whose messages could be read and are not. */
  readonly unlinked: ReadonlySet<string>;
}

export interface Feature {
  /** The pages by the name of their route, each loaded when it is first opened. */
  readonly pages?: Readonly<Record<string, () => Promise<ComponentType>>>;
  readonly effects?: readonly AppEffect[];
  /** What a tap on a card or a notification of these kinds does. */
  readonly openers?: Readonly<Record<string, Opener>>;
  /** The forms in which the records of these kinds are changed. */
  readonly editors?: RecordEditors;
  /** The cards that it offers for home. */
  readonly homeCards?: readonly HomeCard[];
  /** What it shows on the pages of other features. */
  readonly slots?: SlotFillers;
  /** What is open on a certain day, late or still to come. */
  readonly dues?: Atom<DuesOfFeature>;
  /** What it knows, beyond the records themselves, of how the household stands. */
  readonly books?: Atom<Partial<Books>>;
  /** What the banks wrote for each account. */
  readonly accountMessages?: Atom<AccountMessages>;
  /** What the badges of its sections tell, by their route. */
  readonly dueBadges?: Readonly<Record<string, Atom<DueBadge | undefined>>>;
  readonly stories?: readonly StorySource[];
  /** What may be put right in its records. */
  readonly fixes?: readonly SuggestedFix[];
  /** How it carries out what the assistant proposes, by the type of the proposal. */
  readonly proposals?: Readonly<Record<string, CarryOut>>;
  /** Its chapters of the guided tour, by their ids. */
  readonly tours?: Readonly<Record<string, TourBuilder>>;
}
