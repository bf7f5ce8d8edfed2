/*
 * Drives the write guards against real SQLite failures: a page limit stands in for a full disk,
 * and a second connection holds the write lock. Both tests share one silenced console.error.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { expect, test, vi } from 'vitest';
import { openDatabase } from './database.ts';
import { Notes, whereWritable } from './unwritable.ts';

const complaint = vi.spyOn(console, 'error').mockReturnValue();

test('what the server notes by itself waits for room, and no other trouble is passed over', () => {
  const { sql, close } = openDatabase();
  const { page_count: pages } = sql.db.prepare('PRAGMA page_count').get() as { page_count: number };
  // With the limit at the present size, 90,000 characters cannot fit: they exceed even SQLite's
  // largest page, 65,536 bytes.
  sql.db.exec(`PRAGMA max_page_count = ${pages}`);
  const note = (owner: string | null) =>
    sql.run`INSERT INTO setting (owner, name, value, updatedAt) VALUES (${owner}, 'note', ${'x'.repeat(90_000)}, '')`;
  expect(() => note('a')).toThrow('full');
  expect(() => whereWritable(() => note('a'))).not.toThrow();
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('disk is full'));
  // A broken constraint is no hindrance, so passOver throws it on.
  expect(() => whereWritable(() => note(null))).toThrow('NOT NULL');
  close();
});

test('notes outlast another program that holds the database, each is written once, and nobody waits for it again', () => {
  const folder = mkdtempSync(join(tmpdir(), 'varnu-'));
  const { sql, transaction, close } = openDatabase(folder);
  sql.db.exec('PRAGMA busy_timeout = 100');
  const notes = new Notes<string>('Notes', (names) =>
    transaction(() => {
      for (const name of names)
        sql.run`INSERT INTO setting (owner, name, value, updatedAt) VALUES ('a', ${name}, '', '')`;
    }),
  );
  const other = new DatabaseSync(join(folder, 'varnu.sqlite'));
  // IMMEDIATE takes the write lock at once, before anything is written.
  other.exec('BEGIN IMMEDIATE');
  notes.add('first');
  notes.flush();
  // The failed flush put 'first' back, so this one queues behind it.
  notes.add('second');
  const start = performance.now();
  // Twenty full waits of 100 ms would take 2000 ms, twice what is allowed.
  for (let times = 0; times < 20; times++) notes.flush();
  expect(performance.now() - start).toBeLessThan(1000);
  // Must precede end(), which tries once and then cancels the retry.
  other.exec('ROLLBACK');
  notes.end();
  expect(sql.all`SELECT name FROM setting WHERE owner = 'a'`.map(({ name }) => name)).toEqual(['first', 'second']);
  // Was set to 100 above, so it must have been raised again since.
  expect(sql.db.prepare('PRAGMA busy_timeout').get()).toEqual({ timeout: 3000 });
  other.close();
  close();
  rmSync(folder, { recursive: true });
});
