// How the household stands with its debts: what is left, what falls due in which month, and what was paid so far. It is
// made from the plans on the device, so that it says the same without a network.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { formatPercent } from '#core/model/format.ts';
import { upcomingDuesByMonth } from '#core/model/installments/due-months.ts';
import { isSettled } from '#core/model/installments/plan.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import { Amount, inRialsProvider, SumCard, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { requestSync } from '#core/storage/index.ts';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { reportTitle, totalLeftText, typeText } from '../../logic/texts.ts';
import { unitName } from '../../logic/units.ts';
import { debtPlansProvider, plansProvider } from '../../store/plans.ts';
import { comparedDays, debtMeasureProvider, unitWriterProvider } from '../../store/units.ts';
import { LoansProgress } from './loans-progress.tsx';
import { PaymentTrend } from './payment-trend.tsx';
import { UpcomingMonths } from './upcoming-months.tsx';

/**
 * Reads the debts from the store, narrows them to the chosen type and passes that one list to the
 * overview, the coming months and the progress cards, so that these agree with each other. The
 * payment trend stands outside the filter and keeps covering all debts. The overview derives its
 * sums from the same plans and adds, where a measure is set, what they come to in another unit.
 * Pulling down asks for a sync, and the screen then follows whatever the stores hold.
 */
type Type = 'all' | 'banki' | 'shakhs';

