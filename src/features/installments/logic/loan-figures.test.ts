/*
 * Pins the figures for bank loans, early payoff, purchase offers, income pressure and payoff pace
 * to worked amounts. The loan tests share one fixed date and one partly paid loan, which they only
 * read, so they can run in any order. Plans go through the same helpers that record earlier
 * installments and payments, so the expected numbers also depend on how those helpers spread a
 * total over its installments.
 */
import { expect, test } from 'vitest';
import { remainingLoanValue, simulatePayMore } from '#core/model/installments/early-payoff.ts';
import { estimateBankLoan } from '#core/model/installments/loan-estimate.ts';
import { withPaidBefore } from '#core/model/installments/paid-before.ts';
import { withPayment } from '#core/model/installments/payments.ts';
import { installmentPaidRatio } from '#core/model/installments/plan.ts';
import { pressureLevelOf, pressureShareOf, withExtraInstallment } from '#core/model/installments/pressure.ts';
import { day, loanOf, purchaseOf } from '#core/model/installments/testing.ts';
import { formatJalaliDate } from '#core/model/jalali.ts';
import { crossedMilestone, freedomDayOf, payoffPaceOf } from './freedom.ts';
import { purchaseCostOf, rateVerdictOf } from './purchase-cost.ts';
import { effectiveYearlyRate } from './rates.ts';

/**
 * Fixed, because waived interest and the months left would otherwise change with the clock.
 */
const now = day(1405, 10, 9);

// Interest follows principal × rate × (count + 1) / 2400: 12e6 × 24 × 13 / 2400 = 1,560,000. The
// row with 150 % expects the interest of 100 %, so higher rates are capped there.
test.each([
  [12e6, 24, 12, 1_560_000, 13_560_000, 1_130_000],
  [10e6, 18, 12, 975_000, 10_975_000, 914_583],
  [100e6, 23, 36, 35_458_333, 135_458_333, 3_762_731],
  [12e6, 0, 12, 0, 12e6, 1e6],
  [12e6, 150, 12, 6.5e6, 18.5e6, 1_541_667],
])('%s at %s %% in %s installments', (principal, rate, count, interest, total, monthly) => {
  const loan = estimateBankLoan(principal, rate, count)!;
  // The installment is compared unrounded because it must already be whole; interest and total may
  // carry fractions.
  expect([Math.round(loan.interest), Math.round(loan.total), loan.monthly]).toEqual([interest, total, monthly]);
});

// A rate of 0 is valid, as a row above shows; only a negative one is refused.
test('no loan without an amount, a count and a rate that makes sense', () => {
  for (const [principal, rate, count] of [
    [0, 10, 12],
    [1e6, -1, 12],
    [1e6, 10, 0],
    [Number.NaN, 10, 12],
  ] as const) {
    expect(estimateBankLoan(principal, rate, count)).toBeNull();
  }
});

/**
 * With 21 of 36 installments paid, 15 are left. They come to 135,458,333 − 21 × 3,762,731 =
 * 56,440,982, which is 17 more than 15 equal installments, since the rounding remainder stays in
 * the debt.
 */
const running = withPaidBefore(loanOf(100e6, 23, 36, day(1404, 1, 15)), 21, now);

test('settling a loan today waives the interest of the time to come', () => {
  const value = remainingLoanValue(running, now)!;
  expect(value).toMatchObject({ onPlan: 56_440_982, count: 15 });
  expect(Math.round(value.today)).toBe(49_413_302);
  // Without interest there is nothing to waive, so the answer is null and not two equal sums.
  expect(remainingLoanValue(loanOf(100e6, 0, 36, now), now)).toBeNull();
});

// The extras are about a half, one and eight installments. Doubling the payment clears 56,440,982
// in 8 months instead of 15, hence 7 sooner. In the first row ten payments fall 12 short, and that
// must not add a month.
test.each([
  [1_881_366, 5, '1406/07/15', 2_168_911],
  [3_762_731, 7, '1406/05/15', 3_298_962],
  [30_101_848, 13, '1405/11/15', 5_850_954],
])('%s more a month end it %s months sooner', (extra, monthsSooner, end, saved) => {
  const outcome = simulatePayMore(running, extra, now)!;
  expect(outcome.monthsSooner).toBe(monthsSooner);
  expect(formatJalaliDate(outcome.newEnd, 'en')).toBe(end);
  expect(Math.abs(outcome.interestSaved - saved)).toBeLessThan(1);
});

