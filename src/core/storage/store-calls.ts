// Everything the page may ask of the store. Each call runs as one transaction, so a record and its queued change are
// written together or not at all.
import { afterCorrection } from '#core/model/corrected-money.ts';
import type { Doc } from '#core/model/record.ts';
import { absentVersion, isSyncedKind, type SyncedKind, syncedKinds, unseenVersion } from '#core/model/synced-kinds.ts';
import { discardOp, queueEdit, retryOps, withHalves } from './decisions.ts';
import { heldDeletions, holdDeletion, letGoOfDeletion, type Seen } from './held-deletions.ts';
import { findEntry, readList } from './lists.ts';
import { changesAfter, type Earlier, recordMadeBy, recordsBefore } from './money-follows.ts';
import {
  appendOps,
  findOp,
  OutboxKind,
  type OutboxRow,
  openOps,
  opsOfRecord,
  queueDelete,
  requeueInflight,
  takeBatch,
} from './outbox.ts';
import {
  deleteRecord,
  findRecord,
  listRecords,
  putRecords,
  type ServerRecord,
  softDeleteRecord,
  takeFromServer,
} from './records.ts';
import { letGoOfPhotos, refusedPhotos } from './refused-photos.ts';
import { readRequests, waitingRequestIds } from './request-queue.ts';
import {
  changeByRequest,
  discardRequest,
  dropFollowers,
  insistOnRequests,
  type NewRequest,
  queueRequest,
  settleRequest,
  takeRequest,
} from './requests.ts';
import { keepServerDoc } from './server-docs.ts';
import { newsOf } from './server-news.ts';
import {
  forgetSent,
  keys,
  parseDoc,
  readIds,
  readValue,
  removeValue,
  type Store,
  writeIds,
  writeValue,
} from './store.ts';
import { discardRecord, queueAgain, scan } from './sync-check.ts';
import { undecidedRequests } from './undecided.ts';
import { type OpAnswer, serverRecord, settle } from './verdicts.ts';
import { readFile } from './waiting-files.ts';

/** How far the device has read the changes of a kind; null: from the beginning. */
export type Cursor = number | null;

export interface PulledPage {
  readonly kind: string;
  /** Where the page was asked from. */
  readonly since: Cursor;
  readonly next: Cursor;
  readonly records: readonly ServerRecord[];
}

function writableRecord(kind: string) {
  if (!isSyncedKind(kind) || 'readOnly' in syncedKinds[kind]) {
    throw new Error(`Collection "${kind}" is not offline-writable.`);
  }
  return syncedKinds[kind].record;
}

interface Identified {
  readonly id: string;
  readonly [field: string]: unknown;
}

const putEdited = (store: Store, kind: SyncedKind, records: readonly Identified[]) =>
  putRecords(
    store,
    kind,
    'pending',
    records.map((record) => ({ id: record.id, doc: syncedKinds[kind].record.toJson(record as never) })),
  );

function putNew(store: Store, kind: SyncedKind, records: readonly Identified[], baseVersion: string | null) {
  const type = writableRecord(kind);
  putEdited(store, kind, records);
  appendOps(
    store,
    records.map((record) => {
      const payload = type.body(record as never);
      return { entity: kind, entityId: record.id, kind: 'create', payload, baseVersion };
    }),
  );
}

/** One of several changes that belong together: the call and what it is given. */
export type JointChange =
  | readonly [
      call: 'create' | 'createUnlessKnown' | 'createUnlessPresent' | 'save',
      kind: SyncedKind,
      records: readonly Identified[],
    ]
  | readonly [
      call: 'remove',
      kind: SyncedKind,
      ids: readonly string[],
      replacementId?: string | null,
      seen?: Readonly<Record<string, Seen>>,
    ]
  | readonly [call: 'change', collection: string, id: string, doc: Doc | null, request: NewRequest];

