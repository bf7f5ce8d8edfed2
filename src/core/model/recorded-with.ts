// Transactions that were recorded together with another record, such as the payment of a debt or the cashing of a cheque.
import { idBeside } from './ids.ts';
import { amountWithoutRates, readAmount } from './money.ts';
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

/** Ten rials are a toman. */
const isSameMoney = (one: Transaction, other: Transaction) =>
  amountWithoutRates(one.mablagh, one.currencyId, other.currencyId) === readAmount(other.mablagh);

/** Both tell of the same money, moved in the same direction at the same time. */
export const saysSame = (one: Transaction, other: Transaction): boolean =>
  isSameMoney(one, other) &&
  one.transactionType === other.transactionType &&
  Date.parse(one.tarikh ?? '') === Date.parse(other.tarikh ?? '');

/**
 * Such a transaction once the other record was changed. What the person changed in the transaction itself stays.
 * @param before what would have been recorded
 * @param after what would be recorded now
 */
export function inStep(transaction: Transaction, before: Transaction, after: Transaction): Transaction {
  const differs = (name: (typeof shared)[number]) => after[name] !== before[name];
  // An amount means nothing without its currency.
  const isOtherMoney = amount.some(differs) && !isSameMoney(after, transaction);
  const changed = shared.filter((name) => (amount.includes(name) ? isOtherMoney : differs(name)));
  if (changed.length === 0) return transaction;
  return { ...transaction, ...Object.fromEntries(changed.map((name) => [name, after[name]])) };
}
