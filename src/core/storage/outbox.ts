// The outbox: changes of synchronised records on their way to the server, folded so that little travels and nothing is
// lost. An operation that was sent and not answered may have arrived; it is never changed, newer changes queue behind it.
import { newId } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import { fetchAgain, markSynced, type ServerRecord, takeFromServer } from './records.ts';
import { keepServerDoc, moveRefusedUpdates } from './server-docs.ts';
import { keys, noteChange, queueList, readIds, type Store, writeIds } from './store.ts';

export const OutboxKind = ['create', 'update', 'delete'] as const;
export type OutboxKind = (typeof OutboxKind)[number];
export type OutboxStatus = 'pending' | 'inflight' | 'failed';

/** A row of the outbox. */
export interface OutboxRow {
  readonly opId: string;
  readonly entity: string;
  readonly entityId: string;
  readonly kind: OutboxKind;
  /** JSON text. */
  readonly payload: string;
  readonly baseVersion: string | null;
  readonly seq: number;
  readonly status: OutboxStatus;
  /** How often the server refused it. */
  readonly attempts: number;
  readonly lastError: string | null;
  readonly createdAt: string;
}

/** A status that was damaged counts as waiting. */
const columns = `op_id AS opId, entity, entity_id AS entityId, kind, payload, base_version AS baseVersion, seq,
  CASE WHEN status IN ('inflight', 'failed') THEN status ELSE 'pending' END AS status, attempts, last_error AS lastError, created_at AS createdAt`;

/** The last error of an operation that lost against a change made elsewhere. */
export const conflictError = 'conflict';

export const openOps = ({ db }: Store): OutboxRow[] =>
  db.all<OutboxRow>(`SELECT ${columns} FROM outbox WHERE status <> 'done' ORDER BY seq`);

export const findOp = ({ db }: Store, opId: string): OutboxRow | undefined =>
  db.all<OutboxRow>(`SELECT ${columns} FROM outbox WHERE op_id = ?`, opId)[0];

export const opsOfRecord = ({ db }: Store, entity: string, entityId: string): OutboxRow[] =>
  db.all<OutboxRow>(
    `SELECT ${columns} FROM outbox WHERE entity = ? AND entity_id = ? AND status <> 'done' ORDER BY seq`,
    entity,
    entityId,
  );

export function removeOp(store: Store, opId: string) {
  store.db.run('DELETE FROM outbox WHERE op_id = ?', opId);
  noteChange(store, queueList, opId, null);
}

type Patch = Partial<
  Pick<OutboxRow, 'opId' | 'kind' | 'payload' | 'baseVersion' | 'status' | 'attempts' | 'lastError'>
>;

export function changeOp(store: Store, op: OutboxRow, patch: Patch) {
  const { opId, kind, payload, baseVersion, status, attempts, lastError } = { ...op, ...patch };
  store.db.run(
    `UPDATE outbox SET op_id = ?, kind = ?, payload = ?, base_version = ?, status = ?, attempts = ?, last_error = ?
     WHERE op_id = ?`,
    opId,
    kind,
    payload,
    baseVersion,
    status,
    attempts,
    lastError,
    op.opId,
  );
  noteChange(store, queueList, op.opId, null);
  noteChange(store, queueList, opId, null);
}

interface NewOp {
  readonly entity: string;
  readonly entityId: string;
  readonly kind: OutboxKind;
  readonly payload: Doc;
  readonly baseVersion?: string | null;
}

export function appendOps(store: Store, ops: readonly NewOp[]): string[] {
  // The row that came last has the highest number; looking for that one would read them all.
  let seq = store.db.all<{ seq: number }>('SELECT seq FROM outbox ORDER BY rowid DESC LIMIT 1')[0]?.seq ?? 0;
  return ops.map(({ entity, entityId, kind, payload, baseVersion = null }) => {
    const opId = newId();
    store.db.run(
      `INSERT INTO outbox (op_id, entity, entity_id, kind, payload, base_version, seq, status, created_at)
       VALUES (?, ?, ?, ?, ?, ?, ?, 'pending', ?)`,
      opId,
      entity,
      entityId,
      kind,
      JSON.stringify(payload),
      baseVersion,
      ++seq,
      store.now,
    );
    noteChange(store, queueList, opId, null);
    return opId;
  });
}

/** The server refused the change because the record is no longer there. */
export const hasLostRecord = ({ lastError, baseVersion }: OutboxRow) =>
  lastError === conflictError && baseVersion === null;

/** The record was changed elsewhere too, and the person has not decided yet whose change stands. */
export const isDisputed = (op: OutboxRow) =>
  op.kind === 'update' && op.lastError === conflictError && !hasLostRecord(op);

/** Folds into the record's last waiting change when the server cannot have that one yet. */
export function queueUpdate(
  store: Store,
  entity: string,
  entityId: string,
  payload: Doc,
  serverVersion: string | null,
) {
  const last = opsOfRecord(store, entity, entityId)
    .filter((op) => !isDisputed(op))
    .at(-1);
  if (!last || last.kind === 'delete' || readIds(store, keys.sent).has(last.opId)) {
    appendOps(store, [{ entity, entityId, kind: 'update', payload, baseVersion: serverVersion }]);
    return;
  }
  const text = JSON.stringify(payload);
  if (last.status !== 'failed') {
    changeOp(store, last, { payload: text });
    return;
  }
  changeOp(store, last, {
    // What was refused may still have arrived at an earlier try, so the new content gets an id of its own.
    opId: newId(),
    // Whoever edits a record that was deleted elsewhere wants it back.
    kind: hasLostRecord(last) ? 'create' : last.kind,
    payload: text,
    baseVersion: serverVersion ?? last.baseVersion,
    status: 'pending',
    lastError: null,
  });
}

