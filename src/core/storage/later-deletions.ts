// Deletions that wait for their undo. They lie in the store, so that they happen also when the app is closed meanwhile.
import { newId } from '#core/model/ids.ts';
import { allAsRecorded } from './called.ts';
import { written } from './collections.ts';
import { askStore } from './connection.ts';
import type { NewRequest } from './requests.ts';
import type { JointChange } from './store-calls.ts';

export interface LaterDeletion {
  /** Remembers it under the words that say what was deleted. */
  hold(message: string): void;
  carryOut(): Promise<void>;
  takeBack(): Promise<void>;
}

/** Takes what `changeTogether` takes: records of several kinds, and such as are deleted by a request. */
export const laterDeletion = (...changes: readonly JointChange[]): LaterDeletion =>
  deletionOf(newId(), allAsRecorded(changes));

/**
 * Of what only the server keeps. While the page is open, `carryOut` asks it and shows what came of it; when the app was
 * closed before, the phone sends the request by itself.
 */
export function deletionOnServer(request: Omit<NewRequest, 'kind'>, carryOut: () => Promise<unknown>): LaterDeletion {
  const { collection, entityId } = request;
  const remembered = laterDeletion(['change', collection, entityId, null, { ...request, kind: 'delete' }]);
  return {
    ...remembered,
    async carryOut() {
      try {
        await carryOut();
      } finally {
        await remembered.takeBack();
      }
    },
  };
}

const deletionOf = (id: string, changes: readonly JointChange[]): LaterDeletion => ({
  hold(message) {
    // What keeps it from being remembered keeps it from being carried out too, and then the person hears of it.
    askStore('holdDeletion', { id, message, changes }).catch(() => {});
  },
  carryOut: () => written(askStore('carryOutDeletion', id, changes)),
  takeBack: () => askStore('letGoOfDeletion', id),
});

/** What was waiting when the app was closed, in the order of the taps. */
export async function waitingDeletions() {
  const held = await askStore('heldDeletions');
  return held.map(({ id, message, changes }) => ({
    ids: changes.flatMap(deletedIds),
    message,
    changes,
    deletion: deletionOf(id, changes),
  }));
}

const deletedIds = (change: JointChange): readonly string[] => {
  if (change[0] === 'remove') return change[2];
  return change[0] === 'change' && change[3] === null ? [change[2]] : [];
};
