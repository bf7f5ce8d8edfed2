// What the installments of one year came to, month by month and loan by loan.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { localizedDigits } from '#core/model/format.ts';
import { jalaliMonthName } from '#core/model/jalali.ts';
import { Amount, inRialsProvider, SumCard, useMoney } from '#core/money/index.ts';
import { MonthSumsChart } from '#core/money/month-sums-chart.tsx';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { planPath } from '../../logic/dues.ts';
import { exportText, paymentCountText, typeText, untitledText, yearTitle } from '../../logic/texts.ts';
import {
  summarizeInstallmentYear,
  type YearInstallmentSummary,
  type YearLoanLine,
  yearsWithPayments,
} from '../../logic/year-summary.ts';
import { debtPlansProvider, plansProvider } from '../../store/plans.ts';
import { exportYear } from './exports.ts';

/**
 * Lets the user step through the years and shows for the chosen one its total, a chart by month
 * and the loans that were paid. One summary, worked out from the debts on each render, feeds all
 * three parts and the export, so they can't differ. The chosen year is held here and the chosen
 * month in the chart's component, which starts anew for each year. A year without payments shows a
 * notice and offers no download.
 */
export function YearScreen() {
  const t = useTexts();
  const language = useLanguage();
  // Tells plans that have not been read yet from a year that really has no payments; the notice
  // waits on it.
  const isRead = useAtomValue(plansProvider) !== undefined;
  const debts = useAtomValue(debtPlansProvider);
  const inRials = useAtomValue(inRialsProvider);
  const today = useAtomValue(todayProvider);
  // The navigator below counts on the newest year being first, and the summary needs at least one
  // year in the list.
  const years = yearsWithPayments(debts, today);
  const [chosen, setChosen] = useState<number>();
  // With nothing chosen it looks for 0, which is no year of the list, and the resulting -1 is
  // raised to 0, the first year. In a list of 1403, 1402, 1401, going back from there stores 1402
  // and the place becomes 1. Keeping the year and not its place holds the choice when the list
  // grows.
  const place = Math.max(years.indexOf(chosen ?? 0), 0);
  const summary = summarizeInstallmentYear(debts, years[place]!, inRials);
  // Text for display only; the key and the export go on using the number in the summary.
  const year = localizedDigits(String(summary.year), language);
  // Next moves towards the start of the list and previous towards its end, and each is barred at
  // its own edge. The key on Months is needed because its state takes its starting value only on
  // mount: without it the month picked in one year would stay selected in the next.
  return (
    <AppPinnedHeaderPage
      actions={
        summary.paymentCount > 0
          ? [{ icon: 'download', label: exportText(t), onPress: () => void exportYear(summary) }]
          : []
      }
      fallbackRoute="/app/aghsat"
      title={yearTitle(t)}
    >
      <div className="flex flex-col gap-16">
        <PeriodNavigator
          canGoNext={place > 0}
          canGoPrevious={place < years.length - 1}
          label={year}
          onNext={() => setChosen(years[place - 1])}
          onPrevious={() => setChosen(years[place + 1])}
        />
        {summary.paymentCount > 0 ? (
          <>
            <YearSum summary={summary} year={year} />
            <Months key={summary.year} summary={summary} />
            <Loans loans={summary.loans} />
          </>
        ) : (
          <FirstFetch loading={!isRead}>
            <EmptyStateView
              icon="event_busy"
              title={t(
                `در سال ${year} پرداخت قسطی ثبت نشده`,
                `No installment payments recorded in ${year}`,
                `لا توجد دفعات أقساط مسجلة في ${year}`,
              )}
            />
          </FirstFetch>
        )}
      </div>
    </AppPinnedHeaderPage>
  );
}

/**
 * The head card of the year. The number of settled loans is left out at zero, and English has its
 * own form for one.
 */
function YearSum({ summary, year }: { summary: YearInstallmentSummary; year: string }) {
  const { total, paymentCount, settledLoanCount, monthlyAverage } = summary;
  const t = useTexts();
  const money = useMoney();
  return (
    <SumCard
      sum={money.ofRials(total)}
      title={t(`در سال ${year} به اقساط پرداختی`, `Paid to installments in ${year}`, `ما دفعته للأقساط في ${year}`)}
    >
      <span>{paymentCountText(t, paymentCount)}</span>
      {settledLoanCount > 0 && (
        <span>
          {t(
            `${settledLoanCount} وام تسویه‌شده`,
            settledLoanCount === 1 ? '1 loan settled' : `${settledLoanCount} loans settled`,
            `${settledLoanCount} قروض مسدّدة`,
          )}
        </span>
      )}
      <span>
        {t('میانگین هر ماه', 'Monthly average', 'المتوسط الشهري')}: <Amount text={money.ofRials(monthlyAverage)} />
      </span>
    </SumCard>
  );
}

/**
 * May be rendered only for a year with payments, since it takes heaviestMonth as present without a
 * check. The screen sees to that by testing paymentCount first.
 */
function Months({ summary: { year, months, heaviestMonth } }: { summary: YearInstallmentSummary }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // Months are numbered from 1 but the chart selects by index from 0. If the heaviest month is 3,
  // index 2 is selected at first, and the chart's data turns index 2 back into month 3. Later taps
  // move the selection, while the subtitle keeps naming the heaviest month.
  const [chosen, setChosen] = useState(heaviestMonth! - 1);
  const name = jalaliMonthName(heaviestMonth!, language);
  const amount = money.ofRials(months[heaviestMonth! - 1]!.total);
  return (
    <TitledCard
      icon="bar_chart"
      subtitle={t(
        `پرپرداخت‌ترین ماه ${name} بود با ${amount}`,
        `Your heaviest month was ${name} with ${amount}`,
        `أثقل شهر كان ${name} بمبلغ ${amount}`,
      )}
      title={t('ماه‌به‌ماه', 'Month by month', 'شهرًا بشهر')}
    >
      <MonthSumsChart
        months={months.map(({ total }, index) => ({ year, month: index + 1, total }))}
        onSelect={setChosen}
        selectedIndex={chosen}
      />
    </TitledCard>
  );
}

/**
 * Keeps the order that the summary gives and expects one line for each plan, as the plan's id is
 * the key. The count and the sum belong to the chosen year, not to the whole loan, and the chip
 * marks a loan that was settled in it. A press opens the plan.
 */
function Loans({ loans }: { loans: readonly YearLoanLine[] }) {
  const t = useTexts();
  const money = useMoney();
  return (
    <TitledCard icon="receipt_long" title={t('وام‌ها در این سال', 'Loans this year', 'القروض في هذا العام')}>
      <div className="divide-y divide-border">
        {loans.map(({ plan, paymentCount, amount, settledThisYear }) => (
          <Button
            className="flex w-full flex-wrap items-center gap-x-12 py-12 text-start data-pressed:opacity-60"
            key={plan.id}
            onPress={() => void pushRoute(planPath(plan.id))}
          >
            <span className="min-w-0 grow basis-[5rem]">
              <span className="block truncate text-body font-bold">{plan.title || untitledText(t)}</span>
              <span className="text-caption text-text-secondary">
                {typeText(t, plan.aghsatType)} • {paymentCountText(t, paymentCount)}
              </span>
            </span>
            <span className="ms-auto flex flex-col items-end gap-4">
              <Amount className="text-body font-bold" text={money.ofRials(amount)} wraps />
              {settledThisYear && (
                <StatusChip icon="celebration" label={t('تسویه شد', 'Settled', 'سُدِّد')} variant="success" />
              )}
            </span>
          </Button>
        ))}
      </div>
    </TitledCard>
  );
}
