// Recurring payments: what a household pays or receives again and again.
import type { Feature } from '#core/navigation/index.ts';
import { openRecurringForm } from './views/open-rule-form.tsx';

export const feature: Feature = {
  pages: {
    recurring: () => import('./views/recurring-screen.tsx').then((module) => module.RecurringScreen),
  },
  editors: { 'recurring-transaction': (rule) => openRecurringForm({ rule }) },
};

export {
  dueOccurrences,
  nextOccurrence,
  occurrenceKey,
  recordsItself,
  transactionOfOccurrence,
} from './logic/occurrences.ts';
export type { RecurringPatternCandidate } from './logic/patterns.ts';
export { daysUntilDue, isRuleEnded, monthlyFactor, periodLabel, periodUnitLabel } from './logic/schedule.ts';
export { recurringCandidatesProvider, recurringRulesProvider } from './store/rules.ts';
export { openRecurringPatternReview } from './views/open-pattern-review.ts';
export { recordRecurringPayment } from './views/open-record-payment.tsx';
export { openRecurringForm } from './views/open-rule-form.tsx';
