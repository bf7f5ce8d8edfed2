// The text messages that the server sent, and what became of them.

import { dayMs } from '#core/model/day-number.ts';
import { newId } from '#core/model/ids.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { smsPartsOf } from '#core/model/sms-parts.ts';
import type { Database } from '#server/store/database.ts';
import { type Page, readQuery } from '#server/store/lists.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';
import type { Sms, SmsKind } from './phone-network.ts';

export const smsSetting = 'sms';

/** Who carries messages. The network that is played here stands for the first one. */
export const smsDrivers: readonly { name: string; title: TextTriple; configured: boolean }[] = [
  { name: 'smsir', title: ['SMS.ir', 'SMS.ir', 'SMS.ir'], configured: true },
  { name: 'backup', title: ['درگاه پشتیبان', 'Backup driver', 'المزوّد الاحتياطي'], configured: false },
];

export const activeDriver = (db: Database): string =>
  textOf(docOf(findSetting(db, everybody, smsSetting)?.value).activeDriver) || smsDrivers[0]!.name;

/** In rials, for each part. */
const partCost = 1650;
export const smsCostOf = (text: string): number => smsPartsOf(text.length) * partCost;

export function noteSms(db: Database, { mobile, body, date }: Sms, kind: SmsKind, isTaken: boolean) {
  db.sql.run`
    INSERT INTO textMessage (id, mobile, driver, body, kind, status, cost, createdAt, deliveredAt)
    VALUES (${newId()}, ${mobile}, ${activeDriver(db)}, ${body}, ${kind}, ${isTaken ? 'delivered' : 'sent'},
      ${smsCostOf(body)}, ${date}, ${isTaken ? date : null})`;
}

/** Gives how many wait now. Asked again under the same id, nobody waits for a second one. Runs inside a transaction. */
export function queueSms(db: Database, opId: string, body: string, mobiles: readonly string[]): number {
  const at = new Date().toISOString();
  const driver = activeDriver(db);
  for (const mobile of mobiles) {
    db.sql.run`
      INSERT INTO textMessage (id, mobile, driver, body, kind, status, cost, createdAt)
      VALUES (${idOf(opId, mobile)}, ${mobile}, ${driver}, ${body}, 'bulk', 'queued', ${smsCostOf(body)}, ${at})
      ON CONFLICT DO NOTHING`;
  }
  return mobiles.length;
}

/** The next ones that wait, marked as sent: a message that goes out twice is worse than one that is lost in a crash. */
export const takeQueued = ({ sql }: Database, count: number): readonly Doc[] =>
  sql.all`
    UPDATE textMessage SET status = 'sent' WHERE number IN (
      SELECT number FROM textMessage WHERE status = 'queued' ORDER BY number LIMIT ${count}
    ) RETURNING id, mobile, body`;

export const markDelivered = ({ sql }: Database, ids: readonly string[]) =>
  sql.run`
    UPDATE textMessage SET status = 'delivered', deliveredAt = ${new Date().toISOString()}
    WHERE id IN (SELECT value FROM json_each(${JSON.stringify(ids)}))`;

/** A code opens an account: whoever reads the list must not be able to use it. */
const masked = (body: unknown, kind: unknown) => (kind === 'verify' ? String(body).replace(/\p{Nd}/gu, '•') : body);

/** A page of them as the office reads them, the newest first. */
export function sentMessages({ sql }: Database, query: unknown): Page {
  const { limit, page, pageWith } = readQuery(query);
  const { total } = sql.get`SELECT count(*) AS total FROM textMessage`!;
  const rows = sql.all`SELECT * FROM textMessage ORDER BY number DESC LIMIT ${limit} OFFSET ${(page - 1) * limit}`;
  const shown = rows.map(
    ({ id, mobile, driver, body, kind, status, cost, error, checkedAt, deliveredAt, createdAt }) => ({
      id,
      kind,
      cost,
      error,
      checkedAt,
      deliveredAt,
      createdAt,
      to: mobile,
      driverName: driver,
      message: masked(body, kind),
      status: status === 'queued' ? 'pending' : status,
      trackId: String(id).slice(0, 8),
    }),
  );
  return pageWith(shown, Number(total));
}

export interface SentCount {
  readonly driver: string;
  readonly status: string;
  readonly at: Date;
  readonly count: number;
  readonly rials: number;
}

/** How many were sent since then, what became of them and what they cost, counted for ten minutes each. */
export const sentSince = ({ sql }: Database, from: Date): readonly SentCount[] =>
  sql.all`
    SELECT driver, status, substr(createdAt, 1, 15) AS at, count(*) AS count, sum(cost) AS rials FROM textMessage
    WHERE createdAt >= ${from.toISOString()} GROUP BY 1, 2, 3`.map(({ driver, status, at, count, rials }) => ({
    driver: String(driver),
    status: String(status),
    at: new Date(`${at}0:00Z`),
    count: Number(count),
    rials: Number(rials),
  }));

/** Asks the carrier again: what no phone took within a day will not arrive any more. */
export function checkMessages({ sql }: Database, { id = null, days = 0 }: { id?: string | null; days?: number }) {
  const now = Date.now();
  const [checkedAt, late, since] = [now, now - dayMs, now - days * dayMs].map((at) => new Date(at).toISOString());
  const rows = sql.all`
    UPDATE textMessage SET checkedAt = ${checkedAt!},
      status = CASE WHEN status = 'delivered' THEN status WHEN createdAt < ${late!} THEN 'undelivered' ELSE 'pending' END
    WHERE status <> 'queued' AND iif(${id} IS NULL, createdAt >= ${since!}, id = ${id})
    RETURNING status`;
  const count = (wanted: string) => rows.filter(({ status }) => status === wanted).length;
  return {
    checked: rows.length,
    delivered: count('delivered'),
    undelivered: count('undelivered'),
    pending: count('pending'),
  };
}
