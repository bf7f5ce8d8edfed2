// The outbox: changes of synchronised records on their way to the server, folded so that little travels and nothing is
// lost. An operation that was sent and not answered may have arrived; it is never changed, newer changes queue behind it.
import { newId } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import { absentVersion, isUnseen } from '#core/model/synced-kinds.ts';
import type { StoredRecord } from './records.ts';
import { keys, noteChange, parseDoc, queueList, readIds, type Store, writeIds } from './store.ts';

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
/** The last error of a deletion whose record others still lean on. */
export const neededError = 'needed';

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

/** An edit that was refused and is no longer part of the record here: it waits for the person, beside newer edits. */
export const isSetAside = (op: OutboxRow, ops: readonly OutboxRow[], held: StoredRecord | undefined) =>
  op.kind === 'update' && op.status === 'failed' && (held?.sync === 'synced' || ops.at(-1) !== op);

/** A record that the app made by itself gives way to one that the server knows; a person's edit of it must not. */
const mayFold = (store: Store, { kind, baseVersion, opId }: OutboxRow) =>
  kind !== 'delete' && !isUnseen(baseVersion) && !readIds(store, keys.sent).has(opId);

/**
 * Folds into the record's last waiting change when the server cannot have that one yet.
 * @param held the record on which the edit stands; none when it was deleted elsewhere meanwhile
 */
export function queueUpdate(
  store: Store,
  entity: string,
  entityId: string,
  payload: Doc,
  held: StoredRecord | undefined,
  last: OutboxRow | undefined,
) {
  const seenVersion = held?.serverVersion ?? null;
  if (!last || !mayFold(store, last)) {
    // Whoever saves a record that is deleted wants it back.
    const kind = !held || last?.kind === 'delete' ? 'create' : 'update';
    appendOps(store, [{ entity, entityId, kind, payload, baseVersion: kind === 'create' ? '' : seenVersion }]);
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
    baseVersion: seenVersion ?? last.baseVersion,
    status: 'pending',
    lastError: null,
  });
}

/** A record made here that the server cannot have; one that it may have carries a version to say so. */
export const isUnheardOf = (store: Store, { kind, opId, baseVersion }: OutboxRow) =>
  kind === 'create' && baseVersion === null && !readIds(store, keys.sent).has(opId);

/** What others may have recorded, too, and was not sent: whoever takes theirs back leaves the others' alone. */
const isOfferOnly = (store: Store, { kind, opId, baseVersion }: OutboxRow) =>
  kind === 'create' && baseVersion === absentVersion && !readIds(store, keys.sent).has(opId);

/**
 * Gives false when the server never heard of the record from here, so that nothing needs to be sent.
 * @param seenVersion the version that the person deletes; somebody's newer work is not theirs to end
 * @param isLeanedOn a request about the record waits, such as a payment: the server must know what it was for
 */
export function queueDelete(
  store: Store,
  entity: string,
  entityId: string,
  seenVersion: string | null,
  replacementId?: string | null,
  isLeanedOn = false,
): boolean {
  const ops = opsOfRecord(store, entity, entityId);
  const sent = readIds(store, keys.sent);
  const isSecret = ops[0] && (isUnheardOf(store, ops[0]) || isOfferOnly(store, ops[0])) && ops[0].attempts === 0;
  const needed = isSecret && isLeanedOn ? ops[0] : undefined;
  for (const op of ops) if (!sent.has(op.opId) && op !== needed) removeOp(store, op.opId);
  if (isSecret && !needed) return false;
  const payload = { id: entityId, ...(replacementId && { replacementId }) };
  const baseVersion = seenVersion ?? ops[0]?.baseVersion ?? null;
  appendOps(store, [{ entity, entityId, kind: 'delete', payload, baseVersion }]);
  return true;
}

const batchSize = 25;

/** The server leaves alone what belongs to a deleted record when it hears that the record comes back. */
function withReturn(store: Store, op: OutboxRow): OutboxRow {
  const returns =
    op.kind === 'delete' && opsOfRecord(store, op.entity, op.entityId).some(({ kind }) => kind === 'create');
  return returns ? { ...op, payload: JSON.stringify({ ...parseDoc(op.payload), returns }) } : op;
}

/** The next operations to send, at most one of each record: the next one waits for the answer to the first. */
export function takeBatch(store: Store): OutboxRow[] {
  const waiting = store.db.all<OutboxRow>(
    `SELECT ${columns} FROM outbox WHERE status = 'pending' AND NOT EXISTS (
       SELECT 1 FROM outbox AS earlier
       WHERE earlier.entity = outbox.entity AND earlier.entity_id = outbox.entity_id AND earlier.seq < outbox.seq
         AND earlier.status IN ('pending', 'inflight')
     ) ORDER BY seq LIMIT ${batchSize}`,
  );
  const batch = waiting.map((op) => withReturn(store, op));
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
