// The events that the server sees coming, and what saving more or less would change, as it answers them.
import { TimelineKind, TimelineStatus } from '../enums.ts';
import { roundedOrZero } from '../json.ts';
import {
  among,
  anyText,
  anyTextOrNull,
  anyTexts,
  lenient,
  lenientMany,
  rounded,
  roundedOrNone,
} from '../lenient-fields.ts';
import { record } from '../record.ts';

const status = among(TimelineStatus, 'info');

export const TimelineEvent = record('TimelineEvent', {
  id: anyText,
  kind: among(TimelineKind, 'other'),
  /** A day, as all dates here. */
  date: anyText,
  title: anyText,
  /** 0 where the event is about no money. */
  amountRial: rounded,
  status,
  /** Where the event leads to. */
  route: anyTextOrNull,
  refId: anyTextOrNull,
  note: anyTextOrNull,
});
export type TimelineEvent = ReturnType<typeof TimelineEvent.read>;

export const mostYears = 5;

export const Timeline = record('Timeline', {
  from: anyText,
  to: anyText,
  years: lenient((value) => Math.min(Math.max(roundedOrZero(value), 1), mostYears)),
  /** What a month leaves to be saved. */
  capacityRial: rounded,
  events: lenientMany(TimelineEvent.read),
  honesty: anyTexts,
});
export type Timeline = ReturnType<typeof Timeline.read>;

/** What becomes of one event of the timeline. */
const MovedEvent = record('MovedEvent', {
  id: anyText,
  refId: anyTextOrNull,
  title: anyText,
  date: anyText,
  /** Null: with so little it never comes. */
  newDate: anyTextOrNull,
  /** Below 0: earlier. */
  shiftDays: roundedOrNone,
  newStatus: status,
});

export const WhatIf = record('WhatIf', { events: lenientMany(MovedEvent.read), honesty: anyTexts });
export type WhatIf = ReturnType<typeof WhatIf.read>;
