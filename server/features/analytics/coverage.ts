// Since when everything was counted. The oldest visit does not say: of some people only the first day was kept.
import { dayNumber } from '#core/model/day-number.ts';
import { numberOrNull } from '#core/model/json.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';

const setting = 'counted-since';

/** A server that counted before anybody wrote this down did so from its first visit on. */
export function keepCoverage(db: Database) {
  if (findSetting(db, everybody, setting)) return;
  const day = db.sql.get`SELECT min(day) AS day FROM visit`!.day as string | null;
  coverFrom(db, day === null ? dayNumber(Date.now()) : dayNumber(`${day}T12:00`));
}

export const coverFrom = (db: Database, day: number) => writeSetting(db, everybody, setting, day);

export const coveredSince = (db: Database): number =>
  numberOrNull(findSetting(db, everybody, setting)?.value) ?? dayNumber(Date.now());
