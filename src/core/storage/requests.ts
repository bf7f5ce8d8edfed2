// The second queue: changes that travel as a plain request each, replayed in order. For resources that the sync protocol
// does not carry, such as reminders, and for what the server computes itself, such as installment payments.
import { changesBetween } from '#core/model/edits.ts';
import { newId } from '#core/model/ids.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { isUnseen, joiningOf } from '#core/model/synced-kinds.ts';
import { hasLostRecord, type OutboxRow, opsOfRecord } from './outbox.ts';
import { deleteRecord, fetchAgain, findRecord, markSynced, putRecords, takeFromServer } from './records.ts';
import { keepRefusedPhoto } from './refused-photos.ts';
import { type Followed, type RequestKind, type RestReplayOp, readRequests, writeRequests } from './request-queue.ts';
import { forgetSent, keys, parseDoc, readIds, type Store, writeIds } from './store.ts';
import { withoutChange } from './take-back.ts';
import { decideByEdit, leaveToPerson, takeUndecided, undecidedRequests } from './undecided.ts';
import { keepFile, readFile } from './waiting-files.ts';

export interface NewRequest {
  readonly collection: string;
  readonly entityId: string;
  readonly kind: RequestKind;
  readonly path: string;
  readonly body?: Doc | null;
  /** For a change that may have been sent already, without the queue. */
  readonly opId?: string;
  /** Only the latest counts: it takes the place of those that were not sent yet. */
  readonly replacesUnsent?: boolean;
  readonly file?: { readonly name: string; readonly bytes: Uint8Array };
  readonly follows?: Followed;
}

/** What a change made of a record on the device. */
export interface Alteration {
  readonly collection: string;
  readonly id: string;
  readonly before: Doc;
  /** Null: it was deleted. */
  readonly after: Doc | null;
}

const maxAttempts = 5;

const altersSame = (a: RestReplayOp, b: RestReplayOp) =>
  a.rollbackId !== null && a.rollbackId === b.rollbackId && a.rollbackCollection === b.rollbackCollection;

/** Queues a request; `altered` is what the change made of a record here, to be taken back if the server refuses. */
export function queueRequest(
  store: Store,
  { collection, entityId, kind, path, body = null, opId = newId(), replacesUnsent = false, file, follows }: NewRequest,
  altered?: Alteration,
) {
  decideByEdit(store, collection, entityId, body);
  const ops = readRequests(store);
  const sent = readIds(store, keys.sent);
  const own = ops.filter((op) => op.collection === collection && op.entityId === entityId);
  const unsent = own.filter((op) => !sent.has(op.opId) && op.attempts === 0);
  const isNew = own[0]?.kind === 'create';
  if (kind === 'delete' && isNew && unsent.length === own.length) {
    // The server never heard of it. While it waited, what others changed in the record was passed over.
    writeRequests(store, ops, own.reduce(withoutRequest, ops));
    for (const { rollbackCollection } of own) if (rollbackCollection) fetchAgain(store, rollbackCollection);
    dropFollowers(store, collection, entityId);
    return;
  }
  const waitingCreate = kind === 'update' ? unsent.find((op) => op.kind === 'create' && !op.rollbackId) : undefined;
  if (waitingCreate) {
    const { before: _, ...changed } = body ?? {};
    const newest = { ...waitingCreate, body: { ...waitingCreate.body, ...changed } };
    writeRequests(
      store,
      ops,
      ops.map((op) => (op === waitingCreate ? newest : op)),
    );
    return;
  }
  // What takes the place of an earlier change began where that one did.
  const replaced = replacesUnsent ? unsent : [];
  const [first] = replaced;
  const op: RestReplayOp = {
    opId,
    collection,
    entityId,
    kind,
    path,
    attempts: 0,
    body: first ? { ...body, before: first.body?.before } : body,
    rollbackCollection: altered?.collection ?? null,
    rollbackId: altered?.id ?? null,
    rollbackSnapshot: altered?.before ?? null,
    alteredTo: altered?.after ?? null,
    ...(file && { file: file.name }),
    ...(follows && { follows }),
  };
  if (file) keepFile(store, entityId, file.bytes);
  writeRequests(store, ops, [...ops.filter((other) => !replaced.includes(other)), op]);
}

/** Writes a record (or, without `doc`, removes it) and queues the request that makes the same change on the server. */
export function changeByRequest(store: Store, collection: string, id: string, doc: Doc | null, request: NewRequest) {
  const held = findRecord(store, collection, id);
  const before = held && parseDoc(held.doc);
  queueRequest(store, request, before && { collection, id, before, after: doc });
  // An edit of the same record may still wait in the outbox.
  if (doc) putRecords(store, collection, held?.sync ?? 'synced', [{ id, doc }]);
  else deleteRecord(store, collection, id);
}

