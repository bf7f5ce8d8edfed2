// The check against the server: which records has it not confirmed yet? Works on what the device knows; what it queues
// reaches the server with the next run.
import { textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { isSyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { retryOps } from './decisions.ts';
import { amountOf, currencyOf, firstOf } from './doc-content.ts';
import { appendOps, hasLostRecord, OutboxKind, type OutboxRow, openOps, opsOfRecord, removeOp } from './outbox.ts';
import { deleteRecord, fetchAgain, findRecord, listRecords, putRecords } from './records.ts';
import { bodyOf, keepServerDoc } from './server-docs.ts';
import { parseDoc, type Store } from './store.ts';

/** queued: waits · sending: on its way · failed: refused · orphan: nothing is queued that would send it */
export type AuditItemState = 'queued' | 'sending' | 'failed' | 'orphan';

export interface SyncAuditItem {
  readonly collection: string;
  readonly id: string;
  readonly title: string;
  readonly state: AuditItemState;
  readonly amount: number | null;
  readonly currencyId: string | null;
  /** Epoch milliseconds. */
  readonly date: number | null;
}

export interface SyncAuditResult {
  /** Newest first; what has no date comes last. */
  readonly rows: readonly SyncAuditItem[];
  /** How many records were looked at, and how many of them the server has as they stand here. */
  readonly scanned: number;
  readonly synced: number;
}

const stateOf = (op: OutboxRow | undefined): AuditItemState => {
  if (!op) return 'orphan';
  return op.status === 'failed' ? 'failed' : op.status === 'inflight' ? 'sending' : 'queued';
};

function dateOf(doc: Doc): number | null {
  const time = Date.parse(textOf(firstOf(doc, ['tarikh', 'tarikhKharid', 'createdAt'])));
  return Number.isNaN(time) ? null : time;
}

/** A payment names no currency: it has that of its debt. */
function currencyOfDebt(store: Store, { talabId }: Doc): string | null {
  const debt = talabId ? findRecord(store, 'talab', textOf(talabId)) : undefined;
  return currencyOf((debt && parseDoc(debt.doc)) ?? {});
}

const itemOf = (store: Store, collection: string, id: string, doc: Doc, op: OutboxRow | undefined): SyncAuditItem => ({
  collection,
  id,
  title: textOf(firstOf(doc, ['description', 'title', 'name'])) || collection,
  state: stateOf(op),
  amount: amountOf(doc),
  currencyId: currencyOf(doc) ?? currencyOfDebt(store, doc),
  date: dateOf(doc),
});

/** Records dated before `since` are left out; those without a date never are. */
export function scan(store: Store, since: number | null): SyncAuditResult {
  const ops = new Map(openOps(store).map((op) => [`${op.entity}:${op.entityId}`, op]));
  const isOld = ({ date }: { readonly date: number | null }) => since !== null && date !== null && date < since;
  const rows: SyncAuditItem[] = [];
  let scanned = 0;
  let synced = 0;
  for (const [kind, traits] of Object.entries(syncedKinds)) {
    if ('readOnly' in traits) continue;
    for (const { id, doc, sync } of listRecords(store, kind)) {
      const item = itemOf(store, kind, id, parseDoc(doc) ?? {}, ops.get(`${kind}:${id}`));
      if (isOld(item)) continue;
      scanned++;
      if (sync !== 'pending' && sync !== 'conflict') synced++;
      else rows.push(item);
    }
  }
  const listed = new Set(rows.map(({ collection, id }) => `${collection}:${id}`));
  for (const [key, op] of ops) {
    if (listed.has(key) || findRecord(store, op.entity, op.entityId)?.sync === 'synced') continue;
    const item = itemOf(store, op.entity, op.entityId, parseDoc(op.payload) ?? {}, op);
    if (!isOld(item)) rows.push(item);
  }
  rows.sort((a, b) => (b.date ?? Number.NEGATIVE_INFINITY) - (a.date ?? Number.NEGATIVE_INFINITY) || 0);
  return { rows, scanned, synced };
}

/**
 * Sees to it that the server gets a record: by the change that is queued, or else anew and whole, whatever the server knew
 * before. Gives false when there is nothing to send.
 */
export function queueAgain(store: Store, collection: string, id: string): boolean {
  if (!isSyncedKind(collection) || 'readOnly' in syncedKinds[collection]) return false;
  const ops = opsOfRecord(store, collection, id);
  const last = ops.at(-1);
  if (last?.kind === 'delete') {
    retryOps(store, [last.opId]);
    return last.status === 'failed';
  }
  // Sent whole, the record would overwrite what was changed in it elsewhere.
  if (last && OutboxKind.includes(last.kind) && !hasLostRecord(last) && parseDoc(last.payload)) {
    retryOps(store, [last.opId]);
    return true;
  }
  const stored = findRecord(store, collection, id);
  const doc = { ...(stored && parseDoc(stored.doc)) };
  // After a conflict the server's version is stored, and what the person entered stands in the operation alone.
  if (stored?.sync !== 'pending') Object.assign(doc, last && parseDoc(last.payload));
  if (Object.keys(doc).length === 0) return false;
  for (const { opId } of ops) removeOp(store, opId);
  putRecords(store, collection, 'pending', [{ id, doc }]);
  // The server may have the record already: with a version, however empty, this is no secret that a deletion could end.
  appendOps(store, [
    { entity: collection, entityId: id, kind: 'create', payload: bodyOf(collection, id, doc), baseVersion: '' },
  ]);
  return true;
}

/** Gives the record's changes up, and the record with them; what the server has of it comes back with the next run. */
export function discardRecord(store: Store, collection: string, id: string) {
  for (const { opId } of opsOfRecord(store, collection, id)) removeOp(store, opId);
  deleteRecord(store, collection, id);
  keepServerDoc(store, collection, id, null);
  fetchAgain(store, collection);
}
