// Where the money went: told as a story, or month by month with every figure one tap from its reasons.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import type { ReportMetric } from '#core/model/enums.ts';
import { addMonths, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { pushRoute, useOrder, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { requestSync } from '#core/storage/index.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { choiceOfLink, type PeriodChoice, periodOf, usualPeriod } from '../logic/period.ts';
import { monthReport, toldOfMonth } from '../store/month.ts';
import { toldBeside } from '../store/transactions.ts';
import { showAllReports } from './all-reports-sheet.ts';
import { DetailsTab } from './details/details-tab.tsx';
import { MonthControls } from './details/month-controls.tsx';
import { exportMonth } from './export-month.ts';
import { NoReports } from './no-reports.tsx';
import { recapLink } from './recap/recap-link.ts';
import { StoryTab } from './story/story-tab.tsx';
import { recapTitle, reportsTitle } from './texts.ts';

/** What a link can ask for; one of them is enough. */
const orders = ['range', 'period', 'year', 'tab'] as const;

/**
 * Holds the state that both tabs share. The story follows period and the details follow
 * monthOffset; choosePeriod and selectMonth are the two ways to change them, and each keeps the
 * other value in step. Setting one of them directly would let the tabs drift apart.
 */
export function ReportsScreen() {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  const { query } = usePage();
  const [tab, setTab] = useState<'narrative' | 'details'>('narrative');
  const [period, setPeriod] = useState<PeriodChoice>(usualPeriod);
  const [metric, setMetric] = useState<ReportMetric>('expense');
  // Counted from today, so that the page moves on with the calendar.
  const [monthOffset, setMonthOffset] = useState(0);
  // Follows today, and the month in view follows from it: with an offset of -2, Farvardin 1403
  // leads to Bahman 1402. When a new month begins, the same offset points one month further on.
  const current = yearMonthOf(today);
  const month = addMonths(current, monthOffset);
  // Whoever is told of a month finds the same one in the details, and the other way round.
  const choosePeriod = (choice: PeriodChoice) => {
    setPeriod(choice);
    // Only a month has a counterpart in the details. After a choice of another kind they stay at
    // the month they last showed.
    if (choice.kind === 'month') setMonthOffset(choice.offset);
  };
  const selectMonth = ({ year, month: number }: YearMonth) => {
    // Turns a month into its distance from the running one and caps it at 0, so a later month ends
    // up at the running one. In 1403/3, choosing 1402/12 gives -12 + 12 - 3 = -3, while 1403/5
    // would give 2 and becomes 0.
    const offset = Math.min((year - current.year) * 12 + number - current.month, 0);
    setMonthOffset(offset);
    // A story of another kind, such as a week, is left alone: browsing the details should not
    // replace it with a month.
    if (period.kind === 'month') setPeriod({ kind: 'month', offset });
  };
  // The list starts with the first of the orders that the address holds, or with 'tab' when it
  // holds none. A link with both period and tab starts with period. 'offset' and 'month' only
  // accompany the others and are never put first.
  useOrder([orders.find((name) => query.has(name)) ?? 'tab', ...orders, 'offset', 'month'], true, (order) => {
    // May find no period in the link. The one already chosen then stays, on either tab.
    const asked = choiceOfLink(order, today);
    // A link without a tab counts as one to the story; only 'details' leads to the other.
    if (order.get('tab') !== 'details') {
      setTab('narrative');
      if (asked) choosePeriod(asked);
      return;
    }
    setTab('details');
    // The details can show nothing but a month, so a period of another kind is not taken over
    // here.
    if (asked?.kind === 'month') choosePeriod(asked);
  });

  // Each tab asks only for the records it needs: the details those of their month, the story those
  // that go with the start of its period. Undefined means that they are still loading.
  const transactions = useAtomValue(
    tab === 'details' ? toldOfMonth(month, today) : toldBeside(periodOf(period, today).start, today),
  );
  // Also true while the records are undefined, so it does not prove by itself that there are none.
  // FirstFetch is told of the loading separately.
  const isEmpty = !transactions?.length;
  // One condition for the month controls, the details themselves and the actions on the month, so
  // that these appear and vanish together.
  const showsMonth = tab === 'details' && !isEmpty;
  return (
    <AppPinnedHeaderPage actions={useActions(metric, month, showsMonth)} maxVisibleActions={2} title={reportsTitle(t)}>
      <PullToRefresh onRefresh={async () => requestSync({ now: true })}>
        <BelowHeader>
          <div className="capped-growth flex flex-col gap-10 pb-12">
            <SegmentedFilter
              onChanged={setTab}
              segments={[
                { key: 'narrative', label: t('روایت', 'Story', 'الحكاية'), icon: 'auto_stories' },
                { key: 'details', label: t('جزئیات', 'Details', 'التفاصيل'), icon: 'insights' },
              ]}
              selectedKey={tab}
            />
            {showsMonth && <MonthControls metric={metric} month={month} onMetric={setMetric} onMonth={selectMonth} />}
          </div>
        </BelowHeader>
        {/* Half of the records would tell a wrong story. */}
        <FirstFetch loading={!transactions}>
          {isEmpty ? (
            <NoReports isStory={tab === 'narrative'} />
          ) : showsMonth ? (
            <DetailsTab metric={metric} month={month} onMetric={setMetric} onMonth={selectMonth} />
          ) : (
            <StoryTab choice={period} onChoose={choosePeriod} />
          )}
        </FirstFetch>
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/** What can be done with the month in view is offered only where there is one. */
function useActions(metric: ReportMetric, month: YearMonth, showsMonth: boolean): readonly ToolbarAction[] {
  const t = useTexts();
  // Read on both tabs, because a hook may not depend on a condition; whether the result counts is
  // decided in the next line.
  const { income, expense } = useAtomValue(monthReport(metric, month)).totals;
  // A month without income and expenses has nothing to recap or export, even when the details are
  // open.
  const hasMonth = showsMonth && income + expense > 0;
  // Not placed in the toolbar itself: it is handed to the sheet of all reports as its first entry.
  const exporting: ToolbarAction = {
    icon: 'share',
    label: t('خروجی گزارش', 'Export report', 'تصدير التقرير'),
    onPress: () => void exportMonth(metric, month),
  };
  const recap: ToolbarAction = {
    icon: 'auto_awesome',
    label: recapTitle(t),
    onPress: () => void pushRoute(recapLink(month)),
  };
  const all: ToolbarAction = {
    icon: 'more_vert',
    label: t('همه‌ی گزارش‌ها', 'All reports', 'كل التقارير'),
    onPress: () => void showAllReports([...(hasMonth ? [exporting] : []), guideToolbarAction(t, 'reports')]),
  };
  // The entry to all reports is there in either case, since it also leads to the guide.
  return hasMonth ? [recap, all] : [all];
}
