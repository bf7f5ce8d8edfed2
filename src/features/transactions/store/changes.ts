// Writing transactions: checked first, then kept on the phone and queued for the server.
import { localizedDigits } from '#core/model/format.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { bootstrappedProvider, collections } from '#core/storage/index.ts';
import { trackDailyEvent } from '#core/telemetry/index.ts';
import { deleteWithUndo } from '#core/ui/undo.tsx';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import { resolveReferences } from '../logic/references.ts';

/** The transaction with what it points to repaired; whoever writes one by other ways than these needs it. */
export function checkedTransaction(transaction: Transaction): Transaction {
  const store = appStore();
  // Until everything was read once, an account that is not here may still be on its way.
  const accounts = store.get(bootstrappedProvider) ? store.get(bankAccountsProvider) : [];
  return resolveReferences(transaction, store.get(categoriesProvider), accounts);
}

export async function createTransaction(transaction: Transaction) {
  await collections.transaction.create(checkedTransaction(transaction));
  trackDailyEvent('meaningful_use', { what: 'tx' });
}

export const saveTransaction = async (transaction: Transaction) =>
  collections.transaction.save(checkedTransaction(transaction));

/** Hides them at once; they go when the time for an undo has passed. */
export function deleteTransactions(ids: readonly string[]) {
  const count = localizedDigits(String(ids.length), appStore().get(localeControllerProvider));
  deleteWithUndo({
    ids,
    kind: 'transaction',
    message:
      ids.length === 1
        ? tr('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة')
        : tr(`${count} تراکنش حذف شد`, `${count} transactions deleted`, `تم حذف ${count} معاملة`),
    commit: () => collections.transaction.remove(...ids),
  });
}
