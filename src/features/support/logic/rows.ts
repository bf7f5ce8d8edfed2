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

interface Moment {
  readonly at: number;
  readonly day: number;
}

// A long conversation is gone through with every message that comes: what follows from one alone is kept.
const moments = new WeakMap<Message, Moment>();
const made = new WeakMap<Message, MessageRow>();

function momentOf(message: Message | undefined): Moment | undefined {
  if (!message?.createdAt) return;
  const held = moments.get(message) ?? {
    at: +new Date(message.createdAt),
    day: +startOfDay(message.createdAt),
  };
  moments.set(message, held);
  return held;
}

const together = 5 * 60_000;

function belongTogether(one: Message | undefined, next: Message | undefined): boolean {
  const [first, second] = [momentOf(one), momentOf(next)];
  if (!first || !second || !one?.senderId || one.senderId !== next?.senderId) return false;
  if (one.type === 'system' || next.type === 'system') return false;
  return Math.abs(second.at - first.at) < together && first.day === second.day;
}

function rowOf(message: Message, goesOn: boolean, isGoneOn: boolean): MessageRow {
  const held = made.get(message);
  if (held?.goesOn === goesOn && held.isGoneOn === isGoneOn) return held;
  const row: MessageRow = { kind: 'message', id: message.id, message, goesOn, isGoneOn };
  made.set(message, row);
  return row;
}

const days = new Map<number, DayRow>();

function dayRow(day: number): DayRow {
  const row = days.get(day) ?? { kind: 'day', id: `day ${day}`, day };
  days.set(day, row);
  return row;
}

export function rowsOf(messages: readonly Message[]): readonly Row[] {
  const rows: Row[] = [];
  let last: number | undefined;
  let goesOn = false;
  for (const [index, message] of messages.entries()) {
    const day = momentOf(message)?.day ?? last;
    if (day !== undefined && day !== last) rows.push(dayRow(day));
    last = day;
    const isGoneOn = belongTogether(message, messages[index + 1]);
    rows.push(rowOf(message, goesOn, isGoneOn));
    goesOn = isGoneOn;
  }
  return rows;
}
