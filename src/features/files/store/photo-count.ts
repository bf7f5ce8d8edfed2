// How many photos a record has, also while the server does not know of all that was added or deleted here.
import { atom, useStore } from 'jotai';
import { useSyncExternalStore } from 'react';
import { queueProvider } from '#core/storage/index.ts';

/** By record: the photos that the server does not count yet, less those that it still counts. */
const waitingProvider = atom((get): ReadonlyMap<unknown, number> => {
  const counts = new Map<unknown, number>();
  for (const { entity, kind, payload } of get(queueProvider) ?? []) {
    if (entity !== 'attachment') continue;
    counts.set(payload.objectId, (counts.get(payload.objectId) ?? 0) + (kind === 'delete' ? -1 : 1));
  }
  return counts;
});

/**
 * Follows this record alone.
 * @param counted as the server counts them
 */
export function usePhotoCount(recordId: string, counted: number): number {
  const store = useStore();
  const waiting = useSyncExternalStore(
    (changed) => store.sub(waitingProvider, changed),
    () => store.get(waitingProvider).get(recordId) ?? 0,
  );
  return counted + waiting;
}
