// How the store hands its lists to the page: as long texts, one of which is read from SQLite ten times as fast as many
// short ones. The documents are decoded there: writing finished records as texts takes longer than that.
import type { Doc } from '#core/model/record.ts';
import { unseenVersion } from '#core/model/synced-kinds.ts';
import { decode } from './decode.ts';
import { conflictError, findOp, OutboxKind, openOps } from './outbox.ts';
import { fetchAgain, findRecord, type StoredRecord } from './records.ts';
import { readRequests } from './request-queue.ts';
import { serverDocOf } from './server-docs.ts';
import { newsOf } from './server-news.ts';
import { dateOfDoc, type SqlValue } from './sql-database.ts';
import { parseDoc, queueList, type Store } from './store.ts';
import { undecidedRequests } from './undecided.ts';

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
  /** How many parts come before it. */
  readonly parts: number;
}

/** Before every date. */
const start: ListPlace = { date: '~', row: 0, parts: 0 };

/** What a screen shows first comes at once, then about two busy months. */
const firstSizes = [200, 600];
/** Short enough for the page to take in between two frames. */
const partSize = 1000;

/** Undefined for a document that was damaged: it is named, and the next run fetches what the server has of it. */
function readStored(store: Store, list: string, { id, doc }: StoredRecord): Doc | undefined {
  const read = parseDoc(doc);
  if (!read) {
    console.warn(`skipped damaged ${list} row ${id}`);
    fetchAgain(store, list);
  }
  return read;
}

/** What the server's balances hold of a record with changes that wait here; null when it has no such record. */
function serverStateOf(store: Store, list: string, id: string, held: StoredRecord | undefined): Doc | null {
  const news = newsOf(store, list, id);
  if (news !== undefined) return news;
  return (held?.sync === 'synced' ? parseDoc(held.doc) : serverDocOf(store, list, id)) ?? null;
}

/** An entry of the list of queued changes, whichever way it travels. */
function queueEntry(store: Store, opId: string): unknown {
  const op = findOp(store, opId);
  if (op) {
    const kind = OutboxKind.includes(op.kind) ? op.kind : 'create';
    const { entity, entityId } = op;
    const held = findRecord(store, entity, entityId);
    const doc = held && readStored(store, entity, held);
    const server = serverStateOf(store, entity, entityId, held);
    return {
      ...op,
      kind,
      payload: parseDoc(op.payload) ?? {},
      record: (doc && decode(entity, doc)) ?? null,
      isDeleted: held?.deleted !== 0,
      server: server && decode(entity, { ...server, id: entityId }),
    };
  }
  const late = undecidedRequests(store).find((other) => other.opId === opId);
  const request = late ?? readRequests(store).find((other) => other.opId === opId);
  if (!request) return null;
  const { collection, entityId, kind, body, attempts } = request;
  // Nothing was changed: somebody had made the same already.
  const isMadeTwice = kind === 'create' && late?.isGone === false;
  const state = late
    ? {
        status: 'failed',
        isMadeTwice,
        lastError: (isMadeTwice && late.reason) || conflictError,
        baseVersion: late.isGone ? null : unseenVersion,
      }
    : { status: 'pending', lastError: null };
  const known = { attempts, record: null, isDeleted: false, server: null };
  return { opId, entity: collection, entityId, kind, payload: body ?? {}, ...known, ...state };
}

export function findEntry(store: Store, list: string, id: string): unknown {
  const record = findRecord(store, list, id);
  const doc = record && readStored(store, list, record);
  return (doc && decode(list, doc)) ?? undefined;
}

/**
 * The next part of a list. From the first one on the page hears of every change to the list.
 * @param after "first" for the part that follows the first, when both are asked for in one go
 */
export function readList(store: Store, list: string, after?: ListPlace | 'first'): ListPart {
  store.watched.add(list);
  if (list === queueList) {
    const ids = [...openOps(store), ...readRequests(store), ...undecidedRequests(store)].map(({ opId }) => opId);
    return { entries: JSON.stringify(ids.map((id) => queueEntry(store, id))), next: undefined };
  }
  const isSecond = after === 'first';
  const { date, row, parts } = isSecond ? { ...start, parts: 1 } : (after ?? start);
  const skip = isSecond ? firstSizes[0]! : 0;
  const size = firstSizes[parts] ?? partSize;
  const rest = `collection = ? AND deleted = 0 AND ${dateOfDoc} <= ? AND (${dateOfDoc} < ? OR rowid > ?)
    ORDER BY ${dateOfDoc} DESC, rowid LIMIT ? OFFSET ?`;
  const [next] = store.db.all<ListPlace>(
    `SELECT ${dateOfDoc} AS date, rowid AS row, ? AS parts FROM local_records WHERE ${rest}`,
    ...[parts + 1, list, date, date, row, 1, skip + size - 1],
  );
  return { entries: readRecords(store, list, rest, date, date, row, size, skip), next };
}

/** @param which the rest of the query; its first value is the list */
function readRecords(store: Store, list: string, which: string, ...values: readonly SqlValue[]): string {
  const { db } = store;
  const select = `SELECT id, doc FROM local_records WHERE ${which}`;
  const [found] = db.all<{ docs: string | null }>(`SELECT group_concat(doc) AS docs FROM (${select})`, list, ...values);
  const text = `[${found!.docs ?? ''}]`;
  try {
    JSON.parse(text);
    return text;
  } catch {
    // A damaged document spoils the text of all: they are read one by one.
    const records = db.all<StoredRecord>(select, list, ...values);
    return JSON.stringify(records.flatMap((record) => readStored(store, list, record) ?? []));
  }
}

export const changesOf = (store: Store): ListChange[] =>
  [...store.changes].map(([list, changed]) => {
    const entries = list === queueList ? [...changed.keys()].map((id) => queueEntry(store, id)) : [...changed.values()];
    return { list, ids: [...changed.keys()], entries: JSON.stringify(entries) };
  });
