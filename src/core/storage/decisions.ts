// What the person decides about their queued changes: to send a refused one again, to give one up, to edit the record anew.
import { idBeside } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import { joiningOf, unseenVersion } from '#core/model/synced-kinds.ts';
import {
  changeOp,
  findOp,
  hasLostRecord,
  isSetAside,
  isUnheardOf,
  type OutboxRow,
  openOps,
  opsOfRecord,
  queueDelete,
  queueUpdate,
  removeOp,
} from './outbox.ts';
import {
  deleteRecord,
  fetchAgain,
  findRecord,
  putRecords,
  type StoredRecord,
  softDeleteRecord,
  takeFromServer,
} from './records.ts';
import { dropFollowers } from './requests.ts';
import { bodyOf, changedFields, docWith, keepServerDoc, serverDocOf } from './server-docs.ts';
import { forgetSent, parseDoc, type Store } from './store.ts';
import { serverRecord } from './verdicts.ts';

/** Queues what the person made of a record; `held` is how it was before. */
export function queueEdit(
  store: Store,
  entity: string,
  entityId: string,
  payload: Doc,
  held: StoredRecord | undefined,
) {
  const decided = changedFields(store, entity, entityId, payload);
  const ops = opsOfRecord(store, entity, entityId);
  const aside = ops.filter((op) => isSetAside(op, ops, held));
  for (const op of aside) leaveUndecided(store, op, decided);
  // Whoever edits a record wants it: a deletion that was refused has no point any more.
  const refused = ops.filter(({ kind, status }) => kind === 'delete' && status === 'failed');
  const { fields } = joiningOf(entity);
  const isMeant = Object.keys(decided).some((name) => fields[name]?.joins !== 'advancing');
  if (isMeant) for (const op of refused) removeOp(store, op.opId);
  const last = ops.findLast((op) => !refused.includes(op) && !aside.includes(op));
  queueUpdate(store, entity, entityId, payload, held, last);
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

/**
 * With the other refused half of what was recorded together, such as a payment and its transaction: about both the person
 * decides the same.
 */
export function withHalves(store: Store, opIds: readonly string[]): readonly string[] {
  const refused = openOps(store).filter(({ status }) => status === 'failed');
  const chosen = refused.filter(({ opId }) => opIds.includes(opId));
  const isOwn = (transaction: OutboxRow, { entityId }: OutboxRow) =>
    transaction.entity === 'transaction' && transaction.entityId === idBeside(entityId, 1);
  const halves = refused.filter((op) => chosen.some((other) => isOwn(op, other) || isOwn(other, op)));
  return [...new Set([...opIds, ...halves.map(({ opId }) => opId)])];
}

/** Sends refused operations again. */
export function retryOps(store: Store, opIds: readonly string[]) {
  for (const opId of opIds) {
    const op = findOp(store, opId);
    if (op?.status !== 'failed') continue;
    const record = findRecord(store, op.entity, op.entityId);
    if (op.kind === 'delete') deleteAgain(store, op, record);
    else if (record && isSetAside(op, opsOfRecord(store, op.entity, op.entityId), record)) reapply(store, op, record);
    else {
      // A record that was gone may be there again, with words that the person has not seen.
      const baseVersion = hasLostRecord(op) ? unseenVersion : op.baseVersion;
      changeOp(store, op, { status: 'pending', lastError: null, baseVersion });
    }
  }
}

/** The record was back, as the server has it, and the person wants it deleted all the same. */
function deleteAgain(store: Store, { opId, entity, entityId, payload }: OutboxRow, held: StoredRecord | undefined) {
  removeOp(store, opId);
  const { replacementId } = parseDoc(payload) ?? {};
  queueDelete(store, entity, entityId, held?.serverVersion ?? null, replacementId as string | undefined);
  softDeleteRecord(store, entity, entityId);
}

/** The server's version took the place of the change in the record: the change is made there once more. */
function reapply(store: Store, op: OutboxRow, held: StoredRecord) {
  const { entity, entityId } = op;
  const doc = docWith(parseDoc(held.doc) ?? {}, changesOf(store, op));
  removeOp(store, op.opId);
  queueEdit(store, entity, entityId, bodyOf(entity, entityId, doc), held);
  putRecords(store, entity, 'pending', [{ id: entityId, doc }]);
}

/** The person gives a change up: the record is again what the server last said, and the next run asks for news of it. */
export function discardOp(store: Store, op: OutboxRow) {
  const record = findRecord(store, op.entity, op.entityId);
  const isServers = record?.sync === 'synced' && record.deleted === 0;
  takeBackOwnTransaction(store, op);
  const isSecret = isUnheardOf(store, op);
  removeOp(store, op.opId);
  forgetSent(store, op.opId);
  if (!record) keepServerDoc(store, op.entity, op.entityId, null);
  const isRefused = !isServers && isNowhereElse(store, op);
  if (isSecret || isRefused) dropFollowers(store, op.entity, op.entityId);
  if (isRefused) deleteRecord(store, op.entity, op.entityId);
  if (isServers || isSecret) return;
  fetchAgain(store, op.entity);
  const known = record?.sync === 'synced' ? parseDoc(record.doc) : serverDocOf(store, op.entity, op.entityId);
  if (known) takeFromServer(store, op.entity, [{ ...serverRecord(known), id: op.entityId }]);
}

/** What was recorded together with a change that is given up, such as the money of a cheque that was not cashed after all. */
function takeBackOwnTransaction(store: Store, { entity, entityId, kind, payload }: OutboxRow) {
  const id = idBeside(entityId, 1);
  if (kind === 'delete' || parseDoc(payload)?.transactionId !== id) return;
  const held = findRecord(store, entity, entityId);
  const there = serverDocOf(store, entity, entityId) ?? (held?.sync === 'synced' ? parseDoc(held.doc) : undefined);
  const transaction = findRecord(store, 'transaction', id);
  if (there?.transactionId === id || !transaction || transaction.deleted === 1) return;
  if (queueDelete(store, 'transaction', id, transaction.serverVersion)) softDeleteRecord(store, 'transaction', id);
  else deleteRecord(store, 'transaction', id);
}

/** The server refused to take the new record in. Left on the phone it would count in every sum, and nobody could edit it. */
const isNowhereElse = (store: Store, { kind, status, entity, entityId }: OutboxRow) =>
  kind === 'create' &&
  status === 'failed' &&
  !serverDocOf(store, entity, entityId) &&
  opsOfRecord(store, entity, entityId).length === 0;
