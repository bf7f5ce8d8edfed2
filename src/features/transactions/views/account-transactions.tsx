// What moved an account, day by day, on the page of that account.
import { useAtomValue } from 'jotai';
import { startTransition, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { LoadAhead } from '#core/ui/lists/load-ahead.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { groupTransactionsByDay } from '../logic/day-groups.ts';
import { transactionsProvider } from '../store/lists.ts';
import { amountInRialsProvider } from '../store/money.ts';
import { DayList, daysAtOnce } from './day-list.tsx';
import { openTransactionForm } from './form/open-transaction-form.tsx';

/**
 * Filters the shared list down to one account and groups it by day, but hands only the first days
 * to DayList. All hooks run before the early returns below, so their order stays the same from
 * loading to loaded.
 */
export function AccountTransactions({ account: { id: accountId } }: { account: HesabBanki }) {
  const t = useTexts();
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const amountInRials = useAtomValue(amountInRialsProvider);
  const mayRecord = useAtomValue(permissionSetProvider).allows('transaction_create');
  // Counts days, not transactions: a day is shown whole or not at all.
  const [shown, setShown] = useState(daysAtOnce);
  // A transfer names two accounts and so appears on the pages of both. The result stays undefined
  // while the list is loading, which is kept apart from an empty one further down.
  const transactions = useAtomValue(transactionsProvider)?.filter(
    ({ id, hesabBankiId, hesabBankiMaghsadId }) =>
      (hesabBankiId === accountId || hesabBankiMaghsadId === accountId) && !deleted.has(id),
  );
  // The form opens with this account filled in. Both the page action and the button of the empty
  // state use it, and both are withheld without the permission.
  const record = () => void openTransactionForm({ prefill: { accountId } });
  usePageAction(
    mayRecord
      ? { primary: { icon: 'add', label: t('ثبت تراکنش', 'Record a transaction', 'تسجيل معاملة'), onPress: record } }
      : undefined,
  );
  // Tested before grouping: an undefined list is not yet an empty account, and the empty state
  // would be a false claim here.
  if (!transactions) return <LoadingSkeleton padding="none" />;
  // One day more than is shown tells whether there are more.
  const days = groupTransactionsByDay(transactions, amountInRials, shown + 1);
  // Reached once the list is loaded, also when every transaction of the account is waiting for its
  // deletion.
  if (days.length === 0) {
    return (
      <EmptyStateView
        actionLabel={t('ثبت تراکنش', 'Record a transaction', 'تسجيل معاملة')}
        icon="receipt_long"
        message={t(
          'تراکنش‌های این حساب اینجا نمایش داده می‌شوند.',
          'Transactions for this account will appear here.',
          'ستظهر معاملات هذا الحساب هنا.',
        )}
        onAction={mayRecord ? record : undefined}
        title={t('تراکنشی نیست', 'No transactions', 'لا توجد معاملات')}
      />
    );
  }
  // With 10 days shown, 11 are asked for. If 11 come back, the last is cut off by slice and
  // LoadAhead is rendered; with 10 or fewer it is left out and loading ends. The transition lets
  // the page answer touches while the longer list is rendered.
  return (
    <div>
      <DayList accountId={accountId} days={days.slice(0, shown)} />
      {days.length > shown && (
        <LoadAhead count={shown} distance={600} onReach={() => startTransition(() => setShown(shown + daysAtOnce))} />
      )}
    </div>
  );
}
