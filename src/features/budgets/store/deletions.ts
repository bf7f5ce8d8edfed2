// Deletions travel as a request each, also after the app was closed or without a network. What the server said before
// may still name a deleted budget: it stays out of every month.
import { atom } from 'jotai';
import type { AppEffect } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { changeGivenUp, laterDeletion, type PendingOp, queueProvider, syncFresh } from '#core/storage/index.ts';
import { settleUndoMessage } from '#core/ui/messages/undo.tsx';

const collection = 'transaction-budget';

const isDeletion = ({ entity, kind }: PendingOp) => entity === collection && kind === 'delete';

const deletedIds = atom<ReadonlySet<string>>(new Set<string>());
export const deletedBudgetsProvider = atom((get) => get(deletedIds));

export const budgetDeletion = (id: string) => {
  const path = `/${collection}/delete/${encodeURIComponent(id)}`;
  return laterDeletion(['change', collection, id, null, { collection, entityId: id, kind: 'delete', path }]);
};

/** One that still waits would stand in the way of a new budget for the same category. */
export async function carryOutDeletions() {
  await settleUndoMessage();
  if (appStore().get(queueProvider)?.some(isDeletion)) await syncFresh();
}

export const followDeletions: AppEffect = (store) => {
  const remember = () => {
    const deleted = (store.get(queueProvider) ?? []).filter(isDeletion);
    if (deleted.length === 0) return;
    store.set(deletedIds, (held) => new Set([...held, ...deleted.map(({ entityId }) => entityId)]));
  };
  remember();
  const stops = [
    store.sub(queueProvider, remember),
    changeGivenUp.listen((op) => {
      if (op.collection === collection)
        store.set(deletedIds, (held) => new Set([...held].filter((id) => id !== op.entityId)));
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
};
