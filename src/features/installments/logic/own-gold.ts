// The gold that the person holds against what settles the loan now.
import type { Holding } from '#core/model/assets/holdings.ts';
import type { AghsatHoldOrSettle } from '#core/model/enums/installments.ts';
import { effectiveYearlyRate } from './rates.ts';
import { daysSince, type LoanUnitMeasure, leastDays } from './unit-measure.ts';

export interface OwnGold {
  /** The most valuable first. */
  readonly holdings: readonly Holding[];
  /** In rials. */
  readonly totalValue: number;
  readonly settleAmount: number;
}

/** @param held everything that is owned, the most valuable first */
export function ownGoldAgainst(
  { settleToday, remainingDebt }: LoanUnitMeasure,
  held: readonly Holding[],
): OwnGold | null {
  const settleAmount = settleToday ?? remainingDebt;
  const holdings = held.filter(({ type, unknown, value }) => type.category === 'tala' && !unknown && value > 0);
  if (settleAmount <= 0 || holdings.length === 0) return null;
  return { holdings, totalValue: holdings.reduce((sum, { value }) => sum + value, 0), settleAmount };
}

export interface HoldOrSettle {
  readonly verdict: AghsatHoldOrSettle;
  /** Of the price of gold since the loan, and of what the loan costs; both a year and in percent. */
  readonly growth: number;
  readonly loanRate: number;
}

/** Whether keeping the gold did better so far than paying off the loan. Null where nobody can say. */
export function holdOrSettle(measure: LoanUnitMeasure, yearlyRate: number): HoldOrSettle | null {
  const { loanDate, startsOnLoanDate, startUnitPrice, todayUnitPrice, now } = measure;
  if (!loanDate || !startsOnLoanDate || !startUnitPrice || !(yearlyRate > 0)) return null;
  if (daysSince(loanDate, now) < leastDays) return null;
  const growth = ((todayUnitPrice / startUnitPrice) ** (365.25 / daysSince(loanDate, now)) - 1) * 100;
  const loanRate = effectiveYearlyRate(yearlyRate);
  return { verdict: growth > loanRate ? 'holdBetter' : 'settleBetter', growth, loanRate };
}
