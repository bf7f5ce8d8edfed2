// The newest transactions and the way to all of them.
import { useAtomValue } from 'jotai';
import { goToRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/undo.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import {
  NoTransactions,
  openTransactionForm,
  recentTransactionsProvider,
  TransactionRow,
} from '#features/transactions/index.ts';

/**
 * The list keeps rows out as soon as their deletion is pending, although it can still be undone.
 * It reads more than it shows, filters, then cuts to this length, so an undone deletion brings its
 * row back without another load.
 */
const latestCount = 6;

export function LatestTransactions() {
  const t = useTexts();
  const all = useAtomValue(recentTransactionsProvider);
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  // Enough to fill the card even when some of them are on their way out.
  const latest = all?.slice(0, latestCount + deleted.size).filter(({ id }) => !deleted.has(id));
  // Undefined means not loaded yet and an empty list means none; both end here, and only the first
  // shows as loading. A list whose rows are all being deleted counts as empty.
  if (!latest?.length) return <NoTransactions loading={!latest} />;
  // The second cut is needed because a pending deletion need not be among the newest: with 2
  // pending, 8 rows are read, and if just one of them is being deleted, 7 remain for 6 places.
  return (
    <section>
      <div className="flex items-center justify-between gap-8 pb-8">
        <h2 className="text-title">{t('آخرین تراکنش‌ها', 'Latest transactions', 'آخر المعاملات')}</h2>
        <div className="-me-12 shrink-0">
          <AppButton
            label={t('همه', 'All', 'الكل')}
            onPress={() => goToRoute('/app/transactions')}
            size="sm"
            trailingIcon="chevron_right"
            variant="ghost"
          />
        </div>
      </div>
      <ul className="divide-y divide-divider overflow-hidden rounded-16 border border-border bg-surface">
        {latest.slice(0, latestCount).map((transaction) => (
          <li key={transaction.id}>
            <TransactionRow
              categoriesById={categoriesById}
              onPress={() => void openTransactionForm({ transaction })}
              transaction={transaction}
            />
          </li>
        ))}
      </ul>
    </section>
  );
}
