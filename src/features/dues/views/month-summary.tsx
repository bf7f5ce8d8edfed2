// How much falls due in the month, how much of it is late, and what there is to pay.
import { useAtomValue } from 'jotai';
import type { DueEntry } from '#core/model/due.ts';
import { Amount, currencyRatesProvider, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { sumOfDues } from '../logic/due-month.ts';
import { dueCountText, overdueCountText } from './texts.ts';

/**
 * Lines with nothing to say are left out. For a sum with count 3, overdue 0 and toPay 0 the card
 * holds only the count; the red line and the amount each need a value above zero.
 */
export function MonthSummary({ dues }: { dues: readonly DueEntry[] }) {
  const t = useTexts();
  const money = useMoney();
  // Reading both atoms here makes the card render again, and sum again, when the rates or the day
  // change.
  const sum = sumOfDues(dues, useAtomValue(currencyRatesProvider), useAtomValue(todayProvider));
  // The sum is in rials until this step. The sign ≈ is later put before the finished text, so an
  // estimate is formatted like an exact amount.
  const toPay = money.ofRials(sum.toPay);
  return (
    <AppCard>
      <div className="flex flex-wrap items-center gap-12">
        <IconTile icon="event_note" />
        <div className="flex grow flex-col gap-2">
          <span className="text-body font-bold">{dueCountText(t, sum.count)}</span>
          {sum.overdue > 0 && (
            <span className="text-caption font-bold text-danger">{overdueCountText(t, sum.overdue)}</span>
          )}
        </div>
        {sum.toPay > 0 && (
          <div className="flex flex-col items-end gap-2">
            <span className="text-caption text-text-muted">{t('برای پرداخت', 'To pay', 'للدفع')}</span>
            <Amount className="text-title-medium font-black" text={sum.isEstimate ? `≈ ${toPay}` : toPay} wraps />
          </div>
        )}
      </div>
    </AppCard>
  );
}
