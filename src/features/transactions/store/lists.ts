// The live lists that everything about transactions is made of, newest first and the undated last.
import { atom } from 'jotai';
import { collections } from '#core/storage/index.ts';

/** Undefined until the phone has read them. */
export const transactionsProvider = collections.transaction.listProvider;

/**
 * For views that begin with the newest: those alone while the others are still being read. They come with the categories,
 * without which an expense would look like a transfer.
 */
export const recentTransactionsProvider = atom((get) => {
  const categories = get(collections['transaction-category'].beginningProvider);
  const newest = get(collections.transaction.beginningProvider);
  return categories && newest;
});
