// The household's records: opened when somebody signs in, then kept in step with the server.
import type { AppEffect } from '#core/navigation/index.ts';
import { openLocalStore, startSync } from '#core/storage/index.ts';

export const keepInSync: AppEffect = () => {
  // A store that does not open says so over the whole app.
  openLocalStore().catch(() => {});
  return startSync();
};
