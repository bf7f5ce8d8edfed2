// A debt measured in something that keeps its value, such as gold: what was owed, what the payments were worth on their
// days, and what is owed now. The difference is what inflation took off the debt.

import { dayMs } from '#core/model/day-number.ts';
import { dueDateOfNumber } from '#core/model/installments/due-dates.ts';
import { remainingLoanValue } from '#core/model/installments/early-payoff.ts';
import { asPaid, type InRials, isPaid, isSettled, planRemaining, planTotal } from '#core/model/installments/plan.ts';
import type { UnitPriceHistory } from '#core/model/installments/unit-prices.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat, AghsatItem } from '#core/model/records/aghsat.ts';

export interface MeasuredPayment {
  readonly date: Date;
  readonly rials: number;
  /** Null when nobody knows the price of its day. */
  readonly unitPrice: number | null;
}

/** All amounts and prices are in rials. */
export interface LoanUnitMeasure {
  readonly remainingDebt: number;
  readonly todayUnitPrice: number;
  /** From the start of the comparison on, the oldest first. */
  readonly payments: readonly MeasuredPayment[];
  /** The installments that were paid whole, also those before the start. */
  readonly paidInstallments: readonly MeasuredPayment[];
  readonly prices: UnitPriceHistory;
  readonly now: Date;
  readonly loanDate: Date | null;
  readonly comparisonStart: Date | null;
  readonly startUnitPrice: number | null;
  /** False when the oldest known price is from after the loan. */
  readonly startsOnLoanDate: boolean;
  readonly startDebt: number;
  /** What the person got, when that is known. */
  readonly principal: number | null;
  /** What settles the loan now, where a bank waives the interest that is left. */
  readonly settleToday: number | null;
}

export interface LoanStart {
  readonly date: Date | null;
  /** Taken from the first payment, because the plan does not say. */
  readonly isInferred: boolean;
}

/** A loan begins one period before its first installment. */
export function loanStartOf(plan: Aghsat): LoanStart {
  if (plan.aghsatBanki) return { date: dueDateOfNumber(plan.aghsatBanki, -1), isInferred: false };
  const days = plan.items.flatMap(({ tarikhPardakht, mablagh }) =>
    tarikhPardakht && readAmount(mablagh) > 0 ? [+new Date(tarikhPardakht)] : [],
  );
  return days.length > 0 ? { date: new Date(Math.min(...days)), isInferred: true } : { date: null, isInferred: false };
}

/** A comparison over less time than this tells of chance. */
export const leastDays = 60;
export const daysSince = (date: Date, now: Date): number => Math.trunc((+now - +date) / dayMs);

/** Null for a unit without a price, a plan without an amount, or a currency without a rate. */
export function measureInUnits(
  plan: Aghsat,
  prices: UnitPriceHistory,
  todayUnitPrice: number,
  inRials: InRials,
  when: When,
): LoanUnitMeasure | null {
  const now = new Date(when);
  const total = inRials(planTotal(plan), plan.currencyId) ?? 0;
  if (!(todayUnitPrice > 0 && total > 0)) return null;
  const rials = (amount: number) => inRials(amount, plan.currencyId) ?? 0;
  const price = (items: readonly AghsatItem[]): MeasuredPayment[] =>
    items
      .flatMap(({ tarikhPardakht, mablagh }) =>
        tarikhPardakht && readAmount(mablagh) > 0
          ? [{ date: new Date(tarikhPardakht), rials: rials(readAmount(mablagh)) }]
          : [],
      )
      .map((payment) => ({ ...payment, unitPrice: prices.priceNear(payment.date) }))
      .sort((a, b) => +a.date - +b.date);

  const loanDate = loanStartOf(plan).date;
  const payments = price(asPaid(plan.items));
  const principal = rials(readAmount(plan.aghsatBanki?.mablaghVam));
  const value = remainingLoanValue(plan, now);
  return {
    remainingDebt: isSettled(plan) ? 0 : rials(planRemaining(plan)),
    todayUnitPrice,
    paidInstallments: price(plan.items.filter(isPaid)),
    prices,
    now,
    loanDate,
    principal: principal > 0 ? principal : null,
    settleToday: value && rials(value.today),
    ...startOf(loanDate, total, payments, prices, now),
  };
}

type Start = Pick<
  LoanUnitMeasure,
  'payments' | 'comparisonStart' | 'startUnitPrice' | 'startsOnLoanDate' | 'startDebt'
>;

/** The loan's own day, or the first day with a price: then what was paid before it is no part of the comparison. */
function startOf(
  loanDate: Date | null,
  total: number,
  payments: readonly MeasuredPayment[],
  prices: UnitPriceHistory,
  now: Date,
): Start {
  const unknown = { payments, comparisonStart: null, startUnitPrice: null, startsOnLoanDate: true, startDebt: total };
  if (!loanDate) return unknown;
  const startUnitPrice = prices.priceNear(loanDate);
  if (startUnitPrice !== null) return { ...unknown, comparisonStart: loanDate, startUnitPrice };
  const first = prices.firstFrom(loanDate);
  if (!first || daysSince(first.date, now) < leastDays) return unknown;
  const paidBefore = payments.filter(({ date }) => date < first.date).reduce((sum, { rials }) => sum + rials, 0);
  const later = { payments: payments.filter(({ date }) => date >= first.date), startsOnLoanDate: false };
  if (paidBefore >= total) return { ...unknown, ...later };
  return { ...later, comparisonStart: first.date, startUnitPrice: first.price, startDebt: total - paidBefore };
}
