// Records that the sync protocol does not carry, kept as fresh as those that it does: while somebody looks at them, the
// server's list is read again after each sync, and when the server says that it changed.
import { type Atom, atom } from 'jotai';
import { realtimeClientProvider } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { type RequestedCollection, syncStatusProvider } from '#core/storage/index.ts';

/** After a change several syncs follow each other closely. */
const notAgainFor = 30_000;
const lastSyncedProvider = atom((get) => get(syncStatusProvider).lastSynced);

/** Undefined while the list is being read; "failed" when this device has none and cannot get it now. */
export function freshList<T>(
  name: string,
  { listProvider, refresh }: RequestedCollection<T>,
): Atom<readonly T[] | 'failed' | undefined> {
  const wasFetched = prefAtom(`fetched.${name}`, booleans, false);
  const hasFailed = atom(false);
  hasFailed.onMount = (setFailed) => {
    const store = appStore();
    let started = 0;
    const read = async () => {
      if (now() - started < notAgainFor) return;
      started = now();
      // The store refuses while another tab has it; the next sync asks again.
      const ok = await refresh().then(
        (answer) => answer.ok,
        () => false,
      );
      if (ok) store.set(wasFetched, true);
      else started = 0;
      setFailed(!ok);
    };
    void read();
    const stops = [
      store.sub(lastSyncedProvider, read),
      store.get(realtimeClientProvider).events.listen((event) => {
        if (event.kind !== 'tableInvalidation' || event.tableName !== name) return;
        started = 0;
        void read();
      }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  };
  return atom((get) => {
    const failed = get(hasFailed);
    const records = get(listProvider);
    return !records || records.length > 0 || get(wasFetched) ? records : failed ? 'failed' : undefined;
  });
}
