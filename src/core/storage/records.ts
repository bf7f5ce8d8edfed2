// The records on the device: one document each. Also the one writer of what the server says about them.
import type { SyncStatus } from '#core/model/enums.ts';
import type { Doc } from '#core/model/record.ts';
import { asciiJson } from './ascii-json.ts';
import { waitingRequestIds } from './request-queue.ts';
import { forgetServerDoc, moveRefusedUpdates, serverDocKey } from './server-docs.ts';
import { forgetNews, hasNews, noteNews } from './server-news.ts';
import { keys, noteChange, removeValue, type Store } from './store.ts';

export interface StoredRecord {
  readonly id: string;
  /** JSON text. */
  readonly doc: string;
  /** How it stands to the server's. */
  readonly sync: SyncStatus;
  /** The server's update time when it gave us this record; changes made here stand on it. */
  readonly serverVersion: string | null;
  readonly deleted: 0 | 1;
}

const recordColumns = 'id, doc, sync, server_version AS serverVersion, deleted';

/** Also finds a record that was deleted here and whose deletion still waits for the server. */
export const findRecord = ({ db }: Store, collection: string, id: string): StoredRecord | undefined =>
  db.all<StoredRecord>(`SELECT ${recordColumns} FROM local_records WHERE collection = ? AND id = ?`, collection, id)[0];

export const listRecords = ({ db }: Store, collection: string): StoredRecord[] =>
  db.all<StoredRecord>(`SELECT ${recordColumns} FROM local_records WHERE collection = ?`, collection);

/** Those in whose text it stands, without reading them all. */
export const listMentioning = ({ db }: Store, collection: string, text: string): StoredRecord[] =>
  db.all<StoredRecord>(
    `SELECT ${recordColumns} FROM local_records WHERE collection = ? AND instr(doc, ?) > 0`,
    collection,
    text,
  );

export interface NewRecord {
  readonly id: string;
  readonly doc: Doc;
  readonly version?: string | null;
}

/**
 * Writes any number of records; a deleted one comes back. All of them travel to SQLite as one text, which takes half the
 * time of a statement for each.
 */
export function putRecords(store: Store, collection: string, sync: SyncStatus, records: readonly NewRecord[]) {
  store.db.run(
    `INSERT INTO local_records (collection, id, doc, sync, server_version, deleted, updated_at)
     SELECT ?1, value ->> 0, value ->> 1, ?2, value ->> 2, 0, coalesce(value ->> 2, ?3) FROM json_each(?4) WHERE true
     ON CONFLICT (collection, id) DO UPDATE SET doc = excluded.doc, sync = excluded.sync,
       server_version = coalesce(excluded.server_version, server_version), deleted = 0, updated_at = excluded.updated_at
     WHERE doc <> excluded.doc OR sync <> excluded.sync OR server_version IS NOT excluded.server_version OR deleted = 1`,
    collection,
    sync,
    store.now,
    asciiJson(records.map(({ id, doc, version = null }) => [id, { ...doc, id }, version])),
  );
  for (const { id, doc } of records) noteChange(store, collection, id, { ...doc, id });
}

/** What is stored here stands on another version of the server's. */
export const noteVersion = ({ db }: Store, collection: string, id: string, version: string) =>
  db.run('UPDATE local_records SET server_version = ? WHERE collection = ? AND id = ?', version, collection, id);

/** What is stored is what the server has. */
export const markSynced = ({ db }: Store, collection: string, id: string, version: string | null = null) =>
  db.run(
    `UPDATE local_records SET sync = 'synced', server_version = coalesce(?, server_version)
     WHERE collection = ? AND id = ?`,
    version,
    collection,
    id,
  );

export function deleteRecord(store: Store, collection: string, id: string) {
  store.db.run('DELETE FROM local_records WHERE collection = ? AND id = ?', collection, id);
  noteChange(store, collection, id, null);
}

/**
 * Out of the lists at once; the row stays until the server has deleted the record too. It holds what the server will
 * delete: edits that never got there have moved no balance.
 */
export function softDeleteRecord(store: Store, collection: string, id: string) {
  store.db.run(
    `UPDATE local_records SET deleted = 1,
       doc = CASE sync WHEN 'synced' THEN doc ELSE coalesce((SELECT value FROM sync_kv WHERE key = ?), doc) END
     WHERE collection = ? AND id = ?`,
    serverDocKey(collection, id),
    collection,
    id,
  );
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
  // A record without an id could never be found again.
  const isFree = (id: string) =>
    id !== '' && !requested.has(id) && !(queued ? queued.has(id) : isWaiting(store, collection, id));
  // Of several changes of one record the last counts.
  const said = new Map(records.map((record) => [record.id, record])).values();
  const { latest = [], kept = [] } = Object.groupBy(said, ({ id }) => (isFree(id) ? 'latest' : 'kept'));
  for (const { id, doc } of kept) if (id !== '') noteNews(store, collection, id, doc);
  if (hasNews(store)) for (const { id } of latest) forgetNews(store, collection, id);
  const present = latest.filter((record): record is ServerRecord & { readonly doc: Doc } => record.doc !== null);
  if (present.length > 0) {
    moveRefusedUpdates(store, collection, present);
    putRecords(store, collection, 'synced', present);
  }
  for (const { id, doc } of latest) {
    if (doc !== null) continue;
    deleteRecord(store, collection, id);
    forgetServerDoc(store, collection, id);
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
