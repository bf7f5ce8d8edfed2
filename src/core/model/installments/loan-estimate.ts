// Bank loans as Iranian banks quote them: interest on the falling rest, charged in equal installments.
import { roundAway } from '../round.ts';

export interface LoanEstimate {
  readonly principal: number;
  readonly interest: number;
  readonly total: number;
  /** In whole units. The last installment takes the difference. */
  readonly monthly: number;
}

/** In percent. */
export const highestRate = 100;

/** @param yearlyRate in percent; more than the highest counts as that */
export function estimateBankLoan(principal: number, yearlyRate: number, count: number): LoanEstimate | null {
  if (!(principal > 0 && count >= 1 && yearlyRate >= 0)) return null;
  const interest = (principal * Math.min(yearlyRate, highestRate) * (count + 1)) / 2400;
  const total = principal + interest;
  return { principal, interest, total, monthly: roundAway(total / count) };
}

/** The yearly rate in percent at which such a loan comes to that total; null where it costs nothing or nobody can tell. */
export function interestRateOf(principal: number, total: number, count: number): number | null {
  if (!(principal > 0 && count >= 1 && total > principal)) return null;
  return ((total - principal) * 2400) / (principal * (count + 1));
}