/** What a person does to records of one kind. */
const changing = {
  create(store: Store, kind: SyncedKind, records: readonly Identified[]) {
    putNew(store, kind, records, null);
  },

  /** Records that the app makes by itself: one that is known, here or on the server, living or deleted, stays as it is. */
  createUnlessKnown(store: Store, kind: SyncedKind, records: readonly Identified[]) {
    const unknown = records.filter(({ id }) => !findRecord(store, kind, id));
    putNew(store, kind, unknown, unseenVersion);
  },

  /** What somebody else may have recorded, too, and corrected since: one that is there stays as it is. */
  createUnlessPresent(store: Store, kind: SyncedKind, records: readonly Identified[]) {
    const absent = records.filter(({ id }) => findRecord(store, kind, id)?.deleted !== 0);
    putNew(store, kind, absent, absentVersion);
  },

  save(store: Store, kind: SyncedKind, records: readonly Identified[]) {
    const type = writableRecord(kind);
    for (const record of records) {
      const held = findRecord(store, kind, record.id);
      if (held?.sync === 'synced') keepServerDoc(store, kind, record.id, held.doc);
      queueEdit(store, kind, record.id, type.body(record as never), held);
    }
    putEdited(store, kind, records);
  },

  /**
   * @param replacementId what takes the place of a deleted record, for whatever elsewhere still names it
   * @param seen by id, when the person decided earlier than now
   */
  remove(
    store: Store,
    kind: SyncedKind,
    ids: readonly string[],
    replacementId?: string | null,
    seen?: Readonly<Record<string, Seen>>,
  ) {
    writableRecord(kind);
    const requested = waitingRequestIds(store, kind);
    for (const id of ids) {
      const { version, doc } = seen?.[id] ?? { version: findRecord(store, kind, id)?.serverVersion ?? null };
      if (queueDelete(store, kind, id, version, replacementId, requested.has(id))) softDeleteRecord(store, kind, id);
      else {
        const others = newsOf(store, kind, id);
        deleteRecord(store, kind, id);
        dropFollowers(store, kind, id);
        if (others) takeFromServer(store, kind, [serverRecord(others)]);
      }
      if (doc) keepServerDoc(store, kind, id, doc);
    }
  },

  change: changeByRequest,
};

/** All of the changes happen, or none; the money that belongs to a record follows it. */
function together(store: Store, changes: readonly JointChange[]): void {
  const before = recordsBefore(store, changes);
  for (const [call, ...args] of changes) {
    const run = changing[call] as (store: Store, ...args: readonly unknown[]) => void;
    run(store, ...args);
  }
  for (const record of before) together(store, changesAfter(store, record));
}

export const storeCalls = {
  // The person's changes

  create: (store: Store, kind: SyncedKind, records: readonly Identified[]) =>
    together(store, [['create', kind, records]]),
  save: (store: Store, kind: SyncedKind, records: readonly Identified[]) => together(store, [['save', kind, records]]),
  remove: (store: Store, kind: SyncedKind, ids: readonly string[], replacementId?: string | null) =>
    together(store, [['remove', kind, ids, replacementId]]),
  together,

  // Deletions that wait for their undo

  holdDeletion,
  heldDeletions,
  letGoOfDeletion,

  /** @param changes in case it could not be held */
  carryOutDeletion(store: Store, id: string, changes: readonly JointChange[]) {
    const held = heldDeletions(store).find((deletion) => deletion.id === id);
    letGoOfDeletion(store, id);
    together(store, held?.changes ?? changes);
  },

  /** Takes records off this device alone; the server keeps them. */
  forget(store: Store, kind: SyncedKind, ids: readonly string[]) {
    for (const id of ids) deleteRecord(store, kind, id);
  },

  readList,
  find: findEntry,

  /** Takes in records that came with the answer to a request. */
  take(store: Store, collection: string, docs: readonly Doc[]) {
    takeFromServer(store, collection, docs.map(serverRecord));
  },

  // Requests of their own

  change: changing.change,
  request: (store: Store, request: NewRequest) => queueRequest(store, request),

  /**
   * Takes in the whole list of a resource that the sync protocol does not carry.
   * @param within of those records that hold these values
   */
  mirror(store: Store, collection: string, docs: readonly Doc[], within: Doc = {}) {
    const present = new Set(docs.map(({ id }) => String(id)));
    const isListed = (doc: Doc | undefined) => Object.entries(within).every(([name, value]) => doc?.[name] === value);
    const gone = listRecords(store, collection).filter(
      ({ id, sync, doc }) => sync === 'synced' && !present.has(id) && isListed(parseDoc(doc)),
    );
    takeFromServer(store, collection, [
      ...docs.map(serverRecord),
      ...gone.map(({ id }) => ({ id, doc: null, version: '' })),
    ]);
  },

  // A run of the synchronisation

  /** What was sent without an answer goes back into the queue. */
  requeue: requeueInflight,

  nextBatch(store: Store): (OutboxRow & { readonly body: Doc })[] {
    for (;;) {
      const ops = takeBatch(store);
      const readable = ops.flatMap((op) => {
        const body = OutboxKind.includes(op.kind) ? parseDoc(op.payload) : undefined;
        if (!body) renew(store, op);
        return body ? [{ ...op, body }] : [];
      });
      if (readable.length > 0 || ops.length === 0) return readable;
    }
  },

  /** Gives the kinds of records that the server changed. */
  settle(store: Store, answers: readonly OpAnswer[]): string[] {
    const refused = answers.flatMap(({ opId, status }) => (status === 'conflict' ? (findOp(store, opId) ?? []) : []));
    const before = refused.flatMap((op) => recordMadeBy(store, op));
    const touched = settle(store, answers);
    // What others corrected and this person changed are one by now: the other half follows.
    const joined = before.filter(({ kind, id }) =>
      opsOfRecord(store, kind, id).every(({ status }) => status === 'pending'),
    );
    for (const record of joined) together(store, changesAfter(store, record, afterCorrection));
    return touched;
  },

  nextRequest: takeRequest,
  settleRequest,
  /** The bytes of a photo that waits to be sent. */
  file: readFile,
  letGoOfPhotos,

  cursors(store: Store): Record<string, Cursor> {
    return Object.fromEntries(Object.keys(syncedKinds).map((kind) => [kind, readCursor(store, kind)]));
  },

  /** Gives the cursors as they stand now: one that was taken back meanwhile stays taken back. */
  applyPages(store: Store, pages: readonly PulledPage[]): Cursor[] {
    return pages.map(({ kind, since, next, records }) => {
      takeFromServer(store, kind, records);
      const held = readCursor(store, kind);
      if (held !== since) return held;
      if (next !== since) writeValue(store, keys.cursor + kind, JSON.stringify({ seq: next }));
      return next;
    });
  },

  pendingAcks: (store: Store) => [...readIds(store, keys.pendingAcks)],

  acknowledged(store: Store, opIds: readonly string[]) {
    const acks = readIds(store, keys.pendingAcks);
    for (const opId of opIds) acks.delete(opId);
    writeIds(store, keys.pendingAcks, acks);
  },

  finishPull(store: Store, isComplete: boolean) {
    writeValue(store, keys.lastSynced, store.now);
    if (isComplete) writeValue(store, keys.bootstrapped, 'true');
    return readMarks(store);
  },

  marks: readMarks,

  // The queue in the person's hands

  retry(store: Store, opIds: readonly string[]) {
    retryOps(store, withHalves(store, opIds));
    insistOnRequests(store, opIds);
  },

  discard(store: Store, opIds: readonly string[]) {
    const before: Earlier[] = [];
    for (const opId of withHalves(store, opIds)) {
      const op = findOp(store, opId);
      if (op) {
        before.push(...recordMadeBy(store, op));
        discardOp(store, op);
      } else discardRequest(store, opId);
    }
    // The server may have taken the other half of a correction.
    for (const record of before) together(store, changesAfter(store, record, afterCorrection));
  },

  /** Lets the next run read everything from the beginning. */
  forgetCursors(store: Store) {
    for (const kind of Object.keys(syncedKinds)) removeValue(store, keys.cursor + kind);
  },

  scan,

  /** The number of changes that the server does not have, whoever made them. */
  countUnsent: (store: Store): number =>
    openOps(store).length +
    readRequests(store).length +
    undecidedRequests(store).length +
    heldDeletions(store).length +
    listRecords(store, refusedPhotos).length,

  /** Gives the number of records that were queued. */
  queueAgain: (store: Store, items: readonly RecordKey[]): number =>
    items.filter(({ collection, id }) => queueAgain(store, collection, id)).length,

  discardRecord,

  wipe,
};

