// Changes of the categories that reach beyond one of them.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import {
  type ApiError,
  type ApiResult,
  accepted,
  apiClientProvider,
  apiPath,
  errorMessageOf,
  guardApiCall,
} from '#core/network/index.ts';
import { isOnline } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections, queueProvider, syncFresh, whenRead } from '#core/storage/index.ts';
import { showToast } from '#core/ui/toast.tsx';
import { deleteWithUndo } from '#core/ui/undo.tsx';
import { categoriesByIdProvider } from './lists.ts';

/** Gives the categories of one level the order in which they are passed. */
export async function reorderCategories(ordered: readonly TransactionCategory[]) {
  const moved = ordered.flatMap((category, sortOrder) =>
    category.sortOrder === sortOrder ? [] : [{ ...category, sortOrder }],
  );
  if (moved.length > 0) await collections['transaction-category'].save(...moved);
}

export const moveTransactions = (fromCategoryId: string, toCategoryId: string) =>
  changeOnServer('/transaction-category/move', { fromCategoryId, toCategoryId });

/** Without a replacement the category's transactions go with it. */
export function deleteCategory({ id, name }: TransactionCategory, replacementCategoryId: string | null) {
  // Said now rather than after the time for an undo.
  if (!isOnline()) return showDeletionFailure({ kind: 'network' });
  deleteWithUndo({
    ids: [id],
    message: tr(`دسته «${name}» حذف شد`, `Category "${name}" deleted`, `تم حذف الفئة «${name}»`),
    detail: replacementCategoryId
      ? tr(
          'تراکنش‌ها به دسته‌ی دیگر منتقل می‌شوند',
          'Transactions will be moved to another category',
          'ستُنقل المعاملات إلى فئة أخرى',
        )
      : tr(
          'تراکنش‌های این دسته هم حذف می‌شوند',
          'This category’s transactions will also be deleted',
          'ستُحذف معاملات هذه الفئة أيضًا',
        ),
    async commit() {
      const path = apiPath`/transaction-category/delete-with-replace/${id}`;
      const result = await changeOnServer(path, { replacementCategoryId });
      if (result.ok) await leavesTheList(id);
      else showDeletionFailure(result.error);
    },
  });
}

/** The list hears of it a moment later than the server; the category stays hidden until then. */
function leavesTheList(id: string) {
  const store = appStore();
  const isGone = () => !store.get(categoriesByIdProvider).has(id);
  return new Promise<void>((resolve) => {
    if (isGone()) return resolve();
    const stop = store.sub(categoriesByIdProvider, () => {
      if (!isGone()) return;
      stop();
      resolve();
    });
  });
}

const showDeletionFailure = (error: ApiError) =>
  showToast({
    kind: 'danger',
    title: tr('حذف دسته ناموفق بود', 'Failed to delete category', 'فشل حذف الفئة'),
    subtitle: errorMessageOf(tr, error),
  });

/**
 * The server re-files all transactions of a category at once. What waits on the phone goes first: a transaction that was
 * moved out of the category here would otherwise still count as being in it.
 */
async function changeOnServer(path: string, body: object): Promise<ApiResult<true>> {
  if (!isOnline()) return { ok: false, error: { kind: 'network' } };
  const { pushError } = await syncFresh();
  if (pushError) return { ok: false, error: pushError };
  const queue = await whenRead(queueProvider);
  const isWaiting = queue.some(({ entity }) => entity === 'transaction' || entity === 'transaction-category');
  if (isWaiting) return { ok: false, error: unsentError() };
  const result = await guardApiCall(accepted, () => appStore().get(apiClientProvider).request(path, body));
  if (result.ok) await syncFresh();
  return result;
}

const unsentError = (): ApiError => ({
  kind: 'validation',
  message: tr(
    'بعضی تغییرها هنوز به سرور نرسیده‌اند. بعد از همگام‌سازی دوباره تلاش کنید.',
    'Some changes have not reached the server yet. Try again after syncing.',
    'لم تصل بعض التغييرات إلى الخادم بعد. حاول مرة أخرى بعد المزامنة.',
  ),
  fieldErrors: {},
});
