// The records on the device: one document each. Also the one writer of what the server says about them.
import type { Doc } from '#core/model/record.ts';
import { waitingRequestIds } from './requests.ts';
import { keys, noteChange, removeValue, type Store } from './store.ts';

export type SyncStatus = 'synced' | 'pending' | 'conflict';

export interface StoredRecord {
  readonly id: string;
  /** JSON text. */
  readonly doc: string;
  readonly sync: SyncStatus;
  /** The server's update time when it gave us this record; null after a change made here. */
  readonly serverVersion: string | null;
  readonly deleted: 0 | 1;
}

const recordColumns = 'id, doc, sync, server_version AS serverVersion, deleted';

/** Also finds a record that was deleted here and whose deletion still waits for the server. */
export const findRecord = ({ db }: Store, collection: string, id: string): StoredRecord | undefined =>
  db.all<StoredRecord>(`SELECT ${recordColumns} FROM local_records WHERE collection = ? AND id = ?`, collection, id)[0];

export const listRecords = ({ db }: Store, collection: string): StoredRecord[] =>
  db.all<StoredRecord>(`SELECT ${recordColumns} FROM local_records WHERE collection = ?`, collection);

/** A write brings a deleted record back. */
export function putRecord(
  store: Store,
  collection: string,
  id: string,
  doc: string,
  sync: SyncStatus,
  serverVersion: string | null = null,
) {
  const changed = store.db.run(
    `INSERT INTO local_records (collection, id, doc, sync, server_version, deleted, updated_at)
     VALUES (?1, ?2, ?3, ?4, ?5, 0, ?6)
     ON CONFLICT (collection, id) DO UPDATE SET doc = ?3, sync = ?4, server_version = ?5, deleted = 0, updated_at = ?6
     WHERE doc <> ?3 OR sync <> ?4 OR server_version IS NOT ?5 OR deleted = 1`,
    collection,
    id,
    doc,
    sync,
    serverVersion,
    serverVersion ?? store.now,
  );
  if (changed > 0) noteChange(store, collection, id, doc);
}

export function deleteRecord(store: Store, collection: string, id: string) {
  store.db.run('DELETE FROM local_records WHERE collection = ? AND id = ?', collection, id);
  noteChange(store, collection, id, null);
}

/** Out of the lists at once; the row stays until the server has deleted the record too. */
export function softDeleteRecord(store: Store, collection: string, id: string) {
  store.db.run('UPDATE local_records SET deleted = 1 WHERE collection = ? AND id = ?', collection, id);
  noteChange(store, collection, id, null);
}

export interface ServerRecord {
  readonly id: string;
  /** Null: the server deleted it. */
  readonly doc: Doc | null;
  readonly version: string;
}

/**
 * The only writer of what the server says. A record with a change that still waits keeps what the person did; the answer
 * to that change brings the server's side.
 */
export function takeFromServer(store: Store, collection: string, records: readonly ServerRecord[]) {
  const requested = waitingRequestIds(store, collection);
  // Many at once ask once, a few ask for themselves.
  const queued = records.length > 10 ? allWaitingIds(store, collection) : undefined;
  for (const { id, doc, version } of records) {
    if (requested.has(id) || (queued ? queued.has(id) : isWaiting(store, collection, id))) continue;
    if (doc) putRecord(store, collection, id, JSON.stringify({ ...doc, id }), 'synced', version);
    else deleteRecord(store, collection, id);
  }
}

const allWaitingIds = ({ db }: Store, collection: string) =>
  new Set(
    db
      .all<{ id: string }>(
        "SELECT entity_id AS id FROM outbox WHERE entity = ? AND status IN ('pending', 'inflight')",
        collection,
      )
      .map(({ id }) => id),
  );

const isWaiting = ({ db }: Store, collection: string, id: string) =>
  db.all(
    "SELECT 1 FROM outbox WHERE entity = ? AND entity_id = ? AND status IN ('pending', 'inflight') LIMIT 1",
    collection,
    id,
  ).length > 0;

/**
 * After a change was given up the server's version must come back, but the device has read past it: let the next run
 * read this kind from the beginning.
 */
export const fetchAgain = (store: Store, collection: string) => removeValue(store, keys.cursor + collection);
