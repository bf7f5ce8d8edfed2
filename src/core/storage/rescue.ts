// What a store that must be given up still knows and the server does not: the changes that were never sent.
import { type OutboxRow, openOps } from './outbox.ts';
import { findRecord, type StoredRecord } from './records.ts';
import { type RestReplayOp, readRequests } from './request-queue.ts';
import { type SqlDatabase, transaction } from './sql-database.ts';
import { keys, parseDoc, type Store } from './store.ts';
import { readFile } from './waiting-files.ts';

/**
 * Everything here is held in memory, because the caller removes the old file between the rescue
 * and the restore.
 */
export interface Unsent {
  readonly count: number;
  readonly ops: readonly OutboxRow[];
  readonly records: readonly (StoredRecord & { readonly collection: string })[];
  readonly marks: readonly { readonly key: string; readonly value: string }[];
  readonly files: readonly { readonly id: string; readonly bytes: Uint8Array }[];
}

/**
 * Entries of `sync_kv` that move to the new store. The cursors are left out, so the next run reads
 * every kind from the beginning.
 */
const keptMarks = [keys.owner, keys.sent, keys.requests, keys.undecided, keys.pendingAcks, keys.heldDeletions];

/** Undefined when even the queue cannot be read. */
export function rescueUnsent(open: () => SqlDatabase): Unsent | undefined {
  let db: SqlDatabase | undefined;
  try {
    db = open();
    const store: Store = { db, now: '', watched: new Set(), changes: new Map() };
    // A failure here, or in reading the marks or the requests, ends the whole rescue with
    // undefined; a single record or photo that fails does not.
    const ops = openOps(store);
    const places = keptMarks.map(() => '?').join();
    const marks = db.all<Unsent['marks'][number]>(
      `SELECT key, value FROM sync_kv WHERE key IN (${places})`,
      ...keptMarks,
    );
    // Two operations on one record give that record twice, which the restore has to bear.
    const records = ops.flatMap((op) => recordOf(store, op));
    const files = readRequests(store).flatMap((request) => filesOf(store, request));
    // Records, marks and photos do not count: two operations and one request with a photo make 3.
    return { count: ops.length + readRequests(store).length, ops, records, marks, files };
  } catch (error) {
    console.warn('the unsent changes of the damaged store could not be read', error);
  } finally {
    // Closed before the caller copies and removes the file; `db` is still undefined when `open`
    // itself threw.
    db?.close();
  }
}

/** A photo that cannot be read is lost, but nothing else is lost with it. */
function filesOf(store: Store, { entityId: id, file }: RestReplayOp): Unsent['files'] {
  try {
    const bytes = file === undefined ? undefined : readFile(store, id);
    if (bytes) return [{ id, bytes }];
  } catch {}
  return [];
}

/** When the record itself cannot be read, its operation still carries what the person entered. */
function recordOf(store: Store, op: OutboxRow): Unsent['records'] {
  const { entity: collection, entityId: id, kind } = op;
  try {
    const record = findRecord(store, collection, id);
    if (record) return [{ ...record, collection }];
  } catch {}
  // A deletion has no content to rebuild a record from, so it is carried over as an operation
  // alone.
  const payload = kind === 'delete' ? undefined : parseDoc(op.payload);
  // The id comes last so that it wins over one in the payload.
  const doc = JSON.stringify({ ...payload, id });
  return payload ? [{ collection, id, doc, sync: 'pending', serverVersion: null, deleted: 0 }] : [];
}

/**
 * Needs tables that hold none of these keys yet: except for records, a duplicate key throws and
 * the transaction takes everything back.
 */
export const restoreUnsent = (db: SqlDatabase, { ops, records, marks, files }: Unsent) =>
  transaction(db, () => {
    for (const { collection, id, doc, sync, serverVersion, deleted } of records) {
      // Replacing lets a record that came once per operation be written again. `updated_at` may
      // not be null, so a record without a server version gets the present time.
      db.run(
        `INSERT OR REPLACE INTO local_records (collection, id, doc, sync, server_version, deleted, updated_at)
         VALUES (?, ?, ?, ?, ?, ?, ?)`,
        ...[collection, id, doc, sync, serverVersion, deleted, serverVersion ?? new Date().toISOString()],
      );
    }
    for (const op of ops) {
      db.run(
        `INSERT INTO outbox (op_id, entity, entity_id, kind, payload, base_version, seq, status, attempts, last_error,
           created_at) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
        ...[op.opId, op.entity, op.entityId, op.kind, op.payload, op.baseVersion, op.seq, op.status, op.attempts],
        ...[op.lastError, op.createdAt],
      );
    }
    for (const { key, value } of marks) db.run('INSERT INTO sync_kv (key, value) VALUES (?, ?)', key, value);
    for (const { id, bytes } of files) db.run('INSERT INTO waiting_file (id, bytes) VALUES (?, ?)', id, bytes);
  });
