// The guided tour as data: chapters of steps, each of which points at a control and explains it. A feature gives the
// chapters of its own pages; what the pages tell the tour stands in core/ui/pages/tour-target.tsx.
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { TourKey } from './tour-keys.ts';

export interface TourStep {
  /** The control that it points at; without one its card stands in the middle. */
  readonly target?: TourKey;
  readonly title: string;
  readonly text: string;
  readonly icon?: IconName;
  /** The theme's first colour without it. */
  readonly color?: string;
  /** It opens the chapter: "Let's go" or "Skip". */
  readonly isWelcome?: boolean;
  /** Goes on when this was done, and offers no "Next". */
  readonly waitsFor?: TourKey;
  /**
   * The control is a field and gets the keyboard; "Next" waits until a required one is filled. What the form has guessed, and
   * money hangs on, is looked at before it is saved.
   */
  readonly input?: 'optional' | 'guessed' | 'required';
  /** A tap on the control opens a page or a tab, and the tour follows. */
  readonly opensPage?: boolean;
  /** The last one in a page that the tour has followed into: it leads back. */
  readonly returnsBack?: boolean;
  /** Left out by itself when its control is not there. */
  readonly isOptional?: boolean;
}

export interface TourChapter {
  /** The location on which it runs, with what the page is asked to show. */
  readonly route: string;
  /** A top-level section: gone to, not put on top. */
  readonly isSection?: boolean;
  readonly steps: readonly TourStep[];
}

export interface TourStart {
  /** The first record is being made: the step that opens the form is left out. */
  readonly isFormOpen?: boolean;
}

/** The chapter that suits what the household has and may do right now, in the language in use; nothing if none does. */
export type TourBuilder = (start: TourStart) => Promise<TourChapter | undefined>;