export function ReportScreen() {
  const t = useTexts();
  // The plans are undefined until they have been read. An empty list of debts alone can't tell
  // still loading from none at all, so FirstFetch gets this flag.
  const isRead = useAtomValue(plansProvider) !== undefined;
  const debts = useAtomValue(debtPlansProvider);
  const [type, setType] = useState<Type>('all');
  // May be empty although there are debts, for instance with only bank loans and the other type
  // chosen. The filter then stays visible, so that the user can switch back.
  const shown = type === 'all' ? debts : debts.filter(({ aghsatType }) => aghsatType === type);
  // UpcomingMonths has the type as its key, so a switch of the filter mounts it anew and drops the
  // tapped month and the expanded list. The trend is told to label itself as covering all loans
  // only while the filter narrows the rest.
  return (
    <AppPinnedHeaderPage fallbackRoute="/app/aghsat" title={reportTitle(t)}>
      <PullToRefresh onRefresh={async () => requestSync({ now: true })}>
        {debts.length === 0 ? (
          <FirstFetch loading={!isRead}>
            <NothingToReport />
          </FirstFetch>
        ) : (
          <div className="flex flex-col gap-16">
            <SegmentedFilter
              onChanged={setType}
              segments={[
                { key: 'all', label: t(...words.all) },
                { key: 'banki', label: typeText(t, 'banki') },
                { key: 'shakhs', label: typeText(t, 'shakhs') },
              ]}
              selectedKey={type}
            />
            {shown.length > 0 ? (
              <>
                <Overview plans={shown} />
                <UpcomingMonths key={type} plans={shown} />
                <LoansProgress plans={shown} />
              </>
            ) : (
              <NothingToReport />
            )}
            <PaymentTrend coversAll={type !== 'all'} />
          </div>
        )}
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * Serves both cases without content: no debts at all, and none of the chosen type.
 */
function NothingToReport() {
  const t = useTexts();
  return (
    <EmptyStateView
      icon="insights"
      message={t(
        'وقتی وام یا قسطی ثبت شود، گزارش‌ها اینجا ساخته می‌شوند.',
        'Reports will appear here once a loan or installment is recorded.',
        'ستظهر التقارير هنا بعد تسجيل قرض أو قسط.',
      )}
      title={t('گزارشی برای نمایش نیست', 'No report to show', 'لا يوجد تقرير للعرض')}
    />
  );
}

/**
 * Sums up the plans it is given, so its figures follow the type filter. Sums are in rials, which
 * lets plans of several currencies be added up.
 */
function Overview({ plans }: { plans: readonly Aghsat[] }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const inRials = useAtomValue(inRialsProvider);
  const today = useAtomValue(todayProvider);
  const { totalRemaining, paidRatio } = remainingSummaryOf(plans, inRials);
  // Only the first entry is taken, as the current month. It may be undefined, hence the optional
  // access below.
  const [month] = upcomingDuesByMonth(plans, inRials, today).months;
  const open = plans.filter((plan) => !isSettled(plan)).length;
  // Counts just the overdue installments listed under that first month; without a month the list
  // is empty and the warning is not shown.
  const late = month?.dues.filter(({ item }) => item.state === 'overdue') ?? [];
  // Adds up the rials of each late installment: 500 and 300 give 800. With none late it is a sum
  // of 0 that is not displayed.
  const lateSum = money.ofRials(late.reduce((sum, { rials }) => sum + rials, 0));
  // The ratio is a fraction while formatPercent takes percent: 0.42 fills 42% of the bar and is
  // passed on as 42.
  const settled = formatPercent(paidRatio * 100, language);
  return (
    <SumCard sum={money.ofRials(totalRemaining)} title={totalLeftText(t)}>
      <span className="w-full pt-2 pb-8">
        <ProgressTrack color={colorOf('gold')} trackColor={tintOf(colorOf('onHero'), 24)} value={paidRatio} />
      </span>
      <span>{t(`${settled} تسویه شده`, `${settled} settled`, `${settled} تمت التسوية`)}</span>
      <span>{t(`${open} وامِ فعال`, `${open} active loans`, `${open} قروض نشطة`)}</span>
      <span className="w-full">
        {month?.dues.length ? (
          <>
            {t('قسط این ماه', 'Due this month', 'قسط هذا الشهر')}: <Amount text={money.ofRials(month.total)} />
          </>
        ) : (
          t('این ماه قسطی نداری', 'Nothing due this month', 'لا أقساط هذا الشهر')
        )}
      </span>
      {late.length > 0 && (
        <span className="flex w-full items-center gap-6 pt-4 font-bold">
          <Icon color={colorOf('gold')} name="warning_amber" size={16} />
          {t(
            `${late.length} قسط عقب‌افتاده • ${lateSum}`,
            late.length === 1
              ? `1 overdue installment • ${lateSum}`
              : `${late.length} overdue installments • ${lateSum}`,
            `${late.length} أقساط متأخرة • ${lateSum}`,
          )}
        </span>
      )}
      <DebtsInUnit plans={plans} total={totalRemaining} />
    </SumCard>
  );
}

/** How all debts stand in gold (or another unit), now and half a year ago. */
function DebtsInUnit({ plans, total }: { plans: readonly Aghsat[]; total: number }) {
  const t = useTexts();
  const units = useAtomValue(unitWriterProvider);
  const measure = useAtomValue(debtMeasureProvider);
  // This exit has to stay below the hooks, since React needs them called in the same order on each
  // render. It hides the block when no measure is available or nothing is owed.
  if (!measure || total <= 0) return null;
  const { unit, unitsOf, unitsThen } = measure;
  // The past figure is worked out from the plans themselves, while the present one converts the
  // total from the card above. Both rest on the same filtered list. A past value of null or zero
  // leaves only the present one.
  const then = unitsThen(plans);
  const name = unitName(t, unit);
  // Rounds the compared days to whole months for the caption, so that it follows comparedDays: 182
  // days would give 182 / 30.4, about 5.99, shown as 6.
  const months = Math.round(comparedDays / 30.4);
  return (
    <span className="mt-10 flex w-full flex-wrap justify-between gap-x-16 gap-y-4 rounded-12 bg-on-hero/12 px-12 py-8">
      <span>
        {t(`کل بدهی به ${name}`, `Total debt in ${name}`, `إجمالي الدين بـ${name}`)}
        <Amount className="block text-body font-bold" text={units(unitsOf(total), unit)} />
      </span>
      {then !== null && then > 0 && (
        <span>
          {t(`${months} ماه پیش`, `${months} months ago`, `قبل ${months} أشهر`)}
          <Amount className="block text-body font-bold" text={units(then, unit)} />
        </span>
      )}
    </span>
  );
}
