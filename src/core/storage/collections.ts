// The synchronised collections: one for each kind of record. A change is on the device at once; the server hears of it
// with the next run.
import type { Atom } from 'jotai';
import type { Doc } from '#core/model/record.ts';
import { type RecordOf, type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { askStore } from './connection.ts';
import { liveList } from './live-lists.ts';
import type { JointChange } from './store-calls.ts';
import { requestSync } from './sync-schedule.ts';

export type CollectionKind = SyncedKind;

export interface SyncedCollection<T> {
  readonly kind: CollectionKind;
  /** The live list; undefined until it was read for the first time. Unchanged records stay the same objects. */
  readonly listProvider: Atom<readonly T[] | undefined>;
  /** The newest records, there long before the whole of a long list. */
  readonly beginningProvider: Atom<readonly T[] | undefined>;
  /** Also finds a record whose deletion has not reached the server yet. */
  find(id: string): Promise<T | undefined>;
  create(...records: readonly T[]): Promise<void>;
  save(...records: readonly T[]): Promise<void>;
  remove(...ids: readonly string[]): Promise<void>;
}

async function written(change: Promise<void>) {
  await change;
  requestSync();
}

function collection<K extends SyncedKind>(kind: K): SyncedCollection<RecordOf<K>> {
  type T = RecordOf<K>;
  return {
    kind,
    ...liveList<T>(kind),
    find: (id) => askStore('find', kind, id) as Promise<T | undefined>,
    create: (...records) => written(askStore('create', kind, records)),
    save: (...records) => written(askStore('save', kind, records)),
    remove: (...ids) => written(askStore('remove', kind, ids)),
  };
}

export const collections = Object.fromEntries(
  Object.keys(syncedKinds).map((kind) => [kind, collection(kind as SyncedKind)]),
) as unknown as { readonly [K in SyncedKind]: SyncedCollection<RecordOf<K>> };

/** Changes of any kinds that belong together: all of them are kept, or none. */
export const changeTogether = (...changes: readonly JointChange[]): Promise<void> =>
  written(askStore('together', changes));

/** Takes in records that came with the answer to a request of another kind; a change that waits here stays. */
export const takeServerRecords = (kind: SyncedKind, docs: readonly Doc[]): Promise<void> =>
  askStore('take', kind, docs);

/** Takes records off this device alone; the server keeps them. */
export const forgetRecords = (kind: SyncedKind, ids: readonly string[]): Promise<void> => askStore('forget', kind, ids);
