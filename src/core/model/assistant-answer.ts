// What comes with the end of an answer of the assistant.
import type { SentAdvice } from './assistant-advice.ts';
import type { AnswerLink, Received, SentClarify, SentDraft, SentReadings, SentVisual } from './assistant-cards.ts';
import { docOf, textListOf, textOrNull } from './json.ts';
import type { Doc } from './record.ts';

export interface SentEnd {
  /** On what it rests. */
  readonly tools: readonly string[];
  readonly noModel: boolean;
  readonly visuals: readonly SentVisual[];
  readonly links: readonly (AnswerLink & { readonly key: string })[];
  readonly followups: readonly string[];
  readonly action?: SentDraft;
  /** What was told beside that: the device says it again when that is decided. */
  readonly next?: string;
  readonly clarify?: SentClarify;
  readonly intentChoices?: SentReadings;
  readonly advice?: SentAdvice;
  /** The earlier answer whose proposal this one corrects. */
  readonly replaces?: string;
}

/** As the device takes it in: each card is kept as the server wrote it, and read when it is shown. */
export interface AnswerEnd {
  readonly tools: readonly string[];
  readonly noModel: boolean;
  readonly visuals: readonly Doc[];
  readonly links: unknown;
  readonly followups: readonly string[];
  readonly action: Doc | null;
  readonly next: string | null;
  readonly clarify: Doc | null;
  readonly intentChoices: Doc | null;
  readonly advice: Doc | null;
  readonly replaces: string | null;
}

const cardOf = (value: unknown): Doc | null => {
  const card = docOf(value);
  return Object.keys(card).length > 0 ? card : null;
};

export function readEnd(value: unknown): AnswerEnd {
  const {
    tools,
    noModel,
    visuals,
    links,
    followups,
    action,
    next,
    clarify,
    intentChoices,
    advice,
    replaces,
  }: Received<SentEnd> = docOf(value);
  return {
    tools: textListOf(tools),
    noModel: noModel === true,
    visuals: Array.isArray(visuals) ? visuals.map(docOf) : [],
    links,
    followups: textListOf(followups),
    action: cardOf(action),
    next: textOrNull(next),
    clarify: cardOf(clarify),
    intentChoices: cardOf(intentChoices),
    advice: cardOf(advice),
    replaces: textOrNull(replaces),
  };
}
