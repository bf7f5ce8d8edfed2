// The second queue: changes that travel as a plain request each, replayed in order. For resources that the sync protocol
// does not carry, such as reminders and installment payments.
import { newId } from '#core/model/ids.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { deleteRecord, fetchAgain, findRecord, markSynced, putRecords, takeFromServer } from './records.ts';
import {
  forgetSent,
  keys,
  noteChange,
  parseDoc,
  queueList,
  readIds,
  readList,
  type Store,
  writeIds,
  writeValue,
} from './store.ts';

const kinds = ['create', 'update', 'delete', 'action'] as const;
export type RequestKind = (typeof kinds)[number];

export interface RestReplayOp {
  readonly opId: string;
  readonly collection: string;
  readonly entityId: string;
  readonly kind: RequestKind;
  readonly path: string;
  readonly body: Doc | null;
  /** How often the server refused it. */
  readonly attempts: number;
  /** The record that this change altered on the device, and how it was before. */
  readonly rollbackCollection: string | null;
  readonly rollbackId: string | null;
  readonly rollbackSnapshot: Doc | null;
}

export interface NewRequest {
  readonly collection: string;
  readonly entityId: string;
  readonly kind: RequestKind;
  readonly path: string;
  readonly body?: Doc | null;
}

const maxAttempts = 5;

const isRequest = (value: unknown): value is RestReplayOp =>
  isDoc(value) &&
  [value.opId, value.collection, value.entityId, value.path].every((v) => typeof v === 'string') &&
  kinds.some((kind) => kind === value.kind);

/** An entry that was damaged is left out and named; the others go on. */
export const readRequests = (store: Store): RestReplayOp[] =>
  readList(store, keys.requests).flatMap((op) => {
    if (isRequest(op)) return [{ ...op, attempts: Math.trunc(Number(op.attempts)) || 0 }];
    console.warn(`skipped damaged request ${isDoc(op) ? `${op.collection} ${op.entityId}` : ''}`);
    return [];
  });

function writeRequests(store: Store, before: readonly RestReplayOp[], after: readonly RestReplayOp[]) {
  writeValue(store, keys.requests, JSON.stringify(after));
  for (const { opId } of [...before, ...after]) noteChange(store, queueList, opId, null);
}

/** Records whose state here is newer than the server's because a request about them waits. */
export function waitingRequestIds(store: Store, collection: string): Set<string> {
  const ids = new Set<string>();
  for (const op of readRequests(store)) {
    if (op.collection === collection) ids.add(op.entityId);
    if (op.rollbackCollection === collection && op.rollbackId) ids.add(op.rollbackId);
  }
  return ids;
}

/** Queues a request; `altered` names the record that the change altered here, to be restored if the server refuses. */
export function queueRequest(
  store: Store,
  { collection, entityId, kind, path, body = null }: NewRequest,
  altered?: { readonly collection: string; readonly id: string; readonly before: Doc },
) {
  const ops = readRequests(store);
  const sent = readIds(store, keys.sent);
  const own = ops.filter((op) => op.collection === collection && op.entityId === entityId);
  const unsent = own.filter((op) => !sent.has(op.opId) && op.attempts === 0);
  const rollback = {
    rollbackCollection: altered?.collection ?? null,
    rollbackId: altered?.id ?? null,
    rollbackSnapshot: altered?.before ?? null,
  };
  const isNew = own[0]?.kind === 'create';
  if (kind === 'delete' && isNew && unsent.length === own.length) {
    // The server never heard of it.
    writeRequests(
      store,
      ops,
      ops.filter((op) => !own.includes(op)),
    );
    return;
  }
  const waitingCreate = kind === 'update' ? unsent.find((op) => op.kind === 'create') : undefined;
  if (waitingCreate) {
    const newest = { ...waitingCreate, body };
    writeRequests(
      store,
      ops,
      ops.map((op) => (op === waitingCreate ? newest : op)),
    );
    return;
  }
  const op: RestReplayOp = { opId: newId(), collection, entityId, kind, path, body, attempts: 0, ...rollback };
  writeRequests(store, ops, [...ops, op]);
}

