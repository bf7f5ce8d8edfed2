// The synchronised collections: one for each kind of record. A change is on the device at once; the server hears of it
// with the next run.
import { type Atom, atom } from 'jotai';
import type { Doc } from '#core/model/record.ts';
import { type RecordOf, type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { firstSightOf } from '#core/state/first-sight.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { allAsRecorded, asRecorded, calledByReader } from './called.ts';
import { askStore } from './connection.ts';
import { liveList } from './live-lists.ts';
import type { JointChange } from './store-calls.ts';
import { requestSync } from './sync-schedule.ts';

export type CollectionKind = SyncedKind;

export interface SyncedCollection<T> {
  readonly kind: CollectionKind;
  /** The live list; undefined until it was read for the first time. Unchanged records stay the same objects. */
  readonly listProvider: Atom<readonly T[] | undefined>;
  /**
   * The newest records, there long before the whole of a long list. Of a few kinds those of the last run are there at
   * once, until the store has answered.
   */
  readonly beginningProvider: Atom<readonly T[] | undefined>;
  /** Everything of this month and the one before, there soon after the newest. */
  readonly lastMonthsProvider: Atom<readonly T[] | undefined>;
  /** Everything of the last year and a month, there before the whole of a long list. */
  readonly lastYearProvider: Atom<readonly T[] | undefined>;
  /** The same with another year, which takes longer. */
  readonly lastYearsProvider: Atom<readonly T[] | undefined>;
  /** Also finds a record whose deletion has not reached the server yet. */
  find(id: string): Promise<T | undefined>;
  create(...records: readonly T[]): Promise<void>;
  save(...records: readonly T[]): Promise<void>;
  remove(...ids: readonly string[]): Promise<void>;
}

/** Completes with the change, and asks for a run that sends it. */
export async function written(change: Promise<void>) {
  await change;
  requestSync();
}

/** Undefined also when there were none, and when an earlier version kept them in another form. */
const lastSeenOf = <K extends SyncedKind>(kind: K) =>
  atom((get): readonly RecordOf<K>[] | undefined => {
    const { userId, entries = [] } = get(firstSightOf(kind)) ?? {};
    if (entries.length === 0 || userId !== get(signedInUserProvider)?.userId) return;
    try {
      return entries.map((entry) => syncedKinds[kind].record.read(entry) as RecordOf<K>);
    } catch {}
  });

function collection<K extends SyncedKind>(kind: K): SyncedCollection<RecordOf<K>> {
  type T = RecordOf<K>;
  const lastSeen = lastSeenOf(kind);
  const { listProvider, beginningProvider, ...stretches } = liveList<T>(kind);
  const called = (list: Atom<readonly T[] | undefined>) => calledByReader(kind, list);
  return {
    kind,
    listProvider: called(listProvider),
    beginningProvider: called(atom((get) => get(beginningProvider) ?? get(lastSeen))),
    lastMonthsProvider: called(stretches.lastMonthsProvider),
    lastYearProvider: called(stretches.lastYearProvider),
    lastYearsProvider: called(stretches.lastYearsProvider),
    find: (id) => askStore('find', kind, id) as Promise<T | undefined>,
    create: (...records) => written(askStore('create', kind, asRecorded(kind, records))),
    save: (...records) => written(askStore('save', kind, asRecorded(kind, records))),
    remove: (...ids) => written(askStore('remove', kind, ids)),
  };
}

export const collections = Object.fromEntries(
  Object.keys(syncedKinds).map((kind) => [kind, collection(kind as SyncedKind)]),
) as unknown as { readonly [K in SyncedKind]: SyncedCollection<RecordOf<K>> };

/** Changes of any kinds that belong together: all of them are kept, or none. */
export const changeTogether = (...changes: readonly JointChange[]): Promise<void> =>
  written(askStore('together', allAsRecorded(changes)));

/** Takes in records that came with the answer to a request of another kind; a change that waits here stays. */
export const takeServerRecords = (kind: SyncedKind, docs: readonly Doc[]): Promise<void> =>
  askStore('take', kind, docs);

/** Takes records off this device alone; the server keeps them. */
export const forgetRecords = (kind: SyncedKind, ids: readonly string[]): Promise<void> => askStore('forget', kind, ids);
