// When the people whom the office sees come, and what they ask the server then.
import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { type Call, countCall, keepCall } from '#server/http/calls.ts';
import type { Database } from '#server/store/database.ts';
import { explainFailure } from './failures.ts';
import type { Somebody } from './population.ts';

/** Before that only the day on which somebody came first is kept. */
const rememberedDays = 400;
/** Of these days every single call is there, too. */
const callsOfDays = 7;

export const rememberedSince = (until: number): number => (Math.floor(until / dayMs) - rememberedDays) * dayMs;

/** How people come: the chance of a visit, by the days since they joined and a day that differs from person to person. */
const habits: readonly (readonly [people: number, comes: (age: number, today: number) => number])[] = [
  [320, () => 0.55],
  [100, (age) => (age < 60 ? 0.5 : 0)],
  [70, (_age, today) => (today % 30 < 8 ? 0.6 : 0)],
  [66, (age) => (age < 2 ? 0.5 : 0)],
  [40, () => 0.07],
  [4, () => 0],
];
const neverCome = habits.length - 1;
const size = habits.reduce((sum, [people]) => sum + people, 0);

export const devices = [
  'Mozilla/5.0 (Linux; Android 14; SM-A556E)',
  'Mozilla/5.0 (Linux; Android 13; 23021RAAEG)',
  'Mozilla/5.0 (Linux; Android 11; SM-A127F)',
];
export const versions = ['1.0.54', '1.0.54', '1.0.54', '1.0.53', '1.0.52'];
/** Some have no Android phone and use the browser. */
const platforms = ['android', 'android', 'android', 'android', 'web'];
/** More come in the evening. */
const hours = [7, 8, 9, 10, 12, 13, 14, 16, 18, 19, 20, 20, 21, 21, 21, 22, 22, 23];
const routes = [
  ['GET', '/app/bootstrap'],
  ['POST', '/sync/push'],
  ['POST', '/sync/pull-all'],
  ['GET', '/daraei/price-board'],
  ['GET', '/notification'],
] as const;
const whole = { calls: routes.length, writes: routes.filter(([method]) => method === 'POST').length };

/** Numbers that follow each other live differently; of the first 600 exactly so many in each way. */
function habitOf(number: number): number {
  let place = (number * 271) % size;
  return habits.findIndex(([people]) => {
    place -= people;
    return place < 0;
  });
}

export interface Coming {
  readonly at: number;
  /** Goes on with the chances of that day. */
  readonly chance: Chance;
}

/** When the person came between two moments, from their first day on. */
export function* comingsOf({ number, joinedAt }: Somebody, after: number, until: number): Generator<Coming> {
  const habit = habitOf(number);
  if (habit === neverCome) return;
  const [, comes] = habits[habit]!;
  const firstDay = Math.floor(joinedAt / dayMs);
  const from = Math.max(Math.floor(after / dayMs), rememberedSince(until) / dayMs);
  const days = Array.from({ length: Math.floor(until / dayMs) - from + 1 }, (_, index) => from + index);
  for (const today of firstDay < from && after < joinedAt ? [firstDay, ...days] : days) {
    const chance = new Chance(number * 100_003 + today);
    const age = today - firstDay;
    if (age < 0 || (age > 0 && !chance.happens(comes(age, today + number)))) continue;
    const start = new Date(today * dayMs);
    start.setHours(chance.pick(hours), Math.floor(chance.between(0, 59)));
    const at = age === 0 ? Math.max(+start, joinedAt) : +start;
    if (at > after && at <= until) yield { at, chance };
  }
}

function phoneOf({ number }: Somebody) {
  const own = new Chance(number);
  const [device, version, platform] = [own.pick(devices), own.pick(versions), own.pick(platforms)];
  const browser = platform === 'web' ? ' Chrome/143.0.0.0 Mobile Safari/537.36' : '';
  return { device: `${device}${browser}`, version, platform };
}

export function visits(db: Database, somebody: Somebody, after: number, until: number) {
  const phone = phoneOf(somebody);
  for (const { at, chance } of comingsOf(somebody, after, until)) {
    const isRecent = at > until - callsOfDays * dayMs;
    for (const [place, [method, route]] of (isRecent ? routes : routes.slice(1, 2)).entries()) {
      const ms = Math.round(chance.between(2, 40));
      const status = chance.happens(0.004) ? 500 : 200;
      const call: Call = {
        at: new Date(at + place * 900),
        personId: somebody.id,
        method,
        route,
        status,
        ms,
        ip: '',
        ...phone,
      };
      if (isRecent) keepCall(db, call);
      else countCall(db, call);
      if (status === 500) explainFailure(db, call);
    }
  }
  // Of the older ones one call was noted; they asked for as much as the others.
  db.sql
    .run`UPDATE visit SET calls = ${whole.calls}, writes = ${whole.writes} WHERE personId = ${somebody.id} AND calls = 1`;
}

/** The longest stretch that the monitor shows, and the one before it. */
const comparedDays = 180;

/** Counts what those older visits asked for beside their one call: or each route would seem to have been found last week. */
export function countOtherRoutes({ sql }: Database, until: number) {
  const [from, to] = [comparedDays, callsOfDays].map((days) => isoDateText(until - days * dayMs)) as [string, string];
  const [counted, ...others] = [routes[1], ...routes.filter((route) => route !== routes[1])];
  for (const [method, route] of others) {
    sql.run`
      INSERT INTO routeDay (day, method, route, calls, refused, failed, ms, slowestMs)
      SELECT day, ${method}, ${route}, calls - failed, 0, 0, ms, slowestMs FROM routeDay
      WHERE route = ${counted[1]} AND day BETWEEN ${from} AND ${to}
      ON CONFLICT DO UPDATE SET calls = max(calls, excluded.calls), ms = max(ms, excluded.ms)`;
    sql.run`
      INSERT INTO routeSpread (day, method, route, status, step, calls)
      SELECT day, ${method}, ${route}, status, step, calls FROM routeSpread
      WHERE route = ${counted[1]} AND status = 200 AND day BETWEEN ${from} AND ${to}
      ON CONFLICT DO UPDATE SET calls = max(calls, excluded.calls)`;
  }
}

/** Fills in what an earlier version of this demo had forgotten of somebody. */
export function recallVisits({ sql }: Database, somebody: Somebody, until: number) {
  const { platform, version } = phoneOf(somebody);
  for (const { at } of comingsOf(somebody, somebody.joinedAt - 1, until)) {
    const time = new Date(at);
    sql.run`
      INSERT INTO visit (personId, day, hour, lastAt, calls, writes, platform, version)
      VALUES (${somebody.id}, ${isoDateText(time)}, ${time.getHours()}, ${time.toISOString()}, ${whole.calls}, ${whole.writes},
        ${platform}, ${version})
      ON CONFLICT DO NOTHING`;
  }
}
