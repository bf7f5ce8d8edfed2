// What the server made of the changes that were sent: each is accepted, brought together with what others changed
// meanwhile, or left for the person to decide.
import { meantChanges, mergedChanges } from '#core/model/edits.ts';
import { newId } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import { isUnseen, joiningOf } from '#core/model/synced-kinds.ts';
import { standOnOwnChange } from './held-deletions.ts';
import { changeOp, conflictError, findOp, neededError, type OutboxRow, opsOfRecord, removeOp } from './outbox.ts';
import {
  fetchAgain,
  findRecord,
  markSynced,
  noteVersion,
  putRecords,
  type ServerRecord,
  softDeleteRecord,
  takeFromServer,
} from './records.ts';
import { dropFollowers } from './requests.ts';
import { bodyOf, changedFields, docWith, keepServerDoc, serverDocOf, standOn } from './server-docs.ts';
import { noteNews } from './server-news.ts';
import { keys, parseDoc, readIds, type Store, writeIds } from './store.ts';

/** The server's verdict on one operation. */
export interface OpAnswer {
  readonly opId: string;
  /** applied, duplicate, conflict, or anything else for a refusal */
  readonly status: string;
  /** The version that the operation made; null when the server does not say. */
  readonly version: string | null;
  readonly serverEntity: Doc | null;
  /** Records that changed along with it, by kind. */
  readonly sideEffects: Readonly<Record<string, readonly Doc[]>>;
  /** After a conflict: the record as the server has it; null when it is gone there. */
  readonly current: Doc | null;
  /** The record was not changed elsewhere, but is still in use there. */
  readonly isNeeded: boolean;
  readonly error: string | null;
}

/** Takes in the answers to a batch; gives the kinds of records that the server changed. */
export function settle(store: Store, answers: readonly OpAnswer[]): string[] {
  const sent = readIds(store, keys.sent);
  const acks = readIds(store, keys.pendingAcks);
  const touched = new Set<string>();
  for (const answer of answers) {
    const op = findOp(store, answer.opId);
    sent.delete(answer.opId);
    const accepted = answer.status === 'applied' || answer.status === 'duplicate';
    if (accepted) acks.add(answer.opId);
    if (op?.status !== 'inflight') continue;
    const next = opsOfRecord(store, op.entity, op.entityId).find((other) => other.seq > op.seq);
    if (accepted) accept(store, op, answer, next);
    else refuse(store, op, answer, next);
    touched.add(op.entity);
    for (const [kind, docs] of Object.entries(accepted ? answer.sideEffects : {})) {
      takeFromServer(store, kind, docs.map(serverRecord));
      touched.add(kind);
    }
  }
  writeIds(store, keys.sent, sent);
  writeIds(store, keys.pendingAcks, acks);
  return [...touched];
}

const textOf = (value: unknown) => (value == null ? '' : String(value));
export const serverRecord = (doc: Doc): ServerRecord => ({ id: textOf(doc.id), doc, version: textOf(doc.updatedAt) });

function accept(
  store: Store,
  op: OutboxRow,
  { serverEntity: there, version }: Pick<OpAnswer, 'serverEntity' | 'version'>,
  next: OutboxRow | undefined,
) {
  const { entity, entityId } = op;
  const made = version ?? textOf(there?.updatedAt);
  const isLatest = there && made === textOf(there.updatedAt);
  if (made) {
    const doc = JSON.stringify(isLatest ? there : docMadeBy(store, op));
    // Of a record that the app made by itself the base version is only a mark: a deletion that waits was decided on none.
    const before = isUnseen(op.baseVersion) ? null : op.baseVersion;
    standOnOwnChange(store, entity, entityId, before, { version: made, doc });
  }
  removeOp(store, op.opId);
  if (opsOfRecord(store, entity, entityId).length === 0) keepServerDoc(store, entity, entityId, null);
  if (next && isOlder(next, op)) {
    if (there) noteNews(store, entity, entityId, there);
  } else if (next) {
    // The next change of the record began where this one ended, without what others did since.
    standOn(store, entity, entityId, isLatest ? there : docMadeBy(store, op));
    if (there && !isLatest) noteNews(store, entity, entityId, there);
    if (made) {
      changeOp(store, next, { baseVersion: made });
      noteVersion(store, entity, entityId, made);
    }
  } else if (there) {
    takeFromServer(store, entity, [{ ...serverRecord(there), id: entityId }]);
    // While a request about the record waits, the record stays as it is here.
    markSynced(store, entity, entityId, textOf(there.updatedAt));
  } else if (op.kind === 'delete' || isUnseen(op.baseVersion)) {
    takeFromServer(store, entity, [{ id: entityId, doc: null, version: '' }]);
    if (op.kind === 'delete') dropFollowers(store, entity, entityId);
  } else {
    // The change arrived, but no record comes back: others may have deleted it, and this device has read past that news.
    markSynced(store, entity, entityId);
    fetchAgain(store, entity);
  }
}

