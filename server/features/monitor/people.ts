// Who uses the app, when and with what.
import { browserIn } from '#core/model/browsers.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { medianOf } from '#core/model/median.ts';
import type { Doc } from '#core/model/record.ts';
import { notFound, unreadable } from '#server/http/refusal.ts';
import { findPerson, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { slowEndByDay } from './figures.ts';
import { seesAddresses, shownName } from './names.ts';
import { daysOf, spanIn, spanOf } from './span.ts';

/**
 * An empty platform or version is replaced just as a missing one is, while a count of zero calls
 * stays zero.
 */
export const clientOf = (row: Doc) => ({
  platform: row.platform || 'unknown',
  appVersion: row.version || null,
  lastSeen: row.lastAt,
  requests: row.calls ?? 0,
});

/** With what somebody was here last. */
export const lastClient = ({ sql }: Database, personId: string) => {
  // One row of visit is one hour of a day, so the latest is found by day and then by hour, and the
  // requests are those of that row alone. Who was never here gets no client.
  const row = sql.get`
    SELECT platform, version, lastAt, calls FROM visit WHERE personId = ${personId} ORDER BY day DESC, hour DESC LIMIT 1`;
  return row && clientOf(row);
};

const mostOfDay = 200;

/**
 * The people and their totals come from visit, their routes and errors from useCall, and the two
 * are joined by personId in memory. Somebody with no calls left in useCall still appears, with no
 * errors and an empty route.
 */
export function peopleOfDay(db: Database, query: unknown): readonly Doc[] {
  const { date } = docOf(query);
  const day = date === undefined ? isoDateText(Date.now()) : textOf(date);
  // A time written without a zone is read as local, so this is the local midnight at which the day
  // begins.
  const start = /^\d{4}-\d\d-\d\d$/.test(day) ? new Date(`${day}T00:00:00`) : undefined;
  // The 30th of February would be read as the 2nd of March.
  if (!start || Number.isNaN(+start) || isoDateText(start) !== day) throw unreadable(422);
  const people = db.sql.all`
    SELECT personId, sum(calls) AS calls, firstName, lastName FROM visit JOIN person ON person.id = personId
    WHERE day = ${day} AND calls > 0 GROUP BY personId ORDER BY calls DESC LIMIT ${mostOfDay}`;
  // The moments are stored as ISO text, so the day is bounded by its own midnight and,
  // exclusively, the next one. The groups keep the order of the rows, most frequent first, which
  // makes the first route of each person the top one.
  const routes = Map.groupBy(
    db.sql.all`
      SELECT personId, route, count(*) AS times, sum(status >= 400) AS errors FROM useCall
      WHERE at >= ${start.toISOString()} AND at < ${startOfDay(start, 1).toISOString()} AND personId IS NOT NULL
      GROUP BY personId, route ORDER BY times DESC`,
    ({ personId }) => personId,
  );
  return people.map((row) => {
    const its = routes.get(row.personId!) ?? [];
    return {
      userId: row.personId,
      name: shownName(row),
      requests: row.calls,
      errors: its.reduce((sum, { errors }) => sum + Number(errors), 0),
      topRoute: its[0]?.route ?? '',
      client: lastClient(db, String(row.personId)),
    };
  });
}

/**
 * segmentOf gives the first three only. Of 30 days, 18 active ones make 'power' (30 × 0.6), 8 make
 * 'regular' (at least 7.5) and 7 'casual'. The dormant have no visits to judge and are counted as
 * the remainder of all people.
 */
type Segment = 'power' | 'regular' | 'casual' | 'dormant';

/** By the share of the days on which somebody came. */
const segmentOf = (activeDays: number, days: number): Segment =>
  activeDays >= days * 0.6 ? 'power' : activeDays >= days * 0.25 ? 'regular' : 'casual';

const unusualTimes = 8;
const unusualLeast = 200;
const mostActive = 50;

export function usersReport(db: Database, query: unknown): Doc {
  const { sql } = db;
  const { days, from, to, prevFrom, prevTo } = spanIn(docOf(query), 30);
  // The inner query makes one row of each person and day, so that count(*) outside counts days and
  // not hours. The plus before day changes no value: it keeps SQLite from using an index on that
  // column for this condition.
  const active = sql.all`
    SELECT personId, sum(calls) AS requests, sum(writes) AS writes, count(*) AS activeDays FROM (
      SELECT personId, sum(calls) AS calls, sum(writes) AS writes FROM visit
      WHERE +day BETWEEN ${from} AND ${to} AND calls > 0 GROUP BY personId, day)
    GROUP BY personId ORDER BY requests DESC`.map((row) => ({
    userId: String(row.personId),
    requests: Number(row.requests),
    writes: Number(row.writes),
    activeDays: Number(row.activeDays),
    segment: segmentOf(Number(row.activeDays), days),
  }));
  // The dormant are this total less the active. The active are taken from visit without a look at
  // person, so the difference is held at zero or above.
  const total = Number(sql.get`SELECT count(*) AS n FROM person`!.n);
  // Those who were here in the span before and not in this one. Unlike the active above, a visit
  // row without calls counts as having been here.
  const { atRisk } = sql.get`
    SELECT count(*) AS atRisk FROM (
      SELECT personId FROM visit WHERE day BETWEEN ${prevFrom} AND ${prevTo}
      EXCEPT SELECT personId FROM visit WHERE day BETWEEN ${from} AND ${to})` as { atRisk: number };
  const having = (segment: Segment) => active.filter((user) => user.segment === segment).length;
  const medianRequests = Math.round(medianOf(active.map(({ requests }) => requests)));
  // Eight times the median, but never under 200, so that a quiet span does not make everybody
  // unusual. A median of 40 gives 320; one of 10 would give 80 and is raised to 200.
  const unusual = Math.max(medianRequests * unusualTimes, unusualLeast);
  // Names and clients are looked up with queries for each person, so this is done after the list
  // is cut to the most active.
  return {
    segments: {
      power: having('power'),
      regular: having('regular'),
      casual: having('casual'),
      dormant: Math.max(total - active.length, 0),
      atRisk,
      total,
    },
    medianRequests,
    top: active.slice(0, mostActive).map((user) => ({
      ...user,
      name: shownName(sql.get`SELECT firstName, lastName FROM person WHERE id = ${user.userId}` ?? {}),
      unusual: user.requests >= unusual,
      client: lastClient(db, user.userId),
    })),
  };
}

/** How many people stand behind each name, the most first. */
const peopleBy = (rows: readonly Doc[], nameIn: (row: Doc) => unknown) =>
  [...Map.groupBy(rows, nameIn)]
    .map(([name, its]) => ({ name, count: new Set(its.map(({ personId }) => personId)).size }))
    .toSorted((a, b) => b.count - a.count);

const mostVersions = 20;

export function platformsReport({ sql }: Database, query: unknown): Doc {
  const { from } = spanIn(docOf(query), 30);
  // Somebody with two versions has two rows here. peopleBy counts a person once under each name,
  // so one who used versions 1 and 2 on android counts once for the platform and once for each
  // version. The counts may therefore add up to more than there are people.
  const used = sql.all`
    SELECT DISTINCT personId, platform, version FROM visit WHERE +day >= ${from}`;
  return {
    platforms: peopleBy(used, ({ platform }) => platform || 'unknown'),
    androidVersions: peopleBy(
      used.filter(({ platform }) => platform === 'android'),
      ({ version }) => version || '?',
    ).slice(0, mostVersions),
    webBrowsers: peopleBy(
      sql.all`
        SELECT DISTINCT personId, device FROM useCall
        WHERE at >= ${new Date(`${from}T00:00:00`).toISOString()} AND platform = 'web' AND personId IS NOT NULL`,
      ({ device }) => browserIn(String(device)) ?? '?',
    ),
    // Nothing here knows where an address lies.
    topCountries: [],
  };
}

/** How much was asked in each hour of each day. */
export function heatmapReport({ sql }: Database, query: unknown): Doc {
  const span = spanIn(docOf(query));
  const days = daysOf(span);
  // Array.from makes a new row for each day. One shared row would show the same hours on every
  // day.
  const grid = days.map(() => Array.from({ length: 24 }, () => 0));
  const places = new Map(days.map((day, place) => [day, place]));
  for (const { day, hour, calls } of sql.all`
    SELECT day, hour, sum(calls) AS calls FROM visit WHERE day BETWEEN ${span.from} AND ${span.to} GROUP BY day, hour`) {
    // Relies on daysOf listing each day between the two ends of the span, the same ends the query
    // has. A day without a row in the grid would throw here.
    grid[places.get(String(day))!]![Number(hour)] = Number(calls);
  }
  // The zero keeps the maximum of an empty grid from being minus infinity.
  return { days, grid, max: Math.max(0, ...grid.flat()) };
}

/** What the app counted of its own pages. */
export function screensReport({ sql }: Database, query: unknown): Doc {
  const { from } = spanIn(docOf(query), 30);
  // Asked for separately because the users of the rows cannot be added up: one person on three
  // screens would count three times.
  const { reporters } = sql.get`
    SELECT count(DISTINCT personId) AS reporters FROM screenUse WHERE day >= ${from}` as Doc;
  const rows = sql.all`
    SELECT screen, sum(views) AS views, count(DISTINCT personId) AS users FROM screenUse
    WHERE day >= ${from} GROUP BY screen ORDER BY views DESC`;
  return { rows, reporters };
}

/** The counters of today. */
export function todayReport({ sql }: Database, reader: Person): Doc {
  // Two forms of the same beginning: the day for columns that hold a date, the midnight in ISO
  // text for those that hold a moment.
  const [today, midnight] = [isoDateText(Date.now()), startOfDay(Date.now()).toISOString()];
  const events = (kind: string) =>
    sql.get`SELECT count(*) AS n FROM securityEvent WHERE day = ${today} AND kind = ${kind}`!.n;
  // Many people may share an address. The highest personId stands for them and gives the name
  // shown, while userCount tells how many there are. When nobody was signed in it is null, finds
  // no person, and the name stays empty.
  const topIps = sql.all`
    SELECT ip AS name, count(*) AS count, count(DISTINCT personId) AS userCount, max(personId) AS personId FROM useCall
    WHERE at >= ${midnight} AND ip <> '' GROUP BY ip ORDER BY count DESC LIMIT 10`;
  return {
    newUsersToday: sql.get`SELECT count(*) AS n FROM person WHERE createdAt >= ${midnight}`!.n,
    loginsToday: events('login'),
    failedLoginsToday: events('failed_login'),
    topIps: seesAddresses(reader)
      ? topIps.map(({ personId, ...row }) => ({
          ...row,
          userName: shownName(sql.get`SELECT firstName, lastName FROM person WHERE id = ${personId!}` ?? {}),
        }))
      : [],
    topUserAgents: sql.all`
      SELECT device AS name, count(*) AS count FROM useCall WHERE at >= ${midnight} AND device <> ''
      GROUP BY device ORDER BY count DESC LIMIT 10`,
  };
}

/** Day by day, the newest first. */
export function dailyReport(db: Database): readonly Doc[] {
  // The days with traffic decide which rows there are. A day with only failed logins or new people
  // is left out, and a day with traffic but none of those gets zeros.
  const { sql } = db;
  const span = spanOf(90);
  const slowEnd = slowEndByDay(db, span.from);
  const by = (rows: readonly Doc[]) => new Map(rows.map((row) => [row.day, row]));
  // Calls to the monitor and telemetry are left out, so that watching the server does not raise
  // its own figures.
  const traffic = by(sql.all`
    SELECT day, sum(calls) AS requests, sum(failed) AS serverErrors FROM routeDay
    WHERE day >= ${span.from} AND route <> '' AND route NOT LIKE '/monitor%' AND route NOT LIKE '/telemetry%'
    GROUP BY day`);
  // The hour beside max() is the one of the row that has the maximum, a rule of SQLite. Without
  // max(calls), which nothing reads, the hour would be an arbitrary one.
  const hours = by(sql.all`
    SELECT day, hour, max(calls) FROM (
      SELECT day, hour, sum(calls) AS calls FROM visit WHERE day >= ${span.from} GROUP BY day, hour)
    GROUP BY day`);
  const users = by(sql.all`
    SELECT day, count(DISTINCT personId) AS count FROM visit WHERE day >= ${span.from} GROUP BY day`);
  const failures = by(sql.all`
    SELECT day, count(*) AS count FROM securityEvent WHERE day >= ${span.from} AND kind = 'failed_login' GROUP BY day`);
  // People are stored with a moment and not a day, so the day is worked out here for each of them.
  const newcomers = Map.groupBy(
    sql.all`SELECT createdAt FROM person WHERE createdAt >= ${startOfDay(Date.now(), -90).toISOString()}`,
    ({ createdAt }) => isoDateText(String(createdAt)),
  );
  return daysOf(span)
    .filter((day) => traffic.has(day))
    .toReversed()
    .map((day) => ({
      day,
      ...traffic.get(day),
      uniqueUsers: users.get(day)?.count ?? 0,
      newUsers: newcomers.get(day)?.length ?? 0,
      failedLogins: failures.get(day)?.count ?? 0,
      peakHour: hours.get(day)?.hour ?? null,
      p95DurationMs: slowEnd.get(day) ?? 0,
    }));
}

/**
 * Callers get a person or the refusal is thrown, so they need not check for a missing one.
 */
export const personOf = (db: Database, query: unknown): Person => {
  const person = findPerson(db, textOf(docOf(query).userId));
  if (!person) throw notFound;
  return person;
};
