// How the routes of the API are used: those that were called, and those that stand there for nobody.

import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { percentChange } from '#core/model/percent-change.ts';
import type { Doc } from '#core/model/record.ts';
import { boundsMs } from '#server/http/call-times.ts';
import { notFound } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { areaOf } from './areas.ts';
import {
  averageMs,
  type RouteFigures,
  routesBetween,
  type Service,
  together,
  trafficAt,
  trafficByDay,
  trafficSince,
  within,
} from './figures.ts';
import { bucketsOf, grainOf, hourOf, type Span, spanIn, windowOf } from './span.ts';

/** Of fewer calls nothing can be said about slow or failing. */
const minVolume = 20;
/**
 * The queries for later calls and for the last day build this same text by hand, "GET /x" with one
 * space. A change to its form must be made in all three places, or their lookups find nothing.
 */
const keyOf = ({ method, route }: Service) => `${method} ${route}`;
/**
 * Shared by every route without calls in the span, so that rates and times need no case of their
 * own.
 */
const none = together([]);

export function servicesReport(db: Database, query: unknown, registered: readonly Service[]): Doc {
  const span = spanIn(docOf(query));
  const window = windowOf(db, span);
  const services = servicesIn(db, span, registered, window.sufficient);
  const called = services.filter(({ requests }) => requests > 0);
  // The 95th percentile must come from the merged figures: those of single routes can be neither
  // added nor averaged.
  const all = together(called.map(({ figures }) => figures));
  const prevRequests = sumOf(services, 'prevRequests');
  // Routes that were called but are not registered still add to the requests, yet not to these
  // counts, so neverCalled can't fall below zero. With 50 registered and 30 of them called it is
  // 20, and it speaks of this span only.
  const isHere = services.filter((service) => service.registered);
  const isUsed = isHere.filter(({ requests }) => requests > 0);
  // A previous sum of 0 is handed on as undefined, so the change becomes null and no percentage of
  // nothing is worked out.
  return {
    window,
    minVolume,
    totals: {
      requests: all.calls,
      prevRequests,
      deltaPct: changeOf(window.sufficient, prevRequests || undefined, all.calls),
      s4xx: all.refused,
      s5xx: all.failed,
      p95Ms: within(0.95, all),
      routes: isHere.length,
      calledRoutes: isUsed.length,
      neverCalled: isHere.length - isUsed.length,
    },
    areas: [...Map.groupBy(services, ({ area }) => area)]
      .map(([area, its]) => {
        const requests = sumOf(its, 'requests');
        return {
          area,
          routes: its.length,
          calledRoutes: its.filter((service) => service.requests > 0).length,
          requests,
          deltaPct: changeOf(window.sufficient, sumOf(its, 'prevRequests') || undefined, requests),
        };
      })
      .toSorted((a, b) => b.requests - a.requests),
    services: services.map(({ figures, ...service }) => service),
  };
}

const sumOf = <K extends string>(rows: readonly Readonly<Record<K, number>>[], name: K) =>
  rows.reduce((sum, row) => sum + row[name], 0);

/** Null where nothing can be compared, and for what was not called before. */
const changeOf = (isComparable: boolean, before: number | undefined, now: number) =>
  isComparable && before !== undefined ? percentChange(before, now) : null;

/**
 * What was still to come at this hour on the last day before: a morning is never measured against a whole day. Where single
 * calls are no longer kept, the period is so long that it makes no difference.
 */
const callsAfterThisHour = ({ sql }: Database, days: number, now = Date.now()): ReadonlyMap<string, number> =>
  new Map(
    sql.all`
      SELECT method, route, count(*) AS calls FROM call
      WHERE at >= ${new Date(now - days * dayMs).toISOString()} AND at < ${startOfDay(now, 1 - days).toISOString()}
      GROUP BY method, route`.map((row) => [`${row.method} ${row.route}`, Number(row.calls)]),
  );

/**
 * Lists each route that was called in the span or is registered, whichever it is, the busiest
 * first. Both reports build on it, so a route shows the same numbers in the list and on its own.
 */
