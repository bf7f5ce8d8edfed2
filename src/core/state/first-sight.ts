// What was last seen of a few lists: the next start shows it until the store has answered. It belongs to one person and
// goes with their other preferences when they log out.
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { perKey } from './per-key.ts';
import { json, prefAtom } from './preferences.ts';

export interface FirstSight {
  readonly userId: string;
  readonly entries: readonly unknown[];
}

const prefix = 'firstSight.';

export const firstSightOf = perKey((list: string) =>
  prefAtom<FirstSight | undefined>(
    prefix + list,
    json((value) => value as FirstSight),
    undefined,
  ),
);

/** Whoever saw their records in the last run is very likely still signed in. */
export const isSomebodyExpected = (preferences: KeyValueStore) =>
  preferences.keys().some((key) => key.startsWith(prefix));
