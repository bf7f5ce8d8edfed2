/*
 * Measures one small loan in units of value and checks the figures, rates and verdicts that are
 * derived from it. The shared fixtures build on one another: the start day fixes the loan, the
 * payment and the prices, and these make the measure that several tests read. Other tests measure
 * the same loan again with another price history, another price of today or another moment. The
 * numbers are small enough to be worked out by hand, so a change to a fixture moves the expected
 * values of many tests.
 */
import { expect, test } from 'vitest';
import { holdingOf, portfolioOf } from '#core/model/assets/holdings.ts';
import { positionsOf } from '#core/model/assets/positions.ts';
import { bought, pricedAt, sold } from '#core/model/assets/testing.ts';
import { withPayment } from '#core/model/installments/payments.ts';
import { day, inRials, loanOf, purchaseOf } from '#core/model/installments/testing.ts';
import { UnitPriceHistory } from '#core/model/installments/unit-prices.ts';
import { debtsInUnitsAt } from './debts-in-units.ts';
import { favourSinceOf, loanValueInUnitsOf, loanValueVerdictOf, realRateBlockerOf, realRatesOf } from './loan-value.ts';
import { holdOrSettle, ownGoldAgainst } from './own-gold.ts';
import { debtBreakdownOf, debtTrajectoryOf, isInflationNoteworthy } from './unit-figures.ts';
import { measureInUnits } from './unit-measure.ts';

const dayMs = 86_400_000;
const start = day(1404, 6, 15);
const later = (days: number) => new Date(+start + days * dayMs);
/**
 * Half of this is 182.625 days, the day of the payment, so the yearly rates below can be checked
 * with exact half years.
 */
const year = later(365.25);

/** Got 100, owes 120, paid 40 after half a year. One unit cost 10, then 16, then 20. All in rials. */
const currencyId = 'rial';
/**
 * The loan without any payment, kept apart because the tests about own gold measure it before
 * anything was paid.
 */
const owed = loanOf(100, 0, 12, day(1404, 7, 15), { mablaghKol: '120', currencyId });
const loan = withPayment(owed, { id: 'p', amount: 40, tarikhPardakht: later(182.625).toISOString() }, year);
/**
 * The rows are out of order and one price is not a number. Neither may disturb a lookup: the
 * payment on day 182.625 finds the 16 of day 182, and day 90 counts as a day without a price.
 */
const prices = new UnitPriceHistory([
  { date: later(182), price: 16 },
  { date: start, price: 10 },
  { date: later(90), price: Number.NaN },
]);
const measure = measureInUnits(loan, prices, 20, inRials, year)!;

test('a loan in units of value: where its debt went and what it cost', () => {
  const breakdown = debtBreakdownOf(measure)!;
  // 120 / 10 = 12 units at the start, 40 / 16 = 2.5 paid and 80 / 20 = 4 still owed, which leaves
  // 12 - 2.5 - 4 = 5.5 for inflation.
  expect(breakdown).toEqual({ start: 12, paid: 2.5, owed: 4, inflation: 5.5 });
  expect(isInflationNoteworthy(breakdown)).toBe(true);
  const value = loanValueInUnitsOf(measure)!;
  // The 100 that were got bought 10 units, and 2.5 + 4 = 6.5 go back, which is 35 percent less.
  expect(value.gap).toBeCloseTo(0.35);
  expect(loanValueVerdictOf(value)).toBe('benefit');
  const rates = realRatesOf(measure)!;
  // Yearly rates in percent for 100 got, 40 paid after half a year and 80 after a whole one. In
  // units the same course is 10, 2.5 and 4, so the rate falls below 0.
  expect([rates.money, rates.units].map((rate) => Math.round(rate * 10) / 10)).toEqual([24.7, -40.8]);
});

test('a price says something about three weeks around its day', () => {
  // The window leaves out its own edge: 20.9 days away still finds the price, 21 days does not.
  expect(prices.priceNear(later(20.9))).toBe(10);
  expect(prices.priceNear(later(21))).toBeNull();
  expect(prices.priceNear(later(182 + 20))).toBe(16);
  expect(new UnitPriceHistory().priceNear(start)).toBeNull();
});

test('without the price of the first day the comparison begins later, or not at all', () => {
  const from = (days: number) =>
    measureInUnits(loan, new UnitPriceHistory([{ date: later(days), price: 16 }]), 20, inRials, year)!;
  // The only price is from day 250, so the comparison begins there. The 40 paid before it come off
  // the 120, and no payment is left inside the comparison.
  expect(from(250)).toMatchObject({ startsOnLoanDate: false, startDebt: 80, payments: [] });
  // 80 / 16 = 5 units at the later start and 80 / 20 = 4 now, so inflation took 1.
  expect(debtBreakdownOf(from(250))).toEqual({ start: 5, paid: 0, owed: 4, inflation: 1 });
  expect(realRateBlockerOf(from(250))).toBe('missingPrices');
  // From day 310 only 55 days are left until now, fewer than the 60 that a later start needs.
  expect(from(310)).toMatchObject({ comparisonStart: null, startUnitPrice: null });
  expect(debtBreakdownOf(from(310))).toBeNull();
});

test('nothing is measured that cannot be: no price today, or a currency without a rate', () => {
  expect(measureInUnits(loan, prices, 0, inRials, year)).toBeNull();
  // An amount that cannot be converted counts as 0, and a total of 0 ends the measuring.
  expect(measureInUnits({ ...loan, currencyId: 'nobody knows' }, prices, 20, inRials, year)).toBeNull();
  // A purchase without payments has no day to start from. It is measured all the same, only
  // without a loan date and a principal.
  const purchase = measureInUnits(purchaseOf(30e6), prices, 20, inRials, year)!;
  expect([purchase.loanDate, realRateBlockerOf(purchase)]).toEqual([null, 'needsPrincipal']);
});

