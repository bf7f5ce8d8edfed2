// The page of one account: what it holds, what is missing of it, and what moved it, day by day.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { IncrementalListView } from '#core/ui/incremental-list-view.tsx';
import { LoadingSkeleton } from '#core/ui/loading-skeleton.tsx';
import { NotFoundPage } from '#core/ui/page-top-bar.tsx';
import { EmptyStateView } from '#core/ui/state-panels.tsx';
import { TitledCard } from '#core/ui/titled-card.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/undo.tsx';
import {
  amountInRialsProvider,
  type DayTransactions,
  groupTransactionsByDay,
  newestTransactionsProvider,
} from '#features/transactions/index.ts';
import { hideBalanceProvider } from '../store/hidden-amounts.ts';
import { bankAccountsByIdProvider } from '../store/lists.ts';
import { AccountHeader } from './account-header.tsx';
import { AccountQuestionCard } from './account-question-card.tsx';
import { AccountTransactionRow } from './account-transaction-row.tsx';
import { coveredAmount, useRials } from './rial-amount.tsx';

export function AccountDetailScreen() {
  const { params } = usePage();
  const isRead = useAtomValue(collections['hesab-banki'].listProvider) !== undefined;
  const account = useAtomValue(bankAccountsByIdProvider).get(params.id ?? '');
  return account ? <AccountPage account={account} /> : <NotFoundPage loading={!isRead} />;
}

function AccountPage({ account }: { account: HesabBanki }) {
  const transactions = useTransactionsOf(account.id);
  const mayEdit = useAtomValue(permissionSetProvider).allows('hesab_banki_update');
  return (
    <>
      <AccountHeader account={account} />
      <div className="flex flex-col gap-16 px-16 pt-24 pb-safe-24">
        {mayEdit && <AccountQuestionCard account={account} transactions={transactions ?? []} />}
        {transactions ? (
          <DayCards accountId={account.id} transactions={transactions} />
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
  return useAtomValue(newestTransactionsProvider)?.filter(
    ({ id, hesabBankiId, hesabBankiMaghsadId }) =>
      (hesabBankiId === accountId || hesabBankiMaghsadId === accountId) && !deleted.has(id),
  );
}

interface DayCardsProps {
  accountId: string;
  transactions: readonly Transaction[];
}

function DayCards({ accountId, transactions }: DayCardsProps) {
  const t = useTexts();
  const days = groupTransactionsByDay(transactions, useAtomValue(amountInRialsProvider));
  if (days.length === 0) {
    return (
      <EmptyStateView
        icon="receipt_long"
        message={t(
          'تراکنش‌های این حساب اینجا نمایش داده می‌شوند.',
          'Transactions for this account will appear here.',
          'ستظهر معاملات هذا الحساب هنا.',
        )}
        title={t('تراکنشی نیست', 'No transactions', 'لا توجد معاملات')}
      />
    );
  }
  return (
    <IncrementalListView
      itemBuilder={(day) => <DayCard accountId={accountId} day={day} />}
      items={days}
      padding="flex flex-col gap-16"
    />
  );
}

function DayCard({ accountId, day }: { accountId: string; day: DayTransactions }) {
  const t = useTexts();
  const textOf = useRials();
  const hidden = useAtomValue(hideBalanceProvider);
  const net = hidden ? coveredAmount : textOf(day.income - day.expense);
  return (
    <TitledCard
      icon="calendar_month"
      subtitle={`${t('خالص', 'Net', 'الصافي')} ${net}`}
      // Persian in every language, so it reads from right to left in every language.
      title={`\u2067${formatJalaliDateLong(day.day)}\u2069`}
    >
      <ul className="-mb-8">
        {day.transactions.map((transaction) => (
          <li key={transaction.id}>
            <AccountTransactionRow accountId={accountId} transaction={transaction} />
          </li>
        ))}
      </ul>
    </TitledCard>
  );
}
