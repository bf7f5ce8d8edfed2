// What the installments of one year of the Persian calendar came to.

import { asPaid, type InRials, isPaid, isSettled, planRials } from '#core/model/installments/plan.ts';
import { toJalali, type When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat, AghsatItem } from '#core/model/records/aghsat.ts';

export interface YearLoanLine {
  readonly plan: Aghsat;
  readonly paymentCount: number;
  /** In rials. */
  readonly amount: number;
  /** Its last installment was paid in this year. */
  readonly settledThisYear: boolean;
}

export interface YearInstallmentSummary {
  readonly year: number;
  readonly paymentCount: number;
  readonly total: number;
  /** Of the months that had payments. */
  readonly monthlyAverage: number;
  /** From Farvardin to Esfand. */
  readonly months: readonly { readonly total: number; readonly count: number }[];
  /** 1 to 12; null in a year without payments. */
  readonly heaviestMonth: number | null;
  readonly settledLoanCount: number;
  /** The largest first. */
  readonly loans: readonly YearLoanLine[];
}

/**
 * Null without a date of payment. Such an item matches no year in countsIn, which is why the
 * summary may take the date of a counted payment for granted.
 */
const yearOf = ({ tarikhPardakht }: AghsatItem) => (tarikhPardakht ? toJalali(tarikhPardakht).year : null);
const countsIn = (year: number) => (item: AghsatItem) => readAmount(item.mablagh) > 0 && yearOf(item) === year;

/** The newest first; the present year is always there. */
export function yearsWithPayments(plans: readonly Aghsat[], now: When): number[] {
  const paid = plans.flatMap(({ items }) =>
    asPaid(items)
      .filter(({ mablagh }) => readAmount(mablagh) > 0)
      .map(yearOf),
  );
  // The set drops years that occur in several payments or equal the present one.
  return [...new Set([toJalali(now).year, ...paid.filter((year) => year !== null)])].sort((a, b) => b - a);
}

/**
 * One pass over the debts fills the shared months and builds a line for each debt with payments in
 * that year, so the months may be totalled only after it.
 */
export function summarizeInstallmentYear(
  debts: readonly Aghsat[],
  year: number,
  inRials: InRials,
): YearInstallmentSummary {
  const months = Array.from({ length: 12 }, () => ({ total: 0, count: 0 }));
  const loans = debts.flatMap((plan): YearLoanLine[] => {
    const payments = asPaid(plan.items).filter(countsIn(year));
    if (payments.length === 0) return [];
    let amount = 0;
    for (const { tarikhPardakht, mablagh } of payments) {
      // Months count from 1, so Farvardin goes to index 0.
      const month = months[toJalali(tarikhPardakht!).month - 1]!;
      const rials = planRials(plan, readAmount(mablagh), inRials);
      month.total += rials;
      month.count += 1;
      amount += rials;
    }
    // Goes by the latest date of payment, not by the order of the items: a settled plan paid in
    // 1403 and 1404 counts as settled in 1404 only. Without any paid installment this is minus
    // infinity, which equals no year.
    const lastYear = Math.max(...asPaid(plan.items.filter(isPaid)).map((item) => yearOf(item) ?? 0));
    return [{ plan, paymentCount: payments.length, amount, settledThisYear: isSettled(plan) && lastYear === year }];
  });
  // Months at 0 stay out of the average: 6 and 2 million in two months give 4 million. Of equally
  // heavy months the earliest wins.
  const totals = months.map(({ total }) => total);
  const total = totals.reduce((sum, month) => sum + month, 0);
  return {
    year,
    paymentCount: loans.reduce((sum, { paymentCount }) => sum + paymentCount, 0),
    total,
    monthlyAverage: total / Math.max(totals.filter((month) => month > 0).length, 1),
    months,
    heaviestMonth: loans.length > 0 ? totals.indexOf(Math.max(...totals)) + 1 : null,
    settledLoanCount: loans.filter(({ settledThisYear }) => settledThisYear).length,
    loans: loans.sort((a, b) => b.amount - a.amount),
  };
}
