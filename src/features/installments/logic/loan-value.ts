// What a loan gave against what it takes, in money and in units of value.
import { dayMs } from '#core/model/day-number.ts';
import type {
  AghsatLoanValueBlocker,
  AghsatLoanValueVerdict,
  AghsatRealRateBlocker,
} from '#core/model/enums/installments.ts';
import { rateAtZero } from './rates.ts';
import { debtTrajectoryOf, paidInUnits, remainingInUnits } from './unit-figures.ts';
import { daysSince, type LoanUnitMeasure, leastDays } from './unit-measure.ts';

export function loanValueBlockerOf(measure: LoanUnitMeasure): AghsatLoanValueBlocker | null {
  if (!measure.principal) return 'needsPrincipal';
  if (!measure.startsOnLoanDate || !measure.startUnitPrice) return 'missingStartPrice';
  return paidInUnits(measure) === null ? 'missingPayments' : null;
}

export interface LoanValueInUnits {
  readonly got: number;
  readonly paid: number;
  readonly owed: number;
  /** The share of what was got that need not be given back; below 0 when more goes back. */
  readonly gap: number;
}

export function loanValueInUnitsOf(measure: LoanUnitMeasure): LoanValueInUnits | null {
  if (loanValueBlockerOf(measure)) return null;
  const got = measure.principal! / measure.startUnitPrice!;
  const paid = paidInUnits(measure)!;
  const owed = remainingInUnits(measure);
  return { got, paid, owed, gap: (got - paid - owed) / got };
}

const neutralGap = 0.02;
export function loanValueVerdictOf({ gap }: LoanValueInUnits): AghsatLoanValueVerdict {
  if (Math.abs(gap) < neutralGap) return 'neutral';
  return gap > 0 ? 'benefit' : 'costly';
}

/** The day since which less goes back than was got; null when that was always so, or is not so now. */
export function favourSinceOf(measure: LoanUnitMeasure): Date | null {
  const value = loanValueInUnitsOf(measure);
  if (!value) return null;
  const points = debtTrajectoryOf(measure);
  const isCostly = points.map(({ date, unitsOwed }) => {
    const paid = measure.payments.filter((payment) => payment.date <= date);
    return paid.reduce((sum, { rials, unitPrice }) => sum + rials / unitPrice!, unitsOwed) >= value.got;
  });
  const last = isCostly.lastIndexOf(true);
  return last < 0 ? null : (points[last + 1]?.date ?? null);
}

export function realRateBlockerOf(measure: LoanUnitMeasure): AghsatRealRateBlocker | null {
  const blocker = loanValueBlockerOf(measure);
  if (blocker) return blocker === 'needsPrincipal' ? blocker : 'missingPrices';
  return daysSince(measure.loanDate!, measure.now) < leastDays ? 'tooEarly' : null;
}

export interface RealRates {
  /** What the loan costs a year, in percent: in money, and in units of value. */
  readonly money: number;
  readonly units: number;
}

interface CashFlow {
  readonly years: number;
  readonly amount: number;
}

/** The yearly rate, as a fraction, at which the flows balance. */
const internalRateOfReturn = (flows: readonly CashFlow[]): number | null =>
  rateAtZero((rate) => flows.reduce((sum, { years, amount }) => sum + amount / (1 + rate) ** years, 0), -0.99);

const yearMs = 365.25 * dayMs;

export function realRatesOf(measure: LoanUnitMeasure): RealRates | null {
  if (realRateBlockerOf(measure)) return null;
  const { loanDate, now, principal, startUnitPrice, todayUnitPrice, payments } = measure;
  const last = { date: now, rials: measure.settleToday ?? measure.remainingDebt, unitPrice: todayUnitPrice };
  const rateOf = (amountOf: (rials: number, unitPrice: number) => number) =>
    internalRateOfReturn([
      { years: 0, amount: amountOf(principal!, startUnitPrice!) },
      ...[...payments, last].map(({ date, rials, unitPrice }) => ({
        years: (+date - +loanDate!) / yearMs,
        amount: -amountOf(rials, unitPrice!),
      })),
    ]);
  const money = rateOf((rials) => rials);
  const units = rateOf((rials, unitPrice) => rials / unitPrice);
  return money === null || units === null ? null : { money: money * 100, units: units * 100 };
}
