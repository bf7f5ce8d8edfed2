// The household's records: opened when somebody signs in, then kept in step with the server.
import type { AppEffect } from '#core/navigation/index.ts';
import { collections, openLocalStore, startSync } from '#core/storage/index.ts';
import { finishWaitingDeletions, type WaitingDeletion } from '#core/ui/undo.tsx';
import { removeCategory } from '#features/categories/index.ts';

export const keepInSync: AppEffect = () => {
  // A store that does not open says so over the whole app.
  openLocalStore().then(
    () => finishWaitingDeletions(remove),
    () => {},
  );
  return startSync();
};

async function remove({ kind, ids, replacementId }: WaitingDeletion) {
  // Only categories are deleted with a replacement, or knowingly without one.
  if (replacementId === undefined) return collections[kind].remove(...ids);
  for (const id of ids) await removeCategory(id, replacementId);
}
