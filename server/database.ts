// The server's one file on disk: who the people are and what they keep.
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync, type SQLTagStore } from 'node:sqlite';

/**
 * Opens one SQLite connection, creates the tables that are not there yet, and hands back an object
 * that is the way to that connection. Statements run through the tag store and transactions share
 * the connection, so whatever uses `sql` while `work` runs belongs to the open transaction and is
 * undone with it. A failure inside `work` reaches the caller after the rollback, and `isDiskFull`
 * can then tell a full disk from other errors.
 */
export interface Database {
  /** Runs a statement; what stands in ${…} goes in as a value, never as SQL. */
  readonly sql: SQLTagStore;
  /** All of the work is kept or none of it. Transactions do not nest. */
  transaction<T>(work: () => T): T;
  close(): void;
}

/**
 * Runs at every opening, and IF NOT EXISTS leaves a table that is there as it is: a column added
 * here does not reach a file that already has the table. STRICT refuses a value that does not fit
 * its column's type. In `record` an id need only be unique within its owner and kind, and `seq` is
 * the rowid, which SQLite fills in when an insert leaves it out.
 */
const schema = `
  CREATE TABLE IF NOT EXISTS person (
    id TEXT PRIMARY KEY,
    mobile TEXT NOT NULL UNIQUE,
    firstName TEXT NOT NULL,
    lastName TEXT,
    currencyId TEXT,
    role TEXT NOT NULL,
    password TEXT,
    source TEXT,
    createdAt TEXT NOT NULL
  ) STRICT;

  CREATE TABLE IF NOT EXISTS session (
    id TEXT PRIMARY KEY,
    personId TEXT NOT NULL,
    access TEXT NOT NULL UNIQUE,
    accessUntil INTEGER NOT NULL,
    refresh TEXT NOT NULL,
    earlierRefresh TEXT,
    ip TEXT NOT NULL,
    userAgent TEXT NOT NULL,
    createdAt TEXT NOT NULL
  ) STRICT;

  CREATE TABLE IF NOT EXISTS fingerprint (
    credentialId TEXT PRIMARY KEY,
    id TEXT NOT NULL,
    personId TEXT NOT NULL,
    publicKey TEXT NOT NULL,
    deviceName TEXT NOT NULL,
    platform TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    lastUsedAt TEXT
  ) STRICT;

  CREATE TABLE IF NOT EXISTS record (
    seq INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    kind TEXT NOT NULL,
    id TEXT NOT NULL,
    doc TEXT NOT NULL,
    updatedAt TEXT NOT NULL,
    editedAt TEXT NOT NULL,
    deletedAt TEXT,
    UNIQUE (owner, kind, id)
  ) STRICT;
  CREATE INDEX IF NOT EXISTS recordChange ON record (owner, kind, seq);

  CREATE TABLE IF NOT EXISTS movement (
    owner TEXT NOT NULL,
    account TEXT NOT NULL,
    at TEXT NOT NULL,
    txn TEXT NOT NULL,
    rials REAL NOT NULL
  ) STRICT;
  CREATE INDEX IF NOT EXISTS movementOfAccount ON movement (owner, account, at, rials);
  CREATE INDEX IF NOT EXISTS movementOfTransaction ON movement (owner, txn);

  CREATE TABLE IF NOT EXISTS statedBalance (
    number INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    account TEXT NOT NULL,
    at TEXT NOT NULL,
    rials REAL NOT NULL
  ) STRICT;

  CREATE TABLE IF NOT EXISTS acceptedOp (
    owner TEXT NOT NULL,
    id TEXT NOT NULL,
    touched TEXT NOT NULL,
    PRIMARY KEY (owner, id)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE IF NOT EXISTS answeredCall (
    owner TEXT NOT NULL,
    id TEXT NOT NULL,
    answer TEXT NOT NULL,
    PRIMARY KEY (owner, id)
  ) STRICT;

  CREATE TABLE IF NOT EXISTS telemetry (
    number INTEGER PRIMARY KEY,
    sender TEXT NOT NULL,
    kind TEXT NOT NULL,
    receivedAt TEXT NOT NULL,
    doc TEXT NOT NULL
  ) STRICT;
  CREATE INDEX IF NOT EXISTS telemetryOfKind ON telemetry (kind, sender);

  CREATE TABLE IF NOT EXISTS setting (
    owner TEXT NOT NULL,
    name TEXT NOT NULL,
    value TEXT NOT NULL,
    updatedAt TEXT NOT NULL,
    PRIMARY KEY (owner, name)
  ) STRICT, WITHOUT ROWID;
`;

/** Opens the database in the folder, or one in memory when none is given. */
export function openDatabase(folder?: string): Database {
  if (folder) mkdirSync(folder, { recursive: true });
  // A lock held by another connection is waited for up to five seconds before a statement fails.
  // What is kept in memory is gone once the database is closed.
  const file = new DatabaseSync(folder ? join(folder, 'varnu.sqlite') : ':memory:', { timeout: 5000 });
  // With the write-ahead log, readers go on while one connection writes; full syncing puts each
  // commit on disk before it returns. A negative cache size counts KiB, so this is about 64 MB.
  file.exec('PRAGMA journal_mode = wal; PRAGMA synchronous = full; PRAGMA cache_size = -64000;');
  file.exec(schema);
  return {
    sql: file.createTagStore(),
    // `work` must be synchronous: a promise would be returned at once and the commit would come
    // before its later steps. A nested call fails at its own BEGIN, which stands outside the try,
    // so it does not roll back the outer transaction itself.
    transaction(work) {
      // IMMEDIATE takes the write lock now, so waiting for another writer happens before `work`
      // has read anything, not halfway at its first write.
      file.exec('BEGIN IMMEDIATE');
      try {
        const result = work();
        file.exec('COMMIT');
        return result;
      } catch (error) {
        // A full disk may have ended the transaction already.
        if (file.isTransaction) file.exec('ROLLBACK');
        throw error;
      }
    },
    close: () => file.close(),
  };
}

/**
 * SQLite's result code SQLITE_FULL, which node:sqlite puts on its errors as `errcode`.
 */
const diskFull = 13;
export const isDiskFull = (error: unknown) =>
  error instanceof Error && 'errcode' in error && error.errcode === diskFull;
