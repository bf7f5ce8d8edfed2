// Writing transactions: checked first, then kept on the phone and queued for the server.
import type { Transaction } from '#core/model/records/transaction.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { deleteWithUndo } from '#core/ui/undo.tsx';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { resolveReferences } from '../logic/references.ts';
import { categoriesProvider } from './lists.ts';

const checked = (transaction: Transaction) =>
  resolveReferences(transaction, appStore().get(categoriesProvider), appStore().get(bankAccountsProvider));

export const createTransaction = async (transaction: Transaction) =>
  collections.transaction.create(checked(transaction));

export const saveTransaction = async (transaction: Transaction) => collections.transaction.save(checked(transaction));

export const deleteTransaction = (id: string) =>
  deleteWithUndo({
    ids: [id],
    kind: 'transaction',
    message: tr('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة'),
    commit: () => collections.transaction.remove(id),
  });
