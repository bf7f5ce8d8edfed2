// A painted scene, and what it may show of the thing that it stands for.
import type { VarnuStoryTone } from '#core/model/enums.ts';
import type { IconName } from '../icons/icon.tsx';
import type { Brush } from './brush.ts';

/** What is not known is not written: a scene without its figures keeps its shapes and leaves out the numbers. */
export interface SceneFacts {
  readonly tone?: VarnuStoryTone;
  /** How much of the whole, from 0 to 1. */
  readonly share?: number;
  readonly series?: readonly number[];
  /** Of what each part of the series is. */
  readonly icons?: readonly IconName[];
  /** When something is due, as the calendar of the household writes it. */
  readonly date?: { readonly year: number; readonly month: number; readonly day: number };
  /** Of weeks in a row. */
  readonly count?: number;
  /** How much of the month has passed, from 0 to 1. */
  readonly elapsed?: number;
}

export interface SceneColors {
  /** Outlines, texts and faint grounds. */
  readonly ink: string;
  readonly accent: string;
  /** What matters most, and warnings. */
  readonly highlight: string;
}

/** So long a scene takes to come in. */
export const playMs = 600;

export type Scene = (brush: Brush, facts: SceneFacts) => void;

export const shareOr = (share: number | undefined, usual: number, low = 0, high = 1) =>
  Math.min(Math.max(share ?? usual, low), high);
