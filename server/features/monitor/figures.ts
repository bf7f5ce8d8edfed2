// What was asked of each route in a stretch of days. What the monitor asks for itself, and what phones report by themselves,
// is nobody's use of the app.

import { emptySpread, type Spread, stepOf, timeWithin } from '#server/http/call-times.ts';
import { isCounted } from '#server/http/calls.ts';
import type { Database } from '#server/store/database.ts';

export interface RouteFigures {
  readonly method: string;
  readonly route: string;
  readonly calls: number;
  /** Answered with 4xx. */
  readonly refused: number;
  /** Answered with 5xx. */
  readonly failed: number;
  /**
   * The sum over all calls, not an average; averageMs divides it.
   */
  readonly ms: number;
  readonly slowestMs: number;
  /** How many got which status. */
  readonly statuses: ReadonlyMap<number, number>;
  /**
   * Calls by step of duration, where the index is what stepOf gives for the milliseconds.
   */
  readonly spread: Spread;
}

/**
 * RouteFigures while it is still being added up: the same members, but writable.
 */
interface Tally {
  method: string;
  route: string;
  calls: number;
  refused: number;
  failed: number;
  ms: number;
  slowestMs: number;
  statuses: Map<number, number>;
  spread: number[];
}

/**
 * Keeps one tally for each pair of method and route, made when first asked for, so that rows from
 * several queries meet in the same one.
 */
class Tallies {
  readonly #byRoute = new Map<string, Tally>();

  of(method: string, route: string): Tally {
    const key = `${method} ${route}`;
    const known = this.#byRoute.get(key);
    if (known) return known;
    const none = { calls: 0, refused: 0, failed: 0, ms: 0, slowestMs: 0 };
    // The map and the spread are made anew each time, because count changes them in place and
    // tallies must not share them.
    const tally = { method, route, ...none, statuses: new Map(), spread: emptySpread() };
    this.#byRoute.set(key, tally);
    return tally;
  }

