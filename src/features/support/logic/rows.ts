// What a conversation shows, in its order: days, messages that belong together, and what is still on its way.
import { startOfDay } from '#core/model/day-number.ts';
import type { Message } from '#core/model/records/conversation.ts';

export interface DayRow {
  readonly kind: 'day';
  readonly id: string;
  readonly day: number;
}

export interface MessageRow {
  readonly kind: 'message';
  readonly id: string;
  readonly message: Message;
  /** The one before, or after, is by the same person and of the same minutes. */
  readonly goesOn: boolean;
  readonly isGoneOn: boolean;
}

export type Row = DayRow | MessageRow;

const together = 5 * 60_000;

function belongTogether(one: Message | undefined, next: Message | undefined): boolean {
  if (!one?.createdAt || !next?.createdAt || !one.senderId || one.senderId !== next.senderId) return false;
  if (one.type === 'system' || next.type === 'system') return false;
  const [first, second] = [+new Date(one.createdAt), +new Date(next.createdAt)];
  return Math.abs(second - first) < together && +startOfDay(first) === +startOfDay(second);
}

export function rowsOf(messages: readonly Message[]): readonly Row[] {
  const rows: Row[] = [];
  let last: number | undefined;
  for (const [index, message] of messages.entries()) {
    const { id, createdAt } = message;
    const day = createdAt ? +startOfDay(createdAt) : last;
    if (day !== undefined && day !== last) rows.push({ kind: 'day', id: `day ${day}`, day });
    last = day;
    const goesOn = belongTogether(messages[index - 1], message);
    rows.push({ kind: 'message', id, message, goesOn, isGoneOn: belongTogether(message, messages[index + 1]) });
  }
  return rows;
}
