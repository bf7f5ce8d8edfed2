// Recurring payments: what a household pays or receives again and again.
import { atom } from 'jotai';
import { lazy } from 'react';
import type { Feature } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { newRuleForm, type RuleForm } from './logic/rule-form.ts';
import { recurringDuesProvider } from './store/dues.ts';
import { postRecurringPayments } from './store/posting.ts';
import { recurringCandidatesProvider } from './store/rules.ts';
import { takeToldPayments } from './store/told.ts';
import { openRecurringPatternReview } from './views/open-pattern-review.ts';
import { openRecurringForm } from './views/open-rule-form.tsx';

const TransactionNote = lazy(() =>
  import('./views/transaction-note.tsx').then((module) => ({ default: module.TransactionNote })),
);

export const feature: Feature = {
  pages: {
    recurring: () => import('./views/recurring-screen.tsx').then((module) => module.RecurringScreen),
  },
  effects: [postRecurringPayments, takeToldPayments],
  slots: { recordedTransaction: TransactionNote },
  dues: recurringDuesProvider,
  fixes: [
    {
      key: 'recurring.candidates',
      icon: 'auto_awesome',
      title: ['تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'],
      count: atom((get) => get(recurringCandidatesProvider).length),
      open: () => openRecurringPatternReview(appStore().get(recurringCandidatesProvider)),
    },
  ],
  editors: { 'recurring-transaction': (rule) => openRecurringForm({ rule }) },
  tours: { recurring: async (start) => (await import('./tour.ts')).recurringTour(start) },
};

/**
 * Sets up a payment of every month that was told elsewhere, from its next day on.
 * @param id the same on each phone that may tell of it
 * @param day of the month; the last one of a shorter month
 */
export async function addPaymentOfMonth(
  id: string,
  day: number,
  { currencyId, ...told }: Partial<RuleForm> & Pick<RuleForm, 'currencyId'>,
) {
  const { saveToldRule } = await import('./store/changes.ts');
  return saveToldRule(newRuleForm(new Date(now()), currencyId, told), day, id);
}

export { rulePaymentsProvider } from './store/rules.ts';
