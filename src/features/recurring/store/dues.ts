// The dues of all recurring payments.
import { atom } from 'jotai';
import type { DuesOfFeature } from '#core/navigation/index.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { transactionsProvider } from '#features/transactions/index.ts';
import { duesOfRule } from '../logic/dues.ts';
import { recordRecurringPayment } from '../views/open-record-payment.tsx';
import { rulePaymentsProvider } from './rules.ts';

/**
 * Gives undefined until both lists are read, which keeps "not known yet" apart from an empty list
 * of dues.
 */
export const recurringDuesProvider = atom((get): DuesOfFeature => {
  const rules = get(collections['recurring-transaction'].listProvider);
  // What a changing payment will cost is known from the past.
  if (!rules || !get(transactionsProvider)) return;
  // A payment whose deletion can still be undone remains in the list, so it is left out here by
  // its id.
  const deleted = get(pendingDeletionIdsProvider);
  const payments = get(rulePaymentsProvider);
  const today = get(todayProvider);
  return rules
    .filter(({ id }) => !deleted.has(id))
    .flatMap((rule) => {
      // A manual payment opens its own form for paying; any other leads to the page of recurring
      // payments.
      const opens = rule.confirmMode === 'manual' ? () => recordRecurringPayment(rule) : '/app/recurring';
      return duesOfRule(rule, payments.get(rule.id) ?? [], today, opens);
    });
});
