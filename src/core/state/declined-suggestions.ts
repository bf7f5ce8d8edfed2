// Suggestions that a person waved away, one set of record ids for each kind of suggestion; they are not made again.
import { atom } from 'jotai';
import { type Codec, prefAtom } from './preferences.ts';

const idSet: Codec<ReadonlySet<string>> = {
  read: (store, key) => new Set(store.getString(key)?.split(',').filter(Boolean)),
  write: (store, key, ids) => store.setString(key, [...ids].join(',')),
};

/** The declined records of a kind of suggestion, such as "category.need"; setting it adds one. */
export function declinedSuggestions(scope: string) {
  const ids = prefAtom(`gap.declined.${scope}`, idSet, new Set());
  return atom(
    (get) => get(ids),
    (get, set, id: string) => set(ids, new Set([...get(ids), id])),
  );
}
