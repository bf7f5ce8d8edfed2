// Opens the form from anywhere. Its code comes after the first screen, so that whoever offers the way to it stays light.
import type { Transaction } from '#core/model/records/transaction.ts';
import { showAppSheet } from '#core/ui/overlays.tsx';
import type { TransactionFormOptions } from './transaction-form-sheet.tsx';

const code = () => import('./transaction-form-sheet.tsx');

/** Fetches it in the first quiet moment, for whoever loses the network right after signing in. */
export function fetchFormAhead() {
  const timer = setTimeout(() => code().catch(() => {}), 1500);
  return () => clearTimeout(timer);
}

/** Completes with what was saved, or with nothing. */
export async function openTransactionForm(options: TransactionFormOptions = {}): Promise<Transaction | undefined> {
  const { TransactionFormSheet } = await code();
  return showAppSheet<Transaction>(() => <TransactionFormSheet {...options} />);
}
