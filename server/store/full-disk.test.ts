/*
 * Caps an in-memory database at its present size, so that a write fails as on a full disk, and
 * checks which errors get past the guard.
 */
import { expect, test, vi } from 'vitest';
import { openDatabase } from './database.ts';
import { whereThereIsRoom } from './full-disk.ts';

test('what the server notes by itself waits for room, and no other trouble is passed over', () => {
  const complaint = vi.spyOn(console, 'error').mockReturnValue();
  const { sql, close } = openDatabase();
  const { page_count: pages } = sql.db.prepare('PRAGMA page_count').get() as { page_count: number };
  // No page may be added from here on, so the 90,000 characters of a note find no room.
  sql.db.exec(`PRAGMA max_page_count = ${pages}`);
  const note = (owner: string | null) =>
    sql.run`INSERT INTO setting (owner, name, value, updatedAt) VALUES (${owner}, 'note', ${'x'.repeat(90_000)}, '')`;
  expect(() => note('a')).toThrow('full');
  expect(() => whereThereIsRoom(() => note('a'))).not.toThrow();
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('disk is full'));
  // A missing owner breaks a rule of the table, which waiting cannot cure, so the error must come
  // through.
  expect(() => whereThereIsRoom(() => note(null))).toThrow('NOT NULL');
  close();
});
