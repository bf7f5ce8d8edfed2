// Suggestions that a person waved away, one set of record ids for each kind of suggestion; they are not made again.
import { atom } from 'jotai';
import { textListOf } from '#core/model/json.ts';
import { perKey } from './per-key.ts';
import { joinedSet, json, prefAtom } from './preferences.ts';

/** The declined records of a kind of suggestion, such as "category.need"; setting it adds one. */
export const declinedSuggestions = perKey((scope) => {
  const ids = prefAtom(`gap.declined.${scope}`, joinedSet, new Set());
  return atom(
    (get) => get(ids),
    (get, set, id: string) => set(ids, new Set([...get(ids), id])),
  );
});

const mostDismissed = 200;

/** The same for offers that the app works out itself, such as "recurring" patterns: these are known by keys. */
export const dismissedSuggestions = perKey((scope) => {
  const keys = prefAtom<readonly string[]>(`suggest.dismissed.${scope}`, json(textListOf), []);
  return atom(
    (get) => get(keys),
    (get, set, key: string) => set(keys, [...get(keys).filter((other) => other !== key), key].slice(-mostDismissed)),
  );
});
