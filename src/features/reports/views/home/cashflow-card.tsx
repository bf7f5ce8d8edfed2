// What came in and went out this month, and what each of the last days left over.
import { useAtomValue } from 'jotai';
import { formatNumber } from '#core/model/format.ts';
import { jalaliMonthName, toJalali } from '#core/model/jalali.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { goToRoute, type HomeCardProps } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { MiniBarChart } from '#core/ui/charts/mini-bar-chart.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { chartDaysOf } from '../../logic/cashflow.ts';
import { areTransactionsReadProvider, cashflowProvider, dailyNetOf } from '../../store/home-cards.ts';

/**
 * Shows this month's income, expenses and what is left of them, and on a larger card a chart of
 * the last days as well. The sums come ready from the cashflow provider, and the card only names
 * and colours them. How many days the chart covers is read from the card's own settings. A tap
 * anywhere leads to the details of the reports.
 */
export function CashflowHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  const isRead = useAtomValue(areTransactionsReadProvider);
  const { income, expense, net, change } = useAtomValue(cashflowProvider);
  const isSmall = card.size === 'small';
  // The chart below goes back further.
  const month = jalaliMonthName(toJalali(useAtomValue(todayProvider)).month, useLanguage());
  // Until the transactions are read, sums could pass for real zeros, so a bar of about the card's
  // height holds the place: lower for the small card, which has no chart. It comes after all the
  // hooks, so their order stays the same once reading is done.
  if (!isRead) return <SkeletonBar height={isSmall ? 110 : 210} radius={16} />;
  return (
    <AppCard onPress={() => goToRoute('/app/reports?tab=details')}>
      <div className={isSmall ? 'flex flex-col gap-8' : 'grid grid-cols-[repeat(auto-fit,minmax(5.5rem,1fr))] gap-8'}>
        <Figure color="text-success" name={t(`درآمد ${month}`, `${month} income`, `دخل ${month}`)} rials={income} />
        <Figure color="text-danger" name={t(`هزینه ${month}`, `${month} expenses`, `مصروف ${month}`)} rials={expense} />
        <div>
          {/* A month that runs is neither good nor bad yet. */}
          <Figure color="text-text" name={t(`خالص ${month}`, `${month} net`, `صافي ${month}`)} rials={net} />
          <DeltaBadge compact percent={change} />
        </div>
      </div>
      {!isSmall && <DailyNetChart days={chartDaysOf(card.config)} />}
    </AppCard>
  );
}

/**
 * Shortens the amount, as three of these may share one row. The colour is a class name fixed by
 * the caller and does not depend on the sign.
 */
function Figure({ name, rials, color }: { name: string; rials: number; color: string }) {
  const text = useMoney().ofRials(rials, { compact: true });
  return (
    <div className="min-w-0">
      <div className="text-caption text-text-muted">{name}</div>
      <KeyFigure className={color} of="part" text={text} />
    </div>
  );
}

/**
 * A component of its own so that the daily figures are read only where the chart is drawn; a small
 * card never asks for them.
 */
function DailyNetChart({ days }: { days: number }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // One bar for each entry, labelled with the day of the Jalali month alone. Where the range
  // crosses into a new month the labels start over, as in 29, 30, 1, 2.
  const nets = useAtomValue(dailyNetOf(days));
  return (
    <div className="pt-14">
      <MiniBarChart
        bars={nets.map(({ day, net }) => ({ label: formatNumber(toJalali(day).day, { language }), value: net }))}
        label={t(
          `آنچه از هر یک از ${days} روز گذشته ماند`,
          `What each of the last ${days} days left over`,
          `ما تبقى من كل يوم خلال آخر ${days} يومًا`,
        )}
        valueFormatter={(rials) => money.ofRials(rials, { compact: true })}
      />
    </div>
  );
}
