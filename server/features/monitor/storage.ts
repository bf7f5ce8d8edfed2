// How much room everything takes, and how long the disk lasts.

import { fileSizeText } from '#core/model/file-size.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { docOf } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { logs, rowsOlderThan } from './logs.ts';
import { spanIn } from './span.ts';

interface Size {
  readonly name: string;
  readonly rows: number;
  readonly bytes: number;
}

/** Of every table with its indexes, the largest first. Rows are counted by what lies in their pages. */
const sizes = ({ sql }: Database): readonly Size[] =>
  sql.all`
    SELECT tbl_name AS name, sum(pgsize) AS bytes,
      sum(iif(type = 'table' AND (pagetype = 'leaf' OR sql LIKE '%WITHOUT ROWID%'), ncell, 0)) AS rows
    FROM dbstat JOIN sqlite_schema USING (name) GROUP BY tbl_name ORDER BY bytes DESC` as unknown as Size[];

function sizeOf({ sql }: Database, table: string): number {
  const parts = sql.all`SELECT name FROM sqlite_schema WHERE tbl_name = ${table} AND type IN ('table', 'index')`;
  const bytes = parts.map(({ name }) =>
    Number(sql.get`SELECT pgsize FROM dbstat WHERE aggregate = TRUE AND name = ${String(name)}`?.pgsize ?? 0),
  );
  return bytes.reduce((sum, one) => sum + one, 0);
}

export function logSizes(db: Database, language: AppLanguage): Doc {
  const tables = [...logs].map(([name, { rows }]) => ({ name, rows: Number(rows(db.sql)), bytes: sizeOf(db, name) }));
  return {
    tables: tables.map(({ bytes, ...table }) => ({ ...table, pretty: fileSizeText(bytes, language) })),
    totalBytes: tables.reduce((sum, { bytes }) => sum + bytes, 0),
  };
}

/** What would go, as an estimate of room: by the rows that go of all. */
export const previewOf = (db: Database, days: number): Doc => ({
  tables: [...logs].map(([name, { rows }]) => {
    const [older, all] = [rowsOlderThan(db, name, days), Number(rows(db.sql))];
    return { name, rows: older, bytesEst: all > 0 ? Math.round((sizeOf(db, name) * older) / all) : 0 };
  }),
});

/** Once a day, so that growth can be told. */
export function noteSizes(db: Database, now: number) {
  const day = isoDateText(now);
  if (db.sql.get`SELECT 1 FROM tableSize WHERE day = ${day} LIMIT 1`) return;
  for (const { name, bytes } of sizes(db)) {
    db.sql.run`INSERT INTO tableSize (day, name, bytes) VALUES (${day}, ${name}, ${bytes})`;
  }
}

const hourMs = 3_600_000;
const forecastDays = 30;
/** Beyond this nobody can tell. */
const farDays = 365;
/** Hours are counted by twos: of fewer than a day and a night nothing follows. */
const leastSamples = 12;

export interface DiskForecast {
  readonly samples: number;
  readonly bytesPerDay: number | null;
  readonly daysLeft: number | null;
}

/** Where a straight line through the free space of the last weeks comes to nothing. */
export function diskForecast({ sql }: Database, now = Date.now()): DiskForecast {
  const rows = sql.all`
    SELECT substr(at, 1, 13) AS hour, avg(diskFreeBytes) AS free FROM vitals
    WHERE at >= ${new Date(now - forecastDays * 24 * hourMs).toISOString()} AND diskFreeBytes IS NOT NULL GROUP BY hour`;
  const samples = Math.floor(rows.length / 2);
  const points = rows.map(({ hour, free }) => [Date.parse(`${hour}:00Z`) / hourMs, Number(free)] as const);
  if (samples < leastSamples) return { samples, bytesPerDay: null, daysLeft: null };
  const mean = (place: 0 | 1) => points.reduce((sum, point) => sum + point[place], 0) / points.length;
  const [hour, free] = [mean(0), mean(1)];
  const slope =
    points.reduce((sum, [x, y]) => sum + (x - hour) * (y - free), 0) /
    points.reduce((sum, [x]) => sum + (x - hour) ** 2, 0);
  const bytesPerDay = -slope * 24;
  const daysLeft = bytesPerDay > 0 ? points.at(-1)![1] / bytesPerDay : null;
  return { samples, bytesPerDay, daysLeft: daysLeft !== null && daysLeft <= farDays ? daysLeft : null };
}

const largest = 10;

export function storageReport(
  db: Database,
  query: unknown,
  disk: { diskPercent: number | null; diskFreeBytes: number | null },
): Doc {
  const { from } = spanIn(docOf(query), forecastDays);
  const before = new Map(
    db.sql.all`
      SELECT name, bytes, min(day) FROM tableSize WHERE day >= ${from} AND day < ${isoDateText(Date.now())}
      GROUP BY name`.map(({ name, bytes }) => [name, Number(bytes)]),
  );
  return {
    tables: sizes(db)
      .slice(0, largest)
      .map(({ name, rows, bytes }) => {
        const prevBytes = before.get(name) ?? null;
        return { table: name, rows, bytes, prevBytes, growthBytes: prevBytes === null ? null : bytes - prevBytes };
      }),
    disk: { ...diskForecast(db), percent: disk.diskPercent, freeBytes: disk.diskFreeBytes },
  };
}
