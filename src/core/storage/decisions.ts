// What the person decides about their queued changes: to send a refused one again, to give one up, to edit the record anew.
import type { Doc } from '#core/model/record.ts';
import {
  changeOp,
  findOp,
  isDisputed,
  isUnheardOf,
  type OutboxRow,
  opsOfRecord,
  queueUpdate,
  removeOp,
  serverRecord,
} from './outbox.ts';
import { fetchAgain, findRecord, putRecords, type StoredRecord, takeFromServer } from './records.ts';
import { bodyOf, changedFields, serverDocOf } from './server-docs.ts';
import { forgetSent, parseDoc, type Store } from './store.ts';

/** Queues what the person made of a record. */
export function queueEdit(store: Store, entity: string, entityId: string, payload: Doc, serverVersion: string | null) {
  const decided = changedFields(store, entity, entityId, payload);
  for (const op of opsOfRecord(store, entity, entityId).filter(isDisputed)) leaveUndecided(store, op, decided);
  queueUpdate(store, entity, entityId, payload, serverVersion);
}

/** A newer edit decides about the fields that it changes. What it leaves alone goes on waiting for a decision. */
function leaveUndecided(store: Store, op: OutboxRow, decided: Doc) {
  const left = Object.entries(changesOf(store, op)).filter(([name]) => !(name in decided));
  if (left.length === 0) return removeOp(store, op.opId);
  const there = bodyOf(op.entity, op.entityId, serverDocOf(store, op.entity, op.entityId) ?? {});
  changeOp(store, op, { payload: JSON.stringify({ ...there, ...Object.fromEntries(left) }) });
}

const changesOf = (store: Store, { entity, entityId, payload }: OutboxRow) =>
  changedFields(store, entity, entityId, parseDoc(payload) ?? {});

/** Sends refused operations again. */
export function retryOps(store: Store, opIds: readonly string[]) {
  for (const opId of opIds) {
    const op = findOp(store, opId);
    if (op?.status !== 'failed') continue;
    const record = findRecord(store, op.entity, op.entityId);
    if (op.kind === 'update' && record && (isDisputed(op) || record.sync === 'synced')) reapply(store, op, record);
    else changeOp(store, op, { status: 'pending', lastError: null });
  }
}

/** The server's version took the place of the change in the record: the change is made there once more. */
function reapply(store: Store, op: OutboxRow, { doc: held, serverVersion }: StoredRecord) {
  const { entity, entityId } = op;
  const doc = { ...parseDoc(held), ...changesOf(store, op) };
  removeOp(store, op.opId);
  // Of a dispute the person knows; whoever changed the record after another refusal may still object.
  const baseVersion = isDisputed(op) ? serverVersion : op.baseVersion;
  queueEdit(store, entity, entityId, bodyOf(entity, entityId, doc), baseVersion);
  putRecords(store, entity, 'pending', [{ id: entityId, doc }]);
}

/** The person gives a change up: the record is again what the server last said, and the next run asks for news of it. */
export function discardOp(store: Store, op: OutboxRow) {
  const record = findRecord(store, op.entity, op.entityId);
  const isServers = record?.sync === 'synced' && record.deleted === 0;
  const isSecret = isUnheardOf(store, op);
  removeOp(store, op.opId);
  forgetSent(store, op.opId);
  if (isServers || isSecret) return;
  fetchAgain(store, op.entity);
  const known = record?.sync === 'synced' ? parseDoc(record.doc) : serverDocOf(store, op.entity, op.entityId);
  if (known) takeFromServer(store, op.entity, [{ ...serverRecord(known), id: op.entityId }]);
}
