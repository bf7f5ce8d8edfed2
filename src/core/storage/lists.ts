// How the store hands its lists to the page: decoded, as long texts. Reading a text of finished records costs the page a
// third of what decoding them there would, and one long text is read from SQLite ten times as fast as many short ones.
import type { Doc } from '#core/model/record.ts';
import { isSyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { findOp, OutboxKind, openOps } from './outbox.ts';
import { fetchAgain, findRecord, type StoredRecord } from './records.ts';
import { readRequests } from './requests.ts';
import { dateOfDoc, type SqlValue } from './sql-database.ts';
import { parseDoc, queueList, type Store } from './store.ts';

/** The entries that changed in one list: by position, each id and its entry, null for one that left. */
export interface ListChange {
  readonly list: string;
  readonly ids: readonly string[];
  /** JSON text of an array. */
  readonly entries: string;
}

export interface ListPart {
  /** JSON text of an array. */
  readonly entries: string;
  /** What the next part follows; undefined after the last. */
  readonly next: ListPlace | undefined;
}

/** The place of a record in its list: newest first, those of one moment and the undated in the order of their arrival. */
export interface ListPlace {
  readonly date: string;
  readonly row: number;
}

/** Before every date. */
const start: ListPlace = { date: '~', row: 0 };

/** What a screen shows first comes at once; the others are short enough for the page to take in between two frames. */
const firstSize = 200;
const partSize = 2000;

/** Undefined for a document that was damaged: it is named, and the next run fetches what the server has of it. */
function readStored(store: Store, list: string, { id, doc }: StoredRecord): Doc | undefined {
  const read = parseDoc(doc);
  if (!read) {
    console.warn(`skipped damaged ${list} row ${id}`);
    fetchAgain(store, list);
  }
  return read;
}

/** A record as the page knows it; null for a document that does not decode, which is named and left out. */
function decode(list: string, doc: Doc): unknown {
  if (!isSyncedKind(list)) return doc;
  try {
    return syncedKinds[list].record.read(doc);
  } catch (error) {
    // The record's content stays out of the log.
    const reason = error instanceof TypeError ? error.message : '';
    console.warn(`skipped unparsable ${list} row ${doc.id}`, reason);
    return null;
  }
}

/** An entry of the list of queued changes, whichever way it travels. */
function queueEntry(store: Store, opId: string): unknown {
  const op = findOp(store, opId);
  if (op) {
    const kind = OutboxKind.includes(op.kind) ? op.kind : 'create';
    const record = findEntry(store, op.entity, op.entityId) ?? null;
    return { ...op, kind, payload: parseDoc(op.payload) ?? {}, record };
  }
  const request = readRequests(store).find((other) => other.opId === opId);
  if (!request) return null;
  const { collection, entityId, kind, body, attempts } = request;
  const state = { status: 'pending', attempts, lastError: null, record: null };
  return { opId, entity: collection, entityId, kind, payload: body ?? {}, ...state };
}

export function findEntry(store: Store, list: string, id: string): unknown {
  const record = findRecord(store, list, id);
  const doc = record && readStored(store, list, record);
  return (doc && decode(list, doc)) ?? undefined;
}

/** The next part of a list. From the first one on the page hears of every change to the list. */
export function readList(store: Store, list: string, after?: ListPlace): ListPart {
  store.watched.add(list);
  if (list === queueList) {
    const ids = [...openOps(store), ...readRequests(store)].map(({ opId }) => opId);
    return { entries: JSON.stringify(ids.map((id) => queueEntry(store, id))), next: undefined };
  }
  const { date, row } = after ?? start;
  const size = after ? partSize : firstSize;
  const rest = `collection = ? AND deleted = 0 AND ${dateOfDoc} <= ? AND (${dateOfDoc} < ? OR rowid > ?)
    ORDER BY ${dateOfDoc} DESC, rowid LIMIT ?`;
  const [next] = store.db.all<ListPlace>(
    `SELECT ${dateOfDoc} AS date, rowid AS row FROM local_records WHERE ${rest} OFFSET ?`,
    ...[list, date, date, row, 1, size - 1],
  );
  return { entries: readRecords(store, list, rest, date, date, row, size), next };
}

/** @param which the rest of the query; its first value is the list */
function readRecords(store: Store, list: string, which: string, ...values: readonly SqlValue[]): string {
  const { db } = store;
  const select = `SELECT id, doc FROM local_records WHERE ${which}`;
  const [found] = db.all<{ docs: string | null }>(`SELECT group_concat(doc) AS docs FROM (${select})`, list, ...values);
  let docs: readonly Doc[];
  try {
    docs = JSON.parse(`[${found!.docs ?? ''}]`);
  } catch {
    // A damaged document spoils the text of all: they are read one by one.
    docs = db
      .all<StoredRecord>(select, list, ...values)
      .map((record) => readStored(store, list, record))
      .filter((doc) => doc !== undefined);
  }
  return JSON.stringify(docs.map((doc) => decode(list, doc)).filter((entry) => entry !== null));
}

export const changesOf = (store: Store): ListChange[] =>
  [...store.changes].map(([list, changed]) => {
    const entryOf = (id: string, doc: Doc | null) => {
      if (list === queueList) return queueEntry(store, id);
      return doc && decode(list, doc);
    };
    const entries = [...changed].map(([id, doc]) => entryOf(id, doc));
    return { list, ids: [...changed.keys()], entries: JSON.stringify(entries) };
  });
