// The store's side of deletions that wait for their undo. Each keeps the records as they were at the tap: what comes in from
// others meanwhile is hidden from the person.
import { isDoc } from '#core/model/record.ts';
import { findRecord } from './records.ts';
import { serverDocKey } from './server-docs.ts';
import { keys, readList, readValue, type Store, writeValue } from './store.ts';
import type { JointChange } from './store-calls.ts';

export interface HeldDeletion {
  readonly id: string;
  /** Says what was deleted. */
  readonly message: string;
  readonly changes: readonly JointChange[];
}

export const heldDeletions = (store: Store) =>
  readList(store, keys.heldDeletions).filter(isDoc) as unknown as readonly HeldDeletion[];

function write(store: Store, id: string, held: readonly HeldDeletion[]) {
  const others = heldDeletions(store).filter((other) => other.id !== id);
  writeValue(store, keys.heldDeletions, JSON.stringify([...others, ...held]));
}

export const holdDeletion = (store: Store, deletion: HeldDeletion) =>
  write(store, deletion.id, [{ ...deletion, changes: deletion.changes.map((change) => asSeen(store, change)) }]);

export const letGoOfDeletion = (store: Store, id: string) => write(store, id, []);

function asSeen(store: Store, change: JointChange): JointChange {
  if (change[0] !== 'remove' || change[4]) return change;
  const [call, kind, ids, replacementId] = change;
  return [call, kind, ids, replacementId, Object.fromEntries(ids.map((id) => [id, seenNow(store, kind, id)]))];
}

/** The record as the server had it when the person decided. */
export interface Seen {
  readonly version: string | null;
  /** JSON text. */
  readonly doc: string | null;
}

/** A change that the person made before deleting the record has arrived: the deletion stands on what it left. */
export function standOnOwnChange(store: Store, kind: string, id: string, before: string | null, after: Seen) {
  const held = heldDeletions(store);
  if (held.length === 0) return;
  const follow = (change: JointChange): JointChange => {
    if (change[0] !== 'remove' || change[1] !== kind || change[4]?.[id]?.version !== before) return change;
    const [call, , ids, replacementId, seen] = change;
    return [call, kind, ids, replacementId, { ...seen, [id]: after }];
  };
  const followed = held.map((deletion) => ({ ...deletion, changes: deletion.changes.map(follow) }));
  writeValue(store, keys.heldDeletions, JSON.stringify(followed));
}

function seenNow(store: Store, kind: string, id: string): Seen {
  const held = findRecord(store, kind, id);
  const doc = held?.sync === 'synced' ? held.doc : readValue(store, serverDocKey(kind, id));
  return { version: held?.serverVersion ?? null, doc: doc ?? null };
}