test('an extra that never buys off an installment ends nothing sooner', () => {
  // Even 15 months of 10,000 make 150,000, far less than one installment of 3,762,731.
  expect(simulatePayMore(running, 10_000, now)).toBeNull();
});

// The extra cost is everything paid minus the cash price: 5e6 + 10 × 3e6 − 30e6 = 5e6. The
// effective rate compounds a twelfth of the yearly rate monthly, so 41.5 becomes 50.4.
test.each([
  [30e6, 5e6, 3e6, 10, 5e6, 41.5, 50.4, 'expensive'],
  [40e6, 0, 4e6, 12, 8e6, 35.1, 41.3, 'expensive'],
  [10e6, 0, 1e6, 10, 0, 0, 0, 'noInterest'],
  [10e6, 0, 9e5, 12, 8e5, 14.5, 15.4, 'cheaperThanLoan'],
  [10e6, 0, 96e4, 12, 152e4, 27, 30.6, 'nearLoan'],
])('%s in cash, %s down, then %s in %s installments', (cashPrice, downPayment, installment, count, ...expected) => {
  const cost = purchaseCostOf({ cashPrice, downPayment, installment, count })!;
  const rounded = (rate: number) => Math.round(rate * 10) / 10;
  const found = [cost.extraCost, rounded(cost.yearlyRate), rounded(cost.effectiveRate), rateVerdictOf(cost)];
  expect(found).toEqual(expected);
});

// In turn: nothing left to finance, an installment of 0, too many installments, and a fractional
// count.
test.each([
  [10, 10, 1, 5],
  [10, 0, 0, 5],
  [10, 0, 1, 601],
  [10, 0, 1, 2.5],
])('an offer that makes no sense has no cost', (cashPrice, downPayment, installment, count) => {
  expect(purchaseCostOf({ cashPrice, downPayment, installment, count })).toBeNull();
});

test('a new loan changes which share of the income goes to installments', () => {
  const pressure = { monthlyInstallments: 4e6, income: 20e6, plansWithoutTerms: 0 };
  const heavier = withExtraInstallment(pressure, 3_762_731);
  // 4e6 of 20e6 is 20 %, and 7,762,731 of it rounds to 39 %. The first share also shows that
  // adding an installment leaves the original object unchanged.
  expect([pressure, heavier].map((held) => Math.round(pressureShareOf(held)))).toEqual([20, 39]);
  expect([pressure, heavier].map(pressureLevelOf)).toEqual(['calm', 'watch']);
  expect(effectiveYearlyRate(24)).toBeCloseTo(26.8, 1);
});

test('half of the installments are half of the way, though the last one is a few tomans larger', () => {
  const loan = loanOf(10e6, 18, 12, day(1405, 7, 14));
  const after = (count: number) => withPaidBefore(loan, count, now);
  // Six installments of 914,583 make 5,487,498, just under half of 10,975,000. The milestone must
  // still count as crossed.
  expect(crossedMilestone(installmentPaidRatio(after(5)), installmentPaidRatio(after(6)))).toBe(50);
  expect(freedomDayOf(after(3), now)).toMatchObject({
    nextMilestone: 50,
    schedule: { monthsLeft: 8, installmentsLeft: 9, installmentCount: 12, installmentsToMilestone: 3 },
  });
});

test('the pace of the last three payments tells when a purchase is paid', () => {
  const days = [new Date('2026-01-01T12:00'), new Date('2026-02-01T12:00'), new Date('2026-03-01T12:00')];
  const plan = days.reduce(
    (held, date, index) =>
      withPayment(held, { id: `p${index}`, amount: 1e6, tarikhPardakht: date.toISOString() }, date),
    purchaseOf(8e6),
  );
  expect(payoffPaceOf(plan, now)).toMatchObject({ monthsLeft: 5, paymentCount: 3 });
  // Three payments span 59 days plus one average month of 30.4375 days: 3e6 × 30.4375 / 89.4375 =
  // 1,020,964. The remaining 5e6 then takes 4.9 months, rounded up to 5.
  expect(Math.round(payoffPaceOf(plan, now)!.perMonth)).toBe(1_020_964);
  expect(payoffPaceOf({ ...plan, items: plan.items.slice(1) }, now)).toBeNull();
  // The end would lie beyond what a Date can hold, so only the date is null; the pace itself is
  // still returned.
  expect(payoffPaceOf({ ...plan, mablaghKol: '999000000000000' }, now)?.date).toBeNull();
});
