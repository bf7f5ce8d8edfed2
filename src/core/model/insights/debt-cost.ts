// What a loan or a purchase in installments costs beyond the money that it gave.
import { interestRateOf } from '../installments/loan-estimate.ts';
import { monthlyShare } from '../installments/monthly-purchase.ts';
import { isReceivable, isSettled, planTotal } from '../installments/plan.ts';
import { buildInstallmentSchedule } from '../installments/schedule.ts';
import type { When } from '../jalali.ts';
import { readAmount } from '../money.ts';
import type { Aghsat } from '../records/aghsat.ts';

export interface DebtCost {
  readonly plan: Aghsat;
  readonly title: string;
  /** In percent. */
  readonly yearlyRate: number;
  /** All interest, in the money of the plan. */
  readonly interest: number;
  readonly count: number;
  /** A bank names its rate, a shop does not. */
  readonly isHidden: boolean;
}

/** Null where nobody said what was got for it, and for what costs nothing. */
function costOfDebt(plan: Aghsat): DebtCost | null {
  const { aghsatBanki: bank, aghsatShakhs: other } = plan;
  const principal = readAmount(bank ? bank.mablaghVam : other?.asl);
  const [total, share] = [planTotal(plan), monthlyShare(plan)];
  const count = bank ? bank.teadadAghsat : share > 0 ? Math.round(total / share) : 0;
  const title = plan.title.trim();
  const yearlyRate = interestRateOf(principal, total, count);
  if (isReceivable(plan) || isSettled(plan) || !title || yearlyRate === null) return null;
  const isHidden = readAmount(bank?.soodDarsad) <= 0;
  return { plan, title, yearlyRate, interest: total - principal, count, isHidden };
}

/** Equal installments pay most of the interest first. */
export function interestLeft({ plan, interest, count }: DebtCost, today: When): number {
  const open = buildInstallmentSchedule(plan, today).filter(({ state }) => state !== 'paid').length;
  return (interest * open * (open + 1)) / (count * (count + 1));
}

/** In percent a year. What costs less is no hurry. */
const dear = 10;

export const costliestFirst = (plans: readonly Aghsat[]): readonly DebtCost[] =>
  plans
    .map(costOfDebt)
    .filter((cost) => cost !== null)
    .sort((a, b) => b.yearlyRate - a.yearlyRate);

export const dearestDebt = ({ plans }: { readonly plans: readonly Aghsat[] }): DebtCost | undefined =>
  costliestFirst(plans).find(({ yearlyRate }) => yearlyRate >= dear);
