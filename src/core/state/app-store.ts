// The app's shared state: atoms in one Jotai store, readable outside React through appStore().
// Each signed-in period has a store of its own: signing out starts a fresh one, so nothing that belongs to a person
// (caches, lists, late answers) can reach the next.
import { atom, createStore, type WritableAtom } from 'jotai';
import { useSyncExternalStore } from 'react';
import { Signal } from '#core/platform/phone.ts';

export type AppStore = ReturnType<typeof createStore>;
export type Override = (store: AppStore) => void;

/** A provider whose value only start-up can give. */
export function startUpProvider<T>(name: string): WritableAtom<T, [T], void> {
  const given = atom<{ readonly value: T } | null>(null);
  return atom(
    (get) => {
      const held = get(given);
      if (!held) throw new Error(`${name} must be overridden in bootstrap().`);
      return held.value;
    },
    (_get, set, value: T) => set(given, { value }),
  );
}

export const override =
  <T>(provider: WritableAtom<T, [T], void>, value: T): Override =>
  (store) =>
    store.set(provider, value);

let store = createStore();
let overrides: readonly Override[] = [];
const renewed = new Signal();

export const appStore = () => store;

/**
 * Starts a fresh store with the start-up values, and with `more`, which later stores do not repeat. Those come first:
 * what begins with the store may ask who is signed in.
 */
export function renewAppStore(more: readonly Override[] = []) {
  const next = createStore();
  for (const apply of [...more, ...overrides]) apply(next);
  store = next;
  renewed.send();
}

/** Sets the values that every store of this run begins with. */
export function startAppStore(values: readonly Override[], more: readonly Override[] = []) {
  overrides = values;
  renewAppStore(more);
}

/** The current store, for the root of the React tree. */
export const useAppStore = () => useSyncExternalStore((changed) => renewed.listen(changed), appStore);
