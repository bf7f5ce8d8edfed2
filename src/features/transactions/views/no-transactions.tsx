// What stands in the place of the list when there is no transaction, or none yet.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/state-panels.tsx';
import { FirstFetch } from './first-fetch.tsx';

export interface NoTransactionsProps {
  loading: boolean;
  /** Stands below the word that there is nothing yet. */
  children?: ReactNode;
}

export function NoTransactions({ loading, children }: NoTransactionsProps) {
  const t = useTexts();
  return (
    <FirstFetch loading={loading}>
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
    </FirstFetch>
  );
}
