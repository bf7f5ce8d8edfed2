// What leaves a household every month whatever happens: recurring expenses and installments, each as a month brings them.
// A cheque comes once, and what becomes an asset is no burden. In rials.
import { monthlyShare } from '../installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount } from '../installments/plan.ts';
import { expectedAmount } from '../occurrences.ts';
import { isRuleEnded, monthlyTimes } from '../recurring.ts';
import type { ReadBooks } from './books.ts';
import { natures } from './meaning.ts';

export interface RegularDues {
  readonly all: number;
  readonly installments: number;
  /** What each brings a month, the dearest first. */
  readonly parts: readonly RegularDue[];
}

export interface RegularDue {
  readonly kind: 'rule' | 'plan';
  readonly id: string;
  readonly name: string;
  readonly rials: number;
}

const sumOf = (parts: readonly RegularDue[]): number => parts.reduce((sum, { rials }) => sum + rials, 0);

export function regularDuesOf({ rules, plans, payments, rates, categories }: ReadBooks): RegularDues {
  const natureOf = natures(categories);
  const recurring = rules
    .filter(
      (rule) => rule.transactionType === 'hazine' && !isRuleEnded(rule) && natureOf(rule.categoryId) !== 'assetMove',
    )
    .map((rule): RegularDue => {
      const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
      const rials = (rates.inRials(amount, currencyId) ?? 0) * monthlyTimes(rule);
      return { kind: 'rule', id: rule.id, name: rule.title ?? '', rials };
    });
  const installments = plans
    .filter((plan) => !isReceivable(plan) && !isSettled(plan))
    .map((plan): RegularDue => {
      const rials = rates.inRials(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0;
      return { kind: 'plan', id: plan.id, name: plan.title, rials };
    });
  const parts = [...recurring, ...installments].toSorted((a, b) => b.rials - a.rials);
  return { all: sumOf(parts), installments: sumOf(installments), parts };
}
