// One month of a family with its budgets, worked out by hand.
import { expect, test } from 'vitest';
import { Facts } from '../advice/facts.ts';
import { adviceOf } from '../advice/figures.ts';
import { Household } from '../advice/testing.ts';
import { jalaliToDate } from '../jalali.ts';
import { CurrencyRates, rialCurrencyId, tomanCurrencyId } from '../money.ts';
import { Transaction } from '../records/transaction.ts';
import { TransactionCategory } from '../records/transaction-category.ts';
import { type Budget, budgetToneOf, readBudget } from './budget.ts';
import { changeSinceLastMonth, compositionOf } from './composition.ts';
import { attentionOf, budgetTotals, forecastOf, paceOf, runoutOf, safeDailySpend } from './month-figures.ts';
import { placeInMonth } from './month-place.ts';
import { expensesIn, totalIn, withSpending } from './spending.ts';
import { roundUp, suggestBudgets } from './suggestions.ts';

/**
 * Three small trees and rent, which stands alone and gets no budget below, so it can show up as
 * uncovered spending.
 */
const categoriesById = new Map(
  [
    { id: 'food' },
    { id: 'market', parentId: 'food' },
    { id: 'bread', parentId: 'food' },
    { id: 'travel' },
    { id: 'petrol', parentId: 'travel' },
    { id: 'fun' },
    { id: 'cinema', parentId: 'fun' },
    { id: 'rent' },
  ].map((category) => [category.id, TransactionCategory.read(category)]),
);
const parentOf = (id: string) => categoriesById.get(id)?.parentId;

// Mehr has 30 days.
const month = { year: 1405, month: 7 };
/**
 * Months are Jalali: 6 is the one before the month under test, 8 the one after.
 */
const day = (date: number, inMonth = 7) => jalaliToDate(1405, inMonth, date).toISOString();
const today = day(12);
/**
 * Twelve of thirty days have begun, hence the elapsed share of 0.4; eighteen days follow today.
 */
const place = placeInMonth(month, today);
/**
 * A dollar is 1,000,000 rials, which is 100,000 tomans.
 */
const rates = new CurrencyRates(tomanCurrencyId, [
  { fromCurrencyId: 'usd', toCurrencyId: rialCurrencyId, rate: 1_000_000 },
]);

/**
 * Gives each transaction its own id, so that a refund can point at exactly one expense.
 */
let number = 0;
/**
 * Tomans on the 5th unless told otherwise; more is spread last, so it can replace the currency,
 * the date or the type.
 */
const spent = (categoryId: string, mablagh: number, more: object = {}) =>
  Transaction.read({
    id: `t${number++}`,
    categoryId,
    mablagh: String(mablagh),
    currencyId: tomanCurrencyId,
    tarikh: day(5),
    ...more,
  });
/**
 * Without a currency the bread counts as rials, so it costs 1,000,000 tomans. Altogether that is
 * 28,900,000 tomans.
 */
const expenses = [
  spent('market', 5_000_000),
  spent('bread', 10_000_000, { currencyId: null }),
  spent('petrol', 2_400_000),
  spent('cinema', 500_000),
  spent('rent', 20_000_000),
];

/**
 * The id equals the category unless more replaces it. What was spent is left out here, since
 * withSpending works it out.
 */
const budget = (categoryId: string, amount: number, more: object = {}) =>
  readBudget({ budget: { id: categoryId, categoryId, amount: String(amount), currencyId: tomanCurrencyId, ...more } });
/** On each of the eighteen days after today a budget usually loses so much, and half a million falls due. */
const rest = { dues: 500_000, aDay: 200_000, days: 18 };

/**
 * Market lies inside food, so its expense counts under both. Fun is switched off but still learns
 * what was spent.
 */
const budgets = withSpending(
  [
    budget('food', 10_000_000),
    budget('market', 6_000_000),
    budget('travel', 3_000_000),
    budget('fun', 2_000_000, { isActive: false }),
  ],
  expenses,
  parentOf,
  rates,
);