/**
 * An operation that was damaged is made anew from its record. Without one it counts as refused, so that it is listed and
 * stands in nobody's way.
 */
function renew(store: Store, { opId, entity, entityId }: OutboxRow) {
  const isPresent = findRecord(store, entity, entityId)?.deleted === 0;
  if (isPresent && queueAgain(store, entity, entityId)) forgetSent(store, opId);
  else settle(store, [refusalOf(opId, null)]);
}

/** What another person left is wiped, what the same one left is kept. */
export function claim(store: Store, userId: string) {
  const owner = readValue(store, keys.owner);
  if (owner !== undefined && owner !== userId) wipe(store);
  if (owner !== userId) writeValue(store, keys.owner, userId);
}

function wipe({ db }: Store) {
  for (const table of ['local_records', 'outbox', 'sync_kv', 'waiting_file']) db.run(`DELETE FROM ${table}`);
}

/** What stands for the server's answer when an operation cannot be sent at all. */
export const refusalOf = (opId: string, error: string | null): OpAnswer => ({
  opId,
  status: 'rejected',
  version: null,
  serverEntity: null,
  sideEffects: {},
  current: null,
  isNeeded: false,
  error,
});

function readCursor(store: Store, kind: string): Cursor {
  try {
    const { seq } = JSON.parse(readValue(store, keys.cursor + kind) ?? '{}');
    const number = seq === null || seq === '' ? Number.NaN : Number(seq);
    return Number.isInteger(number) ? number : null;
  } catch {
    return null;
  }
}

function readMarks(store: Store) {
  const lastSynced = Date.parse(readValue(store, keys.lastSynced) ?? '');
  return {
    lastSynced: Number.isNaN(lastSynced) ? undefined : lastSynced,
    bootstrapped: readValue(store, keys.bootstrapped) === 'true',
  };
}

export interface RecordKey {
  readonly collection: string;
  readonly id: string;
}

type Calls = typeof storeCalls;
export type CallName = keyof Calls;
type Asked<F> = F extends (store: Store, ...args: infer A) => infer R ? (...args: A) => Promise<R> : never;
/** The same calls as the page makes them. */
export type StoreCalls = { readonly [K in CallName]: Asked<Calls[K]> };
