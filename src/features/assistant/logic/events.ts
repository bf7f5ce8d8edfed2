// The pieces in which an answer arrives.
import { docOf, textListOf, textOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { ServerEvent } from '#core/network/index.ts';

/** What comes with the end of an answer; cards as the server wrote them. */
export interface AnswerEnd {
  readonly tools: readonly string[];
  readonly noModel: boolean;
  readonly visuals: readonly Doc[];
  readonly links: unknown;
  readonly followups: readonly string[];
  readonly action: Doc | null;
  readonly clarify: Doc | null;
  readonly intentChoices: Doc | null;
  readonly advice: Doc | null;
  /** The earlier answer whose proposal this one corrects. */
  readonly replaces: string | null;
}

export type AnswerEvent =
  | { readonly kind: 'named'; readonly turnId: string }
  | { readonly kind: 'working'; readonly label: string; readonly hasChart: boolean }
  | { readonly kind: 'words'; readonly text: string }
  | { readonly kind: 'end'; readonly end: AnswerEnd }
  | { readonly kind: 'refused' };

const cardOf = (value: unknown): Doc | null => {
  const card = docOf(value);
  return Object.keys(card).length > 0 ? card : null;
};

export function readEnd(value: unknown): AnswerEnd {
  const { tools, noModel, visuals, links, followups, action, clarify, intentChoices, advice, replaces } = docOf(value);
  return {
    tools: textListOf(tools),
    noModel: noModel === true,
    visuals: Array.isArray(visuals) ? visuals.map(docOf) : [],
    links,
    followups: textListOf(followups),
    action: cardOf(action),
    clarify: cardOf(clarify),
    intentChoices: cardOf(intentChoices),
    advice: cardOf(advice),
    replaces: textOrNull(replaces),
  };
}

/** Undefined for a line that nobody can read: it must not end the answer. */
export function readEvent({ event, data }: ServerEvent): AnswerEvent | undefined {
  let body: Doc;
  try {
    body = docOf(JSON.parse(data));
  } catch {
    return;
  }
  switch (event) {
    case 'meta': {
      const turnId = textOrNull(body.turnId);
      return turnId === null ? undefined : { kind: 'named', turnId };
    }
    case 'tool':
      return { kind: 'working', label: textOf(body.label), hasChart: body.chart === true };
    case 'done':
      return { kind: 'end', end: readEnd(body) };
    case 'error':
      return { kind: 'refused' };
    default:
      // Blanks between two pieces belong to the words.
      return typeof body.delta === 'string' ? { kind: 'words', text: body.delta } : undefined;
  }
}