/** A record made here that the server cannot have; one that it may have carries a version to say so. */
export const isUnheardOf = (store: Store, { kind, opId, baseVersion }: OutboxRow) =>
  kind === 'create' && baseVersion === null && !readIds(store, keys.sent).has(opId);

/** Gives false when the server never heard of the record, so that nothing needs to be sent. */
export function queueDelete(store: Store, entity: string, entityId: string, replacementId?: string | null): boolean {
  const ops = opsOfRecord(store, entity, entityId);
  const sent = readIds(store, keys.sent);
  const isSecret = ops[0] && isUnheardOf(store, ops[0]) && ops[0].attempts === 0;
  for (const op of ops) if (!sent.has(op.opId)) removeOp(store, op.opId);
  if (isSecret) return false;
  const payload = { id: entityId, ...(replacementId && { replacementId }) };
  appendOps(store, [{ entity, entityId, kind: 'delete', payload }]);
  return true;
}

const batchSize = 25;

/** The next operations to send, at most one of each record: the next one waits for the answer to the first. */
export function takeBatch(store: Store): OutboxRow[] {
  const batch = store.db.all<OutboxRow>(
    `SELECT ${columns} FROM outbox WHERE status = 'pending' AND NOT EXISTS (
       SELECT 1 FROM outbox AS earlier
       WHERE earlier.entity = outbox.entity AND earlier.entity_id = outbox.entity_id AND earlier.seq < outbox.seq
         AND earlier.status IN ('pending', 'inflight')
     ) ORDER BY seq LIMIT ${batchSize}`,
  );
  const sent = readIds(store, keys.sent);
  for (const op of batch) {
    changeOp(store, op, { status: 'inflight', lastError: null });
    sent.add(op.opId);
  }
  if (batch.length > 0) writeIds(store, keys.sent, sent);
  return batch;
}

/** Sent without an answer: to be sent again as it is. */
export function requeueInflight(store: Store) {
  const waiting = store.db.all<OutboxRow>(
    `SELECT ${columns} FROM outbox WHERE status NOT IN ('pending', 'failed', 'done')`,
  );
  for (const op of waiting) changeOp(store, op, { status: 'pending' });
}

/** The server's verdict on one operation. */
export interface OpAnswer {
  readonly opId: string;
  /** applied, duplicate, conflict, or anything else for a refusal */
  readonly status: string;
  readonly serverEntity: Doc | null;
  /** Records that changed along with it, by kind. */
  readonly sideEffects: Readonly<Record<string, readonly Doc[]>>;
  /** After a conflict: the record as the server has it; null when it is gone there. */
  readonly current: Doc | null;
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

function accept(store: Store, op: OutboxRow, { serverEntity }: OpAnswer, next: OutboxRow | undefined) {
  removeOp(store, op.opId);
  if (serverEntity) moveRefusedUpdates(store, op.entity, [{ id: op.entityId, doc: serverEntity }]);
  const isOpen = opsOfRecord(store, op.entity, op.entityId).length > 0;
  keepServerDoc(store, op.entity, op.entityId, isOpen && serverEntity ? JSON.stringify(serverEntity) : null);
  const version = serverEntity && textOf(serverEntity.updatedAt);
  // The newer change was made on top of what the server has just taken in.
  if (next) changeOp(store, next, { baseVersion: version ?? next.baseVersion });
  else if (op.kind === 'delete') takeFromServer(store, op.entity, [{ id: op.entityId, doc: null, version: '' }]);
  else if (serverEntity) {
    takeFromServer(store, op.entity, [{ ...serverRecord(serverEntity), id: op.entityId }]);
  } else {
    // Perhaps it was deleted elsewhere since, and the device has read past that.
    markSynced(store, op.entity, op.entityId);
    fetchAgain(store, op.entity);
  }
}

function refuse(store: Store, op: OutboxRow, answer: OpAnswer, next: OutboxRow | undefined) {
  if (next) {
    // The newer change takes the place of the refused one.
    removeOp(store, op.opId);
    const kind = op.kind === 'create' && next.kind === 'update' ? 'create' : next.kind;
    changeOp(store, next, { kind, baseVersion: op.baseVersion });
  } else if (answer.status === 'conflict') {
    const { current } = answer;
    // Against this version the person can decide anew; none means that the record is gone on the server.
    const baseVersion = current && textOf(current.updatedAt);
    changeOp(store, op, { status: 'failed', lastError: conflictError, baseVersion });
    const there = current ? serverRecord(current) : { doc: null, version: '' };
    takeFromServer(store, op.entity, [{ ...there, id: op.entityId }]);
  } else {
    changeOp(store, op, { status: 'failed', lastError: answer.error, attempts: op.attempts + 1 });
  }
}
