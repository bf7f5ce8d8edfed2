// Opens the form from anywhere. Its code comes after the first screen, so that whoever offers the way to it stays light.
import type { Transaction } from '#core/model/records/transaction.ts';
import { fetchAhead } from '#core/navigation/fetch-ahead.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { endToast } from '#core/ui/messages/toast.tsx';
import type { TransactionFormOptions } from './transaction-form-sheet.tsx';

const code = () => import('./transaction-form-sheet.tsx');

export const fetchFormAhead = fetchAhead(code);

/** Completes with what was saved, or with nothing. */
export async function openTransactionForm(options: TransactionFormOptions = {}): Promise<Transaction | undefined> {
  const { TransactionFormSheet } = await code();
  // What is still said about the last one must not lie over the next.
  endToast();
  return showAppSheet<Transaction>(() => <TransactionFormSheet {...options} />);
}
