/*
 * Checks the analytics reports against people made up in memory, at a fixed moment, without a
 * database. Ten people with known visits give figures that can be worked out by hand, and five
 * hundred generated ones check that the parts of a report add up to its whole. Both kinds are
 * built by the same helper, which counts in days before today. The tests share these people and
 * the week but do not change them, so their order does not matter.
 */
import { expect, test } from 'vitest';
import { dayNumber } from '#core/model/day-number.ts';
import { engagement, lifecycle, retention } from './coming-and-going.ts';
import { hourOf } from './hours.ts';
import { funnel, growth, overview } from './overview.ts';
import { lastDays, periodOf, readPeriod, windowOf } from './period.ts';
import { segmentOf } from './segments.ts';
import { tenPeople } from './testing.ts';
import { depthOfUse, features } from './usage.ts';
import type { User } from './users.ts';

/** Noon in Tehran. */
const now = Date.parse('2026-12-30T08:30:00Z');
const today = dayNumber(now);
/**
 * Hour 10 lies before noon, so a visit of 0 days ago has already happened at the fixed moment. The
 * days must be given from the oldest to the latest, which puts the visits in order of time.
 */
const hoursOf = (daysAgo: readonly number[]) => daysAgo.map((ago) => ({ hour: (today - ago) * 24 + 10 }));

/** Days ago; 0 is today. */
const person = (id: string, joined: number, came: readonly number[], hasRecord: boolean): User => ({
  id,
  joined: (today - joined) * 24 + 10,
  source: null,
  isClosed: false,
  visits: hoursOf(came).map((visit) => ({ ...visit, writes: 1, platform: 'web', version: '1' })),
  made: hasRecord ? hoursOf([came[0]!]).map(({ hour }) => ({ hour, kind: 'transaction', count: 1 })) : [],
  firstInsight: null,
});

const ten = tenPeople.map((one) => person(...one));
/**
 * Runs from 2026-12-24 to 2026-12-30, today included; the seven days before begin on 2026-12-17.
 */
const week = lastDays(7, now);

test('who joined, came, stayed and began, against the seven days before', () => {
  const rounded = Object.entries(overview(ten, week)).map(([name, metric]) => {
    const { value, previous, deltaPct } = metric as { value: number; previous: number; deltaPct?: number };
    return [name, Math.round(value), Math.round(previous), deltaPct === undefined ? null : Math.round(deltaPct)];
  });
  // The columns are name, value, value before and change in percent: 10 users after 7 are 43
  // percent more. Stickiness was 0 before, which leaves no percentage to give, hence null.
  expect(rounded).toEqual([
    ['totalUsers', 10, 7, 43],
    ['newUsers', 3, 1, 200],
    ['activeUsers', 5, 4, 25],
    ['retention', 67, 33, 100],
    ['stickiness', 29, 0, null],
    ['activationRate', 33, 100, -67],
  ]);
  const steps = funnel(ten, week).steps as { count: number }[];
  expect(steps.map(({ count }) => count)).toEqual([3, 2, 1, 1]);
  // Seven had joined before the week. The three new ones show on its second, fourth and sixth day,
  // and the curve ends at the 10 of totalUsers.
  const { cumulative } = growth(ten, week) as { cumulative: { value: number }[] };
  expect(cumulative.map(({ value }) => value)).toEqual([7, 8, 8, 9, 9, 10, 10]);
});

test('the change of those who come is split into who is new, back, still here and gone', () => {
  const report = lifecycle(ten, week, today) as any;
  const values = ['newUsers', 'returning', 'resurrected', 'churned', 'netChange'].map((name) => report[name].value);
  // New, returning and resurrected make 2 + 2 + 1, the five active users of the overview. The net
  // change is 2 + 1 - 2, and the quick ratio (2 + 1) / 2.
  expect(values).toEqual([2, 2, 1, 2, 1]);
  expect(report.quickRatio).toBe(1.5);
  const { activeNow, atRisk, dormant, lost, neverUsed } = report;
  expect([activeNow, atRisk, dormant, lost, neverUsed]).toEqual([5, 2, 1, 1, 1]);
  // One row a day. The returning column adds up to 4, though only 2 people returned in the week:
  // days cannot be summed into people.
  expect(report.buckets.map((part: any) => [part.new, part.returning, part.resurrected, part.churned])).toEqual([
    [0, 0, 1, 0],
    [1, 1, 0, 0],
    [0, 0, 0, 1],
    [1, 0, 0, 1],
    [0, 1, 0, 0],
    [0, 2, 0, 0],
    [0, 0, 0, 0],
  ]);
});

