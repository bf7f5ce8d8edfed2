// What a debt that is measured in a unit of value tells: how much of it the payments took off, and how much inflation did.
import { daysSince, type LoanUnitMeasure } from './unit-measure.ts';

/** Null when the price of some payment's day is unknown. */
export function paidInUnits({ payments }: LoanUnitMeasure): number | null {
  let units = 0;
  for (const { rials, unitPrice } of payments) {
    if (unitPrice === null) return null;
    units += rials / unitPrice;
  }
  return units;
}

export const startDebtInUnits = ({ startDebt, startUnitPrice }: LoanUnitMeasure): number | null =>
  startUnitPrice && startDebt / startUnitPrice;

export const remainingInUnits = ({ remainingDebt, todayUnitPrice }: LoanUnitMeasure): number =>
  remainingDebt / todayUnitPrice;

export interface DebtBreakdown {
  readonly start: number;
  readonly paid: number;
  /** What inflation took off the debt; below 0 when the unit got cheaper. */
  readonly inflation: number;
  readonly owed: number;
}

/** Where the debt of the first day went, in units. Null while a price is missing. */
export function debtBreakdownOf(measure: LoanUnitMeasure): DebtBreakdown | null {
  const start = startDebtInUnits(measure);
  const paid = paidInUnits(measure);
  if (!start || paid === null) return null;
  const owed = remainingInUnits(measure);
  return { start, paid, owed, inflation: start - paid - owed };
}

const noteworthyShare = 0.01;
export const isInflationNoteworthy = ({ start, inflation }: DebtBreakdown): boolean =>
  Math.abs(inflation) >= start * noteworthyShare;

/** The first and the latest installment in units; null with fewer than two that have a price. */
export function installmentTrendOf({ paidInstallments }: LoanUnitMeasure): { first: number; latest: number } | null {
  const units = paidInstallments.flatMap(({ rials, unitPrice }) => (unitPrice ? [rials / unitPrice] : []));
  return units.length < 2 ? null : { first: units[0]!, latest: units.at(-1)! };
}

export interface DebtTrajectoryPoint {
  readonly date: Date;
  readonly unitsOwed: number;
  /** Shares of the first day's debt. */
  readonly moneyShare: number;
  readonly unitShare: number;
}

/** How the debt went down, in money and in units, with about one point a month; empty when there is too little to draw. */
export function debtTrajectoryOf(measure: LoanUnitMeasure): DebtTrajectoryPoint[] {
  const { comparisonStart: start, startDebt, payments, prices, now } = measure;
  const startUnits = startDebtInUnits(measure);
  const days = start ? daysSince(start, now) : 0;
  if (!start || !startUnits || days <= 0) return [];
  const steps = Math.min(Math.max(Math.round(days / 30), 2), 36);
  const points = Array.from({ length: steps + 1 }, (_, step) => {
    const isLast = step === steps;
    const date = isLast ? now : new Date(+start + ((+now - +start) * step) / steps);
    const price = isLast ? measure.todayUnitPrice : prices.priceNear(date);
    const paid = payments.filter((payment) => payment.date <= date).reduce((sum, { rials }) => sum + rials, 0);
    const owed = isLast ? measure.remainingDebt : Math.max(startDebt - paid, 0);
    if (price === null) return [];
    const unitsOwed = owed / price;
    return [{ date, unitsOwed, moneyShare: owed / startDebt, unitShare: unitsOwed / startUnits }];
  }).flat();
  return points.length < 3 ? [] : points;
}
