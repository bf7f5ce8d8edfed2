// An answer of the server that screens show at once, from the copy that the device kept, while it is renewed quietly.
import { atom } from 'jotai';
import { type ApiClient, type ApiError, type ApiResult, apiClientProvider } from '#core/network/index.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { now } from '#core/platform/phone.ts';
import { json, kvStoreProvider } from '#core/state/preferences.ts';
import { signedInUserProvider } from '#core/state/session.ts';

export interface SnapshotSource<T> {
  /** The copy of an earlier run and when it was made, in epoch milliseconds; undefined when none can be read. */
  read(preferences: KeyValueStore): { readonly value: T; readonly at: number } | undefined;
  write(preferences: KeyValueStore, value: T, at: number): Promise<void>;
  /** @param held what is shown now, for servers that answer only with what is newer */
  load(client: ApiClient, held: T | undefined): Promise<ApiResult<T>>;
  /** For so long, in milliseconds, the copy needs no renewal. */
  readonly freshFor: number;
}

export interface Snapshot<T> {
  /** Undefined until there is something to show. */
  readonly value: T | undefined;
  /** Set only while there is nothing to show. */
  readonly error: ApiError | undefined;
}

/** "whenOld" asks the server only when the copy is no longer fresh; a value replaces the copy, as the person's change. */
export type SnapshotChange<T> = 'whenOld' | 'now' | { readonly value: T };

/** An atom that renews itself when a screen begins to show it; set it to renew or to change it by hand. */
export function serverSnapshot<T>(source: SnapshotSource<T>) {
  const copy = atom((get) => source.read(get(kvStoreProvider)));
  const latest = atom<(Snapshot<T> & { readonly at: number }) | null>(null);
  /** Raised by every change, so that an answer that was asked for before is recognised as old. */
  const changes = atom(0);
  const loading = atom(false);

  const provider = atom(
    (get): Snapshot<T> => get(latest) ?? { value: get(copy)?.value, error: undefined },
    async (get, set, change: SnapshotChange<T>) => {
      const hold = async (value: T) => {
        const at = now();
        set(latest, { value, error: undefined, at });
        // A copy that cannot be written is only missed at the next start.
        await source.write(get(kvStoreProvider), value, at).catch(() => {});
      };
      if (typeof change === 'object') {
        set(changes, get(changes) + 1);
        return hold(change.value);
      }
      // A copy from the future was made before the clock was put right: it says nothing about its age.
      const age = Math.abs(now() - (get(latest) ?? get(copy) ?? { at: Number.NEGATIVE_INFINITY }).at);
      // Pages that anybody may open show it too; the server tells it only to its owner.
      if (!get(signedInUserProvider)) return;
      if (get(loading) || (change === 'whenOld' && age < source.freshFor)) return;
      set(loading, true);
      const asked = get(changes);
      const { value: held } = get(provider);
      const answer = await source.load(get(apiClientProvider), held);
      set(loading, false);
      if (asked !== get(changes)) return;
      if (answer.ok) await hold(answer.value);
      else if (held === undefined) set(latest, { value: undefined, error: answer.error, at: Number.NEGATIVE_INFINITY });
    },
  );
  provider.onMount = (send) => void send('whenOld');
  return provider;
}

/**
 * What the person set up, for all their devices, and the lists for it. The copy on this one is a plain JSON text that does
 * not say its age, so that every start renews it. Set it with { value } after a change; the server is told by whoever
 * changes it.
 */
export function settingsSnapshot<T>(
  key: string,
  check: (value: unknown) => T,
  load: SnapshotSource<T>['load'],
  freshFor = 60_000,
) {
  const copy = json(check);
  return serverSnapshot<T>({
    read(preferences) {
      const value = copy.read(preferences, key);
      return value && { value, at: 0 };
    },
    write: (preferences, value) => copy.write(preferences, key, value),
    load,
    freshFor,
  });
}
