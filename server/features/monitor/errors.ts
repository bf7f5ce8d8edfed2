// What went wrong, kept with what is needed to mend it. Errors that say the same of the same place are one problem.
import { hash } from 'node:crypto';
import { startOfDay } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { notFound, unreadable } from '#server/http/refusal.ts';
import { nameOf, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { trafficAt, trafficByDay, trafficSince } from './figures.ts';
import { shownName, withoutPeople } from './names.ts';
import { bucketsOf, grainOf, hourOf, type Span, spanIn, spanOf, windowOf } from './span.ts';

/** A refusal with 5xx; what the server did not expect; a job that failed; what a phone reported. */
export type ErrorSource = 'server' | 'panic' | 'job' | 'client';

export interface Failure {
  readonly source: ErrorSource;
  /**
   * May lie ahead of the server's clock; keepFailure then takes its own time instead.
   */
  readonly at: Date;
  /** What sort of error it is, such as TypeError. */
  readonly kind: string;
  /**
   * Message, stack and route pass through withoutPeople before keepFailure stores them.
   */
  readonly message: string;
  readonly stack?: string;
  readonly method?: string;
  readonly route?: string;
  readonly status?: number;
  readonly personId?: string | null;
  readonly platform?: string;
  readonly version?: string;
}

/** Numbers and ids differ from one time to the next. */
const withoutDetails = (message: string) => message.replace(/[\da-f]{8,}(?:-[\da-f]+)*|\d+/gi, '#').slice(0, 200);

/**
 * Two failures are one problem when source, kind, method, route and the stripped message agree:
 * 'Row 12 is gone' and 'Row 7 is gone' both become 'Row # is gone'. Changing what goes in here, or
 * its order, gives known problems a new fingerprint, so they would come up as news and lose their
 * resolved or ignored state.
 */
const fingerprintOf = ({ source, kind, message, method = '', route = '' }: Failure) =>
  hash('sha256', [source, kind, withoutDetails(message), method, route].join('\n'), 'hex').slice(0, 16);

/** A problem that was not there, or is there again. */
export interface Trouble {
  readonly fingerprint: string;
  readonly title: string;
  readonly route: string;
  readonly status: 'open' | 'regressed';
}

/** Runs inside a transaction. Gives what is news. */
export function keepFailure({ sql }: Database, failure: Failure): Trouble | undefined {
  const { source, kind, method = '', personId = null } = failure;
  // A phone whose clock is ahead would put it on a day that no report reaches.
  const at = new Date(Math.min(+failure.at, Date.now()));
  const route = withoutPeople(failure.route ?? '');
  const [message, stack] = [withoutPeople(failure.message), withoutPeople(failure.stack ?? '')];
  const fingerprint = fingerprintOf(failure);
  // The list shows one line, so a message of several lines gives only its first. split gives at
  // least one piece, even for an empty message.
  const title = message.split('\n')[0]!.slice(0, 200);
  const moment = at.toISOString();
  // Must be read before the upsert below, which overwrites a resolved status; afterwards nobody
  // could tell that the problem had come back.
  const known = sql.get`SELECT status FROM errorGroup WHERE fingerprint = ${fingerprint}`?.status;
  // Only a resolved problem regresses. An ignored one stays ignored however often it happens, and
  // a regressed one stays regressed until somebody decides on it.
  const status = known === 'resolved' ? 'regressed' : ((known as string | undefined) ?? 'open');
  // On a known fingerprint the title, route and firstAt of the first time stay. lastAt only moves
  // forward, because a phone may report an old failure late, and a failure without a stack doesn't
  // wipe out the one already kept.
  sql.run`
    INSERT INTO errorGroup (fingerprint, source, kind, title, method, route, stack, firstAt, lastAt, occurrences)
    VALUES (${fingerprint}, ${source}, ${kind}, ${title}, ${method}, ${route}, ${stack.slice(0, 8000)}, ${moment},
      ${moment}, 1)
    ON CONFLICT DO UPDATE SET occurrences = occurrences + 1, lastAt = max(lastAt, excluded.lastAt), status = ${status},
      stack = iif(excluded.stack = '', stack, excluded.stack)`;
  // Each occurrence also gets a row of its own: the group holds only totals, while the counts by
  // day, person and version in the reports are taken from these rows.
  sql.run`
    INSERT INTO errorEvent (fingerprint, at, day, personId, status, platform, version, message)
    VALUES (${fingerprint}, ${moment}, ${isoDateText(at)}, ${personId}, ${failure.status ?? null},
      ${failure.platform ?? ''}, ${failure.version ?? ''}, ${message.slice(0, 2000)})`;
  // An open, regressed or ignored problem that happens again is only counted. If a resolved one
  // fails twice, the first gives a Trouble and the second undefined, as its status is regressed by
  // then.
  const isNews = !known || known === 'resolved';
  return isNews ? { fingerprint, title, route, status: known ? 'regressed' : 'open' } : undefined;
}

/**
 * There is no filter for regressed: such problems are listed under open, as isOpen counts both.
 */
const filters = ['open', 'resolved', 'ignored', 'all'];
const isOpen = (status: unknown) => status === 'open' || status === 'regressed';

/** @param dropped how many errors could not be noted */
export function errorsReport(db: Database, query: unknown, dropped: number): Doc {
  const asked = docOf(query);
  const span = spanIn(asked);
  const status = textOf(asked.status) || 'open';
  if (!filters.includes(status)) throw unreadable(422);
  const groups = groupsIn(db, span);
  // The labels must be those that bucketsOf gives for the same span: hours for a single day, days
  // for a longer one. Otherwise trafficAt finds nothing and the bars show no requests.
  const traffic =
    span.days === 1
      ? trafficSince(db, startOfDay(Date.now()).toISOString(), hourOf)
      : trafficByDay(db, span.from, span.to);
  const occurrences = occurrencesBy(db, span);
  // The zeros come first, so that a bucket without errors still has all four sources, and found
  // counts replace them.
  const series = bucketsOf(span, (label) => ({ ...noErrors, ...occurrences.get(label), ...trafficAt(traffic, label) }));
  return {
    window: windowOf(db, span),
    grain: grainOf(span),
    summary: { ...summaryOf(db, span, groups, series), dropped },
    series,
    // Whoever looks at what is solved still sees all that happened above.
    groups: groups.filter((group) => status === 'all' || status === (isOpen(group.status) ? 'open' : group.status)),
  };
}

/**
 * The keys must cover every ErrorSource: occurrencesBy adds to the count under the source's name,
 * and a missing one would turn into NaN.
 */
const noErrors = { server: 0, panic: 0, job: 0, client: 0 };

/**
 * Counts by bucket label and source. Labels without errors are left out, and errorsReport fills
 * them with zeros.
 */
function occurrencesBy({ sql }: Database, span: Span) {
  const found = new Map<string, Record<string, number>>();
  const add = (label: string, source: unknown, times: unknown) => {
    // A copy, since noErrors itself is shared and must stay at zero.
    const counts = found.get(label) ?? { ...noErrors };
    counts[String(source)]! += Number(times);
    found.set(label, counts);
  };
  if (span.days === 1) {
    for (const row of sql.all`
      SELECT substr(at, 1, 15) AS part, source, count(*) AS times FROM errorEvent JOIN errorGroup USING (fingerprint)
      WHERE day = ${span.to} GROUP BY part, source`) {
      // The first 15 characters of an ISO moment end in the tens of minutes: '2024-05-01T09:4'
      // becomes 09:40 UTC, which hourOf then labels. Up to six such parts fall into one hour,
      // which is why add sums them up.
      add(hourOf(`${row.part}0:00Z`), row.source, row.times);
    }
  } else {
    for (const row of sql.all`
      SELECT day, source, count(*) AS times FROM errorEvent JOIN errorGroup USING (fingerprint)
      WHERE day BETWEEN ${span.from} AND ${span.to} GROUP BY day, source`) {
      add(String(row.day), row.source, row.times);
    }
  }
  return found;
}

type Bar = typeof noErrors & { requests: number; s4xx: number; s5xx: number };

/**
 * Takes all groups of the span, before the status filter, and the finished bars, so that the
 * totals agree with what the chart draws.
 */
function summaryOf({ sql }: Database, { from, to }: Span, groups: readonly Doc[], series: readonly Bar[]) {
  const sum = (name: keyof Bar) => series.reduce((total, bar) => total + bar[name], 0);
  // count(DISTINCT) passes over NULL, so failures without a person add to the occurrences but not
  // to the users. Only what a phone reported makes somebody a crashed user.
  const { users, crashedUsers } = sql.get`
    SELECT count(DISTINCT personId) AS users, count(DISTINCT iif(source = 'client', personId, NULL)) AS crashedUsers
    FROM errorEvent JOIN errorGroup USING (fingerprint) WHERE day BETWEEN ${from} AND ${to}` as Record<string, number>;
  const { active } = sql.get`
    SELECT count(DISTINCT personId) AS active FROM visit WHERE day BETWEEN ${from} AND ${to}` as { active: number };
  // With 200 active people and 3 crashed ones the rate is 1 - 3 / 200 = 0.985. It is null when
  // nobody visited, and held at 0 because people whose phones reported errors needn't have a visit
  // in these days.
  return {
    occurrences: sum('server') + sum('panic') + sum('job') + sum('client'),
    newGroups: groups.filter(({ isNew }) => isNew).length,
    regressed: groups.filter(({ status }) => status === 'regressed').length,
    open: groups.filter(({ status }) => isOpen(status)).length,
    users,
    requests: sum('requests'),
    s5xx: sum('s5xx'),
    s4xx: sum('s4xx'),
    crashedUsers,
    crashFreeRate: active > 0 ? Math.max(1 - crashedUsers! / active, 0) : null,
  };
}

/** Problems that showed in these days, the busiest first. */
function groupsIn({ sql }: Database, span: Span): readonly Doc[] {
  const days = new Map<string, number[]>();
  // Leads each day to its place in the small chart. A single day is passed on as two, because its
  // buckets would otherwise carry hours, which no day from the query matches.
  const places = new Map(
    bucketsOf({ ...span, days: Math.max(span.days, 2) }, () => ({})).map(({ label }, at) => [label, at]),
  );
  for (const { fingerprint, day, times } of sql.all`
    SELECT fingerprint, day, count(*) AS times FROM errorEvent WHERE day BETWEEN ${span.from} AND ${span.to}
    GROUP BY fingerprint, day`) {
    // Each problem needs an array of its own, as long as there are places, so that days without
    // failures stay at 0.
    const spark = days.get(String(fingerprint)) ?? Array.from(places, () => 0);
    spark[places.get(String(day)) ?? 0] = Number(times);
    days.set(String(fingerprint), spark);
  }
  // version is neither grouped nor aggregated: SQLite takes it from the row that holds max(at), so
  // it belongs to the latest event. A second min or max in this query would make that uncertain.
  return sql.all`
    SELECT errorGroup.*, count(*) AS windowOccurrences, count(DISTINCT personId) AS users, max(at) AS latest,
      version AS lastVersion
    FROM errorEvent JOIN errorGroup USING (fingerprint) WHERE day BETWEEN ${span.from} AND ${span.to}
    GROUP BY fingerprint ORDER BY windowOccurrences DESC, latest DESC`.map((row) => ({
    ...shownGroup(row),
    isNew: isoDateText(String(row.firstAt)) >= span.from,
    spark: days.get(String(row.fingerprint)) ?? [],
  }));
}

/**
 * windowOccurrences, users and lastVersion are no columns of errorGroup; both callers have to
 * supply them in the row. The stack is left out here, and errorReport adds it for the single
 * problem.
 */
const shownGroup = (row: Doc) => ({
  fingerprint: row.fingerprint,
  source: row.source,
  kind: row.kind,
  title: row.title,
  route: row.route,
  method: row.method,
  status: row.status,
  firstSeen: row.firstAt,
  lastSeen: row.lastAt,
  occurrences: row.occurrences,
  windowOccurrences: row.windowOccurrences,
  users: row.users,
  lastVersion: row.lastVersion,
});

const sampleDays = 30;

export function errorReport(db: Database, fingerprint: string): Doc {
  const { sql } = db;
  const span = spanOf(sampleDays);
  // windowOccurrences covers the sample days only, whereas users counts over all events still
  // kept.
  const row = sql.get`
    SELECT errorGroup.*,
      (SELECT count(*) FROM errorEvent AS event WHERE event.fingerprint = errorGroup.fingerprint AND day >= ${span.from})
        AS windowOccurrences,
      (SELECT count(DISTINCT personId) FROM errorEvent AS event WHERE event.fingerprint = errorGroup.fingerprint) AS users
    FROM errorGroup WHERE fingerprint = ${fingerprint}`;
  if (!row) throw notFound;
  // The LEFT JOIN keeps events without a person. Newest first matters: the first row also gives
  // the last version and the sample message.
  const events = sql.all`
    SELECT at, status, version, platform, message, firstName, lastName FROM errorEvent
    LEFT JOIN person ON person.id = personId
    WHERE fingerprint = ${fingerprint} ORDER BY at DESC LIMIT 15`;
  const byDay = new Map(
    sql.all`
      SELECT day, count(*) AS times FROM errorEvent WHERE fingerprint = ${fingerprint} AND day >= ${span.from}
      GROUP BY day`.map(({ day, times }) => [String(day), Number(times)]),
  );
  return {
    ...shownGroup({ ...row, lastVersion: events[0]?.version }),
    isNew: isoDateText(String(row.firstAt)) >= spanOf(7).from,
    sampleMessage: events[0]?.message ?? '',
    sampleStack: row.stack,
    statusChangedAt: row.statusAt,
    statusChangedBy: row.statusBy,
    // One bar a day, whatever its source: the sheet draws this member.
    series: bucketsOf(span, (label) => ({ server: byDay.get(label) ?? 0 })),
    versions: sql.all`
      SELECT iif(version = '', 'unknown', version) AS name, count(*) AS count FROM errorEvent
      WHERE fingerprint = ${fingerprint} GROUP BY version ORDER BY count DESC LIMIT 10`,
    events: events.map((event) => ({
      createdAt: event.at,
      userName: shownName(event),
      statusCode: event.status,
      appVersion: event.version,
      platform: event.platform,
      message: event.message,
    })),
    recentUsers: sql.all`
      SELECT personId AS userId, firstName, lastName, max(at) AS lastSeen FROM errorEvent
      JOIN person ON person.id = personId
      WHERE fingerprint = ${fingerprint} GROUP BY personId ORDER BY lastSeen DESC LIMIT 10`.map((user) => ({
      userId: user.userId,
      name: shownName(user),
      lastSeen: user.lastSeen,
    })),
  };
}

/**
 * regressed can't be chosen by hand, as only keepFailure sets it. Resolving is what makes the next
 * failure news again; ignoring keeps it quiet.
 */
export function decideOnError({ sql }: Database, fingerprint: string, status: string, by: Person) {
  if (!['resolved', 'ignored', 'open'].includes(status)) throw unreadable(422);
  const { changes } = sql.run`
    UPDATE errorGroup SET status = ${status}, statusAt = ${new Date().toISOString()}, statusBy = ${nameOf(by)}
    WHERE fingerprint = ${fingerprint}`;
  // SQLite counts matched rows even if their values stay the same, so 0 means that there is no
  // such fingerprint.
  if (changes === 0) throw notFound;
}
