// Who came for the first time, came back and stayed away.
import type { Doc } from '#core/model/record.ts';
import { dayOf, isIn, isoDay, type Stretch } from './hours.ts';
import { bucketsOf, compared, metric, monthOf, type Period, percentOf, placesOf, weekOf } from './period.ts';
import { cameIn, countOf, lastBefore, type User, within } from './users.ts';

/** How a person who was here stands to the stretch of the same length before it. */
function movementOf(user: User, { from, to }: Stretch, length: number) {
  if (cameIn(user, { from, to })) {
    if (user.visits[0]!.hour >= from) return 'new';
    return cameIn(user, { from: from - length, to: from }) ? 'returning' : 'resurrected';
  }
  const last = lastBefore(user, to);
  // Whoever comes in the evenings is not gone in the morning.
  return last && isIn({ from: from - length, to: to - length }, last.hour) ? 'churned' : undefined;
}

const states = (users: readonly User[], today: number) => {
  const counts = { activeNow: 0, atRisk: 0, dormant: 0, lost: 0, neverUsed: 0 };
  for (const { visits } of users) {
    const last = visits.at(-1);
    const away = last ? today - dayOf(last.hour) : Number.NaN;
    if (!last) counts.neverUsed++;
    else if (away < 7) counts.activeNow++;
    else if (away < 30) counts.atRisk++;
    else if (away < 90) counts.dormant++;
    else counts.lost++;
  }
  return counts;
};

export function lifecycle(users: readonly User[], period: Period, today: number): Doc {
  const length = period.days * 24;
  const metrics = compared(period, (stretch) => {
    const counts = { newUsers: 0, returning: 0, resurrected: 0, churned: 0, netChange: 0 };
    for (const user of users) {
      const movement = movementOf(user, stretch, length);
      if (movement) counts[movement === 'new' ? 'newUsers' : movement]++;
    }
    return { ...counts, netChange: counts.newUsers + counts.resurrected - counts.churned };
  });
  const [came, left] = [metrics.newUsers.value + metrics.resurrected.value, metrics.churned.value];
  return {
    ...metrics,
    quickRatio: left === 0 ? null : came / left,
    ...states(users, today),
    buckets: movementsByBucket(users, period),
  };
}

/** Who came in each part, by the visit before it; gone is whose silence has lasted as long as the period. */
function movementsByBucket(users: readonly User[], period: Period): readonly Doc[] {
  const { days, present } = period;
  const firsts = bucketsOf(period);
  const placeOfDay = placesOf(period, firsts);
  const buckets = firsts.map((day) => ({ day: isoDay(day), new: 0, returning: 0, resurrected: 0, churned: 0 }));
  const silentSince = { from: present.from - days * 24, to: present.to - days * 24 };
  for (const { visits } of users) {
    let counted: number | undefined;
    for (const [index, visit] of visits.entries()) {
      const day = dayOf(visit.hour);
      const next = visits[index + 1];
      const hasGone = !next || dayOf(next.hour) > day + days;
      if (hasGone && isIn(silentSince, visit.hour)) buckets[placeOfDay(day + days)!]!.churned++;
      const place = isIn(present, visit.hour) ? placeOfDay(day) : undefined;
      if (place === undefined || place === counted) continue;
      counted = place;
      const before = visits[index - 1];
      buckets[place]![!before ? 'new' : day - dayOf(before.hour) > days ? 'resurrected' : 'returning']++;
    }
  }
  return buckets;
}

/** How many came on each day, in the week and in the 30 days up to it. Of today only the morning would be known. */
export function engagement(users: readonly User[], period: Period): Doc {
  const { present } = period;
  const first = present.from / 24;
  const length = Math.max(Math.ceil(present.to / 24) - first, 0);
  const isRunning = present.to % 24 !== 0 && length > 1;
  const days = Array.from({ length: isRunning ? length - 1 : length }, (_, index) => first + index);
  const upTo = (span: number) => {
    const changes = new Float64Array(days.length + 1);
    for (const { visits } of users) {
      let countedUntil = first - 1;
      for (const { hour } of within(visits, { from: (first - span + 1) * 24, to: (first + days.length) * 24 })) {
        const day = dayOf(hour);
        const [from, to] = [Math.max(day, countedUntil + 1), Math.min(day + span, first + days.length)];
        if (from >= to) continue;
        changes[from - first]! += 1;
        changes[to - first]! -= 1;
        countedUntil = to - 1;
      }
    }
    let count = 0;
    return days.map((day, index) => {
      count += changes[index]!;
      return { day: isoDay(day), value: count };
    });
  };
  const [dau, wau, mau] = [upTo(1), upTo(7), upTo(30)];
  const average = ({ from }: Stretch) => {
    let visitors = 0;
    for (const user of users) {
      visitors += new Set(within(user.visits, { from, to: from + days.length * 24 }).map(({ hour }) => dayOf(hour)))
        .size;
    }
    return visitors / Math.max(days.length, 1);
  };
  return {
    dau,
    wau,
    mau,
    stickiness: dau.map(({ day, value }, index) => ({ day, value: percentOf(value, mau[index]!.value) })),
    avgDau: metric(average(present), average(period.before)),
  };
}

const cohortStart = { week: weekOf, month: monthOf } as const;
export type CohortGrain = keyof typeof cohortStart;
export const isCohortGrain = (text: string): text is CohortGrain => Object.hasOwn(cohortStart, text);

/**
 * Of those who signed up in a week or month, how many came in it and in each one after. The running one would look like a
 * fall, and is left out.
 */
export function retention(
  users: readonly User[],
  grain: CohortGrain,
  periods: number,
  today: number,
  /** The first day of which all visits are known. */
  since = Number.NEGATIVE_INFINITY,
): Doc {
  const startOfPart = cohortStart[grain];
  const starts = [startOfPart(today)];
  while (starts.length < periods + 2) starts.unshift(startOfPart(starts[0]! - 1));
  const parts = starts.slice(1).map((end, index) => ({ from: starts[index]! * 24, to: end * 24 }));
  const cohorts = parts.flatMap((part, index) => {
    const people = users.filter(({ joined }) => isIn(part, joined));
    if (people.length === 0 || part.from / 24 < since) return [];
    const share = (later: Stretch) =>
      percentOf(
        countOf(people, (user) => cameIn(user, later)),
        people.length,
      );
    return { cohort: isoDay(part.from / 24), size: people.length, periods: parts.slice(index).map(share) };
  });
  return { grain, cohorts };
}
