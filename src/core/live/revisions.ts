// Tells open lists and counters that something of theirs was changed, on this page or by a colleague.
import { atom } from 'jotai';
import { realtimeClientProvider } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';

/** Grows with each change of such records, which the server names by their table. */
export const revisionOf = perKey((table: string) => {
  const revision = atom(0);
  revision.onMount = (set) =>
    appStore()
      .get(realtimeClientProvider)
      .events.listen((event) => {
        if (event.kind === 'tableInvalidation' && event.tableName === table) set((count) => count + 1);
      });
  return revision;
});

/** For the changes of this device, of which the server does not tell it. */
export const noteChange = (table: string) => appStore().set(revisionOf(table), (count) => count + 1);