/** The person wants changes that came too late all the same, on top of what others made of the same. */
export function insistOnRequests(store: Store, opIds: readonly string[]) {
  for (const opId of opIds) {
    const late = takeUndecided(store, opId);
    if (!late) continue;
    const { collection, entityId, kind, path, body, alteredTo, rollbackCollection } = late;
    const { before, insists: _, ...edited } = body ?? {};
    const request = { collection, entityId, kind, path, body: { ...body, insists: true } };
    const held = findRecord(store, collection, entityId);
    const doc = held && parseDoc(held.doc);
    // What it makes of another record, such as a payment of its plan, the server says then.
    const isAboutOther = rollbackCollection !== null && rollbackCollection !== collection;
    if (kind === 'action' || isAboutOther) queueRequest(store, request);
    else if (doc) {
      const changed = changesBetween(joiningOf(collection), isDoc(before) ? before : {}, edited);
      changeByRequest(store, collection, entityId, { ...doc, ...changed }, request);
    } else if (alteredTo) {
      const anew = {
        ...request,
        kind: 'create',
        path: path.split('/edit/')[0]!,
        body: { id: entityId, ...edited },
      } as const;
      changeByRequest(store, collection, entityId, alteredTo, anew);
    }
  }
}

/** Without this change the server does not have the record, or has it no longer. */
const decidesAboutRecord = (op: OutboxRow) => {
  if (op.kind === 'delete') return op.status !== 'failed';
  return op.kind === 'create' || isUnseen(op.baseVersion) || hasLostRecord(op);
};

/** While the record is being made, deleted or brought back, or the person decides about it, nothing can be filed under it. */
const isAwaited = (store: Store, { collection, id }: Followed, ops: readonly RestReplayOp[]) =>
  opsOfRecord(store, collection, id).some(decidesAboutRecord) ||
  [...ops, ...undecidedRequests(store)].some(
    (op) => op.collection === collection && op.entityId === id && op.kind !== 'update',
  );

/**
 * The next request to send after those in `tried`; a record's next request waits for its first.
 * @param withFile whether it is the turn of those that carry a file
 */
export function takeRequest(store: Store, tried: readonly string[], withFile = false): RestReplayOp | undefined {
  const held = new Set<string>();
  const ops = readRequests(store);
  for (const op of ops) {
    const record = `${op.collection}:${op.entityId}`;
    const isTurn = withFile === (op.file !== undefined) && !(op.follows && isAwaited(store, op.follows, ops));
    if (isTurn && !tried.includes(op.opId) && !held.has(record)) {
      writeIds(store, keys.sent, readIds(store, keys.sent).add(op.opId));
      return op;
    }
    held.add(record);
  }
}

/** What became of a request: accepted, refused, or (for a deletion) pointless because the record is gone already. */
export type RequestOutcome =
  | { readonly accepted: true; readonly entity: Doc | null }
  | {
      readonly accepted: false;
      readonly gone: boolean;
      readonly reason?: string | undefined;
      /** Others changed the same: what they made of it. */
      readonly present?: Doc | undefined;
    };

