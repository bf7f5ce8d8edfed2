// Which share of the income the loans take, and what a new one would change.
import type { AghsatPressureLevel } from '../enums/installments.ts';
import type { Aghsat } from '../records/aghsat.ts';
import { type InRials, isSettled, monthlyAmount, planRials } from './plan.ts';

export interface InstallmentPressure {
  /** In rials, like the income. */
  readonly monthlyInstallments: number;
  /** What a month is expected to bring. */
  readonly income: number;
  /** Open purchases whose monthly amount nobody vouches for; they are not counted. */
  readonly plansWithoutTerms: number;
}

/** @param income what a month is expected to bring, in rials */
export function installmentPressureOf(
  debts: readonly Aghsat[],
  income: number,
  inRials: InRials,
): InstallmentPressure | null {
  const open = debts.filter((plan) => !isSettled(plan));
  const monthlyInstallments = open.reduce((sum, plan) => sum + planRials(plan, monthlyAmount(plan), inRials), 0);
  const plansWithoutTerms = open.filter(({ aghsatBanki }) => !aghsatBanki).length;
  if (monthlyInstallments <= 0 && plansWithoutTerms === 0) return null;
  return { monthlyInstallments, income, plansWithoutTerms };
}

/** In percent. */
export const pressureShareOf = ({ monthlyInstallments, income }: InstallmentPressure): number =>
  income > 0 ? (monthlyInstallments / income) * 100 : 0;

export function pressureLevelOf(pressure: InstallmentPressure): AghsatPressureLevel {
  const share = pressureShareOf(pressure);
  return share >= 45 ? 'heavy' : share >= 30 ? 'watch' : 'calm';
}

export const withExtraInstallment = (pressure: InstallmentPressure, monthly: number): InstallmentPressure => ({
  ...pressure,
  monthlyInstallments: pressure.monthlyInstallments + Math.max(monthly, 0),
});
