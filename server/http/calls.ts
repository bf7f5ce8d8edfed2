// What the server was asked: single calls for as long as the office keeps them, and for good how often each route was called
// on a day and when each person was here. Never kept: values in addresses, bodies, tokens.
import { isoDateText } from '#core/model/jalali.ts';
import { noteCounted } from '#server/store/counted.ts';
import type { Database } from '#server/store/database.ts';
import { stepOf } from './call-times.ts';

export interface Call {
  readonly at: Date;
  /** Null before somebody signed in. */
  readonly personId: string | null;
  readonly method: string;
  /** Its pattern, as "/hadaf/:id/members". */
  readonly route: string;
  readonly status: number;
  readonly ms: number;
  readonly ip: string;
  readonly device: string;
  readonly platform: string;
  readonly version: string;
  /** What was said where it failed. */
  readonly answer?: string;
}

/** What the monitor asks for itself, and what phones report by themselves, is nobody's use of the app. */
export const isCounted = (route: string) => route !== '' && !/^\/(?:monitor|telemetry)\b/.test(route);

/** Runs inside a transaction. */
export function keepCall(db: Database, call: Call) {
  const { at, personId, method, route, status, ms, ip, device, platform, version, answer = '' } = call;
  db.sql.run`
    INSERT INTO call (at, personId, method, route, status, ms, ip, device, platform, version, answer)
    VALUES (${at.toISOString()}, ${personId}, ${method}, ${route}, ${status}, ${ms}, ${ip}, ${device}, ${platform},
      ${version}, ${answer})`;
  countCall(db, call);
}

/** What is left of a call once it is forgotten. */
export function countCall(db: Database, call: Call) {
  const { sql } = db;
  const { at, personId, method, route, status, ms, platform, version } = call;
  const day = isoDateText(at);
  const [isRefused, hasFailed] = [status >= 400 && status < 500, status >= 500];
  sql.run`
    INSERT INTO routeDay (day, method, route, calls, refused, failed, ms, slowestMs)
    VALUES (${day}, ${method}, ${route}, 1, ${Number(isRefused)}, ${Number(hasFailed)}, ${ms}, ${ms})
    ON CONFLICT DO UPDATE SET calls = calls + 1, refused = refused + excluded.refused, failed = failed + excluded.failed,
      ms = ms + excluded.ms, slowestMs = max(slowestMs, excluded.slowestMs)`;
  sql.run`
    INSERT INTO routeSpread (day, method, route, status, step, calls)
    VALUES (${day}, ${method}, ${route}, ${status}, ${stepOf(ms)}, 1)
    ON CONFLICT DO UPDATE SET calls = calls + 1`;
  if (!personId) return;
  // They were here all the same.
  const [use, writes] = isCounted(route) ? [1, Number(method !== 'GET')] : [0, 0];
  sql.run`
    INSERT INTO visit (personId, day, hour, lastAt, calls, writes, platform, version)
    VALUES (${personId}, ${day}, ${at.getHours()}, ${at.toISOString()}, ${use}, ${writes}, ${platform},
      ${version})
    ON CONFLICT DO UPDATE SET lastAt = max(lastAt, excluded.lastAt), calls = calls + excluded.calls, writes = writes + excluded.writes,
      platform = excluded.platform, version = excluded.version`;
  noteCounted(db, day);
}

/** Undefined for who never came. */
export function lastSeen({ sql }: Database, personId: string): string | undefined {
  const last = sql.get`SELECT lastAt FROM visit WHERE personId = ${personId} ORDER BY day DESC, hour DESC LIMIT 1`;
  return last?.lastAt as string | undefined;
}
