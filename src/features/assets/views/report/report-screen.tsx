// How what the household owns came to be worth what it is: now, or as it stood at the end of an earlier month.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import type { Portfolio } from '#core/model/assets/holdings.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliMonthYear } from '#core/model/jalali.ts';
import type { PortfolioMonth } from '#core/model/records/portfolio-report.ts';
import {
  portfolioHistoryProvider,
  portfolioProvider,
  portfolioTrendOf,
  priceBoardProvider,
} from '#core/money/assets.ts';
import { Amount, currencyRatesProvider, SumCard, useMoney } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StepSlider } from '#core/ui/charts/step-slider.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { usePortfolioAlertAction } from '#features/alerts/index.ts';
import { granularities } from '../../logic/trend.ts';
import { RiskMixCard } from '../portfolio/risk-mix-card.tsx';
import { trendText } from '../texts.ts';
import { ProfitTrend } from './profit-trend.tsx';
import { AssetPerformance, KindComposition } from './report-cards.tsx';

/**
 * Runs when the page is pulled down. The pull waits only for the price board and the history; the
 * trends are set going beside them.
 */
const refresh = () => {
  // Taken from the store because this function lives outside the components, where hooks cannot be
  // used.
  const { set } = appStore();
  // Goes through all granularities, not just the one on show. The promises are dropped on purpose
  // of void, so a slow or failed trend does not hold up the pull; ProfitTrend shows its own error.
  for (const granularity of granularities) void set(portfolioTrendOf(granularity), 'whenOld');
  return Promise.all([set(priceBoardProvider, 'now'), set(portfolioHistoryProvider, 'now')]);
};

/**
 * One shared array, so months keeps the same identity between renders while there is no history.
 */
const noMonths: readonly PortfolioMonth[] = [];

/**
 * The chosen month reaches only Sums, the slider and the Now marks; ProfitTrend and RiskMixCard
 * take no month. A missing portfolio counts as loading, whereas one without holdings gets the
 * invitation to add assets.
 */
