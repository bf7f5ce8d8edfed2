// The logs that the office may shorten: how large they are, and what goes when only the latest days stay. When people were
// here last and how often each route was called is no log: reports and campaigns live on it.
import { startOfDay } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { lastingReports } from '#server/features/analytics/index.ts';
import type { Database } from '#server/store/database.ts';

type Sql = Database['sql'];

interface Log {
  /** How many days of it stay unless the office wants otherwise. */
  readonly days: number;
  readonly rows: (sql: Sql) => unknown;
  /** Rows from before this moment, or this day. */
  readonly older: (sql: Sql, at: string, day: string) => unknown;
  readonly remove: (sql: Sql, at: string, day: string) => { readonly changes: number | bigint };
}

const all = (row: Record<string, unknown> | undefined) => row!.n;

/** By the names of their tables. */
export const logs: ReadonlyMap<string, Log> = new Map<string, Log>([
  [
    'call',
    {
      days: 30,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM call`),
      older: (sql, at) => all(sql.get`SELECT count(*) AS n FROM call WHERE at < ${at}`),
      remove: (sql, at) => sql.run`DELETE FROM call WHERE at < ${at}`,
    },
  ],
  [
    'edit',
    {
      days: 30,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM edit`),
      older: (sql, at) => all(sql.get`SELECT count(*) AS n FROM edit WHERE at < ${at}`),
      remove: (sql, at) => sql.run`DELETE FROM edit WHERE at < ${at}`,
    },
  ],
  [
    'telemetry',
    {
      // The reports compare with the year before.
      days: 730,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM telemetry`),
      older: (sql, at) =>
        all(sql.get`
          SELECT count(*) AS n FROM telemetry
          WHERE receivedAt < ${at} AND number NOT IN (SELECT value FROM json_each(${lastingReports(sql)}))`),
      remove: (sql, at) =>
        sql.run`
          DELETE FROM telemetry
          WHERE receivedAt < ${at} AND number NOT IN (SELECT value FROM json_each(${lastingReports(sql)}))`,
    },
  ],
  [
    'sentCode',
    {
      days: 30,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM sentCode`),
      older: (sql, at) => all(sql.get`SELECT count(*) AS n FROM sentCode WHERE createdAt < ${at}`),
      remove: (sql, at) => sql.run`DELETE FROM sentCode WHERE createdAt < ${at}`,
    },
  ],
  [
    'errorEvent',
    {
      days: 90,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM errorEvent`),
      older: (sql, at) => all(sql.get`SELECT count(*) AS n FROM errorEvent WHERE at < ${at}`),
      remove: (sql, at) => {
        // A problem that has not shown since is gone with its last trace; what somebody decided about one holds when it comes back.
        sql.run`DELETE FROM errorGroup WHERE lastAt < ${at} AND statusAt IS NULL`;
        return sql.run`DELETE FROM errorEvent WHERE at < ${at}`;
      },
    },
  ],
  [
    'securityEvent',
    {
      days: 90,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM securityEvent`),
      older: (sql, at) => all(sql.get`SELECT count(*) AS n FROM securityEvent WHERE at < ${at}`),
      remove: (sql, at) => sql.run`DELETE FROM securityEvent WHERE at < ${at}`,
    },
  ],
  [
    'alertEpisode',
    {
      days: 365,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM alertEpisode`),
      // One that is still open is no past.
      older: (sql, at) => all(sql.get`SELECT count(*) AS n FROM alertEpisode WHERE closedAt < ${at}`),
      remove: (sql, at) => sql.run`DELETE FROM alertEpisode WHERE closedAt < ${at}`,
    },
  ],
  [
    'outsideCall',
    {
      days: 90,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM outsideCall`),
      older: (sql, at) => all(sql.get`SELECT count(*) AS n FROM outsideCall WHERE at < ${at}`),
      remove: (sql, at) => sql.run`DELETE FROM outsideCall WHERE at < ${at}`,
    },
  ],
  [
    'vitals',
    {
      days: 30,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM vitals`),
      older: (sql, at) => all(sql.get`SELECT count(*) AS n FROM vitals WHERE at < ${at}`),
      remove: (sql, at) => sql.run`DELETE FROM vitals WHERE at < ${at}`,
    },
  ],
  [
    'routeSpread',
    {
      days: 180,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM routeSpread`),
      older: (sql, _at, day) => all(sql.get`SELECT count(*) AS n FROM routeSpread WHERE day < ${day}`),
      remove: (sql, _at, day) => sql.run`DELETE FROM routeSpread WHERE day < ${day}`,
    },
  ],
  [
    'jobDay',
    {
      days: 90,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM jobDay`),
      older: (sql, _at, day) => all(sql.get`SELECT count(*) AS n FROM jobDay WHERE day < ${day}`),
      remove: (sql, _at, day) => sql.run`DELETE FROM jobDay WHERE day < ${day}`,
    },
  ],
  [
    'syncDay',
    {
      days: 90,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM syncDay`),
      older: (sql, _at, day) => all(sql.get`SELECT count(*) AS n FROM syncDay WHERE day < ${day}`),
      remove: (sql, _at, day) => sql.run`DELETE FROM syncDay WHERE day < ${day}`,
    },
  ],
  [
    'tableSize',
    {
      days: 90,
      rows: (sql) => all(sql.get`SELECT count(*) AS n FROM tableSize`),
      older: (sql, _at, day) => all(sql.get`SELECT count(*) AS n FROM tableSize WHERE day < ${day}`),
      remove: (sql, _at, day) => sql.run`DELETE FROM tableSize WHERE day < ${day}`,
    },
  ],
]);

/**
 * Whole days stay, and today with them, so that what was estimated a minute ago is what goes.
 * @param days 0 for nothing to stay
 */
function limitOf(days: number): readonly [at: string, day: string] {
  const start = startOfDay(Date.now(), days === 0 ? 1 : -days);
  return [start.toISOString(), isoDateText(start)];
}

export const rowsOlderThan = ({ sql }: Database, log: string, days: number): number =>
  Number(logs.get(log)!.older(sql, ...limitOf(days)));

/** Gives how many rows went. */
export const shorten = ({ sql }: Database, log: string, days: number): number =>
  Number(logs.get(log)!.remove(sql, ...limitOf(days)).changes);
