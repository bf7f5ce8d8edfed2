// What the head of the page offers: other views of the installments, their order, and how the page is arranged.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Texts } from '#core/model/language.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import type { InstallmentOrder } from '../../logic/plan-list.ts';
import {
  calendarTitle,
  customizeTitle,
  exportText,
  newLoanQuestionText,
  rateQuestionText,
  reportTitle,
  yearTitle,
} from '../../logic/texts.ts';
import { judgesNewLoansProvider } from '../../store/figures.ts';
import { debtPlansProvider } from '../../store/plans.ts';
import { exportInstallments } from '../report/exports.ts';
import { askRealCost, openLoanSimulator } from '../tools/open-tools.tsx';

/**
 * Builds the actions in the page head and leaves out those that do not apply to this person or
 * these plans. The order is owned by the caller: usePageActions highlights the sort action when it
 * differs from the default, and askOrder hands a new choice back through onOrder. Nothing here
 * remembers the order, so the caller must pass the new value in again for the highlight and the
 * sheet to follow.
 */
export interface PageOrder {
  readonly order: InstallmentOrder;
  readonly onOrder: (order: InstallmentOrder) => void;
}

const sortText = (t: Texts) => t('مرتب‌سازی', 'Sort', 'ترتيب');

/**
 * Opens the sheet with the current order marked as present and waits for the answer.
 */
async function askOrder(t: Texts, { order, onOrder }: PageOrder) {
  const chosen = await showActionSheet<InstallmentOrder>({
    title: sortText(t),
    options: [
      {
        key: 'urgency',
        icon: 'event',
        label: t('نزدیک‌ترین سررسید', 'Nearest due', 'الأقرب استحقاقًا'),
      },
      {
        key: 'amount',
        icon: 'payments',
        label: t('بیشترین مانده', 'Highest remaining', 'الأعلى رصيدًا متبقيًا'),
      },
      {
        key: 'progress',
        icon: 'donut_large',
        label: t('بیشترین پیشرفت', 'Most progress', 'الأكثر تقدمًا'),
      },
    ],
    present: order,
  });
  // Without a chosen key, onOrder is not called and the list keeps its order.
  if (chosen) onOrder(chosen);
}

export function usePageActions(sorting: PageOrder): readonly ToolbarAction[] {
  const t = useTexts();
  // Sorting and exporting are offered only when there is at least one debt.
  const hasDebts = useAtomValue(debtPlansProvider).length > 0;
  const mayReport = useAtomValue(permissionSetProvider).allows('aghsat_report_summary');
  const judgesNewLoans = useAtomValue(judgesNewLoansProvider);
  // Returns a handler and does not navigate itself: page('report') gives a function that opens
  // /app/aghsat/report when pressed. Pushing the route directly would navigate during rendering.
  const page = (name: string) => () => void pushRoute(`/app/aghsat/${name}`);
  // isShown is an extra mark for this list only, so that every action can be written in its place
  // and the conditions are applied in one step at the end.
  const actions: readonly (ToolbarAction & { readonly isShown?: boolean })[] = [
    { icon: 'calendar_month', label: calendarTitle(t), onPress: page('calendar') },
    {
      icon: 'sort',
      label: sortText(t),
      isShown: hasDebts,
      highlighted: sorting.order !== 'urgency',
      onPress: () => void askOrder(t, sorting),
    },
    { icon: 'insights', label: reportTitle(t), isShown: mayReport, onPress: page('report') },
    { icon: 'event_note', label: yearTitle(t), onPress: page('year-summary') },
    { icon: 'download', label: exportText(t), isShown: hasDebts, onPress: () => void exportInstallments() },
    { icon: 'calculate', label: rateQuestionText(t), onPress: () => void askRealCost() },
    {
      icon: 'add_card',
      label: newLoanQuestionText(t),
      isShown: judgesNewLoans,
      onPress: () => void openLoanSimulator(),
    },
    { icon: 'tune', label: customizeTitle(t), onPress: page('customize') },
    guideToolbarAction(t, 'aghsat'),
  ];
  // A missing isShown counts as shown through the default; only false removes an action. With no
  // debts, no right to the report and judgesNewLoans false, the nine actions shrink to five.
  return actions.filter(({ isShown = true }) => isShown);
}
