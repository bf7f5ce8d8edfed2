// The server's one file on disk: who the people are and what they keep.
import { mkdirSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync, type SQLTagStore } from 'node:sqlite';
import { fits } from './filters.ts';
import { type Kinds, kindsWith, type RecordRules } from './kinds.ts';
import { prepareTables } from './tables.ts';

export interface Database {
  /** Runs a statement; what stands in ${…} goes in as a value, never as SQL. */
  readonly sql: SQLTagStore;
  /** What the records of devices are, and what follows from their changes. */
  readonly kinds: Kinds;
  /** All of the work is kept or none of it. One inside another is kept when that one is. */
  transaction<T>(work: () => T): T;
  /** Inside such work, which may yet be undone. */
  isWriting(): boolean;
  close(): void;
}

/** How long a change waits for another program that is writing, in ms: everybody else waits with it. */
const patience = 3000;

function openFile(path: string): DatabaseSync {
  const file = new DatabaseSync(path, { timeout: patience });
  file.exec('PRAGMA journal_mode = wal; PRAGMA synchronous = full; PRAGMA cache_size = -64000;');
  if (prepareTables(file)) return file;
  file.close();
  const aside = path.replace(/(?=\.sqlite$)/, `-${new Date().toISOString().replace(/\W/g, '-')}`);
  renameSync(path, aside);
  console.warn(`The server’s data was of an early form that cannot be read any more. It now lies in ${aside}.`);
  return openFile(path);
}

/**
 * Opens the database in the folder, or one in memory when none is given.
 * @param rules of the features
 */
export function openDatabase(folder?: string, rules: readonly RecordRules[] = []): Database {
  if (folder) mkdirSync(folder, { recursive: true });
  const file = openFile(folder ? join(folder, 'varnu.sqlite') : ':memory:');
  file.function('fits', { deterministic: true }, (doc, filters) =>
    Number(fits(JSON.parse(String(doc)), JSON.parse(String(filters)))),
  );
  let isHeld = false;
  /** While another program holds on to the file, nobody waits for it a second time. */
  function hold(isNow: boolean) {
    if (isNow === isHeld) return;
    isHeld = isNow;
    file.exec(`PRAGMA busy_timeout = ${isNow ? 0 : patience}`);
  }
  function beginOuter() {
    try {
      file.exec(outer[0]);
      hold(false);
    } catch (error) {
      if (hindranceIn(error) === 'locked') hold(true);
      throw error;
    }
  }
  return {
    sql: file.createTagStore(),
    kinds: kindsWith(rules),
    transaction(work) {
      const [begin, keep, undo] = file.isTransaction ? inner : outer;
      if (begin === outer[0]) beginOuter();
      else file.exec(begin);
      try {
        const result = work();
        file.exec(keep);
        return result;
      } catch (error) {
        // A full disk may have ended the transaction already.
        if (file.isTransaction) file.exec(undo);
        throw error;
      }
    },
    isWriting: () => file.isTransaction,
    close: () => file.close(),
  };
}

const outer = ['BEGIN IMMEDIATE', 'COMMIT', 'ROLLBACK'] as const;
const inner = ['SAVEPOINT part', 'RELEASE part', 'ROLLBACK TO part; RELEASE part'] as const;

/** Why nothing can be written for the time being. */
export type Hindrance = 'full' | 'locked';
const hindrances: Readonly<Record<number, Hindrance>> = { 5: 'locked', 13: 'full' };

/** Undefined for every other trouble. */
export function hindranceIn(error: unknown): Hindrance | undefined {
  const code = error instanceof Error && 'errcode' in error ? Number(error.errcode) : 0;
  // The lower part says what, the upper one how.
  return hindrances[code & 0xff];
}
