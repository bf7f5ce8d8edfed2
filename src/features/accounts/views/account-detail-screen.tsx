// The page of one account: what it holds, what is missing of it, and what moved it, day by day.
import { useAtomValue } from 'jotai';
import { startTransition, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { LoadAhead } from '#core/ui/lists/load-ahead.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { AccountMessages } from '#features/bank-sms/index.ts';
import {
  amountInRialsProvider,
  DayList,
  daysAtOnce,
  groupTransactionsByDay,
  openTransactionForm,
  transactionsProvider,
} from '#features/transactions/index.ts';
import { bankAccountsByIdProvider } from '../store/lists.ts';
import { AccountHeader } from './account-header.tsx';
import { AccountQuestionCard } from './account-question-card.tsx';

export function AccountDetailScreen() {
  const { params } = usePage();
  const isRead = useAtomValue(collections['hesab-banki'].listProvider) !== undefined;
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  const account = useAtomValue(bankAccountsByIdProvider).get(params.id ?? '');
  return account ? <AccountPage account={account} /> : <NotFoundPage loading={!isRead || isFetching} />;
}

function AccountPage({ account }: { account: HesabBanki }) {
  const transactions = useTransactionsOf(account.id);
  const { allows } = useAtomValue(permissionSetProvider);
  const mayEdit = allows('hesab_banki_update');
  const readsMessages = allows('sms_sender_menu');
  return (
    <>
      <AccountHeader account={account} />
      <div className="flex flex-col gap-16 px-16 pt-24 pb-safe-24">
        {mayEdit && <AccountQuestionCard account={account} transactions={transactions ?? []} />}
        {readsMessages && account.noe !== 'cash' && <AccountMessages accountId={account.id} />}
        {transactions ? (
          <Days accountId={account.id} transactions={transactions} />
        ) : (
          <LoadingSkeleton padding="none" />
        )}
      </div>
    </>
  );
}

/** Newest first; undefined until they are read. */
function useTransactionsOf(accountId: string): readonly Transaction[] | undefined {
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  return useAtomValue(transactionsProvider)?.filter(
    ({ id, hesabBankiId, hesabBankiMaghsadId }) =>
      (hesabBankiId === accountId || hesabBankiMaghsadId === accountId) && !deleted.has(id),
  );
}

interface DaysProps {
  accountId: string;
  transactions: readonly Transaction[];
}

function Days({ accountId, transactions }: DaysProps) {
  const t = useTexts();
  const mayRecord = useAtomValue(permissionSetProvider).allows('transaction_create');
  const [shown, setShown] = useState(daysAtOnce);
  // One day more than is shown tells whether there are more.
  const days = groupTransactionsByDay(transactions, useAtomValue(amountInRialsProvider), shown + 1);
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
        onAction={mayRecord ? () => void openTransactionForm({ prefill: { accountId } }) : undefined}
        title={t('تراکنشی نیست', 'No transactions', 'لا توجد معاملات')}
      />
    );
  }
  return (
    <div>
      <DayList accountId={accountId} days={days.slice(0, shown)} />
      {days.length > shown && (
        <LoadAhead count={shown} distance={600} onReach={() => startTransition(() => setShown(shown + daysAtOnce))} />
      )}
    </div>
  );
}
