// What one person did, and what one route was asked, in the last seven days.
import { startOfDay } from '#core/model/day-number.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { timeAmong } from '#server/http/call-times.ts';
import { lastSeen } from '#server/http/calls.ts';
import { nameOf, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { eventsOfPerson } from './events.ts';
import { seesAddresses, shownName } from './names.ts';
import { clientOf, personOf } from './people.ts';
import { daysBefore } from './span.ts';
import { statusClasses } from './traffic.ts';

/**
 * Today counts as one of them, which is why `since` goes back 1 - 7 = -6 days, to the start of
 * that day. It is called anew for each report, so the span moves on with the calendar.
 */
const days = 7;
const since = () => startOfDay(Date.now(), 1 - days).toISOString();
/**
 * How many of the latest calls and edits a report lists.
 */
const most = 20;

/**
 * The largest group comes first; groups of equal size keep the order in which they first appeared.
 */
const countBy = (rows: readonly Doc[], nameIn: (row: Doc) => unknown) =>
  [...Map.groupBy(rows, nameIn)]
    .map(([name, its]) => ({ name, count: its.length }))
    .toSorted((a, b) => b.count - a.count);

/**
 * Counts refusals (4xx) as well as failures of the server (5xx).
 */
const isError = ({ status }: Doc) => Number(status) >= 400;
/**
 * No calls give 0; dividing by their number would give NaN.
 */
const averageOf = (times: readonly number[]) =>
  times.length > 0 ? times.reduce((sum, ms) => sum + ms, 0) / times.length : 0;

/**
 * The figures that both reports share. The statuses are counted first: 200, 200 and 404 become a
 * map of 200 to 2 and 404 to 1, which statusClasses then sums up.
 */
function figuresOf(calls: readonly Doc[]) {
  const times = calls.map(({ ms }) => Number(ms));
  const statuses = new Map<number, number>();
  for (const { status } of calls) statuses.set(Number(status), (statuses.get(Number(status)) ?? 0) + 1);
  return {
    errorCount: calls.filter(isError).length,
    avgDurationMs: averageOf(times),
    p95DurationMs: timeAmong(times, 0.95),
    statusClasses: statusClasses(statuses),
  };
}

const request = ({ method, route, status, ms, at }: Doc) => ({ method, route, status, durationMs: ms, createdAt: at });

/**
 * Reads the person's calls once and derives most of the report from these rows in memory. The
 * reader matters too: who may not see addresses gets neither the mobile number nor the list of
 * IPs.
 */
export function personReport(db: Database, query: unknown, reader: Person): Doc {
  const { sql } = db;
  const person = personOf(db, query);
  // Newest first, which `recent` relies on when it simply takes the first rows.
  const calls = sql.all`
    SELECT method, route, status, ms, at, ip FROM useCall WHERE personId = ${person.id} AND at >= ${since()} ORDER BY at DESC`;
  // One bucket for each hour of the day, by the server's local clock, over all seven days
  // together: calls at 14:05 today and 14:50 yesterday both raise hourly[14].
  const hourly = Array.from({ length: 24 }, () => 0);
  for (const { at } of calls) hourly[new Date(String(at)).getHours()]!++;
  // Method and route together make a group, so GET and POST on one path are counted apart. A group
  // has at least one call, which is why its[0]! below holds.
  const routes = [...Map.groupBy(calls, ({ method, route }) => `${method} ${route}`).values()];
  // Not limited to the seven days: this is the first day in all the visits that are kept.
  const first = sql.get`SELECT min(day) AS day FROM visit WHERE personId = ${person.id}`;
  const isOpen = seesAddresses(reader);
  return {
    userId: person.id,
    name: nameOf(person),
    username: isOpen ? person.mobile : '',
    totalRequests: calls.length,
    ...figuresOf(calls),
    firstSeen: first?.day ?? null,
    lastSeen: lastSeen(db, person.id) ?? null,
    hourly,
    topRoutes: routes
      .toSorted((a, b) => b.length - a.length)
      .slice(0, 10)
      .map((its) => ({
        method: its[0]!.method,
        route: its[0]!.route,
        count: its.length,
        avgDurationMs: averageOf(its.map(({ ms }) => Number(ms))),
        errorCount: its.filter(isError).length,
      })),
    slowest: calls
      .toSorted((a, b) => Number(b.ms) - Number(a.ms))
      .slice(0, 5)
      .map(request),
    recent: calls.slice(0, most).map(request),
    ips: isOpen
      ? countBy(
          calls.filter(({ ip }) => ip),
          ({ ip }) => ip,
        ).slice(0, 10)
      : [],
    securityEvents: eventsOfPerson(db, person.id, reader),
    audits: sql.all`
      SELECT action, kind AS "table", at AS createdAt FROM edit WHERE personId = ${person.id} ORDER BY id DESC LIMIT ${most}`,
    clients: sql.all`
      SELECT platform, version, max(lastAt) AS lastAt, sum(calls) AS calls FROM visit
      WHERE personId = ${person.id} AND day >= ${daysBefore(Date.now(), 29)} GROUP BY platform, version
      ORDER BY lastAt DESC`.map(clientOf),
  };
}

/**
 * The same figures seen from the side of one route. A route that nobody called gives a count of 0
 * and empty lists, not a refusal.
 */
export function endpointReport({ sql }: Database, query: unknown): Doc {
  const { route, method } = docOf(query);
  const asked = { route: textOf(route), method: textOf(method) };
  // The left join keeps calls that belong to no person; their names are null.
  const calls = sql.all`
    SELECT status, ms, at, personId, firstName, lastName FROM call LEFT JOIN person ON person.id = personId
    WHERE at >= ${since()} AND route = ${asked.route} AND method = ${asked.method} ORDER BY at DESC`;
  // Calls without a person share the key null and so appear as a single entry among the top users.
  const people = [...Map.groupBy(calls, ({ personId }) => personId).values()];
  return {
    ...asked,
    count: calls.length,
    ...figuresOf(calls),
    topUsers: people
      .toSorted((a, b) => b.length - a.length)
      .slice(0, 10)
      .map((its) => ({ name: shownName(its[0]!), count: its.length })),
    recent: calls.slice(0, most).map((call) => ({
      userName: shownName(call),
      status: call.status,
      durationMs: call.ms,
      createdAt: call.at,
    })),
  };
}

/** The latest calls that were refused or failed. */
export const failedCalls = ({ sql }: Database, query: unknown): readonly Doc[] =>
  sql.all`
    SELECT method, route, status, at AS createdAt, firstName, lastName FROM call LEFT JOIN person ON person.id = personId
    WHERE status >= ${docOf(query).onlyServer === '1' ? 500 : 400} AND route NOT LIKE '/monitor%'
    ORDER BY at DESC LIMIT 60`.map(({ firstName, lastName, ...row }) => ({
    ...row,
    userName: shownName({ firstName, lastName }),
  }));
