/*
 * Alters the server's file through a connection of its own, then opens it with openDatabase to see
 * whether the data is kept, set aside or refused. Each test has a fresh folder, and the row in
 * setting shows what survived.
 */
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openDatabase } from './database.ts';
import { firstTables } from './tables.ts';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'varnu-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

/** Changes the file as another version of the server would have left it. */
function alter(sql: string) {
  const file = new DatabaseSync(join(folder, 'varnu.sqlite'));
  file.exec(sql);
  file.close();
}
const settings = () => {
  const { sql, close } = openDatabase(folder);
  const names = sql.all`SELECT name FROM setting`.map(({ name }) => name);
  close();
  return names;
};
const keep = "INSERT INTO setting VALUES ('u', 'kept', '1', '')";

test('a file without a version keeps its data, one of an early form is set aside whole', () => {
  alter(`${firstTables}; ${keep}`);
  expect(settings()).toEqual(['kept']);

  // At version 0 the SQL of each table is compared with firstTables. Without ip, session no longer
  // matches, so the file is not brought up to date.
  alter('ALTER TABLE session DROP COLUMN ip; PRAGMA user_version = 0');
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(settings()).toEqual([]);
  const aside = readdirSync(folder).filter((name) => /^varnu-.*\.sqlite$/.test(name));
  expect(aside).toHaveLength(1);
  expect(warn.mock.calls[0]![0]).toContain(aside[0]);
  warn.mockRestore();
});

test('a file of a newer version is left alone', () => {
  settings();
  // Read before 99 replaces it, as the file must get its true version back to open again.
  const version = Number(
    new DatabaseSync(join(folder, 'varnu.sqlite')).prepare('PRAGMA user_version').get()!.user_version,
  );
  alter(`${keep}; PRAGMA user_version = 99`);
  // 99 is more than the number of entries in versions, so prepareTables throws before it changes
  // anything.
  expect(settings).toThrow('newer version');
  alter(`PRAGMA user_version = ${version}`);
  expect(settings()).toEqual(['kept']);
});
