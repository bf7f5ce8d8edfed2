// One month from its balance down to its largest transactions.
import { useAtomValue } from 'jotai';
import { useDeferredValue } from 'react';
import { formatJalaliMonthYear, jalaliMonthName } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { SwipeSwitcher } from '#core/ui/motion/switchers.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { latestMonthProvider, monthReport } from '../../store/month.ts';
import { noTransactionsText } from '../texts.ts';
import { BalanceCard } from './balance-card.tsx';
import { BreakdownCard } from './breakdown-card.tsx';
import { BudgetCard } from './budget-card.tsx';
import { CalendarCard } from './calendar-card.tsx';
import { LargestCard } from './largest-card.tsx';
import type { MonthViewProps } from './month-controls.tsx';
import { MonthStrip } from './month-strip.tsx';
import { NetWorthCard } from './net-worth-card.tsx';
import { WeekdayCard } from './weekday-card.tsx';

/**
 * Lays out one month for one metric, with the strip of months on top and the cards below. The
 * month and the metric belong to the parent; taps and swipes only report back through its
 * callbacks. What is urgent is drawn with the new values at once, while the strip and the lower
 * sections follow with deferred ones.
 */
export function DetailsTab(props: MonthViewProps) {
  const { month, metric, onMetric } = props;
  // Both sums come with either metric. A month with expenses of 500 and no income therefore still
  // gets its full view when income is chosen, and not the quiet one.
  const { totals } = useAtomValue(monthReport(metric, month));
  // The deferred values stand after the spread on the strip, since later props win; before it they
  // would be overwritten.
  return (
    <div className="capped-growth flex flex-col gap-16">
      <MonthStrip {...props} metric={useDeferredValue(metric)} month={useDeferredValue(month)} />
      <SwipeSwitcher onSwipeLeft={() => onMetric('expense')} onSwipeRight={() => onMetric('income')}>
        <div className="flex flex-col gap-16">
          {totals.income + totals.expense > 0 ? (
            <>
              <BalanceCard {...props} />
              <Sections {...props} />
            </>
          ) : (
            <>
              <QuietMonth {...props} />
              <NetWorthCard />
            </>
          )}
        </div>
      </SwipeSwitcher>
    </div>
  );
}

/** Below what one sees first, and drawn after it. */
function Sections(props: Pick<MonthViewProps, 'metric' | 'month'>) {
  // After a change these keep their former values for the first pass, so the balance above can
  // move on before the heavier cards are worked out.
  const metric = useDeferredValue(props.metric);
  const month = useDeferredValue(props.month);
  // On a slow phone all of it takes as long as everything before.
  const isTheirTurn = useDeferredValue(true, false);
  // False in the first render after mounting and true in the deferred one that follows. Going from
  // a quiet month to a filled one mounts this anew, so the wait happens again.
  if (!isTheirTurn) return null;
  return (
    <>
      <TourTarget stepKey="reports.breakdown">
        <BreakdownCard metric={metric} month={month} />
      </TourTarget>
      {metric === 'expense' && <BudgetCard month={month} />}
      <NetWorthCard />
      <CalendarCard metric={metric} month={month} />
      <WeekdayCard metric={metric} month={month} />
      <LargestCard metric={metric} month={month} />
    </>
  );
}

function QuietMonth({ month, onMonth }: MonthViewProps) {
  const t = useTexts();
  const language = useLanguage();
  const latest = useAtomValue(latestMonthProvider);
  const name = jalaliMonthName(month.month, language);
  // The label and the action both hang on the latest month: without one, neither is passed.
  const other = latest && formatJalaliMonthYear(latest, language);
  return (
    <EmptyStateView
      actionLabel={other && t(`برو به ${other}`, `Go to ${other}`, `انتقل إلى ${other}`)}
      icon="event_busy"
      message={noTransactionsText(t)}
      onAction={latest && (() => onMonth(latest))}
      title={t(`در ${name} تراکنشی نداری`, `No transactions in ${name}`, `لا توجد معاملات في ${name}`)}
    />
  );
}
