// Which share of the income the loans take, and what a new one would change.
import type { AghsatPressureLevel } from '../enums/installments.ts';
import type { Aghsat } from '../records/aghsat.ts';
import { type InRials, isSettled, monthlyAmount, planRials } from './plan.ts';

export interface InstallmentPressure {
  /** In rials, like the income. */
  readonly monthlyInstallments: number;
  /** Of the months that had an income. */
  readonly averageIncome: number;
  readonly incomeMonths: number;
  /** Open purchases whose monthly amount nobody vouches for; they are not counted. */
  readonly plansWithoutTerms: number;
}

/** @param incomes of the three finished months before this one, in rials */
export function installmentPressureOf(
  debts: readonly Aghsat[],
  incomes: readonly number[],
  inRials: InRials,
): InstallmentPressure | null {
  const open = debts.filter((plan) => !isSettled(plan));
  const monthlyInstallments = open.reduce((sum, plan) => sum + planRials(plan, monthlyAmount(plan), inRials), 0);
  const plansWithoutTerms = open.filter(({ aghsatBanki }) => !aghsatBanki).length;
  if (monthlyInstallments <= 0 && plansWithoutTerms === 0) return null;
  const earned = incomes.filter((income) => income > 0);
  const averageIncome = earned.reduce((sum, income) => sum + income, 0) / Math.max(earned.length, 1);
  return { monthlyInstallments, averageIncome, incomeMonths: earned.length, plansWithoutTerms };
}

/** In percent. */
export const pressureShareOf = ({ monthlyInstallments, averageIncome }: InstallmentPressure): number =>
  averageIncome > 0 ? (monthlyInstallments / averageIncome) * 100 : 0;

export function pressureLevelOf(pressure: InstallmentPressure): AghsatPressureLevel {
  const share = pressureShareOf(pressure);
  return share >= 45 ? 'heavy' : share >= 30 ? 'watch' : 'calm';
}

export const withExtraInstallment = (pressure: InstallmentPressure, monthly: number): InstallmentPressure => ({
  ...pressure,
  monthlyInstallments: pressure.monthlyInstallments + Math.max(monthly, 0),
});
