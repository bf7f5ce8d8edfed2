// The SQLite database under the store: as little of it as the store needs, so that the same logic runs in the browser's
// worker and in tests; and its tables.

export type SqlValue = string | number | null | Uint8Array;

export interface SqlDatabase {
  /** Runs one statement; gives the number of rows that it changed. */
  run(sql: string, ...values: readonly SqlValue[]): number;
  all<Row>(sql: string, ...values: readonly SqlValue[]): Row[];
  close(): void;
}

/** The day's date of a record, by which long lists are read; empty for one without. */
export const dateOfDoc = "CASE WHEN json_valid(doc) THEN coalesce(doc ->> 'tarikh', '') ELSE '' END";

/** Times are ISO texts; a record's server version is the server's own text, kept to the letter. */
const firstTables = [
  `CREATE TABLE local_records (
    collection TEXT NOT NULL,
    id TEXT NOT NULL,
    doc TEXT NOT NULL,
    sync TEXT NOT NULL,
    server_version TEXT,
    deleted INTEGER NOT NULL DEFAULT 0 CHECK ("deleted" IN (0, 1)),
    updated_at TEXT NOT NULL,
    PRIMARY KEY (collection, id)
  )`,
  `CREATE TABLE outbox (
    op_id TEXT NOT NULL PRIMARY KEY,
    entity TEXT NOT NULL,
    entity_id TEXT NOT NULL,
    kind TEXT NOT NULL,
    payload TEXT NOT NULL,
    base_version TEXT,
    seq INTEGER NOT NULL,
    status TEXT NOT NULL,
    attempts INTEGER NOT NULL DEFAULT 0,
    last_error TEXT,
    created_at TEXT NOT NULL
  )`,
  'CREATE TABLE sync_kv (key TEXT NOT NULL PRIMARY KEY, value TEXT NOT NULL)',
  'CREATE INDEX idx_records_sync ON local_records (collection, sync)',
  'CREATE INDEX idx_records_deleted ON local_records (collection, deleted)',
  `CREATE INDEX idx_records_newest ON local_records (collection, deleted, ${dateOfDoc} DESC)`,
  'CREATE INDEX idx_outbox_status_seq ON outbox (status, seq)',
  'CREATE INDEX idx_outbox_record ON outbox (entity, entity_id)',
];

/** Photos that wait for the server, by their id. */
const waitingFiles = ['CREATE TABLE waiting_file (id TEXT NOT NULL PRIMARY KEY, bytes BLOB NOT NULL)'];

/** What each version added, in order. An entry never changes once it has landed: a new one follows it. */
const versions = [firstTables, waitingFiles];

/** A file of a later version of the app; this one must not touch it. */
export class NewerStoreError extends Error {
  override readonly name = 'NewerStoreError';
}

const versionOf = (db: SqlDatabase) => db.all<{ user_version: number }>('PRAGMA user_version')[0]!.user_version;

/** A file that an earlier version of the app has filled: `prepareSchema` is about to move it up. */
export const isOfEarlierVersion = (db: SqlDatabase) => versionOf(db) > 0 && versionOf(db) < versions.length;

export function prepareSchema(db: SqlDatabase) {
  const version = versionOf(db);
  if (version === versions.length) return;
  if (version > versions.length) throw new NewerStoreError(`the store is of version ${version}`);
  transaction(db, () => {
    for (const statement of versions.slice(version).flat()) db.run(statement);
    db.run(`PRAGMA user_version = ${versions.length}`);
  });
}

/** All or nothing. */
export function transaction<T>(db: SqlDatabase, work: () => T): T {
  db.run('BEGIN IMMEDIATE');
  try {
    const result = work();
    db.run('COMMIT');
    return result;
  } catch (error) {
    // A full disk may have ended the transaction already.
    try {
      db.run('ROLLBACK');
    } catch {}
    throw error;
  }
}