test('each budget knows what was spent under it, and how long it lasts', () => {
  // For food, 6,000,000 spent, 500,000 due and 18 days at 200,000 make 10,100,000, just over the
  // cap. The 3,500,000 still free last 17.5 days, rounded down to 17. Travel has 100,000 free,
  // less than one day's worth, hence 0.
  const shown = budgets.map((held) => [held.spentAmount, budgetToneOf(held), runoutOf(held, place, rest)]);
  expect(shown).toEqual([
    [6_000_000, 'healthy', { kind: 'runsOut', days: 17 }],
    [5_000_000, 'warning', { kind: 'runsOut', days: 2 }],
    [2_400_000, 'warning', { kind: 'runsOut', days: 0 }],
    [500_000, 'healthy', { kind: 'runsOut', days: 5 }],
  ]);
  // At 190,000 a day food ends at 9,920,000, under its cap.
  const [food] = budgets;
  // One dear day says nothing about the next, and without a usual month nobody foresees anything.
  expect(runoutOf(food!, place, { ...rest, aDay: 190_000 }).kind).toBe('lasts');
  expect(runoutOf(food!, place, null).kind).toBe('unknown');
});

test('an expense under two budgets counts once in the month', () => {
  // Market is a part of food and fun is inactive, so only food and travel add up: 13,000,000
  // tomans of cap and 8,400,000 spent, given in rials.
  const totals = budgetTotals(budgets, parentOf);
  const inRials = { currencyId: rialCurrencyId, amount: 130_000_000, spentAmount: 84_000_000, otherCurrencies: 0 };
  expect(totals).toEqual(inRials);
  // The 46,000,000 rials left are shared by 19 days, because today counts as well.
  expect(Math.round(safeDailySpend(totals, place)! / 10)).toBe(242_105);
  // 84 million spent, 10 due and 45 for the usual days make 139 million, against a cap of 130.
  const ahead = { dues: 10_000_000, aDay: 2_500_000, days: 18 };
  expect(forecastOf(totals, place, ahead)).toBe(139_000_000);
  expect(paceOf(totals, place, ahead)).toMatchObject({ status: 'over', elapsed: 0.4 });
  // The cinema is not among the budgeted sums, as its only budget is inactive; market, bread and
  // petrol give the 84 million.
  const { total, budgeted, shares } = compositionOf(expenses, budgets, parentOf, rates);
  expect([total, budgeted]).toEqual([289_000_000, 84_000_000]);
  expect(shares[0]).toMatchObject({ categoryId: 'rent', hasBudget: false });
});

test('money in another currency counts at its worth, foreign budgets stay apart', () => {
  // The first carries its own worth in rials, which goes before the rate: 150,000 tomans, plus
  // 300,000 for the second. The unknown currency adds nothing. In dollars the same two are simply
  // 2 and 3.
  const abroad = [
    spent('petrol', 2, { currencyId: 'usd', rialMablagh: '1500000' }),
    spent('petrol', 3, { currencyId: 'usd' }),
    spent('petrol', 9, { currencyId: 'unknown' }),
  ];
  const inDollars = budget('travel', 10, { id: 'usd', currencyId: 'usd' });
  const both = withSpending([budget('travel', 1_000_000), inDollars], abroad, parentOf, rates);
  expect(both.map(({ spentAmount }) => spentAmount)).toEqual([450_000, 5]);
  // Home money wins when present, and dollars are only counted as another currency. Alone, they
  // become the currency of the totals.
  expect(budgetTotals(both, parentOf)).toMatchObject({ amount: 10_000_000, otherCurrencies: 1 });
  expect(budgetTotals([inDollars], parentOf)).toMatchObject({ currencyId: 'usd', amount: 10, otherCurrencies: 0 });
});

// The edges: 0.75 already warns, a cap spent exactly is not yet exceeded, and a cap of zero does
// not divide by zero.
test.each([
  [749, 1000, 'healthy'],
  [750, 1000, 'warning'],
  [1000, 1000, 'warning'],
  [1001, 1000, 'exceeded'],
  [0, 0, 'healthy'],
])('%d spent of %d is %s', (spentAmount, amount, tone) => {
  expect(budgetToneOf({ spentAmount, amount })).toBe(tone);
});

test('a month that is over or not begun has no forecast, and only a past one is praised', () => {
  const totals = budgetTotals(budgets, parentOf);
  const calm: readonly Budget[] = [budget('food', 10)];
  const over: readonly Budget[] = [{ ...calm[0]!, spentAmount: 11 }];
  // Named by where the month lies from that day: on the first of month 8 it is before, on the
  // first of month 6 still after.
  const [before, after, last] = [day(1, 8), day(1, 6), day(30)].map((now) => placeInMonth(month, now)) as [
    typeof place,
    typeof place,
    typeof place,
  ];
  for (const other of [before, after]) {
    expect([paceOf(totals, other, rest), safeDailySpend(totals, other), forecastOf(totals, other, rest)]).toEqual([
      null,
      null,
      null,
    ]);
  }
  const restOf = () => ({ dues: 0, aDay: 0.2, days: 18 });
  expect(attentionOf(calm, before, restOf)).toBe('celebrated');
  expect(attentionOf(over, after, restOf)).toBeNull();
  expect(attentionOf(over, before, restOf)).toBe('exceeded');
  // Not near the cap yet, but gone before the month is.
  expect([2, 7].map((spentAmount) => attentionOf([{ ...calm[0]!, spentAmount }], place, restOf))).toEqual([
    'healthy',
    null,
  ]);
  // On the last day a single day is left, and it may take all that remains.
  expect(safeDailySpend(totals, last)).toBe(totals.amount - totals.spentAmount);
});

