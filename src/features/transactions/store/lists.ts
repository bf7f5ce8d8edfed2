// The live lists that everything about transactions is made of, newest first and the undated last.
import { collections } from '#core/storage/index.ts';

/** Undefined until the phone has read them. */
export const transactionsProvider = collections.transaction.listProvider;

/** For views that begin with the newest: those alone while the others are still being read. */
export const recentTransactionsProvider = collections.transaction.beginningProvider;
