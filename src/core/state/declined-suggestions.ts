// Suggestions that a person waved away, one set of record ids for each kind of suggestion; they are not made again.
import { atom } from 'jotai';
import { joinedSet, prefAtom } from './preferences.ts';

function create(scope: string) {
  const ids = prefAtom(`gap.declined.${scope}`, joinedSet, new Set());
  return atom(
    (get) => get(ids),
    (get, set, id: string) => set(ids, new Set([...get(ids), id])),
  );
}

const created = new Map<string, ReturnType<typeof create>>();

/** The declined records of a kind of suggestion, such as "category.need"; setting it adds one. */
export function declinedSuggestions(scope: string) {
  const held = created.get(scope) ?? create(scope);
  created.set(scope, held);
  return held;
}
