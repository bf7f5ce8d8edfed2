// Which transactions can become an expense of a group.
import type { Transaction } from '../records/transaction.ts';

/** Only what was spent, and only once. */
export const canBeSplit = ({
  transactionType,
  dongTransactionId,
}: Pick<Transaction, 'transactionType' | 'dongTransactionId'>): boolean =>
  transactionType === 'hazine' && !dongTransactionId;
