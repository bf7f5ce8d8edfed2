// The live lists that everything about transactions is made of.
import { atom } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { collections } from '#core/storage/index.ts';
import { nothingSorted, updateNewestFirst } from '../logic/newest-first.ts';

/** Undefined until the phone has read them. */
export const transactionsProvider = atom((get): readonly Transaction[] | undefined =>
  get(collections.transaction.listProvider),
);

const lastOrder = atom(() => ({ current: nothingSorted }));

/** The same, newest first and the undated last. */
export const newestTransactionsProvider = atom((get) => {
  const transactions = get(transactionsProvider);
  if (!transactions) return;
  const order = get(lastOrder);
  order.current = updateNewestFirst(order.current, transactions);
  return order.current.sorted;
});

/** For views that begin with the newest: those alone while the others are still being read. */
export const recentTransactionsProvider = atom(
  (get) => get(newestTransactionsProvider) ?? get(collections.transaction.beginningProvider),
);
