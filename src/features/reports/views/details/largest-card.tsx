// The largest transactions of a month.
import { useAtomValue } from 'jotai';
import type { ReportMetric } from '#core/model/enums.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import { useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { monthReport } from '../../store/month.ts';
import { TransactionList } from './transaction-list.tsx';

/**
 * Lists the largest transactions that the month's report holds for the metric. Which they are and
 * in what order is settled in the report; the card passes them on unchanged.
 */
export function LargestCard({ metric, month }: { metric: ReportMetric; month: YearMonth }) {
  const t = useTexts();
  const { largest } = useAtomValue(monthReport(metric, month));
  // Leaves out the whole card, title included, in place of an empty message.
  if (largest.length === 0) return null;
  return (
    <TitledCard accentIcon icon="leaderboard" title={t('بزرگ‌ترین تراکنش‌ها', 'Top transactions', 'أكبر المعاملات')}>
      <TransactionList transactions={largest} />
    </TitledCard>
  );
}
