// The list of plans: its orders, filters and search.
import { toLatinDigits } from '#core/model/format.ts';
import {
  type InRials,
  installmentPaidRatio,
  isSettled,
  planRemaining,
  planRials,
} from '#core/model/installments/plan.ts';
import { daysToNextDue, installmentStatusOf } from '#core/model/installments/status.ts';
import type { When } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { normalizePersianText } from '#core/model/search-text.ts';

export type InstallmentOrder = 'urgency' | 'progress' | 'amount';

/** Overdue ones are those whose day is the earliest, so the days alone tell what is urgent. */
export function sortInstallments(
  plans: readonly Aghsat[],
  order: InstallmentOrder,
  inRials: InRials,
  now: When,
): readonly Aghsat[] {
  const weights: Readonly<Record<InstallmentOrder, (plan: Aghsat) => number>> = {
    urgency: (plan) => daysToNextDue(plan, now),
    progress: (plan) => -installmentPaidRatio(plan),
    amount: (plan) => -planRials(plan, planRemaining(plan), inRials),
  };
  const weighed = plans.map((plan) => ({ plan, weight: weights[order](plan) }));
  // Two without a due date are equal; the difference of two infinities would be no number.
  return weighed.sort((a, b) => (a.weight === b.weight ? 0 : a.weight - b.weight)).map(({ plan }) => plan);
}

const isDueWithin = (plan: Aghsat, days: number, now: When) => {
  const left = daysToNextDue(plan, now);
  return left >= 0 && left <= days;
};

export const installmentFilters = {
  current: (plan, now) => installmentStatusOf(plan, now) === 'current',
  overdue: (plan, now) => installmentStatusOf(plan, now) === 'overdue',
  today: (plan, now) => isDueWithin(plan, 0, now),
  week: (plan, now) => isDueWithin(plan, 7, now),
  paid: isSettled,
} satisfies Record<string, (plan: Aghsat, now: When) => boolean>;

export function matchesInstallmentSearch({ title, description, mablaghKol }: Aghsat, query: string): boolean {
  return (
    normalizePersianText(`${title} ${description ?? ''}`).includes(normalizePersianText(query)) ||
    mablaghKol.includes(toLatinDigits(query).replace(/[,٬\s]/g, ''))
  );
}
