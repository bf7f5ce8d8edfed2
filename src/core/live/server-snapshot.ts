// An answer of the server that screens show at once, from the copy that the device kept, while it is renewed quietly. Stale-while-revalidate.
import { type Atom, atom } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import {
  type ApiClient,
  type ApiError,
  type ApiResult,
  apiClientProvider,
  realtimeClientProvider,
  whenBack,
} from '#core/network/index.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { now, onlineChanged, resumed } from '#core/platform/phone.ts';
import { onSilence } from '#core/platform/silence.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { perKeyInUse } from '#core/state/per-key.ts';
import { json, kvStoreProvider, rereadPreferencesProvider } from '#core/state/preferences.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { todayProvider } from '#core/state/today.ts';

/** Where the answer lies between two runs. */
export interface SnapshotCopy<T> {
  /** The copy and when it was made, in epoch milliseconds; undefined when none can be read. */
  read(preferences: KeyValueStore): { readonly value: T; readonly at: number } | undefined;
  write(preferences: KeyValueStore, value: T, at: number): Promise<void>;
}

export interface SnapshotSource<T> {
  /** @param held what is shown now, for servers that answer only with what is newer */
  load(client: ApiClient, held: T | undefined): Promise<ApiResult<T>>;
  /** For so long, in milliseconds, the answer needs no renewal; never past midnight, since many tell of a day or a month. */
  readonly freshFor: number;
  /** Left out, every run asks anew. */
  readonly copy?: SnapshotCopy<T>;
  /** The name by which the server tells an open app that another device changed it. */
  readonly table?: string | undefined;
  /** What the server computes its answer from: when this changes, it is asked again. */
  readonly basis?: Atom<unknown>;
}

export interface Snapshot<T> {
  /** Undefined until there is something to show. */
  readonly value: T | undefined;
  /** Set only while there is nothing to show. */
  readonly error: ApiError | undefined;
  /** When the server last answered in this run, in epoch milliseconds. */
  readonly at?: number;
}

/** "whenOld" asks the server only when the copy is no longer fresh; a value replaces the copy, as the person's change. */
export type SnapshotChange<T> = 'whenOld' | 'now' | { readonly value: T };

/** An atom that renews itself while a screen shows it; set it to renew or to change it by hand. */
export function serverSnapshot<T>(source: SnapshotSource<T>) {
  const { copy, table, basis } = source;
  const kept = atom((get) => {
    get(rereadPreferencesProvider);
    return copy?.read(get(kvStoreProvider));
  });
  const latest = atom<Required<Snapshot<T>> | null>(null);
  /** From what the server computed what is held: that may change while no screen shows it. */
  const askedOn = atom<unknown>(undefined);
  /** Raised by every change, so that an answer that was asked for before is recognised as old. */
  const changes = atom(0);
  const asking = atom<Promise<void> | null>(null);
  const askingNext = atom<Promise<void> | null>(null);

  const hold = atom(null, async (get, set, value: T) => {
    const at = now();
    set(latest, { value, error: undefined, at });
    // A copy that cannot be written is only missed at the next start.
    await copy?.write(get(kvStoreProvider), value, at).catch(() => {});
  });

  let questions = 0;
  let newestAnswered = 0;

  const load = atom(null, async (get, set) => {
    const question = ++questions;
    const asked = get(changes);
    set(askedOn, basis && get(basis));
    const { value: held } = get(provider);
    const answer = await source.load(get(apiClientProvider), held);
    // Behind a silence a newer question may have been answered first.
    if (asked !== get(changes) || question < newestAnswered) return;
    newestAnswered = question;
    if (answer.ok) return set(hold, answer.value);
    set(askedOn, undefined);
    set(fail, answer.error);
  });

  const fail = atom(null, (get, set, error: ApiError) => {
    if (get(provider).value === undefined) set(latest, { value: undefined, error, at: Number.NEGATIVE_INFINITY });
  });

  const ask = atom(null, (get, set) => {
    const answered = set(load);
    const { promise: silence, resolve: giveUp } = Promise.withResolvers<void>();
    onSilence(answered, () => {
      set(fail, { kind: 'network' });
      giveUp();
    });
    const settled = Promise.race([answered, silence]).finally(() => {
      if (get(asking) === settled) set(asking, null);
    });
    set(asking, settled);
    return settled;
  });

  const provider = atom(
    (get): Snapshot<T> => get(latest) ?? { value: get(kept)?.value, error: undefined },
    async (get, set, change: SnapshotChange<T>): Promise<void> => {
      if (typeof change === 'object') {
        set(changes, get(changes) + 1);
        return set(hold, change.value);
      }
      // Pages that anybody may open show it too; the server tells it only to its owner.
      if (!get(signedInUserProvider)) return;
      // Who tries again sees that something happens.
      if (change === 'now' && get(provider).error) set(latest, null);
      const underWay = get(asking);
      const isOutdated = basis && get(latest) && get(askedOn) !== get(basis);
      if (change === 'whenOld' && !isOutdated) {
        // A copy from the future was made before the clock was put right: it says nothing about its age.
        const { at } = get(latest) ?? get(kept) ?? { at: Number.NEGATIVE_INFINITY };
        const isFresh = Math.abs(now() - at) < source.freshFor && dayNumber(at) === dayNumber(now());
        return underWay ?? (isFresh ? undefined : set(ask));
      }
      if (!underWay) return set(ask);
      // The answer under way may be older than the reason to ask again.
      const next =
        get(askingNext) ??
        underWay.then(() => {
          set(askingNext, null);
          return set(ask);
        });
      set(askingNext, next);
      return next;
    },
  );
  // A page stays open for days, some also from before somebody signed in.
  provider.onMount = (send) => {
    const renew = () => void send('whenOld');
    renew();
    const app = appStore();
    const stops = [
      resumed.listen(renew),
      onlineChanged.listen((online) => online && renew()),
      app.sub(signedInUserProvider, renew),
      app.sub(todayProvider, renew),
      table && followTable(app, table, () => void send('now')),
      basis && app.sub(basis, () => void send('now')),
    ];
    return () => {
      for (const stop of stops) if (stop) stop();
    };
  };
  return provider;
}

/** Runs whenever the server tells that such records changed, or may have changed without our hearing it. */
export function followTable(app: AppStore, table: string, changed: () => void) {
  const client = app.get(realtimeClientProvider);
  const stops = [
    client.events.listen((event) => {
      if (event.kind === 'tableInvalidation' && event.tableName === table) changed();
    }),
    whenBack(client, changed),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

/** A snapshot for each key, such as a month, the id of a goal or a filter with its words; only those in use are kept. */
export const serverSnapshots = <T, K extends readonly (string | number | boolean | null)[] = [string]>(
  sourceOf: (...key: K) => SnapshotSource<T>,
) => perKeyInUse((...key: K) => serverSnapshot(sourceOf(...key)));

/** A copy as a plain JSON text, which does not say its age, so that every start renews it. */
export function plainCopy<T>(
  key: string,
  check: (value: unknown) => T,
  toJson?: (value: T) => unknown,
): SnapshotCopy<T> {
  const copy = json(check, toJson);
  return {
    read(preferences) {
      const value = copy.read(preferences, key);
      return value == null ? undefined : { value, at: 0 };
    },
    write: (preferences, value) => copy.write(preferences, key, value),
  };
}