/** Five hundred lives without a pattern. */
const many = Array.from({ length: 500 }, (_, number) => {
  // 37 and 400 share no factor, so the first 400 people join on 400 different days, from today to
  // 399 days ago.
  const joined = (number * 37) % 400;
  // Counts down from the day of joining, which keeps the visits in order. The remainder runs from
  // 0 to 96: person 39 comes on roughly 39 of 97 days, while 0, 40 and 80 never come. Nothing is
  // random, so a failure repeats itself.
  const came = Array.from({ length: joined + 1 }, (_, ago) => joined - ago).filter(
    (ago) => (ago * 7919 + number * 104729) % 97 < number % 40,
  );
  // A record is dated by the first visit, so somebody without visits must not have one.
  return person(String(number), joined, came, came.length > 0 && number % 3 > 0);
});

test('the parts make up the whole in any period', () => {
  // Each pair is how many days back the period starts, counting today as 1, and its length. [200,
  // 90] ends 110 days ago, and [399, 400] reaches one day beyond today.
  for (const [first, days] of [
    [1, 1],
    [7, 7],
    [30, 30],
    [200, 90],
    [399, 400],
  ] as const) {
    const period = periodOf({ first: today - first + 1, days }, now);
    const report = lifecycle(many, period, today) as any;
    const { activeUsers } = overview(many, period) as any;
    const parts = report.newUsers.value + report.returning.value + report.resurrected.value;
    expect(parts, `${days} days`).toBe(activeUsers.value);
    // These five groups cover everybody, also those who did not come in the period, so the sum is
    // 500 and not the active users.
    expect(report.activeNow + report.atRisk + report.dormant + report.lost + report.neverUsed).toBe(many.length);
    const { depth } = depthOfUse(many, period) as any;
    expect(depth.reduce((sum: number, { users }: any) => sum + users, 0)).toBe(activeUsers.value);
  }
});

test('a morning is compared with mornings', () => {
  const signUps = Array.from({ length: 14 }, (_, ago) =>
    Array.from({ length: 10 }, (_, place) => ({
      ...person(`${ago} ${place}`, ago, [], false),
      joined: (today - ago) * 24 + (place < 2 ? 9 : 20),
    })),
  ).flat();
  // Takes away the eight of today's ten who sign up at hour 20. Six full days and two people make
  // 62; the week before has 70 in full, but also 62 when it is cut at the same hour.
  const soFar = signUps.filter(({ joined }) => joined < hourOf(now));
  expect((overview(soFar, week) as any).newUsers).toEqual({ value: 62, previous: 62, deltaPct: 0 });
  const { dau } = engagement(ten, week) as any;
  // Six values for seven days: today is not over and is left out.
  expect(dau.map(({ value }: any) => value)).toEqual([1, 2, 0, 1, 1, 2]);
});

test('who came in the week, in the month, and by the week of their sign-up', () => {
  const { wau, mau, stickiness } = engagement(ten, week) as any;
  expect(wau.map(({ value }: any) => value)).toEqual([5, 6, 5, 5, 5, 5]);
  expect(mau.at(-1).value).toBe(7);
  expect(Math.round(stickiness.at(-1).value)).toBe(29);
  // Wednesday is the fifth day of a week that began on Saturday: D joined on the Friday before.
  const { cohorts } = retention(ten, 'week', 6, today) as any;
  // Six periods were asked for, and the one of joining comes on top, so the older cohort has
  // seven. The younger has just its first, since the week from 2026-12-26 still runs.
  expect(cohorts).toEqual([
    { cohort: '2026-11-07', size: 1, periods: [0, 0, 0, 0, 0, 100, 100] },
    { cohort: '2026-12-19', size: 2, periods: [100] },
  ]);
});

