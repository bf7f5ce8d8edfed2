// What an answerer of this folder gets and gives, and how several things are told together.
import type { AnswerLink, SentVisual } from '#core/model/assistant-cards.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Thing } from './estate.ts';
import type { Frame } from './frame.ts';

export interface Told {
  readonly text: string;
  readonly links: readonly AnswerLink[];
  readonly sources: readonly string[];
  readonly isAsking?: boolean;
  readonly visuals?: readonly SentVisual[];
}

export interface Asked {
  readonly basis: Basis;
  readonly frame: Frame;
  /** What the sentence speaks of, each once. */
  readonly things: readonly Thing[];
}

/** Undefined where somebody else may know more. */
export type Tell = (asked: Asked) => Told | undefined;

export const told = (text: string, things: readonly Thing[], source = 'list_assets'): Told => ({
  text,
  links: things.slice(0, 3).map(({ name, route }) => ({ title: name, route })),
  sources: [source],
});

export const sumOf = (all: readonly (number | null)[]): number => all.reduce<number>((sum, one) => sum + (one ?? 0), 0);
