// Writing transactions: checked first, then kept on the phone and queued for the server.
import { paymentOfMovement } from '#core/model/debts.ts';
import { depositOfMovement } from '#core/model/goals/movement.ts';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import type { HadafVariz } from '#core/model/records/hadaf.ts';
import type { TalabPardakht } from '#core/model/records/talab.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import {
  bootstrappedProvider,
  changeTogether,
  collections,
  laterDeletion,
  type NewPhoto,
  whenRead,
} from '#core/storage/index.ts';
import { trackDailyEvent } from '#core/telemetry/index.ts';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import { photosOf } from '#features/files/index.ts';
import { resolveReferences } from '../logic/references.ts';

/** The transaction with what it points to repaired; whoever writes one by other ways than these needs it. */
export function checkedTransaction(transaction: Transaction): Transaction {
  const store = appStore();
  // Until everything was read once, an account that is not here may still be on its way.
  const accounts = store.get(bootstrappedProvider) ? store.get(bankAccountsProvider) : [];
  return resolveReferences(transaction, store.get(categoriesProvider), accounts);
}

export async function createTransaction(transaction: Transaction, photos: readonly NewPhoto[] = []) {
  const receipts = await photosOf('transaction', transaction.id, photos);
  await changeTogether(['create', 'transaction', [checkedTransaction(transaction)]], ...receipts);
  trackDailyEvent('meaningful_use', { what: 'tx' });
}

/** The deposits of goals, or payments of debts, that were recorded together with these transactions. */
const recordedWith = async <K extends 'hadaf-variz' | 'talab-pardakht'>(kind: K, ids: readonly string[]) => {
  const records = (await whenRead<unknown>(collections[kind].listProvider)) as readonly RecordedWith[K][];
  return records.filter((record) => ids.includes(ownTransactionOf(record) ?? ''));
};

interface RecordedWith {
  readonly 'hadaf-variz': HadafVariz;
  readonly 'talab-pardakht': TalabPardakht;
}

export async function saveTransaction(transaction: Transaction) {
  const checked = checkedTransaction(transaction);
  const before = (await collections.transaction.find(transaction.id)) ?? checked;
  const deposits = (await recordedWith('hadaf-variz', [transaction.id])).map((deposit) =>
    depositOfMovement(deposit, before, checked),
  );
  const debts = await whenRead(collections.talab.listProvider);
  const payments = (await recordedWith('talab-pardakht', [transaction.id])).flatMap((payment) => {
    const debt = debts.find(({ id }) => id === payment.talabId);
    return debt ? [paymentOfMovement(payment, debt, before, checked)] : [];
  });
  await changeTogether(
    ['save', 'transaction', [checked]],
    ['save', 'hadaf-variz', deposits],
    ['save', 'talab-pardakht', payments],
  );
}

/** Hides them at once; they go when the time for an undo has passed. */
export async function deleteTransactions(ids: readonly string[]) {
  const count = ids.length;
  const deposits = (await recordedWith('hadaf-variz', ids)).map(({ id }) => id);
  const payments = (await recordedWith('talab-pardakht', ids)).map(({ id }) => id);
  deleteWithUndo({
    ids: [...ids, ...deposits, ...payments],
    message:
      count === 1
        ? tr('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة')
        : tr(`${count} تراکنش حذف شد`, `${count} transactions deleted`, `تم حذف ${count} معاملة`),
    commit: laterDeletion(
      ['remove', 'transaction', ids],
      ['remove', 'hadaf-variz', deposits],
      ['remove', 'talab-pardakht', payments],
    ),
  });
  const deleted = (await whenRead(collections.transaction.listProvider)).filter(({ id }) => ids.includes(id));
  if (deleted.some(({ dongTransactionId }) => dongTransactionId)) {
    const { tellOfLeftShares } = await import('#features/dong/index.ts');
    void tellOfLeftShares(deleted);
  }
}
