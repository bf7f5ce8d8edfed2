// The events that the server sees coming, and what saving more or less would change, as it answers them.
import { TimelineKind, TimelineStatus } from '../enums.ts';
import { roundedOrNull, roundedOrZero, textListOf, textOf, textOrNull } from '../json.ts';
import { among, lenient, lenientMany } from '../lenient-fields.ts';
import { record } from '../record.ts';

const words = lenient(textOf);
const wordsOrNull = lenient(textOrNull);
const whole = lenient(roundedOrZero);
const notes = lenient((value): readonly string[] => textListOf(value));
const status = among(TimelineStatus, 'info');

export const TimelineEvent = record('TimelineEvent', {
  id: words,
  kind: among(TimelineKind, 'other'),
  /** A day, as all dates here. */
  date: words,
  title: words,
  /** 0 where the event is about no money. */
  amountRial: whole,
  status,
  /** Where the event leads to. */
  route: wordsOrNull,
  refId: wordsOrNull,
  note: wordsOrNull,
});
export type TimelineEvent = ReturnType<typeof TimelineEvent.read>;

export const mostYears = 5;

export const Timeline = record('Timeline', {
  from: words,
  to: words,
  years: lenient((value) => Math.min(Math.max(roundedOrZero(value), 1), mostYears)),
  /** What a month leaves to be saved. */
  capacityRial: whole,
  events: lenientMany(TimelineEvent.read),
  honesty: notes,
});
export type Timeline = ReturnType<typeof Timeline.read>;

/** What becomes of one event of the timeline. */
const MovedEvent = record('MovedEvent', {
  id: words,
  refId: wordsOrNull,
  title: words,
  date: words,
  /** Null: with so little it never comes. */
  newDate: wordsOrNull,
  /** Below 0: earlier. */
  shiftDays: lenient(roundedOrNull),
  newStatus: status,
});

export const WhatIf = record('WhatIf', { events: lenientMany(MovedEvent.read), honesty: notes });
export type WhatIf = ReturnType<typeof WhatIf.read>;
