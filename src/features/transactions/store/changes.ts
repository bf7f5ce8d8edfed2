// Writing transactions: checked first, then kept on the phone and queued for the server.
import type { TextTriple } from '#core/model/language.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { corrected } from '#core/model/statement/as-written.ts';
import type { SyncedKind } from '#core/model/synced-kinds.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import {
  bootstrappedProvider,
  changeTogether,
  collections,
  deletedWith,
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
import { type Beside, likelyCategoryOf } from './likely-category.ts';

/**
 * The transaction with what it points to repaired; whoever writes one by other ways than these needs it.
 * @param beside what it is recorded with, which tells its category when nobody chose one
 */
export function checkedTransaction(transaction: Transaction, beside?: Beside): Transaction {
  const store = appStore();
  // Until everything was read once, an account that is not here may still be on its way.
  const accounts = store.get(bootstrappedProvider) ? store.get(bankAccountsProvider) : [];
  const likelyId = transaction.categoryId ? undefined : likelyCategoryOf(transaction, beside);
  return resolveReferences(transaction, store.get(categoriesProvider), accounts, likelyId);
}

export async function createTransaction(transaction: Transaction, photos: readonly NewPhoto[] = []) {
  const receipts = await photosOf('transaction', transaction.id, photos);
  await changeTogether(['create', 'transaction', [checkedTransaction(transaction)]], ...receipts);
  trackDailyEvent('meaningful_use', { what: 'tx' });
}

export async function saveTransaction(transaction: Transaction) {
  const edited = checkedTransaction(transaction);
  const before = await collections.transaction.find(transaction.id);
  await collections.transaction.save(before ? corrected(before, edited) : edited);
}

/** What of its record is open again without the money. */
const openAgain: Partial<Record<SyncedKind, TextTriple>> = {
  'recurring-transaction': [
    'تراکنش حذف شد و نوبتِ آن دوباره باز است',
    'Transaction deleted; its due date is open again',
    'حُذفت المعاملة وعاد موعدها مفتوحًا',
  ],
  chek: [
    'تراکنش حذف شد و چکِ آن دوباره باز است',
    'Transaction deleted; its cheque is open again',
    'حُذفت المعاملة وعاد شيكها مفتوحًا',
  ],
  hadaf: [
    'تراکنش حذف شد و هدفِ آن دوباره باز است',
    'Transaction deleted; its goal is open again',
    'حُذفت المعاملة وعاد هدفها مفتوحًا',
  ],
};

/** Says what became of the record whose money it was. */
export function deletedText(count: number, { gone, reopened }: Awaited<ReturnType<typeof deletedWith>>): string {
  if (count > 1) return tr(`${count} تراکنش حذف شد`, `${count} transactions deleted`, `تم حذف ${count} معاملة`);
  const again = reopened.map(({ kind }) => openAgain[kind]).find(Boolean);
  if (again) return tr(...again);
  if (gone.some(({ kind }) => kind === 'daraei')) {
    return tr(
      'تراکنش و خریدِ دارایی‌اش حذف شد',
      'Transaction deleted, with the asset it bought',
      'حُذفت المعاملة مع الأصل الذي اشتُري بها',
    );
  }
  if (gone.some(({ kind }) => kind === 'daraei-foroush')) {
    return tr(
      'تراکنش و فروشِ دارایی‌اش حذف شد',
      'Transaction deleted, with its asset sale',
      'حُذفت المعاملة مع بيع الأصل الخاص بها',
    );
  }
  return tr('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة');
}

/** Hides them at once; they go when the time for an undo has passed. What was recorded with them follows. */
export async function deleteTransactions(ids: readonly string[]) {
  const others = await deletedWith('transaction', ids);
  deleteWithUndo({
    ids: [...ids, ...others.gone.map(({ id }) => id)],
    message: deletedText(ids.length, others),
    commit: laterDeletion(['remove', 'transaction', ids]),
  });
  const deleted = (await whenRead(collections.transaction.listProvider)).filter(({ id }) => ids.includes(id));
  if (deleted.some(({ dongTransactionId }) => dongTransactionId)) {
    const { tellOfLeftShares } = await import('#features/dong/index.ts');
    void tellOfLeftShares(deleted);
  }
}
