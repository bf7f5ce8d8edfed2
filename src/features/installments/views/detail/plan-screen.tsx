// The page of one plan: how it stands, what is due next, its installments or payments, and what can be made of it.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { askInAWeek } from '#core/live/due-answers.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { isSettled } from '#core/model/installments/plan.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { useOrder, usePage } from '#core/navigation/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { SegmentedFilter, type SegmentOption } from '#core/ui/fields/segmented-filter.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { type PlanView, viewOfPlan } from '../../logic/plan-view.ts';
import { installmentsTitle } from '../../logic/texts.ts';
import { analysisOfPlan } from '../../store/analysis.ts';
import { plansProvider } from '../../store/plans.ts';
import { AnalysisTab } from '../analysis/analysis-tab.tsx';
import { AnalysisTiles } from '../analysis/analysis-tiles.tsx';
import { openPaymentSheet } from '../open.tsx';
import { PaymentHistory } from './payment-history.tsx';
import { PlanHeader } from './plan-header.tsx';
import { Schedule } from './schedule.tsx';
import { Summary } from './summary.tsx';

/**
 * Looks up the plan that the route names by its id, and turns it, together with today's date, into
 * the one view object that the header and the tabs draw from. Orders that come with the page go to
 * two helpers once the plan is found: one opens the payment sheet or says that the payment is
 * already recorded, the other passes on a "not yet". Below that, the tabs hold which part is
 * chosen and swap between the summary, the schedule or payments, and the analysis if there is one.
 */
export function PlanScreen() {
  const { params } = usePage();
  const t = useTexts();
  const plans = useAtomValue(plansProvider);
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  const plan = plans?.find(({ id }) => id === params.id);
  const today = useAtomValue(todayProvider);
  const mayPay = useAtomValue(permissionSetProvider).allows('aghsat_pardakht');
  // The condition is what makes plan! sound in the callback, so it must keep its check that the
  // plan is there. Both order hooks stand above the early return because React needs the same
  // hooks to run on every render, also while the plan is still missing.
  useOrder(['pay', 'due'], plan !== undefined && mayPay, (order) => payAsAsked(plan!, order.get('due')));
  useOrder(['ask', 'due'], plan !== undefined, (order) => answerForPlan(plan!, order.get('ask'), order.get('due')));
  // A plan that is not found yet may still arrive while the plans are unread or the first fetch is
  // running, so the page is told that it is loading in those cases.
  if (!plan) return <NotFoundPage loading={!plans || isFetching} title={installmentsTitle(t)} />;
  const view = viewOfPlan(plan, today);
  return (
    <>
      <PlanHeader mayPay={mayPay} view={view} />
      <Tabs mayPay={mayPay} view={view} />
    </>
  );
}

/** Whoever taps the notification of an installment that is paid pays no later one by it. */
function payAsAsked(plan: Aghsat, asked: string | null) {
  // Whole days are compared, so the time of day plays no part. If the order asks for day 100 and
  // the next due date is day 130, the asked one is already paid and a toast says so; if the next
  // is day 100 or earlier, the sheet opens. Without an asked date or a next one, being settled is
  // the one thing that stops it.
  const next = nextDueDate(plan);
  if (isSettled(plan) || (asked && next && dayNumber(next) > dayNumber(asked))) {
    showToast({ kind: 'info', title: tr('قبلاً ثبت شده', 'Already recorded', 'مسجَّل مسبقًا') });
  } else void openPaymentSheet(plan);
}

/** What notifications bring along. Whoever taps an old one finds the plan settled: nothing is left to answer. */
function answerForPlan(plan: Aghsat, answer: string | null, asked: string | null) {
  // The date that came with the order wins; a missing or empty one falls back to the next due date
  // of the plan. With neither, nothing is asked again.
  const due = asked || nextDueDate(plan)?.toISOString();
  if (answer === 'not_yet' && due && !isSettled(plan)) void askInAWeek({ kind: 'aghsat', id: plan.id, due });
}

export interface PlanTabProps {
  view: PlanView;
  mayPay: boolean;
}

type Tab = 'summary' | 'schedule' | 'analysis';

function Tabs({ view, mayPay }: PlanTabProps) {
  const t = useTexts();
  // Holds what was tapped, which is not necessarily what is shown: the line after next falls back
  // to the summary while there is no analysis. The choice itself is kept, so the analysis shows
  // again as soon as it is back.
  const [chosen, setTab] = useState<Tab>('summary');
  const analysis = useAtomValue(analysisOfPlan(view.plan.id));
  const tab = chosen === 'analysis' && !analysis ? 'summary' : chosen;
  // Decides both the label of the second tab and its content: a plan with bank details gets the
  // timeline of installments, another one gets its payment history, named by whether the money is
  // received or paid.
  const isLoan = view.plan.aghsatBanki !== null;
  const scheduleLabel = isLoan
    ? installmentsTitle(t)
    : view.isReceived
      ? t('دریافت‌ها', 'Receipts', 'المقبوضات')
      : t('پرداخت‌ها', 'Payments', 'المدفوعات');
  const tabs: readonly SegmentOption<Tab>[] = [
    { key: 'summary', label: t('خلاصه', 'Summary', 'ملخص') },
    { key: 'schedule', label: scheduleLabel },
    ...(analysis ? [{ key: 'analysis', label: t('تحلیل', 'Analysis', 'تحليل') } as const] : []),
  ];
  return (
    <div className="flex flex-col gap-16 px-16 pt-20 pb-safe-24">
      <TourTarget stepKey="aghsat.detail.tabs">
        <SegmentedFilter
          onChanged={(next) => {
            setTab(next);
            // The name told here is built from the key of the segment, so it has to stay in step
            // with the tourKeys given below for the schedule and the analysis.
            tellTour(`aghsat.detail.tab.${next}`);
          }}
          segments={tabs}
          selectedKey={tab}
          tourKeys={{ schedule: 'aghsat.detail.tab.schedule', analysis: 'aghsat.detail.tab.analysis' }}
        />
      </TourTarget>
      {tab === 'summary' && (
        <>
          <Summary mayPay={mayPay} view={view} />
          {analysis && <AnalysisTiles analysis={analysis} onOpen={() => setTab('analysis')} />}
        </>
      )}
      {tab === 'schedule' &&
        (isLoan ? <Schedule mayPay={mayPay} view={view} /> : <PaymentHistory mayPay={mayPay} view={view} />)}
      {tab === 'analysis' && analysis && <AnalysisTab analysis={analysis} />}
    </div>
  );
}
