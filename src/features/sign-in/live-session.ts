// Keeps the open line to the server as long as somebody is signed in, and follows a change of the person's role.
import { reloadProfileProvider, retryProfileProvider } from '#core/auth/index.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { realtimeClientProvider } from '#core/network/index.ts';

/**
 * Listens first and resumes the client afterwards, so the first connected status is not missed and
 * can retry the profile.
 */
export const liveSession: AppEffect = (store) => {
  const client = store.get(realtimeClientProvider);
  let isAsking = false;
  const stops = [
    client.statusChanges.listen((status) => {
      if (status === 'connected') void store.set(retryProfileProvider);
    }),
    client.events.listen((event) => {
      if (event.kind === 'tableInvalidation' && event.tableName === 'profile') store.set(reloadProfileProvider);
    }),
    client.events.listen(async (event) => {
      if (event.kind !== 'unknown' || event.type !== 'role.permissions.changed' || isAsking) return;
      // Set before the import is awaited; a second event during loading would otherwise open a
      // second question. Events that come while one is open are dropped.
      isAsking = true;
      const { askToRefreshPermissions } = await import('./security-update-sheet.tsx');
      const accepted = await askToRefreshPermissions();
      isAsking = false;
      if (accepted) store.set(reloadProfileProvider);
    }),
  ];
  client.resume();
  return () => {
    // The listeners go before the client closes, so none of them reacts to the closing itself.
    for (const stop of stops) stop();
    client.close();
  };
};
