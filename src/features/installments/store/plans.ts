// The household's installment plans as its screens read them.
import { atom } from 'jotai';
import type { DueBadge } from '#core/model/due.ts';
import { isReceivable } from '#core/model/installments/plan.ts';
import { daysToNextDue } from '#core/model/installments/status.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import type { DuesOfFeature } from '#core/navigation/index.ts';
import { declinedSuggestions } from '#core/state/declined-suggestions.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { duesOfPlan } from '../logic/dues.ts';
import { needsSetup } from '../logic/setup.ts';

/** Without those whose deletion waits for its undo; undefined until they are read. */
export const plansProvider = atom((get): readonly Aghsat[] | undefined => {
  const deleted = get(pendingDeletionIdsProvider);
  return get(collections.aghsat.listProvider)?.filter(({ id }) => !deleted.has(id));
});

const none: readonly Aghsat[] = [];

/** What the household pays. */
export const debtPlansProvider = atom((get) => (get(plansProvider) ?? none).filter((plan) => !isReceivable(plan)));
/** What others pay back. */
export const receivablePlansProvider = atom((get) => (get(plansProvider) ?? none).filter(isReceivable));

interface PaidWith {
  readonly plan: Aghsat;
  /** The payment made the transaction; otherwise the two were only linked. */
  readonly isOwn: boolean;
}

/** By the transaction that paid something of the plan. */
export const planOfTransactionProvider = atom((get): ReadonlyMap<string, PaidWith> => {
  const links = (get(plansProvider) ?? none).flatMap((plan) =>
    plan.items.flatMap((item) => item.transactions.map((link) => ({ ...link, plan }))),
  );
  return new Map(
    links.flatMap(({ id, transactionId, plan }) =>
      transactionId ? [[transactionId, { plan, isOwn: id === transactionId }]] : [],
    ),
  );
});

/** Plans that were set aside although something is missing. Set it to add one. */
export const declinedSetupsProvider = declinedSuggestions('aghsat.setup');

export const plansToSetUpProvider = atom((get) => {
  const declined = get(declinedSetupsProvider);
  return (get(plansProvider) ?? none).filter((plan) => needsSetup(plan) && !declined.has(plan.id));
});

export const installmentDuesProvider = atom((get): DuesOfFeature => {
  const today = get(todayProvider);
  return get(plansProvider)?.flatMap((plan) => duesOfPlan(plan, today));
});

const daysAhead = 7;

/** How many plans are due today or late; when there are none, how many fall due within a week. */
export const installmentBadgeProvider = atom((get): DueBadge | undefined => {
  const today = get(todayProvider);
  const days = (get(plansProvider) ?? none).map((plan) => daysToNextDue(plan, today));
  const due = days.filter((left) => left <= 0).length;
  const count = due || days.filter((left) => left <= daysAhead).length;
  return count > 0 ? { count, isOverdue: due > 0 } : undefined;
});
