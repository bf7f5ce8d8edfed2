// What a store that must be given up still knows and the server does not: the changes that were never sent.
import { type OutboxRow, openOps } from './outbox.ts';
import { findRecord, type StoredRecord } from './records.ts';
import { readRequests } from './requests.ts';
import { type SqlDatabase, transaction } from './sql-database.ts';
import { keys, parseDoc, type Store } from './store.ts';

export interface Unsent {
  readonly count: number;
  readonly ops: readonly OutboxRow[];
  readonly records: readonly (StoredRecord & { readonly collection: string })[];
  readonly marks: readonly { readonly key: string; readonly value: string }[];
}

const keptMarks = [keys.owner, keys.sent, keys.requests, keys.pendingAcks];

/** Undefined when even the queue cannot be read. */
export function rescueUnsent(open: () => SqlDatabase): Unsent | undefined {
  let db: SqlDatabase | undefined;
  try {
    db = open();
    const store: Store = { db, now: '', watched: new Set(), changes: new Map() };
    const ops = openOps(store);
    const places = keptMarks.map(() => '?').join();
    const marks = db.all<Unsent['marks'][number]>(
      `SELECT key, value FROM sync_kv WHERE key IN (${places})`,
      ...keptMarks,
    );
    const records = ops.flatMap((op) => recordOf(store, op));
    return { count: ops.length + readRequests(store).length, ops, records, marks };
  } catch (error) {
    console.warn('the unsent changes of the damaged store could not be read', error);
  } finally {
    db?.close();
  }
}

/** When the record itself cannot be read, its operation still carries what the person entered. */
function recordOf(store: Store, op: OutboxRow): Unsent['records'] {
  const { entity: collection, entityId: id, kind } = op;
  try {
    const record = findRecord(store, collection, id);
    if (record) return [{ ...record, collection }];
  } catch {}
  const payload = kind === 'delete' ? undefined : parseDoc(op.payload);
  const doc = JSON.stringify({ ...payload, id });
  return payload ? [{ collection, id, doc, sync: 'pending', serverVersion: null, deleted: 0 }] : [];
}

export const restoreUnsent = (db: SqlDatabase, { ops, records, marks }: Unsent) =>
  transaction(db, () => {
    for (const { collection, id, doc, sync, serverVersion, deleted } of records) {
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
  });
