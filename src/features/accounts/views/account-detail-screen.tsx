// The page of one account: what it holds, what is missing of it, and what moved it, day by day.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { LoadingSkeleton } from '#core/ui/loading-skeleton.tsx';
import { EmptyStateView, ErrorStateView } from '#core/ui/state-panels.tsx';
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
  if (account) return <AccountPage account={account} />;
  return isRead ? <ErrorStateView kind="notFound" /> : <LoadingSkeleton />;
}

const noTransactions: [] = [];

function AccountPage({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const mayEdit = useAtomValue(permissionSetProvider).allows('hesab_banki_update');
  const amountInRials = useAtomValue(amountInRialsProvider);
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const all = useAtomValue(newestTransactionsProvider) ?? noTransactions;
  const transactions = all.filter(
    ({ id, hesabBankiId, hesabBankiMaghsadId }) =>
      (hesabBankiId === account.id || hesabBankiMaghsadId === account.id) && !deleted.has(id),
  );
  const days = groupTransactionsByDay(transactions, amountInRials);
  return (
    <>
      <AccountHeader account={account} />
      <div className="flex flex-col gap-16 px-16 pt-24 pb-safe-24">
        {mayEdit && <AccountQuestionCard account={account} transactions={transactions} />}
        {days.map((day) => (
          <DayCard accountId={account.id} day={day} key={+day.day} />
        ))}
        {days.length === 0 && (
          <EmptyStateView
            icon="receipt_long"
            message={t(
              'تراکنش‌های این حساب اینجا نمایش داده می‌شوند.',
              'Transactions for this account will appear here.',
              'ستظهر معاملات هذا الحساب هنا.',
            )}
            title={t('تراکنشی نیست', 'No transactions', 'لا توجد معاملات')}
          />
        )}
      </div>
    </>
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
