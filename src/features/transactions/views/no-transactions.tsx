// What stands in the place of the list when there is no transaction, or none yet.
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';

export interface NoTransactionsProps {
  loading: boolean;
  /** Records the first one; without it the person may not. */
  onRecord?: () => void;
}

export function NoTransactions({ loading, onRecord }: NoTransactionsProps) {
  const t = useTexts();
  return (
    <FirstFetch loading={loading}>
      <EmptyStateView
        actionLabel={t('ثبتِ اولین تراکنش', 'Record the first one', 'سجّل الأولى')}
        icon="receipt_long"
        message={
          onRecord &&
          t(
            'اولین تراکنشت را همین‌جا یا با دکمه‌ی + ثبت کن.',
            'Add your first transaction here or with the + button.',
            'أضف أول معاملة من هنا أو بزر +.',
          )
        }
        onAction={onRecord}
        title={t('هنوز تراکنشی نداری', 'No transactions yet', 'لا توجد معاملات بعد')}
      />
    </FirstFetch>
  );
}
