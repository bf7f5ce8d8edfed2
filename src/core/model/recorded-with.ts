// Transactions that were recorded together with another record, such as the payment of a debt or the cashing of a cheque.
import { idBeside } from './ids.ts';
import type { Transaction } from './records/transaction.ts';

/** What was recorded together with the record; what was only linked to it is the person's own. */
export const ownTransactionOf = ({
  id,
  transactionId,
}: {
  readonly id: string;
  readonly transactionId: string | null;
}) => (transactionId === idBeside(id, 1) ? transactionId : undefined);

const shared = [
  'mablagh',
  'currencyId',
  'transactionType',
  'tarikh',
  'categoryId',
  'hesabBankiId',
  'description',
] as const;

/**
 * Such a transaction once the other record was changed. What the person changed in the transaction itself stays.
 * @param before what would have been recorded
 * @param after what would be recorded now
 */
export function inStep(transaction: Transaction, before: Transaction, after: Transaction): Transaction {
  const changed = shared.filter((name) => after[name] !== before[name]);
  if (changed.length === 0) return transaction;
  return { ...transaction, ...Object.fromEntries(changed.map((name) => [name, after[name]])) };
}
