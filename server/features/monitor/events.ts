// Who came in, who did not get in, and when the server started.
import { dayMs } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { seesAddresses, shownName } from './names.ts';
import { daysBefore } from './span.ts';

export type EventKind = 'login' | 'logout' | 'failed_login' | 'forbidden' | 'rate_limited' | 'restart';

export interface SecurityEvent {
  readonly at: Date;
  readonly kind: EventKind;
  readonly personId?: string | null;
  /** The number with which somebody tried to get in. */
  readonly identity?: string;
  readonly ip?: string;
  readonly device?: string;
  readonly route?: string;
}

/** Answered calls that mean something here: by their route, and whether they were answered as wished. */
const ofSuccess: Readonly<Record<string, EventKind>> = {
  '/auth/login': 'login',
  '/auth/login/mobile/verify': 'login',
  '/auth/register/mobile/verify': 'login',
  '/auth/biometric/verify': 'login',
  '/auth/logout': 'logout',
};

/**
 * The order of the checks decides: a login answered with 429 is rate_limited, one with 401 or 403
 * is failed_login, and 403 on another route is forbidden. A 5xx gives no event, since that is no
 * fault of the caller.
 */
export function eventOf(route: string, status: number): EventKind | undefined {
  if (status < 400) return ofSuccess[route];
  if (status === 429) return 'rate_limited';
  if (status < 500 && ofSuccess[route] === 'login') return 'failed_login';
  return status === 403 ? 'forbidden' : undefined;
}

/** Gives its number. */
export function keepEvent({ sql }: Database, event: SecurityEvent): number {
  const { at, kind, personId = null, identity = '', ip = '', device = '', route = '' } = event;
  const { lastInsertRowid } = sql.run`
    INSERT INTO securityEvent (at, day, kind, personId, identity, ip, device, route)
    VALUES (${at.toISOString()}, ${isoDateText(at)}, ${kind}, ${personId}, ${identity}, ${ip}, ${device}, ${route})`;
  // The row id may be typed as a bigint; shownEvent takes a plain number.
  return Number(lastInsertRowid);
}

/**
 * Takes the reader first, so that the result can go straight into map. The row must bring
 * firstName and lastName from the join with person.
 */
const shownTo =
  (reader: Person) =>
  (row: Doc): Doc => {
    // For other readers the two keys are missing altogether, not empty.
    const address = seesAddresses(reader) ? { identity: row.identity, ip: row.ip } : {};
    return {
      id: String(row.id),
      kind: row.kind,
      name: shownName(row),
      ...address,
      userAgent: row.device,
      route: row.route,
      createdAt: row.at,
    };
  };

const most = 100;

/**
 * Ordered by id, thus by when events were kept. The LEFT JOIN keeps those without a person, such
 * as a failed login.
 */
export const newestEvents = ({ sql }: Database, reader: Person): readonly Doc[] =>
  sql.all`
    SELECT securityEvent.*, firstName, lastName FROM securityEvent LEFT JOIN person ON person.id = personId
    ORDER BY securityEvent.id DESC LIMIT ${most}`.map(shownTo(reader));

export const eventsOfPerson = ({ sql }: Database, personId: string, reader: Person): readonly Doc[] =>
  sql.all`
    SELECT securityEvent.*, firstName, lastName FROM securityEvent LEFT JOIN person ON person.id = personId
    WHERE personId = ${personId} ORDER BY at DESC LIMIT 20`.map(shownTo(reader));

/**
 * The id must be that of a kept event, as keepEvent gives it: a missing row is not handled here.
 */
export const shownEvent = ({ sql }: Database, id: number, reader: Person): Doc =>
  shownTo(reader)(
    sql.get`
      SELECT securityEvent.*, firstName, lastName FROM securityEvent LEFT JOIN person ON person.id = personId
      WHERE securityEvent.id = ${id}`!,
  );

/** So many failures from one address within a day are worth a look. */
const suspicious = 5;

/**
 * The last 24 hours touch two dates, so the day condition lets in yesterday too and the moment
 * makes the exact cut; ISO moments in UTC sort as text. Many identities from one address look
 * different from one person mistyping. Readers who may not see addresses still get the counts,
 * with an empty ip.
 */
export const suspiciousLogins = ({ sql }: Database, reader: Person): readonly Doc[] =>
  sql.all`
    SELECT ip, count(*) AS attempts, count(DISTINCT identity) AS identities, max(at) AS lastAt FROM securityEvent
    WHERE day >= ${daysBefore(Date.now(), 1)} AND at >= ${new Date(Date.now() - dayMs).toISOString()}
      AND kind = 'failed_login' AND ip <> ''
    GROUP BY ip HAVING attempts >= ${suspicious} ORDER BY attempts DESC LIMIT 20`.map(({ ip, ...row }) => ({
    ...row,
    ip: seesAddresses(reader) ? ip : '',
  }));

/** Whoever asks for so many codes within a day costs money. */
const manyCodes = 5;

/**
 * Counts by receiver, whoever asked; five requests are already enough to be listed. verified
 * beside requests tells how many of the codes were used.
 */
export const repeatedCodes = ({ sql }: Database, reader: Person): readonly Doc[] =>
  sql.all`
    SELECT receiver, count(*) AS requests, sum(verified) AS verified FROM sentCode
    WHERE createdAt >= ${new Date(Date.now() - dayMs).toISOString()}
    GROUP BY receiver HAVING requests >= ${manyCodes} ORDER BY requests DESC LIMIT 20`.map(({ receiver, ...row }) => ({
    ...row,
    receiver: seesAddresses(reader) ? receiver : '',
  }));
