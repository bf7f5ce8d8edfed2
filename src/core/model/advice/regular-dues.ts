// What leaves a household every month whatever happens: recurring expenses and installments, each as a month brings them.
// A cheque comes once, and what becomes an asset is no burden. In rials.
import { monthlyShare } from '../installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount } from '../installments/plan.ts';
import { expectedAmount } from '../occurrences.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import { isRuleEnded } from '../recurring.ts';
import type { ReadBooks } from './books.ts';
import { natures } from './meaning.ts';

const daysOfMonth = 30;
const timesAMonth: Readonly<Record<string, number>> = {
  roozane: daysOfMonth,
  haftegi: daysOfMonth / 7,
  salane: 1 / 12,
};

/** How often a month brings it, as a rule. */
export const monthlyTimes = ({ interval, intervalCount }: RecurringTransaction): number =>
  (timesAMonth[interval] ?? 1) / Math.max(intervalCount, 1);

export interface RegularDues {
  readonly all: number;
  readonly installments: number;
}

export function regularDuesOf({ rules, plans, payments, rates, categories }: ReadBooks): RegularDues {
  const natureOf = natures(categories);
  let [recurring, installments] = [0, 0];
  for (const rule of rules) {
    if (rule.transactionType !== 'hazine' || isRuleEnded(rule) || natureOf(rule.categoryId) === 'assetMove') continue;
    const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
    recurring += (rates.inRials(amount, currencyId) ?? 0) * monthlyTimes(rule);
  }
  for (const plan of plans) {
    if (isReceivable(plan) || isSettled(plan)) continue;
    installments += rates.inRials(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0;
  }
  return { all: recurring + installments, installments };
}
