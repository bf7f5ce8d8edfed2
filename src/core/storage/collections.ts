// The synchronised collections: one for each kind of record. A change is on the device at once; the server hears of it
// with the next run.
import type { Atom } from 'jotai';
import { type RecordOf, type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { askStore } from './connection.ts';
import { decodeDoc, liveList } from './live-lists.ts';
import { requestSync } from './sync-schedule.ts';

export type CollectionKind = SyncedKind;

export interface SyncedCollection<T> {
  readonly kind: CollectionKind;
  /** The live list; undefined until it was read for the first time. Unchanged records stay the same objects. */
  readonly listProvider: Atom<readonly T[] | undefined>;
  /** Also finds a record whose deletion has not reached the server yet. */
  find(id: string): Promise<T | undefined>;
  create(...records: readonly T[]): Promise<void>;
  save(...records: readonly T[]): Promise<void>;
  remove(...ids: readonly string[]): Promise<void>;
}

function collection<K extends SyncedKind>(kind: K): SyncedCollection<RecordOf<K>> {
  type T = RecordOf<K>;
  const read = syncedKinds[kind].record.read as (doc: unknown) => T;
  const written = async (change: Promise<void>) => {
    await change;
    requestSync();
  };
  return {
    kind,
    listProvider: liveList(kind, read, (record) => record.id),
    async find(id) {
      const doc = await askStore('find', kind, id);
      return doc === undefined ? undefined : (decodeDoc(kind, read, doc) ?? undefined);
    },
    create: (...records) => written(askStore('create', kind, records)),
    save: (...records) => written(askStore('save', kind, records)),
    remove: (...ids) => written(askStore('remove', kind, ids)),
  };
}

export const collections = Object.fromEntries(
  Object.keys(syncedKinds).map((kind) => [kind, collection(kind as SyncedKind)]),
) as unknown as { readonly [K in SyncedKind]: SyncedCollection<RecordOf<K>> };
