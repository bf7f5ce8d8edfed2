// Opens the form from anywhere. Its code is fetched then, so that whoever offers the way to it stays light.
import type { Transaction } from '#core/model/records/transaction.ts';
import { showAppSheet } from '#core/ui/overlays.tsx';
import type { TransactionFormOptions } from './transaction-form-sheet.tsx';

/** Completes with what was saved, or with nothing. */
export async function openTransactionForm(options: TransactionFormOptions = {}): Promise<Transaction | undefined> {
  const { TransactionFormSheet } = await import('./transaction-form-sheet.tsx');
  return showAppSheet<Transaction>(() => <TransactionFormSheet {...options} />);
}
