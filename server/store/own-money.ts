// Cheques, purchases, sales and deposits stay in step with the money that was booked with them, whichever arrives last.
import {
  bookedWith,
  type ChangedRecord,
  followedKinds,
  followUps,
  isUnfounded,
  type KeptRecords,
} from '#core/model/own-money.ts';
import type { Doc } from '#core/model/record.ts';
import type { SyncedKind } from '#core/model/synced-kinds.ts';
import type { Change } from './changes.ts';
import type { Database } from './database.ts';
import { findRecord, findStored, listRecords } from './records.ts';

const keptOf = (db: Database, owner: string): KeptRecords => ({
  find: (kind, id) => findRecord(db, owner, kind, id)?.doc,
  isDeleted: (kind, id) => !!findStored(db, owner, kind, id)?.deletedAt,
  all: (kind) => listRecords(db, owner, kind).map(({ id, doc }) => ({ ...doc, id })),
});

const changesOf = (records: KeptRecords, changed: ChangedRecord): readonly Change[] =>
  followUps(records, changed).map(({ kind, id, part }) => ({
    ...{ kind, id },
    doc: part && { ...records.find(kind, id), ...part },
  }));

/** What a change asks of other records, once it is written. */
export function followingMoney(
  db: Database,
  owner: string,
  { kind, id, before, after }: { kind: string; id: string; before: Doc | undefined; after: Doc | undefined },
): readonly Change[] {
  if (!followedKinds.has(kind)) return [];
  const changed = { kind: kind as SyncedKind, id, before, after };
  return [...returningMoney(db, owner, changed), ...changesOf(keptOf(db, owner), changed)];
}

/** Another phone had taken the money back before this one could say that it moved after all. */
function returningMoney(db: Database, owner: string, changed: ChangedRecord): readonly Change[] {
  const money = bookedWith(changed);
  const stored = money === undefined ? undefined : findStored(db, owner, 'transaction', money);
  if (!stored?.deletedAt || !stored.doc.mablagh) return [];
  return [{ kind: 'transaction', id: stored.id, doc: stored.doc }];
}

/** What has to go of money that arrived. */
export function unfoundedMoney(db: Database, owner: string, transactionIds: readonly string[]): readonly Change[] {
  const records = keptOf(db, owner);
  return transactionIds
    .filter((id) => records.find('transaction', id) && isUnfounded(records, id))
    .map((id) => ({ kind: 'transaction', id, doc: null }));
}