/** The next request to send after those in `tried`; a record's next request waits for its first. */
export function takeRequest(store: Store, tried: readonly string[]): RestReplayOp | undefined {
  const held = new Set<string>();
  for (const op of readRequests(store)) {
    const record = `${op.collection}:${op.entityId}`;
    if (!tried.includes(op.opId) && !held.has(record)) {
      writeIds(store, keys.sent, readIds(store, keys.sent).add(op.opId));
      return op;
    }
    held.add(record);
  }
}

/** What became of a request: accepted, refused, or (for a deletion) pointless because the record is gone already. */
export type RequestOutcome =
  { readonly accepted: true; readonly entity: Doc | null } | { readonly accepted: false; readonly gone: boolean };

/** Gives true when the change was given up for good, so that the person must be told. */
export function settleRequest(store: Store, opId: string, outcome: RequestOutcome): boolean {
  forgetSent(store, opId);
  const ops = readRequests(store);
  const op = ops.find((other) => other.opId === opId);
  if (!op) return false;
  const rest = ops.filter((other) => other !== op);
  if (outcome.accepted) {
    acceptRequest(store, op, outcome.entity, ops, rest);
    return false;
  }
  if (op.kind === 'action' || (op.kind === 'delete' && outcome.gone)) {
    writeRequests(store, ops, rest);
    if (op.kind === 'delete') deleteRecord(store, op.collection, op.entityId);
    return false;
  }
  if (op.attempts + 1 < maxAttempts) {
    writeRequests(
      store,
      ops,
      ops.map((other) => (other === op ? { ...op, attempts: op.attempts + 1 } : other)),
    );
    return false;
  }
  giveUpRequest(store, op, ops);
  return true;
}

function acceptRequest(
  store: Store,
  op: RestReplayOp,
  entity: Doc | null,
  ops: readonly RestReplayOp[],
  rest: readonly RestReplayOp[],
) {
  const { collection, entityId } = op;
  const isRecord = entity !== null && Object.keys(entity).length > 0;
  const id = isRecord && entity.id != null ? String(entity.id) : entityId;
  // The server may have named the record itself: what still waits must go under that name.
  const renamed = rest.map((other) =>
    id !== entityId && other.collection === collection && other.entityId === entityId
      ? { ...other, entityId: id, path: other.path.replace(entityId, id) }
      : other,
  );
  writeRequests(store, ops, renamed);
  if (op.kind === 'action') return;
  if (op.kind === 'delete') {
    takeFromServer(store, collection, [{ id: entityId, doc: null, version: '' }]);
    return;
  }
  const local = findRecord(store, collection, entityId);
  if (id !== entityId) {
    deleteRecord(store, collection, entityId);
    if (local) putRecords(store, collection, 'pending', [{ id, doc: parseDoc(local.doc) ?? {} }]);
  }
  if (isRecord) takeFromServer(store, collection, [{ id, doc: entity, version: String(entity.updatedAt ?? '') }]);
  else markSynced(store, collection, id);
}

/** The person gives a change up. */
export function discardRequest(store: Store, opId: string) {
  const ops = readRequests(store);
  const op = ops.find((other) => other.opId === opId);
  if (!op) return;
  forgetSent(store, opId);
  giveUpRequest(store, op, ops);
}

/** Puts the device back to what the server knows. */
function giveUpRequest(store: Store, op: RestReplayOp, ops: readonly RestReplayOp[]) {
  const { collection, entityId, rollbackCollection, rollbackId, rollbackSnapshot } = op;
  // What was queued on top of a record that never came to be goes with it.
  const isPointless = (other: RestReplayOp) =>
    op.kind === 'create' && other.kind !== 'create' && other.collection === collection && other.entityId === entityId;
  const rest = ops.filter((other) => other.opId !== op.opId && !isPointless(other));
  if (!rollbackCollection || !rollbackId || !rollbackSnapshot) {
    writeRequests(store, ops, rest);
    if (op.kind === 'create') deleteRecord(store, collection, entityId);
    return;
  }
  const later = rest.find(
    (other) => other.rollbackCollection === rollbackCollection && other.rollbackId === rollbackId,
  );
  // A later change still stands on the record: if that one fails too, the way back leads to before both.
  writeRequests(
    store,
    ops,
    rest.map((other) => (other === later ? { ...other, rollbackSnapshot } : other)),
  );
  if (!later) putRecords(store, rollbackCollection, 'synced', [{ id: rollbackId, doc: rollbackSnapshot }]);
  fetchAgain(store, rollbackCollection);
}
