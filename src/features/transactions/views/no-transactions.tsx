// What stands in the place of the list: it is still being read or fetched, it could not be fetched, or there is nothing.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { onlineProvider } from '#core/network/online.ts';
import { useTexts } from '#core/state/language.ts';
import { requestSync, syncStatusProvider } from '#core/storage/index.ts';
import { LoadingSkeleton } from '#core/ui/loading-skeleton.tsx';
import { EmptyStateView, ErrorStateView, OfflineDataNotice } from '#core/ui/state-panels.tsx';

export interface NoTransactionsProps {
  loading: boolean;
  /** Stands below the word that there is nothing yet. */
  children?: ReactNode;
}

export function NoTransactions({ loading, children }: NoTransactionsProps) {
  const t = useTexts();
  const online = useAtomValue(onlineProvider);
  const { phase, lastSynced } = useAtomValue(syncStatusProvider);
  const neverFetched = lastSynced === undefined;
  if (loading || (neverFetched && phase === 'running')) return <LoadingSkeleton blocks={3} padding="none" />;
  if (neverFetched && !online) return <OfflineDataNotice />;
  if (neverFetched && phase === 'failure') return <ErrorStateView onRetry={() => requestSync({ now: true })} />;
  return (
    <div className="flex flex-col gap-8">
      <EmptyStateView
        icon="receipt_long"
        message={t(
          'اولین تراکنشت را با دکمهٔ + ثبت کن.',
          'Add your first transaction with the + button.',
          'أضف أول معاملة بزر +.',
        )}
        title={t('هنوز تراکنشی نداری', 'No transactions yet', 'لا توجد معاملات بعد')}
      />
      {children}
    </div>
  );
}
