// The pieces in which an answer arrives.
import { type AnswerEnd, readEnd } from '#core/model/assistant-answer.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { ServerEvent } from '#core/network/index.ts';

export type AnswerEvent =
  | { readonly kind: 'named'; readonly turnId: string }
  | { readonly kind: 'working'; readonly label: string; readonly hasChart: boolean }
  | { readonly kind: 'words'; readonly text: string }
  | { readonly kind: 'end'; readonly end: AnswerEnd }
  | { readonly kind: 'refused' };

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
