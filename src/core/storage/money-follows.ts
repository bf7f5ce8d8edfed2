// A record and the money that was booked with it: whichever the person changes, the other follows in the same transaction.

import { type ChangedRecord, followedKinds, followUps, type KeptRecords } from '#core/model/own-money.ts';
import type { Doc } from '#core/model/record.ts';
import { type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import type { OutboxRow } from './outbox.ts';
import { findRecord, listMentioning, listRecords, type StoredRecord } from './records.ts';
import { docWith } from './server-docs.ts';
import { parseDoc, type Store } from './store.ts';
import type { JointChange } from './store-calls.ts';

const docOf = (store: Store, kind: SyncedKind, id: string): Doc | undefined => {
  const held = findRecord(store, kind, id);
  return held?.deleted === 0 ? parseDoc(held.doc) : undefined;
};

const present = (held: readonly StoredRecord[]): readonly Doc[] =>
  held
    .filter(({ deleted }) => deleted === 0)
    .map(({ doc }) => parseDoc(doc))
    .filter((doc) => doc !== undefined);

const keptIn = (store: Store): KeptRecords => ({
  find: (kind, id) => docOf(store, kind, id),
  isDeleted: (kind, id) => findRecord(store, kind, id)?.deleted === 1,
  all: (kind) => present(listRecords(store, kind)),
  withTransaction: (kind, id) =>
    present(listMentioning(store, kind, id)).filter(({ transactionId }) => transactionId === id),
});

export type Earlier = Omit<ChangedRecord, 'after'>;

/** The records that such changes are about, as they stand before them. */
export function recordsBefore(store: Store, changes: readonly JointChange[]): readonly Earlier[] {
  return changes.flatMap((change): readonly Earlier[] => {
    const [call, kind] = change;
    // Money that is new belongs to a record that is saved with it.
    const isNewMoney = kind === 'transaction' && call !== 'remove' && call !== 'save';
    if (call === 'change' || !followedKinds.has(kind) || isNewMoney) return [];
    const ids = call === 'remove' ? change[2] : change[2].map(({ id }) => id);
    return ids.map((id) => ({ kind, id, before: docOf(store, kind, id) }));
  });
}

/** The record as a queued edit made it, before that is given up. */
export function recordMadeBy(store: Store, { entity, entityId: id, kind, payload }: OutboxRow): readonly Earlier[] {
  if (kind !== 'update' || !followedKinds.has(entity)) return [];
  const held = docOf(store, entity as SyncedKind, id);
  return held ? [{ kind: entity as SyncedKind, id, before: docWith(held, parseDoc(payload) ?? {}) }] : [];
}

/**
 * What follows once the record was changed.
 * @param rule for a change that was given up only corrections follow: what had to go then has gone with it
 */
export function changesAfter(store: Store, earlier: Earlier, rule = followUps): readonly JointChange[] {
  const kept = keptIn(store);
  const after = kept.find(earlier.kind, earlier.id);
  return rule(kept, { ...earlier, after }).map(({ kind, id, part }) => {
    if (!part) return ['remove', kind, [id]];
    return ['save', kind, [syncedKinds[kind].record.read({ ...kept.find(kind, id), ...part, id })]];
  });
}
