// Recurring payments: what a household pays or receives again and again.
export {
  dueOccurrences,
  nextOccurrence,
  occurrenceKey,
  recordsItself,
  transactionOfOccurrence,
} from './logic/occurrences.ts';
export type { RecurringPatternCandidate } from './logic/patterns.ts';
export { daysUntilDue, isRuleEnded, monthlyFactor, periodLabel, periodUnitLabel } from './logic/schedule.ts';
export { dismissedPatternsProvider, recurringCandidatesProvider, recurringRulesProvider } from './store/rules.ts';