  /**
   * Uncounted routes are dropped only here, at the end, so whatever is collected before may still
   * contain them.
   */
  all = (): RouteFigures[] => [...this.#byRoute.values()].filter(({ route }) => isCounted(route));
}

/**
 * Leaves tally.calls alone: routesBetween has that sum from routeDay, and routesWithin counts it
 * itself. Adding it here would count calls twice.
 */
const count = (tally: Tally, status: number, step: number, calls: number) => {
  tally.statuses.set(status, (tally.statuses.get(status) ?? 0) + calls);
  tally.spread[step]! += calls;
};

/** Both days included. */
export function routesBetween({ sql }: Database, from: string, to: string): readonly RouteFigures[] {
  const tallies = new Tallies();
  for (const row of sql.all`
    SELECT method, route, sum(calls) AS calls, sum(refused) AS refused, sum(failed) AS failed, sum(ms) AS ms,
      max(slowestMs) AS slowestMs
    FROM routeDay WHERE day BETWEEN ${from} AND ${to} GROUP BY method, route`) {
    const { method, route, ...sums } = row as unknown as Tally;
    // Overwrites the zeros with the sums from routeDay. statuses and spread are not among the
    // selected columns, so they stay and are filled by the next loop.
    Object.assign(tallies.of(method, route), sums);
  }
  for (const row of sql.all`
    SELECT method, route, status, step, sum(calls) AS calls FROM routeSpread
    WHERE day BETWEEN ${from} AND ${to} GROUP BY method, route, status, step`) {
    const tally = tallies.of(String(row.method), String(row.route));
    count(tally, Number(row.status), Number(row.step), Number(row.calls));
  }
  return tallies.all();
}

/** The same of the single calls between two moments. */
export function routesWithin({ sql }: Database, from: string, until: string): readonly RouteFigures[] {
  // Works out from single calls what routeDay and routeSpread hold ready by day. The end is
  // excluded, so neighbouring stretches never count a call twice.
  const tallies = new Tallies();
  for (const row of sql.all`SELECT method, route, status, ms FROM call WHERE at >= ${from} AND at < ${until}`) {
    const [status, ms] = [Number(row.status), Number(row.ms)];
    const tally = tallies.of(String(row.method), String(row.route));
    tally.calls++;
    tally.ms += ms;
    tally.slowestMs = Math.max(tally.slowestMs, ms);
    // 5xx must be asked first, as it is above 400 too. Everything below 400 is in neither count.
    if (status >= 500) tally.failed++;
    else if (status >= 400) tally.refused++;
    count(tally, status, stepOf(ms), 1);
  }
  return tallies.all();
}

/** All of them as one. */
export function together(routes: readonly RouteFigures[]): RouteFigures {
  // Taken directly from of, not through all, so the empty route is not filtered out. Being a fresh
  // tally, it can be added to without changing the routes passed in; with no routes it stays at
  // zero.
  const sum = new Tallies().of('', '');
  for (const { calls, refused, failed, ms, slowestMs, statuses, spread } of routes) {
    sum.calls += calls;
    sum.refused += refused;
    sum.failed += failed;
    sum.ms += ms;
    // The slowest call is the largest of all, whereas everything else is added up.
    sum.slowestMs = Math.max(sum.slowestMs, slowestMs);
    for (const [status, times] of statuses) sum.statuses.set(status, (sum.statuses.get(status) ?? 0) + times);
    for (const [step, times] of spread.entries()) sum.spread[step]! += times;
  }
  return sum;
}

/**
 * 1200 ms over 4 calls give 300; without calls it is 0 and not NaN.
 */
export const averageMs = ({ ms, calls }: Pick<RouteFigures, 'ms' | 'calls'>) => (calls > 0 ? ms / calls : 0);
/**
 * share is a fraction, such as 0.95 for the time within which 95 of 100 calls were answered.
 */
export const within = (share: number, { spread, slowestMs }: RouteFigures) => timeWithin(spread, share, slowestMs);

export interface Traffic {
  readonly requests: number;
  readonly s4xx: number;
  readonly s5xx: number;
}

const noTraffic: Traffic = { requests: 0, s4xx: 0, s5xx: 0 };
/**
 * The one zero object is handed out for every missing label, so it must not be changed.
 */
export const trafficAt = (traffic: ReadonlyMap<string, Traffic>, label: string): Traffic =>
  traffic.get(label) ?? noTraffic;

/** A route and its method; without one, all of them. */
export interface Service {
  readonly method: string;
  readonly route: string;
}

/** By day. */
export function trafficByDay({ sql }: Database, from: string, to: string, service?: Service): Map<string, Traffic> {
  // With null as the route, the condition in the query holds for every row, and one statement
  // serves both cases.
  const { method, route } = service ?? { method: null, route: null };
  const rows = sql.all`
    SELECT day, sum(calls) AS requests, sum(refused) AS s4xx, sum(failed) AS s5xx FROM routeDay
    WHERE day BETWEEN ${from} AND ${to} AND (${route} IS NULL OR (route = ${route} AND method = ${method}))
      AND route <> '' AND route NOT LIKE '/monitor%' AND route NOT LIKE '/telemetry%'
    GROUP BY day`;
  // Days without calls have no entry; trafficAt gives zeros for them.
  return new Map(rows.map(({ day, ...traffic }) => [String(day), traffic as unknown as Traffic]));
}

/** Since a moment, by what `labelOf` calls the time of each call. */
export function trafficSince({ sql }: Database, since: string, labelOf: (at: Date) => string, service?: Service) {
  const { method, route } = service ?? { method: null, route: null };
  // Ten minutes are the longest stretch that never lies in two hours, whatever the clocks here say.
  const rows = sql.all`
    SELECT substr(at, 1, 15) AS part, count(*) AS requests, sum(status BETWEEN 400 AND 499) AS s4xx, sum(status >= 500) AS s5xx
    FROM call
    WHERE at >= ${since} AND (${route} IS NULL OR (route = ${route} AND method = ${method}))
      AND route <> '' AND route NOT LIKE '/monitor%' AND route NOT LIKE '/telemetry%'
    GROUP BY part`;
  const traffic = new Map<string, Traffic>();
  for (const row of rows) {
    // '2024-05-01T09:4' with '0:00Z' added is 09:40 UTC, the start of its ten minutes.
    const label = labelOf(new Date(`${row.part}0:00Z`));
    const { requests, s4xx, s5xx } = trafficAt(traffic, label);
    // Several parts share a label, up to six for an hour, so each is added to what is already
    // there.
    traffic.set(label, {
      requests: requests + Number(row.requests),
      s4xx: s4xx + Number(row.s4xx),
      s5xx: s5xx + Number(row.s5xx),
    });
  }
  return traffic;
}

/** How long the slow end of each day's calls took. */
export function slowEndByDay({ sql }: Database, from: string): ReadonlyMap<string, number> {
  const spreads = new Map<string, number[]>();
  for (const { day, step, calls } of sql.all`
    SELECT day, step, sum(calls) AS calls FROM routeSpread
    WHERE day >= ${from} AND route <> '' AND route NOT LIKE '/monitor%' AND route NOT LIKE '/telemetry%'
    GROUP BY day, step`) {
    const spread = spreads.get(String(day)) ?? emptySpread();
    // The query gives one row for each day and step, so setting the value is enough.
    spread[Number(step)] = Number(calls);
    spreads.set(String(day), spread);
  }
  // The days come from routeDay; one without a spread gets an empty array. The slowest call goes
  // to timeWithin together with the share of 0.95.
  return new Map(
    sql.all`SELECT day, max(slowestMs) AS slowest FROM routeDay WHERE day >= ${from} GROUP BY day`.map((row) => [
      String(row.day),
      timeWithin(spreads.get(String(row.day)) ?? [], 0.95, Number(row.slowest)),
    ]),
  );
}
