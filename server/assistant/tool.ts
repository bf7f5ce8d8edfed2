// What the assistant can do: each tool turns an understood question into an answer, from the figures of the pages.
import type { SentAdvice } from '#core/model/assistant-advice.ts';
import type { AnswerLink, SentDraft, SentVisual } from '#core/model/assistant-cards.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { NamedKind } from './household.ts';
import type { Question } from './question.ts';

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
  readonly visuals?: readonly SentVisual[];
  readonly links?: readonly AnswerLink[];
  readonly followups?: readonly string[];
  readonly action?: SentDraft;
  /** The rest of what was told: it is prepared when that is decided. */
  readonly next?: string;
  readonly advice?: SentAdvice;
  /** Several records fit: which one is meant is asked, and the question then answered about that one. */
  readonly choose?: Choose;
  /** Something that the person wants to be remembered. */
  readonly note?: string;
  /** On which records it rests, where the tool reads several kinds. */
  readonly sources?: readonly string[];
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
/** As charts need it: in the money in which the person counts. */
export function inOwnMoney({ rates, currency }: Pick<Basis, 'rates' | 'currency'>, rials: number): number {
  return Math.round(rials / (rates.inRials(1, currency.displayCurrencyId ?? null) ?? 10));
}

export const inTomans = (rials: number): number => Math.round(rials / 10);

/** One line each, as the chat lists them; a single one is a sentence. */
export const listed = (lines: readonly string[]): string =>
  lines.length === 1 ? lines[0]! : lines.map((line) => `- ${line}`).join('\n');