/** The person deleted the record before they could see what others changed in it: that must not be deleted, too. */
const isOlder = ({ kind, baseVersion }: OutboxRow, sent: OutboxRow) =>
  kind === 'delete' && !!baseVersion && !!sent.baseVersion && baseVersion < sent.baseVersion;

function docMadeBy(store: Store, { entity, entityId, kind, payload }: OutboxRow): Doc | null {
  if (kind === 'delete') return null;
  const before = kind === 'update' ? serverDocOf(store, entity, entityId) : undefined;
  return docWith({ id: entityId, ...before }, parseDoc(payload) ?? {});
}

function refuse(store: Store, op: OutboxRow, answer: OpAnswer, next: OutboxRow | undefined) {
  const { current, isNeeded, status, error } = answer;
  if (next) {
    // The newer change takes the place of the refused one.
    removeOp(store, op.opId);
    const kind = op.kind === 'create' && next.kind === 'update' ? 'create' : next.kind;
    if (!isOlder(next, op)) changeOp(store, next, { kind, baseVersion: op.baseVersion });
  } else if (status !== 'conflict') {
    changeOp(store, op, { status: 'failed', lastError: error, attempts: op.attempts + 1 });
  } else if (!current || isNeeded || !reconcile(store, op, current)) {
    // The person decides anew, now knowing this version. Without one the record is gone on the server.
    const baseVersion = current && textOf(current.updatedAt);
    const payload = current ? op.payload : wholePayload(store, op);
    changeOp(store, op, { status: 'failed', lastError: isNeeded ? neededError : conflictError, baseVersion, payload });
    const there = current ? serverRecord(current) : { doc: null, version: '' };
    takeFromServer(store, op.entity, [{ ...there, id: op.entityId }]);
  }
}

/** A record that is gone can only come back whole, with what was refused before and still waits for the person. */
function wholePayload(store: Store, { opId, entity, entityId, payload }: OutboxRow): string {
  const whole = { ...parseDoc(payload) };
  for (const other of opsOfRecord(store, entity, entityId)) {
    if (other.opId === opId) continue;
    const refused = other.kind === 'update' ? parseDoc(other.payload) : undefined;
    if (refused) Object.assign(whole, changedFields(store, entity, entityId, refused));
    removeOp(store, other.opId);
  }
  return JSON.stringify(whole);
}

/** Sends a change again on top of what others changed meanwhile; false when both are about the same. */
function reconcile(store: Store, op: OutboxRow, current: Doc): boolean {
  const { entity, entityId } = op;
  const version = textOf(current.updatedAt);
  const held = findRecord(store, entity, entityId);
  const seen = serverDocOf(store, entity, entityId) ?? (held?.sync === 'synced' ? parseDoc(held.doc) : undefined);
  // The change began on the server's latest version already: sent once more, it would be refused once more.
  if (!seen || version === op.baseVersion) return false;
  const before = bodyOf(entity, entityId, seen);
  const theirs = bodyOf(entity, entityId, current);
  const again = { opId: newId(), baseVersion: version, status: 'pending', lastError: null } as const;
  if (op.kind === 'delete') {
    if (Object.keys(meantChanges(joiningOf(entity), before, theirs)).length > 0) return false;
    standOn(store, entity, entityId, null);
    putRecords(store, entity, 'synced', [{ id: entityId, doc: current, version }]);
    softDeleteRecord(store, entity, entityId);
    changeOp(store, op, again);
    return true;
  }
  const mine = mergedChanges(joiningOf(entity), before, parseDoc(op.payload) ?? {}, theirs);
  if (!mine) return false;
  if (Object.keys(mine).length === 0) {
    // This version is the work of others: a deletion that waits for its undo was not about it.
    accept(store, { ...op, baseVersion: version }, { serverEntity: current, version }, undefined);
    return true;
  }
  standOn(store, entity, entityId, current);
  changeOp(store, op, { ...again, payload: JSON.stringify({ ...theirs, ...mine }) });
  putRecords(store, entity, 'pending', [{ id: entityId, doc: docWith(current, mine), version }]);
  return true;
}