test('each area says who used it, also the ones that nobody touched', () => {
  const rows = features(ten, week).features as any[];
  expect(rows).toHaveLength(16);
  const [first, second] = rows;
  expect([first.feature, first.users.value, first.createdCount.value]).toEqual(['transaction', 1, 1]);
  expect(second.users).toEqual({ value: 0, previous: 0 });
});

test('what happened in this hour counts from its first minute on', () => {
  // One o'clock sharp in Tehran, so the visit carries the very hour in which the period ends.
  const sharp = now + 3_600_000;
  const late = { ...ten[5]!, visits: [{ hour: hourOf(sharp), writes: 1, platform: 'web', version: '1' }] };
  expect((overview([late], lastDays(7, sharp)) as any).activeUsers.value).toBe(1);
});

test('everybody is stuck in one place', () => {
  // An early first insight is the default, so that no_aha does not hide the later segments; what a
  // case passes in more overrides it.
  const told = (user: User, more: Partial<User> = {}) => segmentOf({ ...user, firstInsight: 0, ...more }, hourOf(now));
  const often = person('K', 200, [29, 26, 22, 18, 15, 11, 8, 4, 1], true);
  const cases: [string | undefined, User, Partial<User>?][] = [
    ['never_used', ten[4]!],
    ['no_aha', ten[0]!, { firstInsight: null }],
    ['churned', ten[6]!],
    ['dormant', ten[1]!],
    ['light', ten[0]!],
    ['healthy', often],
    ['healthy', ten[3]!],
    [undefined, often, { isClosed: true }],
  ];
  for (const [segment, user, more] of cases) expect(told(user, more), user.id).toBe(segment);
});

test('a period that nobody can report on is refused, and too little data says so', () => {
  // In order: an end before the start, a unit that is not accepted, four years without a coarser
  // unit, a start that is no date, and a comparison that is no date. The four years pass below
  // once weeks are asked for.
  const wrong = [
    { from: '2026-12-30', to: '2026-12-29' },
    { from: '2026-12-01', to: '2026-12-30', grain: 'hour' },
    { from: '2022-12-01', to: '2026-12-30' },
    { from: 'spring', to: '2026-12-30' },
    { from: '2026-12-01', to: '2026-12-30', compareFrom: 'then' },
  ];
  for (const query of wrong) expect(readPeriod(query, now), JSON.stringify(query)).toBeUndefined();
  expect(readPeriod({ from: '2022-12-01', to: '2026-12-30', grain: 'week' }, now)).toBeDefined();

  expect(windowOf(week, today - 20, now)).toEqual({
    from: '2026-12-24',
    to: '2026-12-30',
    days: 7,
    prevFrom: '2026-12-17',
    prevTo: '2026-12-23',
    sufficient: true,
    coverageFrom: '2026-12-10',
  });
  // Coverage from 2026-12-18 misses the first day of the comparison, 2026-12-17. The single day
  // after it is covered, and still too little.
  expect(windowOf(week, today - 12, now).sufficient).toBe(false);
  expect(windowOf(lastDays(1, now), today - 20, now).sufficient).toBe(false);
});

test('a month that still runs is compared with as many days of the one before, and its curves end today', () => {
  const month = readPeriod({ from: '2026-12-22', to: '2027-01-20' }, now)!;
  // Both stretches hold nine days, from the 22nd to the 30th, while days keeps the full length of
  // 30.
  const days = { from: '2026-12-22', to: '2026-12-30', days: 30, prevFrom: '2026-11-22', prevTo: '2026-11-30' };
  expect(windowOf(month, today - 90, now)).toMatchObject(days);
  const { new: joined, cumulative } = growth(ten, month) as { new: unknown[]; cumulative: unknown[] };
  // Today is not over, and would look like a fall.
  expect([joined.length, cumulative.length]).toEqual([8, 9]);
});
