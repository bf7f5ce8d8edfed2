// News for many people at once: told some at a time, to each of them once, and to the end also when the server stops halfway.
import type { Doc } from '#core/model/record.ts';
import { inPortions } from '#server/http/portions.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { findSetting, removeSetting, writeSetting } from '#server/store/settings.ts';
import { type News, notify } from './notifications.ts';
import type { Server } from './server.ts';

export interface Mailing {
  /** Told again under the same name, it reaches only who has not heard of it. */
  readonly name: string;
  /** Everybody without one. */
  readonly roleId?: string | null;
  readonly news: News;
}

const unfinished = 'mailing';
/** Each of them is a change on the disk. */
const together = 3;

/** What runs ends with the server. */
const ended = new WeakSet<Database>();
export const endMailings = ({ db }: Pick<Server, 'db'>): void => void ended.add(db);
export const hasEnded = (db: Database): boolean => ended.has(db);

export async function tellMany(server: Pick<Server, 'db' | 'realtime'>, mailing: Mailing) {
  const { db } = server;
  const { name, roleId = null, news } = mailing;
  writeSetting(db, unfinished, name, mailing);
  const audience = db.sql.all`SELECT id FROM person WHERE enabled = 1 AND (${roleId} IS NULL OR role = ${roleId})`;
  const waiting = audience.map(({ id }) => String(id));
  await inPortions(() => {
    if (hasEnded(db) || !findSetting(db, unfinished, name)) return false;
    for (const personId of waiting.slice(0, together)) {
      const id = idOf(personId, name);
      if (!wasTold(db, personId, id)) notify(server, personId, news, { id });
    }
    waiting.splice(0, together);
    if (waiting.length > 0) return true;
    removeSetting(db, unfinished, name);
    return false;
  });
}

/** What is taken back reaches nobody else. */
export const stopTelling = (db: Database, name: string): void => removeSetting(db, unfinished, name);

/** Also whoever has deleted the notification since. */
const wasTold = ({ sql }: Database, owner: string, id: string) =>
  sql.get`SELECT 1 FROM record WHERE owner = ${owner} AND kind = 'notification' AND id = ${id}` !== undefined;

/** Goes on where the last run stopped. */
export function resumeMailings(server: Pick<Server, 'db' | 'realtime'>) {
  const { sql } = server.db;
  const left = sql.all`SELECT value FROM setting WHERE owner = ${unfinished}`;
  for (const { value } of left) void tellMany(server, JSON.parse(String(value)) as Mailing & Doc);
}
