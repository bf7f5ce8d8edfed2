// A transaction that was recorded together with another record follows when that is changed.
import { inStep, ownTransactionOf } from '#core/model/recorded-with.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { collections, type JointChange } from '#core/storage/index.ts';
import { checkedTransaction } from './changes.ts';

/**
 * What to save with the changed record; nothing when it has no transaction of its own.
 * @param write what is recorded for the record as it was before the edit and after it, in the place of the transaction
 */
export async function followingTransaction(
  record: Parameters<typeof ownTransactionOf>[0],
  write: (transaction: Transaction) => readonly [before: Transaction, after: Transaction],
): Promise<readonly JointChange[]> {
  const transaction = await collections.transaction.find(ownTransactionOf(record) ?? '');
  if (!transaction) return [];
  const followed = inStep(transaction, ...write(transaction));
  return followed === transaction ? [] : [['save', 'transaction', [checkedTransaction(followed)]]];
}
