// What the server noted, for the office: who changed what, what it was asked, whom it told, and what it is about to do.
import { textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { Routes } from '#server/api/server.ts';
import { upcomingJobs } from '#server/clock/jobs.ts';
import { may, requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { type Page, pageIn, readQuery } from '#server/store/lists.ts';

interface Wanted {
  /** A part of the route; empty for all. */
  readonly route: string;
  readonly limit: number;
  readonly offset: number;
}

interface Notes {
  readonly rows: readonly Doc[];
  readonly total: unknown;
}

const readEdits = ({ sql }: Database, { route, limit, offset }: Wanted): Notes => ({
  rows: sql.all`
    SELECT CAST(edit.id AS TEXT) AS id, at AS createdAt, action, kind AS "table", firstName, lastName, mobile AS username,
      ip, method, route AS requestURI, changed AS data
    FROM edit LEFT JOIN person ON person.id = personId
    WHERE instr(route, ${route}) > 0 ORDER BY edit.id DESC LIMIT ${limit} OFFSET ${offset}`,
  total: sql.get`SELECT count(*) AS n FROM edit WHERE instr(route, ${route}) > 0`!.n,
});

const readCalls = ({ sql }: Database, { route, limit, offset }: Wanted): Notes => ({
  rows: sql.all`
    SELECT CAST(number AS TEXT) AS id, at AS createdAt, method, route AS requestURI, status, round(ms, 1) AS requestDuration,
      firstName, lastName, mobile AS username, ip, answer AS responseBody
    FROM call LEFT JOIN person ON person.id = personId
    WHERE instr(route, ${route}) > 0 ORDER BY at DESC, number DESC LIMIT ${limit} OFFSET ${offset}`,
  total: sql.get`SELECT count(*) AS n FROM call WHERE instr(route, ${route}) > 0`!.n,
});

/** What people were told, but for the words: those are theirs. */
const readEvents = ({ sql }: Database, { limit, offset }: Wanted): Notes => ({
  rows: sql.all`
    SELECT id, madeAt AS createdAt, json_extract(doc, '$.event') AS title, kind AS itemTableName, 'success' AS status
    FROM record WHERE kind = 'notification' ORDER BY seq DESC LIMIT ${limit} OFFSET ${offset}`,
  total: sql.get`SELECT count(*) AS n FROM record WHERE kind = 'notification'`!.n,
});

type Log = readonly [path: string, right: string, read: (db: Database, wanted: Wanted) => Notes];

const logs: readonly Log[] = [
  ['/audit-log', 'audit_log_menu', readEdits],
  ['/audit-api-log', 'audit_api_log_menu', readCalls],
  ['/event-log', 'event_log_menu', readEvents],
];

export const logRoutes: Routes = (app, server) => {
  const { db } = server;
  for (const [path, right, read] of logs) {
    app.get(path, ({ person, query }) => {
      requirePermission(person, right);
      const page = newestIn(db, read, query);
      return { data: may(person, 'monitor_view_pii') ? page : { ...page, data: page.data.map(withoutAddress) } };
    });
  }

  app.get('/queue', ({ person, query }) => {
    requirePermission(person, 'queue_list');
    return { data: pageIn(upcomingJobs(server), query) };
  });
  app.get('/queue/stats', ({ person }) => {
    requirePermission(person, 'queue_list');
    const jobs = upcomingJobs(server);
    const failed = jobs.filter(({ failedAt }) => failedAt !== null).length;
    return { data: { pending: jobs.length - failed, failed } };
  });
};

const shortNumber = (number: unknown) => textOf(number).replace(/^(\d{4})\d+(\d{2})$/, '$1…$2');

/** Network addresses and whole numbers are for few; a new account is called by its number. */
const withoutAddress = ({ ip: _, firstName, username, ...row }: Doc): Doc => ({
  ...row,
  firstName: firstName && shortNumber(firstName),
  username: username && shortNumber(username),
});

/** Notes are too many to be looked through: they come newest first, and only a part of their route narrows them down. */
function newestIn(db: Database, read: Log[2], query: unknown): Page {
  const { filters, limit, page, pageWith } = readQuery(query);
  const isOfRoute = filters?.every(({ fields, operator }) => fields.join() === 'requestURI' && operator === 'like');
  if (!isOfRoute) return pageWith([], 0);
  const [filter] = filters!;
  const { rows, total } = read(db, { route: filter?.values[0] ?? '', limit, offset: (page - 1) * limit });
  return pageWith(rows, Number(total));
}
