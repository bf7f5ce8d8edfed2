// What a person set up, or the office for everybody: one JSON value a name.
import { equal } from '#core/model/equal.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import type { Database } from './database.ts';
import { noteEdit } from './edits.ts';
import { everybody } from './records.ts';

export interface Setting {
  readonly value: unknown;
  readonly updatedAt: string;
}

/**
 * Undefined means that no row exists; a stored null still comes back as a setting whose value is
 * null.
 */
export function findSetting({ sql }: Database, owner: string, name: string): Setting | undefined {
  const row = sql.get`SELECT value, updatedAt FROM setting WHERE owner = ${owner} AND name = ${name}`;
  return row && { value: JSON.parse(row.value as string), updatedAt: row.updatedAt as string };
}

export function writeSetting(db: Database, owner: string, name: string, value: unknown) {
  // Must come before the write: it reads the old value from the table, and afterwards would find
  // the new one and note nothing.
  noteOfficeSetting(db, owner, name, value);
  const updatedAt = new Date().toISOString();
  db.sql.run`
    INSERT INTO setting (owner, name, value, updatedAt) VALUES (${owner}, ${name}, ${JSON.stringify(value)}, ${updatedAt})
    ON CONFLICT DO UPDATE SET value = excluded.value, updatedAt = excluded.updatedAt`;
}

export function removeSetting(db: Database, owner: string, name: string) {
  // Undefined stands for the deletion, and the old value has to be read while the row is still
  // there.
  noteOfficeSetting(db, owner, name, undefined);
  db.sql.run`DELETE FROM setting WHERE owner = ${owner} AND name = ${name}`;
}

/**
 * Edits are compared field by field, so a bare value gets a field to stand in: 5 becomes { value:
 * 5 }. Undefined stays as it is, since noteEdit tells a new or deleted setting by it.
 */
const asDoc = (value: unknown): Doc | undefined => (value === undefined || isDoc(value) ? value : { value });

/** What holds for everybody is in the change log like the records of the office. */
function noteOfficeSetting(db: Database, owner: string, name: string, value: unknown) {
  if (owner !== everybody) return;
  const before = findSetting(db, owner, name)?.value;
  // Saving the same value again leaves no entry, though writeSetting still renews updatedAt.
  if (!equal(before, value)) noteEdit(db, { owner, kind: name, before: asDoc(before), after: asDoc(value) });
}
