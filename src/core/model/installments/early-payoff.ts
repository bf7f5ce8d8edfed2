// What a bank loan costs when it is paid off sooner: what is not due yet is worth less today, by the loan's own interest.
import { dayNumber } from '#core/model/day-number.ts';
import { isSettled } from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';

const daysInMonth = 365.25 / 12;

/** Banks waive interest only where there is some. */
export const isPrepayable = (plan: Aghsat): boolean =>
  !isSettled(plan) && plan.aghsatBanki?.bazPardakhtType === 'mahane' && readAmount(plan.aghsatBanki.soodDarsad) > 0;

interface OpenInstallment {
  readonly left: number;
  readonly dueDate: Date;
  /** What it costs to pay it so many months from now. */
  priceIn(months: number): number;
}

function openInstallments(plan: Aghsat, now: When): OpenInstallment[] {
  if (!isPrepayable(plan)) return [];
  const growth = 1 + readAmount(plan.aghsatBanki!.soodDarsad) / 1200;
  return buildInstallmentSchedule(plan, now).flatMap(({ left, dueDate }) => {
    if (left <= 0 || !dueDate) return [];
    const monthsAhead = (dayNumber(dueDate) - dayNumber(now)) / daysInMonth;
    return [{ left, dueDate, priceIn: (months) => left / growth ** Math.max(monthsAhead - months, 0) }];
  });
}

export interface RemainingLoanValue {
  /** What is still to be paid as planned. */
  readonly onPlan: number;
  /** What settles it today. */
  readonly today: number;
  readonly count: number;
}

export function remainingLoanValue(plan: Aghsat, now: When): RemainingLoanValue | null {
  const open = openInstallments(plan, now);
  if (open.length === 0) return null;
  return {
    onPlan: open.reduce((sum, { left }) => sum + left, 0),
    today: open.reduce((sum, { priceIn }) => sum + priceIn(0), 0),
    count: open.length,
  };
}

export interface PayMoreOutcome {
  readonly plannedEnd: Date;
  readonly newEnd: Date;
  readonly monthsSooner: number;
  readonly interestSaved: number;
}

/** Pays every month as planned and saves the extra until it buys off the last installment. Null while it never does. */
export function simulatePayMore(plan: Aghsat, extraPerMonth: number, now: When): PayMoreOutcome | null {
  const open = openInstallments(plan, now);
  if (!(extraPerMonth > 0)) return null;
  let end = open.length;
  let month = 0;
  let budget = 0;
  let interestSaved = 0;
  while (month < end) {
    month += 1;
    budget += extraPerMonth;
    for (; end > month; end--) {
      const { left, priceIn } = open[end - 1]!;
      const price = priceIn(month);
      if (price > budget + 1e-6) break;
      budget -= price;
      interestSaved += left - price;
    }
  }
  if (month === open.length) return null;
  return {
    plannedEnd: open.at(-1)!.dueDate,
    newEnd: open[month - 1]!.dueDate,
    monthsSooner: open.length - month,
    interestSaved,
  };
}
