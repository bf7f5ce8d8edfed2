// The household's records: opened when somebody signs in, then kept in step with the server.
import { isSyncedKind } from '#core/model/synced-kinds.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { realtimeClientProvider, whenBack } from '#core/network/index.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { openLocalStore, requestSync, StoreError, startSync, waitingDeletions } from '#core/storage/index.ts';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { categoryDeletion } from '#features/categories/index.ts';

export const keepInSync: AppEffect = (store) => {
  // A store that does not open, or that another tab took over, says so over the whole app.
  openLocalStore()
    .then(goOnDeleting)
    .catch((error) => {
      if (!(error instanceof StoreError)) throw error;
    });
  const stops = [startSync(), followChangesElsewhere(store)];
  return () => {
    for (const stop of stops) stop();
  };
};

/** What waited for its undo when the app was closed waits once more, and then happens. */
async function goOnDeleting() {
  for (const { ids, message, changes, deletion } of await waitingDeletions()) {
    const [first, others] = changes;
    if (first?.[0] === 'remove' && first[1] === 'transaction-category') {
      const [, , category, replacementId = null] = first;
      const seen = others?.[0] === 'remove' ? others[2] : undefined;
      const commit = categoryDeletion(deletion, category[0]!, replacementId, seen);
      deleteWithUndo({ ids: category, message, commit });
    } else deleteWithUndo({ ids, message, commit: deletion });
  }
}

/** Asks the server as soon as it says that records changed, and when it may have said so to nobody. */
function followChangesElsewhere(store: AppStore): () => void {
  const client = store.get(realtimeClientProvider);
  const stops = [
    client.events.listen((event) => {
      if (event.kind === 'tableInvalidation' && isSyncedKind(event.tableName)) requestSync();
    }),
    whenBack(client, requestSync),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
