// Where people are stuck, each in one place: whom a campaign writes to and what the strategy report counts.
import type { Doc } from '#core/model/record.ts';
import { afterNow, dayOf } from './hours.ts';
import { hasRecorded, stepsOf } from './overview.ts';
import { percentOf } from './period.ts';
import { type Reach, reaches } from './reach.ts';
import { countOf, type User, within } from './users.ts';

/** By how many days of thirty somebody comes less than this. */
const fewDays = 6;

const awayFor = ({ visits, joined }: User, now: number) => dayOf(now) - dayOf(visits.at(-1)?.hour ?? joined);

/** Whoever joined last week had no month yet. */
function daysAMonth({ visits, joined }: User, now: number): number {
  const today = dayOf(now);
  const from = Math.max(today - 29, dayOf(joined));
  const days = new Set(within(visits, { from: from * 24, to: afterNow(now) }).map(({ hour }) => dayOf(hour)));
  return (days.size / (today - from + 1)) * 30;
}

/** The first that fits. */
const rules = {
  never_used: (user: User, now: number) => !hasRecorded(user, afterNow(now)),
  no_aha: ({ firstInsight }: User) => firstInsight === null,
  churned: (user: User, now: number) => awayFor(user, now) > 30,
  dormant: (user: User, now: number) => awayFor(user, now) >= 7,
  light: (user: User, now: number) => daysAMonth(user, now) < fewDays,
  healthy: () => true,
};

export type Segment = keyof typeof rules;
export const segments = Object.keys(rules) as readonly Segment[];

/** Undefined for a closed account. @param now in hours */
export const segmentOf = (user: User, now: number): Segment | undefined =>
  user.isClosed ? undefined : segments.find((segment) => rules[segment](user, now));

/** The last step that most of them took. */
function stuckAt(people: readonly User[], now: number): string | null {
  const taken = stepsOf(people, afterNow(now));
  const stopped = taken.map(({ key, count }, place) => ({ key, count: count - (taken[place + 1]?.count ?? 0) }));
  return stopped.reduce((most, step) => (step.count > most.count ? step : most)).key;
}

export function strategy(users: readonly User[], now: number, reachOf: (user: User) => Reach): Doc {
  const members = Map.groupBy(users, (user) => segmentOf(user, now));
  const total = users.length - (members.get(undefined)?.length ?? 0);
  return {
    totalUsers: total,
    segments: segments.map((key) => {
      const people = members.get(key) ?? [];
      const reached = people.map(reachOf);
      return {
        key,
        users: people.length,
        sharePct: percentOf(people.length, total),
        reach: Object.fromEntries(reaches.map((reach) => [reach, countOf(reached, (one) => one === reach)])),
        stuckAt: people.length > 0 ? stuckAt(people, now) : null,
      };
    }),
  };
}
