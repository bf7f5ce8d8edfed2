// How much people record, counted for good: what somebody deletes later was recorded all the same.
import { isoDateText } from '#core/model/jalali.ts';
import type { Database } from './database.ts';

/** The first day on which something was counted since somebody last asked. */
const news = new WeakMap<Database, string>();

/** Whoever holds sums of the days reads them anew from here on. */
export function noteCounted(db: Database, day: string) {
  const first = news.get(db);
  if (first === undefined || day < first) news.set(db, day);
}

export function newsSince(db: Database): string | undefined {
  const first = news.get(db);
  news.delete(db);
  return first;
}

/** @param kind of the record, or of what has a table of its own */
export function countMade(db: Database, personId: string, kind: string, at = new Date(), count = 1) {
  const day = isoDateText(at);
  db.sql.run`
    INSERT INTO made (personId, day, hour, kind, count) VALUES (${personId}, ${day}, ${at.getHours()}, ${kind}, ${count})
    ON CONFLICT DO UPDATE SET count = count + excluded.count`;
  noteCounted(db, day);
}
