// The timeline with its days as dates. Amounts are in rials.
import { docOf, jsonMapOf, parseDateOnly } from '#core/model/json.ts';
import * as sent from '#core/model/plan/timeline.ts';

export interface TimelineEvent extends Omit<sent.TimelineEvent, 'date'> {
  readonly date: Date;
}

export interface Timeline extends Omit<sent.Timeline, 'from' | 'to' | 'events'> {
  readonly from: Date | null;
  readonly to: Date | null;
  /** The earliest first. */
  readonly events: readonly TimelineEvent[];
}

/** Undefined for an answer without events: it comes from a server that has no timeline yet. */
export function readTimeline(answer: unknown): Timeline | undefined {
  const doc = jsonMapOf(answer, 'events');
  if (!('events' in doc)) return;
  const { from, to, events, ...rest } = sent.Timeline.read(doc);
  return {
    ...rest,
    from: parseDateOnly(from),
    to: parseDateOnly(to),
    events: events
      .flatMap((event) => {
        const date = parseDateOnly(event.date);
        return event.id && date ? { ...event, date } : [];
      })
      .sort((a, b) => +a.date - +b.date),
  };
}

export interface MovedEvent extends Omit<sent.WhatIf['events'][number], 'date' | 'newDate' | 'shiftDays'> {
  readonly shiftDays: number;
  /** Null: with so little it never comes. */
  readonly newDate: Date | null;
}

export interface WhatIf extends Omit<sent.WhatIf, 'events'> {
  readonly events: readonly MovedEvent[];
}

export function readWhatIf(answer: unknown): WhatIf {
  const { events, honesty } = sent.WhatIf.read(docOf(jsonMapOf(answer, 'events')));
  const known = events.filter(({ id }) => id);
  return {
    events: known.map((event) => ({
      ...event,
      newDate: parseDateOnly(event.newDate),
      shiftDays: event.shiftDays ?? 0,
    })),
    honesty,
  };
}

export const isMoved = ({ newDate, shiftDays }: MovedEvent): boolean => newDate === null || shiftDays !== 0;