/** Gives true when the change was given up for good, so that the person must be told. Refused photos tell of themselves. */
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
  if (outcome.present) {
    // It would be refused for ever. What is to follow it waits for the person, too.
    giveUpRequest(store, op, ops, false);
    const held = findRecord(store, op.collection, op.entityId);
    const doc = held && parseDoc(held.doc);
    if (doc) putRecords(store, op.collection, held.sync, [{ id: op.entityId, doc: { ...doc, ...outcome.present } }]);
    leaveToPerson(store, { ...op, isGone: false, reason: outcome.reason });
    return true;
  }
  if (op.kind === 'update' && outcome.gone) {
    // Another change of it that still waits says so itself.
    const isLatest = !rest.some(({ collection, entityId }) => collection === op.collection && entityId === op.entityId);
    writeRequests(store, ops, rest);
    if (isLatest) {
      deleteRecord(store, op.collection, op.entityId);
      leaveToPerson(store, { ...op, isGone: true });
    }
    return isLatest;
  }
  const changedNothing = op.kind === 'action' && !op.rollbackId;
  if (changedNothing || (op.kind === 'delete' && outcome.gone)) {
    writeRequests(store, ops, rest);
    if (op.kind === 'delete') deleteRecord(store, op.collection, op.entityId);
    return false;
  }
  if (op.file !== undefined) {
    // Gone is what the photo was of. A change of it that still waits may bring it back, or be the end of both.
    const { follows } = op;
    if (outcome.gone && follows && opsOfRecord(store, follows.collection, follows.id).length > 0) return false;
    // What the server does not want of a photo it will not want next time.
    const bytes = readFile(store, op.entityId);
    giveUpRequest(store, op, ops);
    if (bytes) keepRefusedPhoto(store, op, bytes, { isGone: outcome.gone, reason: outcome.reason ?? '' });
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
  const id = entity?.id != null ? String(entity.id) : entityId;
  // Some answers only say under which name the record is kept.
  const isRecord = entity !== null && Object.keys(entity).some((name) => name !== 'id');
  // The server may have named the record itself: what still waits must go under that name.
  const renamed = rest.map((other) =>
    id !== entityId && other.collection === collection && other.entityId === entityId
      ? { ...other, entityId: id, path: other.path.replace(entityId, id) }
      : other,
  );
  writeRequests(store, ops, renamed);
  // While the request waited, what others changed in the record was passed over.
  if (op.rollbackCollection) fetchAgain(store, op.rollbackCollection);
  if (op.kind === 'action') return;
  if (op.kind === 'delete') {
    takeFromServer(store, collection, [{ id: entityId, doc: null, version: '' }]);
    dropFollowers(store, collection, entityId);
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

const doesFollow = ({ follows }: RestReplayOp, collection: string, id: string) =>
  follows?.collection === collection && follows.id === id;

/** A record is gone for good, and with it what was to follow. */
export function dropFollowers(store: Store, collection: string, id: string) {
  for (const op of readRequests(store)) if (doesFollow(op, collection, id)) discardRequest(store, op.opId);
}

/** The person gives a change up. */
export function discardRequest(store: Store, opId: string) {
  const undecided = takeUndecided(store, opId);
  if (undecided) return setPhotosAside(store, undecided);
  const ops = readRequests(store);
  const op = ops.find((other) => other.opId === opId);
  if (!op) return;
  forgetSent(store, opId);
  giveUpRequest(store, op, ops);
}

/** The receipt of a payment that somebody else recorded, too, is nowhere else: what becomes of it the person says. */
function setPhotosAside(store: Store, { collection, entityId, kind }: RestReplayOp) {
  if (kind !== 'create') return;
  for (const op of readRequests(store)) {
    if (!doesFollow(op, collection, entityId)) continue;
    const bytes = op.file === undefined ? undefined : readFile(store, op.entityId);
    discardRequest(store, op.opId);
    if (bytes) keepRefusedPhoto(store, op, bytes, { isGone: true, reason: '' });
  }
}

/** Takes the change back on the device, and what was queued on top of a record that never came to be. */
function giveUpRequest(store: Store, op: RestReplayOp, ops: readonly RestReplayOp[], withFollowers = true) {
  const { collection, entityId } = op;
  const isPointless = (other: RestReplayOp) =>
    op.kind === 'create' &&
    ((other.kind !== 'create' && other.collection === collection && other.entityId === entityId) ||
      (withFollowers && doesFollow(other, collection, entityId)));
  const given = [op, ...ops.filter(isPointless)];
  writeRequests(store, ops, given.reduce(withoutRequest, ops));
  for (const change of given.toReversed()) {
    if (change.kind === 'create' && !change.rollbackId) deleteRecord(store, change.collection, change.entityId);
    else takeBack(store, change);
  }
}

/** The queue without a request, and without its change in what later ones would lead back to. */
function withoutRequest(ops: readonly RestReplayOp[], gone: RestReplayOp): readonly RestReplayOp[] {
  const place = ops.findIndex(({ opId }) => opId === gone.opId);
  return ops.toSpliced(place, 1).map((op, index) =>
    index >= place && altersSame(op, gone)
      ? {
          ...op,
          rollbackSnapshot: op.rollbackSnapshot && docWithout(op.rollbackSnapshot, gone),
          alteredTo: op.alteredTo && docWithout(op.alteredTo, gone),
        }
      : op,
  );
}

const docWithout = (doc: Doc, { rollbackCollection, rollbackSnapshot, alteredTo }: RestReplayOp) =>
  rollbackCollection && rollbackSnapshot && alteredTo
    ? withoutChange(joiningOf(rollbackCollection).fields, doc, rollbackSnapshot, alteredTo)
    : doc;

function takeBack(store: Store, op: RestReplayOp) {
  const { rollbackCollection: collection, rollbackId: id, rollbackSnapshot: before } = op;
  if (!collection || !id || !before) return;
  const held = findRecord(store, collection, id);
  // What was deleted since stays deleted.
  const doc = op.alteredTo ? held && docWithout(parseDoc(held.doc) ?? before, op) : before;
  if (doc && !held?.deleted) putRecords(store, collection, held?.sync ?? 'synced', [{ id, doc }]);
  fetchAgain(store, collection);
}
