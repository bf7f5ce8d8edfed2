// What a person set up, one JSON value a name.
import type { Database } from './database.ts';

export interface Setting {
  readonly value: unknown;
  readonly updatedAt: string;
}

export function findSetting({ sql }: Database, owner: string, name: string): Setting | undefined {
  const row = sql.get`SELECT value, updatedAt FROM setting WHERE owner = ${owner} AND name = ${name}`;
  return row && { value: JSON.parse(row.value as string), updatedAt: row.updatedAt as string };
}

export function writeSetting({ sql }: Database, owner: string, name: string, value: unknown) {
  const updatedAt = new Date().toISOString();
  sql.run`
    INSERT INTO setting (owner, name, value, updatedAt) VALUES (${owner}, ${name}, ${JSON.stringify(value)}, ${updatedAt})
    ON CONFLICT DO UPDATE SET value = excluded.value, updatedAt = excluded.updatedAt`;
}

export function removeSetting({ sql }: Database, owner: string, name: string) {
  sql.run`DELETE FROM setting WHERE owner = ${owner} AND name = ${name}`;
}