test('the line of the debt ends today, with a point for every month that has a price', () => {
  // 365 days make 12 steps and so 13 points. The steps are slightly longer than 30 days, but the
  // drift stays under 5 days, so each point finds the price of its month.
  const monthly = Array.from({ length: 13 }, (_, month) => ({ date: later(month * 30), price: 10 + month }));
  const line = debtTrajectoryOf(measureInUnits(loan, new UnitPriceHistory(monthly), 20, inRials, year)!);
  expect(line).toHaveLength(13);
  expect(line[0]).toMatchObject({ unitsOwed: 12, moneyShare: 1, unitShare: 1 });
  expect(line.at(-1)).toMatchObject({ date: year, unitsOwed: 4 });
  // Only the first day, the middle and today have a price here. Three points are the fewest that
  // are still drawn.
  expect(debtTrajectoryOf(measure)).toHaveLength(3);
});

test('a loan that cost more units than it gave works in favour since the day when that turned', () => {
  const risingFrom = (first: number) =>
    new UnitPriceHistory(Array.from({ length: 13 }, (_, month) => ({ date: later(month * 30), price: first + month })));
  // The prices climb from 10 to 22, one a month. Point 3 lies near day 90 with a price of 13, the
  // first above 12.
  const measured = measureInUnits(loan, risingFrom(10), 22, inRials, year)!;
  // 12 units are owed for 10 that were got, until a unit costs more than 12.
  expect(favourSinceOf(measured)).toEqual(debtTrajectoryOf(measured)[3]!.date);
  // At 5 a unit today, the 80 left cost 16 units. With the 2.5 paid that is more than the 10 that
  // were got, so the loan does not end in favour.
  expect(favourSinceOf(measureInUnits(loan, risingFrom(10), 5, inRials, year)!)).toBeNull();
  // With 90 owed for 100 got, the loan costs fewer units than it gave from the first day on, so
  // there is no day when that turned.
  const free = { ...loan, mablaghKol: '90' };
  expect(favourSinceOf(measureInUnits(free, risingFrom(10), 22, inRials, year)!)).toBeNull();
});

// Growth is per year: from 10 to 11 in 60 days is 1.1 to the power of 365.25 / 60, about 79
// percent. The loan's 24 percent compounds monthly, 1.02 to the power of 12, about 27 percent.
test.each([
  [later(60), 11, 24, 'holdBetter', 79, 27],
  [later(365), 11, 24, 'settleBetter', 10, 27],
  [later(365), 9, 24, 'settleBetter', -10, 27],
])('gold kept since the loan against what the loan costs', (when, price, rate, verdict, growth, loanRate) => {
  const result = holdOrSettle(measureInUnits(owed, prices, price, inRials, when)!, rate)!;
  expect(result.verdict).toBe(verdict);
  expect([result.growth, result.loanRate].map(Math.round)).toEqual([growth, loanRate]);
});

test('nobody can say whether to keep gold in the first two months, or beside a loan without interest', () => {
  expect(holdOrSettle(measureInUnits(owed, prices, 11, inRials, later(59))!, 24)).toBeNull();
  expect(holdOrSettle(measure, 0)).toBeNull();
});

test('all debts half a year ago: those of that time, less what was paid by then', () => {
  const debt = purchaseOf(10e6, {}, { currencyId });
  const paidBy = (days: number, amount: number, id: string) => ({
    id,
    amount,
    tarikhPardakht: later(days).toISOString(),
  });
  const begun = withPayment(withPayment(debt, paidBy(0, 1e6, 'a'), year), paidBy(300, 3e6, 'b'), year);
  const young = withPayment(debt, paidBy(300, 1e6, 'c'), year);
  const then = new UnitPriceHistory([{ date: later(180), price: 1.5e6 }]);
  // Of the first debt 9 million were left on day 182, because the payment of day 300 had not
  // happened: 9 / 1.5 = 6 units. The second adds nothing, since its first payment came later.
  expect(debtsInUnitsAt([begun, young], then, later(182), inRials)).toBe(6);
  // A purchase without any payment does not tell when it began, so the whole sum is unknown, not
  // merely smaller.
  expect(debtsInUnitsAt([begun, debt], then, later(182), inRials)).toBeNull();
  expect(debtsInUnitsAt([begun], new UnitPriceHistory(), later(182), inRials)).toBeNull();
});

test('own gold is what is left after sales, against what settles the loan', () => {
  const kinds = { gold: 'tala', coin: 'tala', dollar: 'arz' };
  const asIs = (amount: number) => amount;
  const { holdings } = portfolioOf(
    positionsOf(
      Object.keys(kinds).map((id) => bought('4', null, 1, { id, daraeiTypeId: id })),
      [sold('0.5', null, 2)],
      asIs,
    ),
    (position) => {
      const category = kinds[position.typeId as keyof typeof kinds];
      return holdingOf(position, pricedAt(position.typeId === 'coin' ? null : 20, { category }), asIs);
    },
  );
  // Only the gold remains: the coin has no price and the dollar is of another category. 4 bought
  // less 0.5 sold is 3.5, worth 70 at 20 each.
  expect(ownGoldAgainst(measure, holdings)).toMatchObject({
    holdings: [{ quantity: 3.5, value: 70 }],
    totalValue: 70,
    settleAmount: 80,
  });
  expect(ownGoldAgainst(measure, [])).toBeNull();
});
