// What the assistant can do: each tool turns an understood question into an answer, from the figures of the pages.
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import type { NamedKind } from './household.ts';
import type { Question } from './question.ts';

export interface Link {
  readonly title: string;
  readonly route: string;
}

export interface Point {
  readonly label: string;
  readonly value: number;
  readonly percent?: number;
  readonly cap?: number;
  /** The category behind a slice. */
  readonly key?: string;
}

/** A chart. Its amounts are in the currency in which the person counts. */
export interface Visual {
  readonly kind: 'donut' | 'bars' | 'delta' | 'progress' | 'score';
  readonly title: string;
  readonly subtitle?: string;
  readonly total?: number;
  readonly points: readonly Point[];
  readonly drill?: 'transactions';
  readonly from?: string;
  readonly to?: string;
  readonly flow?: 'hazine' | 'daramad';
}

/** A record that the person may let the app write down. Its amounts are rials. */
export interface Draft {
  readonly type: string;
  readonly summary: string;
  readonly payload: Doc;
  readonly fields: readonly { readonly label: string; readonly value: string }[];
}

/** A record, or an amount in rials. */
export interface Option {
  readonly kind: NamedKind | 'amount' | 'flow';
  readonly id: string;
  readonly label: string;
}

export interface Choose {
  readonly prompt: string;
  readonly options: readonly Option[];
}

export interface Answer {
  /** In the dialect that the chat shows. */
  readonly text: string;
  readonly visuals?: readonly Visual[];
  readonly links?: readonly Link[];
  readonly followups?: readonly string[];
  readonly action?: Draft;
  readonly advice?: Doc;
  /** Several records fit: which one is meant is asked, and the question then answered about that one. */
  readonly choose?: Choose;
  /** Something that the person wants to be remembered. */
  readonly note?: string;
  /** It asks for something instead of answering. */
  readonly isAsking?: boolean;
  /** The transactions of which it speaks: "that one" is the first of them. */
  readonly about?: readonly string[];
}

export interface Tool {
  /** Under these names the app knows what an answer rests on. */
  readonly sources: readonly string[];
  /** What the person reads while it works. */
  readonly label: TextTriple;
  /** It proposes something to write down. */
  readonly drafts?: true;
  /** Undefined when the question has what it cannot read: then nothing is guessed. */
  readonly answer: (question: Question) => Answer | undefined;
}

export const tool = (
  label: TextTriple,
  sources: readonly string[],
  answer: Tool['answer'],
  more: Pick<Tool, 'drafts'> = {},
): Tool => ({ label, sources, answer, ...more });

/** Advice counts in tomans. */
export const inTomans = (rials: number): number => Math.round(rials / 10);

/** One line each, as the chat lists them; a single one is a sentence. */
export const listed = (lines: readonly string[]): string =>
  lines.length === 1 ? lines[0]! : lines.map((line) => `- ${line}`).join('\n');
