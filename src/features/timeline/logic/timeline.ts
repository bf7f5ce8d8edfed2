// The events that the server sees coming, and what saving more or less would change. Amounts are in rials.
import type { TimelineKind, TimelineStatus } from '#core/model/enums.ts';
import {
  docOf,
  jsonMapOf,
  listIn,
  memberOf,
  parseDateOnly,
  roundedOrNull,
  roundedOrZero,
  textListOf,
  textOf,
  textOrNull,
} from '#core/model/json.ts';

const kinds: Readonly<Record<string, TimelineKind>> = {
  goal_eta: 'goalEta',
  goal_deadline: 'goalDeadline',
  loan_freedom: 'loanFreedom',
  rent_renewal: 'rentRenewal',
  tuition: 'tuition',
  season: 'season',
  annual: 'annual',
  nowruz: 'nowruz',
};
const statuses: Readonly<Record<string, TimelineStatus>> = {
  on_track: 'onTrack',
  behind: 'behind',
  at_risk: 'atRisk',
  done: 'done',
};
const statusOf = (value: unknown): TimelineStatus => memberOf(statuses, textOf(value)) ?? 'info';

export interface TimelineEvent {
  readonly id: string;
  readonly kind: TimelineKind;
  readonly date: Date;
  readonly title: string;
  /** 0 where the event is about no money. */
  readonly amount: number;
  readonly status: TimelineStatus;
  /** Where the event leads to. */
  readonly route: string | null;
  readonly note: string | null;
}

export interface Timeline {
  readonly from: Date | null;
  readonly to: Date | null;
  readonly years: number;
  /** What a month leaves to be saved. */
  readonly capacity: number;
  /** The earliest first. */
  readonly events: readonly TimelineEvent[];
  readonly honesty: readonly string[];
}

export const mostYears = 5;

function readEvent(entry: unknown): TimelineEvent | never[] {
  const sent = docOf(entry);
  const [id, date] = [textOrNull(sent.id), parseDateOnly(sent.date)];
  if (!id || !date) return [];
  return {
    id,
    kind: memberOf(kinds, textOf(sent.kind)) ?? 'other',
    date,
    title: textOf(sent.title),
    amount: roundedOrZero(sent.amountRial),
    status: statusOf(sent.status),
    route: textOrNull(sent.route),
    note: textOrNull(sent.note),
  };
}

/** Undefined for an answer without events: it comes from a server that has no timeline yet. */
export function readTimeline(answer: unknown): Timeline | undefined {
  const sent = jsonMapOf(answer, 'events');
  if (!('events' in sent)) return;
  return {
    from: parseDateOnly(sent.from),
    to: parseDateOnly(sent.to),
    years: Math.min(Math.max(roundedOrZero(sent.years), 1), mostYears),
    capacity: roundedOrZero(sent.capacityRial),
    events: listIn(sent.events)
      .flatMap(readEvent)
      .sort((a, b) => +a.date - +b.date),
    honesty: textListOf(sent.honesty),
  };
}

/** What becomes of one event of the timeline. */
export interface MovedEvent {
  readonly id: string;
  readonly title: string;
  /** Null: with so little it never comes. */
  readonly date: Date | null;
  /** Below 0: earlier. */
  readonly shiftDays: number;
  readonly status: TimelineStatus;
}

export interface WhatIf {
  readonly events: readonly MovedEvent[];
  readonly honesty: readonly string[];
}

export function readWhatIf(answer: unknown): WhatIf {
  const sent = jsonMapOf(answer, 'events');
  const events = listIn(sent.events).flatMap((entry) => {
    const { id, title, newDate, shiftDays, newStatus } = docOf(entry);
    const known = textOrNull(id);
    const date = parseDateOnly(newDate);
    const moved = {
      title: textOf(title),
      date,
      shiftDays: roundedOrNull(shiftDays) ?? 0,
      status: statusOf(newStatus),
    };
    return known ? { id: known, ...moved } : [];
  });
  return { events, honesty: textListOf(sent.honesty) };
}

export const isMoved = ({ date, shiftDays }: MovedEvent): boolean => date === null || shiftDays !== 0;
