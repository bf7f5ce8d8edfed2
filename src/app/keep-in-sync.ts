// The household's records: opened when somebody signs in, then kept in step with the server.
import type { AppEffect } from '#core/navigation/index.ts';
import { collections, openLocalStore, startSync } from '#core/storage/index.ts';
import { finishWaitingDeletions } from '#core/ui/undo.tsx';

export const keepInSync: AppEffect = () => {
  // A store that does not open says so over the whole app.
  openLocalStore().then(
    () => finishWaitingDeletions((kind, ids) => collections[kind].remove(...ids)),
    () => {},
  );
  return startSync();
};
