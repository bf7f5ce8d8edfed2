import type { Transaction } from '#core/model/records/transaction.ts';
import { asWritten } from '#core/model/statement/as-written.ts';
import { appStore } from '#core/state/app-store.ts';
import { changeTransactions } from './change-transactions.ts';

/** What somebody wrote down is something else than what the bank told. The bank's line gets a transaction of its own. */
export async function takeApart(joined: Transaction): Promise<void> {
  const notBankLines = [...(joined.notBankLines ?? []), ...(joined.bankLines ?? [])];
  await changeTransactions(appStore(), { saved: [{ ...asWritten(joined), notBankLines }] });
}
