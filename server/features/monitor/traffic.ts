// What the server was asked, hour by hour of the last day or day by day: for the monitor and for the dashboard of the API.
import { startOfDay } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { Refusal } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import {
  averageMs,
  type RouteFigures,
  routesBetween,
  routesWithin,
  together,
  trafficAt,
  trafficByDay,
  trafficSince,
  within,
} from './figures.ts';
import { shownName } from './names.ts';
import { daysOf, spanOf } from './span.ts';

const hourMs = 3_600_000;
const most = 10;

const unreadableTime = new Refusal(422, (t) =>
  t('بازه‌ی زمانی خوانا نیست.', 'The time range can’t be read.', 'تعذّرت قراءة المدة الزمنية.'),
);

/** @param query a bucket, "hour" or "day", and the moments between which */
export function trafficReport(db: Database, query: unknown, seesAddresses: boolean): Doc {
  const { bucket, from, to } = docOf(query);
  // Unreadable moments make this NaN. The test below is written as "not greater than 0" because
  // NaN fails every comparison, so it refuses them along with an end that is not after the start.
  const length = Date.parse(textOf(to)) - Date.parse(textOf(from));
  const days = Math.round(length / (24 * hourMs));
  if (!(length > 0) || days > 90) throw unreadableTime;
  // An end in the future is drawn back to now, or there would be bars for hours that have not
  // come.
  const end = Math.min(Date.parse(textOf(to)), Date.now());
  // The start serves only to measure the length: days are counted back from the end, and by the
  // hour it is always 24. Less than half a day rounds to 0 and is raised to 1.
  return bucket === 'hour' ? byHour(db, end, seesAddresses) : byDay(db, Math.max(days, 1), end, seesAddresses);
}

/** The 24 hours up to then. */
function byHour(db: Database, end: number, seesAddresses: boolean): Doc {
  const thisHour = new Date(end).setMinutes(0, 0, 0);
  // Oldest first, the hour of the end last: at 14:35 the bars run from 15:00 of the day before to
  // 14:00.
  const hours = Array.from({ length: 24 }, (_, index) => new Date(thisHour - (23 - index) * hourMs).toISOString());
  const since = hours[0]!;
  // The label must be the very text that stands in hours, or trafficAt would not find the bar's
  // calls.
  const traffic = trafficSince(db, since, (at) => new Date(at.setMinutes(0, 0, 0)).toISOString());
  const timeseries = hours.map((bucket) => bar(bucket, trafficAt(traffic, bucket)));
  // The end is exclusive, so it is the start of the next hour; the last bar's hour is then within
  // the sums too.
  const until = new Date(thisHour + hourMs).toISOString();
  return { timeseries, ...summed(db, routesWithin(db, since, until), since, until, seesAddresses) };
}

function byDay(db: Database, days: number, end: number, seesAddresses: boolean): Doc {
  // The end takes the place of now here and in daysOf below. If one of them used the clock, bars
  // and sums would cover different days.
  const span = spanOf(days, end);
  const traffic = trafficByDay(db, span.from, span.to);
  const timeseries = daysOf(span, end).map((day) => bar(day, trafficAt(traffic, day)));
  // The same days as moments, from the first midnight up to the one after the last day: for 7 days
  // the offsets are -6 and 1.
  const [since, until] = [startOfDay(end, 1 - days).toISOString(), startOfDay(end, 1).toISOString()];
  return { timeseries, ...summed(db, routesBetween(db, span.from, span.to), since, until, seesAddresses) };
}

const bar = (bucket: string, { requests, s4xx, s5xx }: { requests: number; s4xx: number; s5xx: number }) => ({
  bucket,
  total: requests,
  errors: s4xx + s5xx,
});

/**
 * Totals and times come from the routes, visitors and addresses from the two moments. The caller
 * must hand over both for the same period.
 */
function summed(
  db: Database,
  routes: readonly RouteFigures[],
  since: string,
  until: string,
  seesAddresses: boolean,
): Doc {
  const all = together(routes);
  const errorCount = all.refused + all.failed;
  // The whole list is needed, since its length is the number of users; it is cut to the busiest
  // only for topUsers.
  const people = visitorsWithin(db, since, until);
  const shown = (route: RouteFigures) => ({
    route: route.route,
    method: route.method,
    count: route.calls,
    avgDurationMs: averageMs(route),
    errorCount: route.refused + route.failed,
  });
  const { uniqueIps } = db.sql.get`
    SELECT count(DISTINCT ip) AS uniqueIps FROM call
    WHERE at >= ${since} AND at < ${until} AND ip <> ''` as { uniqueIps: number };
  // Each ranking sorts a copy of all routes, so neither depends on the other. The slowest are
  // ranked by average alone, and a route called once can lead. The mobile number is handed out
  // only with seesAddresses.
  return {
    summary: {
      totalRequests: all.calls,
      uniqueUsers: people.length,
      uniqueIps,
      errorCount,
      errorRate: all.calls > 0 ? errorCount / all.calls : 0,
      avgDurationMs: averageMs(all),
      p50DurationMs: within(0.5, all),
      p95DurationMs: within(0.95, all),
      p99DurationMs: within(0.99, all),
    },
    topEndpoints: routes
      .toSorted((a, b) => b.calls - a.calls)
      .slice(0, most)
      .map(shown),
    slowestEndpoints: routes
      .toSorted((a, b) => averageMs(b) - averageMs(a))
      .slice(0, most)
      .map(shown),
    statusBreakdown: statusClasses(all.statuses).map(({ name, count }) => ({ statusClass: name, count })),
    methodBreakdown: [...Map.groupBy(routes, ({ method }) => method)]
      .map(([method, its]) => ({ method, count: together(its).calls }))
      .toSorted((a, b) => b.count - a.count),
    topUsers: people.slice(0, most).map((row) => ({
      name: shownName(row),
      username: seesAddresses ? row.mobile : '',
      count: row.calls,
    })),
  };
}

/** "2xx" and the like, in their order. */
export const statusClasses = (statuses: ReadonlyMap<number, number>) =>
  [2, 3, 4, 5].flatMap((first) => {
    // 404 / 100 rounds down to 4 and so counts as 4xx. Statuses under 200 or from 600 on fall into
    // no class.
    const count = [...statuses].reduce(
      (sum, [status, calls]) => (Math.floor(status / 100) === first ? sum + calls : sum),
      0,
    );
    // An empty list drops the class, so the breakdown names only those that occurred.
    return count > 0 ? [{ name: `${first}xx`, count }] : [];
  });

/** Who was here, the busiest first. */
const visitorsWithin = ({ sql }: Database, since: string, until: string) =>
  sql.all`
    SELECT personId, sum(calls) AS calls, firstName, lastName, mobile FROM visit JOIN person ON person.id = personId
    WHERE day >= ${isoDateText(since)} AND lastAt >= ${since} AND lastAt < ${until} GROUP BY personId ORDER BY calls DESC`;