export function ReportScreen() {
  const t = useTexts();
  const portfolio = useAtomValue(portfolioProvider);
  const months = useAtomValue(portfolioHistoryProvider).value ?? noMonths;
  const alertAction = usePortfolioAlertAction();
  // An index into months, or null for now.
  const [chosen, setChosen] = useState<number | null>(null);
  // Undefined means now. This one value switches Sums to the present portfolio and takes the Now
  // marks off the cards.
  const month = chosen === null ? undefined : months[chosen];
  return (
    <AppPinnedHeaderPage
      actions={[...alertAction, guideToolbarAction(t, 'portfolio_arzesh')]}
      maxVisibleActions={2}
      fallbackRoute="/app/daraei"
      title={trendText(t)}
    >
      <PullToRefresh onRefresh={refresh}>
        {!portfolio?.holdings.length ? (
          <FirstFetch loading={!portfolio}>
            <EmptyStateView
              icon="insights"
              message={t(
                'ابتدا چند دارایی ثبت کنید تا روند ارزش آن‌ها را ببینید.',
                'Add a few assets first to see their value trend.',
                'أضف بعض الأصول أولًا لرؤية اتجاه قيمتها.',
              )}
              title={t('گزارشی موجود نیست', 'No report available', 'لا يوجد تقرير متاح')}
            />
          </FirstFetch>
        ) : (
          <div className="flex flex-col gap-16">
            <Sums month={month} portfolio={portfolio} />
            {months.length > 1 && <MonthSlider chosen={chosen} months={months} onChanged={setChosen} />}
            <ProfitTrend />
            <KindComposition isPastShown={month !== undefined} />
            <RiskMixCard />
            <AssetPerformance isPastShown={month !== undefined} />
          </div>
        )}
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * Shows a past month and the present in one layout. totalsOfMonth returns the same four names that
 * the portfolio has, so the lines below need not know which one they got.
 */
function Sums({ portfolio, month }: { portfolio: Portfolio; month: PortfolioMonth | undefined }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const rates = useAtomValue(currencyRatesProvider);
  // Used for a past month only, in the currency stored with that month. The portfolio's figures go
  // to money.ofRials as they are.
  const inRials = (amount: number) => rates.inRials(amount, month?.currencyId) ?? 0;
  const { value, cost, profit, profitPercent } = month ? totalsOfMonth(month, inRials) : portfolio;
  const name = month && monthName(month, language);
  return (
    <SumCard
      sum={money.ofRials(value)}
      title={
        name
          ? t(`ارزش در ${name}`, `Value in ${name}`, `القيمة في ${name}`)
          : t('ارزش کل فعلی', 'Current total value', 'القيمة الإجمالية الحالية')
      }
    >
      <span>
        {t('سرمایه', 'Invested', 'المستثمر')}: <Amount text={money.ofRials(cost)} />
      </span>
      <span>
        {t('سود/زیان', 'Profit/Loss', 'الربح/الخسارة')}:{' '}
        {profit === null ? '—' : <Amount text={money.ofRials(profit, { signed: true })} />}
        {profitPercent !== null && (
          <>
            {' '}
            <Amount text={`(${formatPercent(Math.abs(profitPercent), language, 1)})`} />
          </>
        )}
      </span>
    </SumCard>
  );
}

/**
 * With a value of 1200, a cost of 1000 and 200 unpaid, the cost returned is 800, the profit 200
 * and the percent 25. The profit is thus measured against the full cost, the percent against the
 * part already paid.
 */
function totalsOfMonth({ totalValue, totalCost, unpaidValue }: PortfolioMonth, inRials: (amount: number) => number) {
  // map hands over an index as a second argument too, so inRials must keep taking the amount
  // alone.
  const [value, cost, profit] = [totalValue, totalCost - unpaidValue, totalValue - totalCost].map(inRials);
  // A cost of 0 or less gives a null percent instead of a division by zero, and Sums then leaves
  // the brackets out.
  return { value: value!, cost: cost!, profit: profit!, profitPercent: cost! > 0 ? (profit! / cost!) * 100 : null };
}

/**
 * The language type is taken from the hook, so it follows whatever useLanguage returns.
 */
const monthName = ({ shamsiYear, shamsiMonth }: PortfolioMonth, language: ReturnType<typeof useLanguage>) =>
  formatJalaliMonthYear({ year: shamsiYear, month: shamsiMonth }, language);

interface MonthSliderProps {
  months: readonly PortfolioMonth[];
  /** Null stands for now, which is the last month. */
  chosen: number | null;
  /**
   * Gets null for the last month, so choosing it is the same as going back to now.
   */
  onChanged: (index: number | null) => void;
}

/**
 * Translates between null and the last index in both directions. It needs at least one month for
 * its labels, and ReportScreen shows it only from two on. The reset is offered only while an
 * earlier month is chosen.
 */
function MonthSlider({ months, chosen, onChanged }: MonthSliderProps) {
  const t = useTexts();
  const language = useLanguage();
  const last = months.length - 1;
  // Both sums are in the month's own currency, so they compare without conversion. Breaking even
  // counts as a gain. A step is notable where this answer flips, as from 900 to 1100 at a cost of
  // 1000.
  const isGain = (index: number) => months[index]!.totalValue >= months[index]!.totalCost;
  return (
    <StepSlider
      endLabel={monthName(months[last]!, language)}
      isNotableStep={(from, to) => isGain(from) !== isGain(to)}
      onChanged={(index) => onChanged(index === last ? null : index)}
      resetLabel={t('اکنون', 'Now', 'الآن')}
      selectedIndex={chosen ?? last}
      startLabel={monthName(months[0]!, language)}
      stepCount={months.length}
      title={monthName(months[chosen ?? last]!, language)}
      values={months.map(({ totalValue }) => totalValue)}
      {...(chosen !== null && { onReset: () => onChanged(null) })}
    />
  );
}
