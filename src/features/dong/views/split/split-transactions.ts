// The way from recorded expenses into a group, for whoever shows transactions. Its sheets come with the first use.
import { apiErrorOf, errorMessageOf } from '#core/model/api-error.ts';
import { hasPayments } from '#core/model/dong/standing.ts';
import { canBeSplit } from '#core/model/dong/transactions.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { findOutdatedExpense, shareEqually } from '../../store/split-transactions.ts';
import { openExpense } from '../open.tsx';

/** Leaves out what cannot be split. True when the others were. */
export async function splitTransactions(transactions: readonly Transaction[]): Promise<boolean> {
  // What follows uses the filtered list only, so an expense that cannot be split adds nothing to
  // the total that is divided. With three transactions of which one fails canBeSplit, two go on.
  const expenses = transactions.filter(canBeSplit);
  if (expenses.length === 0) {
    const title = tr(
      'هزینه‌ی قابل‌تبدیلی انتخاب نشده است',
      'No convertible expense selected',
      'لم يتم تحديد مصروف قابل للتحويل',
    );
    showToast({ kind: 'info', title });
    return false;
  }
  const { askToSplit } = await import('./ask-to-split.tsx');
  try {
    // The await has to stand inside the negation: a bare promise is truthy, so a cancelled split
    // would go on to the success toast. False ends quietly here, since askToSplit has either been
    // dismissed or has given its own reason.
    if (!(await askToSplit(expenses))) return false;
  } catch (error) {
    showErrorToast(error);
    return false;
  }
  tellSplit();
  return true;
}

/** Shares an expense that was just saved. It stays, whatever becomes of this. */
export async function splitSaved(transaction: Transaction, groupId: string): Promise<void> {
  // A failed split does not reject: the caller has already saved the transaction and gets a
  // resolved promise either way. The return in the catch keeps the success toast from following
  // the warning.
  try {
    await shareEqually(groupId, transaction);
  } catch (error) {
    return showToast({
      kind: 'warning',
      title: tr(
        'تراکنش ذخیره شد، ولی تقسیم نشد',
        'The transaction was saved, but not split',
        'حُفظت المعاملة، لكنها لم تُقسَّم',
      ),
      subtitle: errorMessageOf(tr, apiErrorOf(error)),
    });
  }
  tellSplit();
}

/** What the others owe does not follow a transaction that is corrected: says so, with the way to the expense. */
export async function tellOfOldShares(before: Transaction, corrected: Transaction): Promise<void> {
  // Only amount and currency bear on the shares, so a correction of anything else says nothing.
  // Nor does one to a transaction without a dongTransactionId.
  const isSame = before.mablagh === corrected.mablagh && before.currencyId === corrected.currencyId;
  if (isSame || !corrected.dongTransactionId) return;
  // Gives findOutdatedExpense each transaction as it is after the correction: the one with the
  // same id is replaced, the others pass unchanged. The check thus does not rely on the held list
  // having been refreshed.
  const becomeOf = (held: Transaction) => (held.id === corrected.id ? corrected : held);
  // A lookup that fails counts as nothing found. The message is an extra, so its failure must not
  // surface as an error of the correction.
  const found = await findOutdatedExpense(corrected.dongTransactionId, becomeOf).catch(() => undefined);
  if (!found) return;
  const { expense, total } = found;
  const title = tr(
    'سهم دیگران هنوز با مبلغ قبلی حساب شده است',
    'The others still owe shares of the old amount',
    'لا تزال حصص الآخرين من المبلغ السابق',
  );
  // Once somebody has paid, the toast only informs and has no button. Otherwise it leads to the
  // expense and hands over the total that was found with it.
  showToast(
    hasPayments(expense)
      ? {
          kind: 'info',
          title,
          subtitle: tr(
            'کسی سهمش را پرداخته است؛ هزینه‌ی دنگ دیگر تغییر نمی‌کند.',
            'Somebody has paid their share; the Dong expense can’t be changed any more.',
            'دفع أحدهم حصته؛ لم يعد بالإمكان تغيير مصروف الدونغ.',
          ),
        }
      : {
          kind: 'warning',
          title,
          actionLabel: tr('اصلاح دنگ', 'Correct the split', 'تصحيح الدونغ'),
          duration: 8000,
          onPress: () => void openExpense(expense, total),
        },
  );
}

/** Nor does it go with the transactions from which it was made. */
export async function tellOfLeftShares(deleted: readonly Transaction[]): Promise<void> {
  // Takes the first link that is set: for undefined, a, b that is a. One toast at most comes of a
  // deletion, however many transactions went.
  const expenseId = deleted.map(({ dongTransactionId }) => dongTransactionId).find(Boolean);
  if (!expenseId) return;
  // Here undefined stands for a transaction that is gone, whereas tellOfOldShares puts the
  // corrected one in its place.
  const becomeOf = (held: Transaction) => (deleted.some(({ id }) => id === held.id) ? undefined : held);
  const found = await findOutdatedExpense(expenseId, becomeOf).catch(() => undefined);
  if (!found) return;
  const { dongId, title } = found.expense;
  showToast({
    kind: 'warning',
    title: tr(
      `«${title}» هنوز در دنگ هست`,
      `“${title}” is still shared in the group`,
      `«${title}» ما زال مشتركًا في المجموعة`,
    ),
    subtitle: tr(
      'سهم دیگران با حذف تراکنش پاک نمی‌شود.',
      'What the others owe does not go with the transaction.',
      'لا تُحذف حصص الآخرين مع المعاملة.',
    ),
    actionLabel: tr('دیدن گروه', 'See the group', 'عرض المجموعة'),
    duration: 8000,
    // The encoding keeps an id with a slash or question mark within one segment of the path.
    onPress: () => void pushRoute(`/app/dong/${encodeURIComponent(dongId)}`),
  });
}

const tellSplit = () =>
  showToast({ kind: 'success', title: tr('هزینه‌ی دنگ ساخته شد', 'Dong expense created', 'تم إنشاء مصروف الدونغ') });
