// The transactions of which reports tell: what is being deleted counts no longer, though its undo is still offered.
import { atom } from 'jotai';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { transactionsProvider } from '#features/transactions/index.ts';

/** The newest first; undefined while they are being read. */
export const toldTransactionsProvider = atom((get) => {
  const transactions = get(transactionsProvider);
  const deleted = get(pendingDeletionIdsProvider);
  if (!transactions || deleted.size === 0) return transactions;
  const left = transactions.filter(({ id }) => !deleted.has(id));
  // The very same list where something else is being deleted: nothing is worked out again.
  return left.length === transactions.length ? transactions : left;
});
