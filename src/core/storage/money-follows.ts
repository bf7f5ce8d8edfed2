// A record and the money that was booked with it: whichever the person changes, the other follows in the same transaction.

import { type ChangedRecord, followedKinds, followUps, type KeptRecords } from '#core/model/own-money.ts';
import type { Doc } from '#core/model/record.ts';
import { type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { findRecord, listMentioning, listRecords, type StoredRecord } from './records.ts';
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

type Earlier = Omit<ChangedRecord, 'after'>;

/** The records that such changes are about, as they stand before them. */
export function recordsBefore(store: Store, changes: readonly JointChange[]): readonly Earlier[] {
  return changes.flatMap((change): readonly Earlier[] => {
    const [call, kind] = change;
    // Money that is new belongs to a record that is saved with it.
    if (call === 'change' || !followedKinds.has(kind) || (kind === 'transaction' && call !== 'remove')) return [];
    const ids = call === 'remove' ? change[2] : change[2].map(({ id }) => id);
    return ids.map((id) => ({ kind, id, before: docOf(store, kind, id) }));
  });
}

/** What follows once the record was changed. */
export function changesAfter(store: Store, earlier: Earlier): readonly JointChange[] {
  const kept = keptIn(store);
  const after = kept.find(earlier.kind, earlier.id);
  return followUps(kept, { ...earlier, after }).map(({ kind, id, part }) => {
    if (!part) return ['remove', kind, [id]];
    return ['save', kind, [syncedKinds[kind].record.read({ ...kept.find(kind, id), ...part, id })]];
  });
}