test('a running month is compared with the same days of the last one', () => {
  // Today is the 12th, so only the 3rd is compared: 1,000,000 against 1,500,000 is plus 50
  // percent. Once the month is over, both count, and 10,000,000 gives minus 85.
  const last = [spent('market', 1_000_000, { tarikh: day(3, 6) }), spent('market', 9_000_000, { tarikh: day(13, 6) })];
  const now = [spent('market', 1_500_000)];
  expect(changeSinceLastMonth(now, last, place, rates)).toBe(50);
  expect(changeSinceLastMonth(now, last, placeInMonth(month, day(1, 8)), rates)).toBe(-85);
  expect(changeSinceLastMonth(now, [], place, rates)).toBeNull();
});

test('what came back of an expense costs a budget nothing, however late it came', () => {
  const coat = spent('fun', 2_000_000);
  const back = { transactionType: 'daramad', refundOfId: coat.id, tarikh: day(2, 8) };
  // The refund is dated a month later and listed before the coat, yet it lowers the month of the
  // coat.
  const month7 = (refund: number) =>
    totalIn(tomanCurrencyId, expensesIn(month, [spent('fun', refund, back), coat], rates), rates);
  expect([0, 500_000, 2_000_000].map(month7)).toEqual([2_000_000, 1_500_000, 0]);
});

test('of a bill that was split a budget pays the own part, without what came back of it', () => {
  const villa = spent('fun', 12_000_000, { dongTransactionId: 'villa' });
  const back = spent('fun', 3_000_000, { transactionType: 'daramad', refundOfId: villa.id });
  // The refund comes off before the share is taken: half of 9,000,000 is 4,500,000. Without a
  // known share the whole bill counts.
  const costs = (own: number | undefined, ...more: (typeof villa)[]) =>
    totalIn(
      tomanCurrencyId,
      expensesIn(month, [...more, villa], rates, () => own),
      rates,
    );
  expect([costs(0.5), costs(undefined), costs(0.5, back)]).toEqual([6_000_000, 12_000_000, 4_500_000]);
});

test('suggested caps follow what is bought again and again, not what costs the same anyway', () => {
  const home = new Household();
  home.account('card', 900_000, { noe: 'card' });
  for (const inMonth of [5, 6, 7]) {
    // Fifteen odd dates at 200 thousand tomans make the 3,000,000 a month expected below. Rent
    // comes once a month at one price, and clothes once in all, so neither gets a suggestion.
    for (let date = 1; date <= 29; date += 2) {
      home.at = jalaliToDate(1405, inMonth, date);
      home.spend(200);
      if (date === 5) home.spend(900, 'rent');
      // One pair of shoes.
      if (date === 9 && inMonth === 6) home.spend(700, 'clothes');
    }
  }
  home.at = jalaliToDate(1405, 8, 5);
  const suggested = () => {
    // Books and facts are built anew at each call, so the second one sees the food budget set in
    // between and suggests nothing.
    const books = home.books();
    const facts = new Facts({ books, advice: adviceOf(books, home.at), today: home.at });
    return suggestBudgets(facts, books.budgets, tomanCurrencyId);
  };
  const food = { categoryId: 'food', currencyId: tomanCurrencyId, average: 3_000_000, amount: 3_000_000 };
  expect(suggested()).toEqual([food]);
  home.budgets = [{ categoryId: 'food', amount: 1000 }];
  expect(suggested()).toEqual([]);
});

// Two leading digits are kept, at any size: 123 becomes 130 and 0.123 becomes 0.13, while a round
// 980 stays.
test.each([
  [123, 130],
  [980, 980],
  [1000, 1000],
  [0.123, 0.13],
  [2_857_142.857, 2_900_000],
])('%d is rounded up to %d', (average, cap) => {
  expect(roundUp(average)).toBe(cap);
});
