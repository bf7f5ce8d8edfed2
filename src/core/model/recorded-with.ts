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

const amount: readonly (typeof shared)[number][] = ['mablagh', 'currencyId'];

/**
 * Such a transaction once the other record was changed. What the person changed in the transaction itself stays.
 * @param before what would have been recorded
 * @param after what would be recorded now
 */
export function inStep(transaction: Transaction, before: Transaction, after: Transaction): Transaction {
  const differs = (name: (typeof shared)[number]) => after[name] !== before[name];
  // An amount means nothing without its currency.
  const changed = shared.filter((name) => (amount.includes(name) ? amount.some(differs) : differs(name)));
  if (changed.length === 0) return transaction;
  return { ...transaction, ...Object.fromEntries(changed.map((name) => [name, after[name]])) };
}
