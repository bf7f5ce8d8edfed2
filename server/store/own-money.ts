// Cheques, purchases, sales and deposits stay in step with the money that was booked with them, whichever arrives last.
import { afterCorrection } from '#core/model/corrected-money.ts';
import {
  afterBooking,
  bookedWith,
  type ChangedRecord,
  type FollowUp,
  followedKinds,
  followUps,
  isUnfounded,
  type KeptRecords,
} from '#core/model/own-money.ts';
import type { Doc } from '#core/model/record.ts';
import type { SyncedKind } from '#core/model/synced-kinds.ts';
import type { Change } from './changes.ts';
import type { Database } from './database.ts';
import { findRecord, findStored, listRecords, listWithTransaction, type StoredRecord } from './records.ts';

const docOf = ({ id, doc }: StoredRecord): Doc => ({ ...doc, id });

const keptOf = (db: Database, owner: string): KeptRecords => ({
  find: (kind, id) => findRecord(db, owner, kind, id)?.doc,
  isDeleted: (kind, id) => !!findStored(db, owner, kind, id)?.deletedAt,
  all: (kind) => listRecords(db, owner, kind).map(docOf),
  withTransaction: (kind, id) => listWithTransaction(db, owner, kind, id).map(docOf),
});

const changesOf = (records: KeptRecords, followed: readonly FollowUp[]): readonly Change[] =>
  followed.map(({ kind, id, part }) => ({ kind, id, doc: part && { ...records.find(kind, id), ...part } }));

/**
 * What a change asks of other records, once it is written.
 * @param isOneOfMany money that is missing may still come
 */
export function followingMoney(
  db: Database,
  owner: string,
  { kind, id, before, after }: { kind: string; id: string; before: Doc | undefined; after: Doc | undefined },
  isOneOfMany: boolean,
): readonly Change[] {
  if (!followedKinds.has(kind) || (isOneOfMany && kind === 'transaction')) return [];
  const changed = { kind: kind as SyncedKind, id, before, after };
  const records = keptOf(db, owner);
  // The device has corrected both halves itself, and sends the other one, too.
  if (isOneOfMany) return changesOf(records, afterBooking(records, changed));
  return [...returningMoney(db, owner, changed), ...changesOf(records, followUps(records, changed))];
}

/** Another phone had taken the money back before this one could say that it moved after all. */
function returningMoney(db: Database, owner: string, changed: ChangedRecord): readonly Change[] {
  const money = bookedWith(changed);
  const stored = money === undefined ? undefined : findStored(db, owner, 'transaction', money);
  if (!stored?.deletedAt || !stored.doc.mablagh) return [];
  return [{ kind: 'transaction', id: stored.id, doc: stored.doc }];
}

type Earlier = Omit<ChangedRecord, 'after'>;

/** The records that a device is about to change, as they stand. */
export const recordsBefore = (db: Database, owner: string, changed: Iterable<{ entity: string; entityId: string }>) =>
  [...changed].flatMap(({ entity, entityId: id }): Earlier[] =>
    followedKinds.has(entity)
      ? [{ kind: entity as SyncedKind, id, before: findRecord(db, owner, entity, id)?.doc }]
      : [],
  );

/** Money that is missing although the record was booked since. */
export const missingMoney = (db: Database, owner: string, earlier: readonly Earlier[]): readonly Change[] =>
  earlier.flatMap(({ kind, id, before }) =>
    returningMoney(db, owner, { kind, id, before, after: findRecord(db, owner, kind, id)?.doc }),
  );

/** What deleted transactions ask of other records, unless they came back. */
export const withoutMoney = (db: Database, owner: string, transactionIds: readonly string[]): readonly Change[] =>
  transactionIds
    .filter((id) => !findRecord(db, owner, 'transaction', id))
    .flatMap((id) => {
      const records = keptOf(db, owner);
      const before = findStored(db, owner, 'transaction', id)?.doc ?? {};
      return changesOf(records, followUps(records, { kind: 'transaction', id, before, after: undefined }));
    });

/** What corrections ask of records that the device did not have, or not yet as they are here. */
export function afterCorrections(db: Database, owner: string, earlier: readonly Earlier[]): readonly Change[] {
  const records = keptOf(db, owner);
  const isSent = (kind: string, id: string) => earlier.some((sent) => sent.kind === kind && sent.id === id);
  return earlier.flatMap((sent) => {
    const followed = afterCorrection(records, { ...sent, after: records.find(sent.kind, sent.id) });
    return changesOf(
      records,
      followed.filter(({ kind, id }) => !isSent(kind, id)),
    );
  });
}

/** What has to go of money that arrived. */
export function unfoundedMoney(db: Database, owner: string, transactionIds: readonly string[]): readonly Change[] {
  const records = keptOf(db, owner);
  return transactionIds
    .filter((id) => records.find('transaction', id) && isUnfounded(records, id))
    .map((id) => ({ kind: 'transaction', id, doc: null }));
}
