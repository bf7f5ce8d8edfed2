// The synchronised collections. First form: kept in memory only; the store on the device replaces it.
import { type Atom, atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';

export interface Identified {
  readonly id: string;
}

export interface SyncedCollection<T> {
  readonly kind: CollectionKind;
  /** The live list; undefined until it was read for the first time. Unchanged records stay the same objects. */
  readonly listProvider: Atom<readonly T[] | undefined>;
  find(id: string): Promise<T | undefined>;
  create(...records: readonly T[]): Promise<void>;
  save(record: T): Promise<void>;
  remove(...ids: readonly string[]): Promise<void>;
}

const kinds = [
  'transaction',
  'hesab-banki',
  'transaction-category',
  'currency',
  'contract',
  'daraei',
  'daraei-foroush',
  'sms-sender',
  'aghsat',
  'chek',
  'property',
  'wage-policy',
  'official-holiday',
  'hadaf',
  'hadaf-variz',
  'employment',
  'work-shift',
  'recurring-transaction',
  'talab',
  'talab-pardakht',
  'hoshdar',
] as const;
export type CollectionKind = (typeof kinds)[number];

function inMemory<T extends Identified>(kind: CollectionKind): SyncedCollection<T> {
  const listProvider = atom<readonly T[]>([]);
  const change = (edit: (list: readonly T[]) => readonly T[]) =>
    appStore().set(listProvider, edit(appStore().get(listProvider)));
  return {
    kind,
    listProvider,
    find: async (id) =>
      appStore()
        .get(listProvider)
        .find((record) => record.id === id),
    create: async (...records) => change((list) => [...list, ...records]),
    save: async (record) => change((list) => list.map((held) => (held.id === record.id ? record : held))),
    remove: async (...ids) => change((list) => list.filter((record) => !ids.includes(record.id))),
  };
}

// biome-ignore lint/suspicious/noExplicitAny: the records' own types take this place
export const collections = Object.fromEntries(kinds.map((kind) => [kind, inMemory<any>(kind)])) as unknown as {
  // biome-ignore lint/suspicious/noExplicitAny: the records' own types take this place
  readonly [K in CollectionKind]: SyncedCollection<any>;
};
