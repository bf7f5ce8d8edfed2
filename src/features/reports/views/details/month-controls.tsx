// What stays in sight above a month: the months of its year, and once the page is scrolled what is counted.
import { useAtomValue } from 'jotai';
import { ymOf } from '#core/model/budgets/year-month.ts';
import type { ReportMetric } from '#core/model/enums.ts';
import { addMonths, formatJalaliMonthYear, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { useScrolled } from '#core/ui/pages/scrolled.ts';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { monthReport } from '../../store/month.ts';
import { metricColors, metricName } from '../texts.ts';

/**
 * Steps from month to month and, further down the page, switches between income and expense. The
 * month and the metric are held by the parent: buttons call back with the new value, and the
 * parent's next props bring it here. The switch appears only once the page is scrolled past the
 * tiles, and only for a month in which money moved.
 */
export interface MonthViewProps {
  month: YearMonth;
  metric: ReportMetric;
  onMonth: (month: YearMonth) => void;
  onMetric: (metric: ReportMetric) => void;
}

/** Where the tiles with both sums have left the page. */
const belowTiles = 340;

export function MonthControls(props: MonthViewProps) {
  const { month, onMonth } = props;
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  // The ref has to sit on an element that is rendered from the start, since the scroll state is
  // obtained through it.
  const [watch, isBelowTiles] = useScrolled(belowTiles);
  // Going forward is open only while the month in view is before today's, so the last step ends at
  // the current month. Going back has no limit here.
  return (
    <div className="capped-growth flex flex-col gap-10" ref={watch}>
      <TourTarget stepKey="reports.period">
        <div>
          <PeriodNavigator
            canGoNext={ymOf(month) < ymOf(yearMonthOf(today))}
            compact
            label={formatJalaliMonthYear(month, language)}
            onNext={() => onMonth(addMonths(month, 1))}
            onPrevious={() => onMonth(addMonths(month, -1))}
          />
        </div>
      </TourTarget>
      {isBelowTiles && (
        // With large text it would take what is left of the page.
        <div className="@max-[16rem]:hidden">
          <MetricSwitch {...props} />
        </div>
      )}
    </div>
  );
}

function MetricSwitch({ month, metric, onMetric }: MonthViewProps) {
  const t = useTexts();
  const money = useMoney();
  const { totals } = useAtomValue(monthReport(metric, month));
  // Looks at both sums, so a month with income alone still offers the switch to expenses.
  if (totals.income + totals.expense === 0) return null;
  // Each segment shows its own sum from the same totals; the metric only decides which one is
  // marked.
  return (
    <SegmentedFilter
      label={t('درآمد یا هزینه', 'Income or expense', 'الدخل أو المصروف')}
      onChanged={onMetric}
      segments={(['income', 'expense'] as const).map((key) => ({
        key,
        icon: key === 'income' ? ('arrow_upward' as const) : ('arrow_downward' as const),
        label: money.ofRials(totals[key], { compact: true }),
        name: metricName(t, key),
        color: colorOf(metricColors[key]),
      }))}
      selectedKey={metric}
    />
  );
}
