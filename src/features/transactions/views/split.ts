// Leads expenses into a group that splits its bills. The code for it comes with the first use.
import type { Transaction } from '#core/model/records/transaction.ts';

/** True when they were split. */
export async function splitTransactions(transactions: readonly Transaction[]): Promise<boolean> {
  const dong = await import('#features/dong/index.ts');
  return dong.splitTransactions(transactions);
}