function servicesIn(db: Database, span: Span, registered: readonly Service[], isComparable: boolean) {
  const now = new Map(routesBetween(db, span.from, span.to).map((figures) => [keyOf(figures), figures]));
  // The present period ends now, the one before with a whole day. What came after this hour on
  // that day is therefore taken off: of 200 earlier calls, 30 of them later than this hour, 170
  // are compared.
  const laterThen = callsAfterThisHour(db, span.days);
  const before = new Map(
    routesBetween(db, span.prevFrom, span.prevTo).map((figures) => {
      // The two counts come from separate queries, so the difference is kept from falling below 0.
      const key = keyOf(figures);
      return [key, Math.max(figures.calls - (laterThen.get(key) ?? 0), 0)];
    }),
  );
  // Looks at all days on record and not just at the span, so that a route silent this week still
  // tells when it was last called.
  const lastDays = new Map(
    db.sql.all`SELECT method, route, max(day) AS day FROM routeDay GROUP BY method, route`.map((row) => [
      `${row.method} ${row.route}`,
      String(row.day),
    ]),
  );
  const here = new Set(registered.map(keyOf));
  // A route that is both called and registered has one key and so stands here once.
  const known = new Map(
    [...now.values(), ...registered].map(({ method, route }) => [keyOf({ method, route }), { method, route }]),
  );
  return [...known]
    .map(([key, { method, route }]) => {
      const figures = now.get(key) ?? none;
      // The raw figures travel along for merging and for the single report; both callers take them
      // out before they answer.
      return {
        route,
        method,
        figures,
        prevRequests: before.get(key) ?? 0,
        area: areaOf(route),
        title: '',
        registered: here.has(key),
        requests: figures.calls,
        deltaPct: changeOf(isComparable, before.get(key), figures.calls),
        ...shares(figures),
        lastSeen: lastDays.get(key) ?? null,
      };
    })
    .toSorted((a, b) => b.requests - a.requests || (a.route < b.route ? -1 : 1));
}

/**
 * Rates are fractions, not percentages: 5 failed of 200 calls give 0.025. Without calls they are
 * 0, where the division would give NaN.
 */
const shares = (figures: RouteFigures) => ({
  s5xx: figures.failed,
  serverErrorRate: figures.calls > 0 ? figures.failed / figures.calls : 0,
  clientErrorRate: figures.calls > 0 ? figures.refused / figures.calls : 0,
  avgMs: averageMs(figures),
  p50Ms: within(0.5, figures),
  p95Ms: within(0.95, figures),
  maxMs: figures.slowestMs,
});

/**
 * Each of these gets a field of its own, such as s404, even at 0; the remaining 4xx are added up
 * in other4xx.
 */
const reasons = [400, 401, 403, 404, 409, 422, 429];

export function serviceReport(db: Database, query: unknown, registered: readonly Service[]): Doc {
  const asked = docOf(query);
  const service = { method: textOf(asked.method), route: textOf(asked.route) };
  const span = spanIn(asked);
  const window = windowOf(db, span);
  // A route that is neither registered nor called in the span is not in the list, and is answered
  // as not found.
  const found = servicesIn(db, span, registered, window.sufficient).find((one) => keyOf(one) === keyOf(service));
  if (!found) throw notFound;
  const { figures, ...shown } = found;
  // The labels made here must be those that bucketsOf asks for: hours "0" to "23" for a single
  // day, day texts otherwise. Both choose by the same test, days being 1.
  const traffic =
    span.days === 1
      ? trafficSince(db, startOfDay(Date.now()).toISOString(), hourOf, service)
      : trafficByDay(db, span.from, span.to, service);
  // With 7 calls of 404, 2 of 418 and 1 of 500, the first two remain: s404 is 7 and other4xx is 2.
  const refused = [...figures.statuses].filter(([status]) => status >= 400 && status < 500);
  return {
    window,
    service: shown,
    grain: grainOf(span),
    series: bucketsOf(span, (label) => trafficAt(traffic, label)),
    reasons: {
      ...Object.fromEntries(reasons.map((status) => [`s${status}`, figures.statuses.get(status) ?? 0])),
      other4xx: refused.reduce((sum, [status, calls]) => (reasons.includes(status) ? sum : sum + calls), 0),
    },
    boundsMs,
    buckets: figures.spread,
  };
}
