/*
 * Checks the sums over what is held, from purchases to positions, holdings and the whole
 * portfolio, then the change of a day and the yearly return built on them. The recurring question
 * is what happens when a cost, a price, a rate or a date is unknown: the value is still counted,
 * while profit and percentages rest on the purchases that can be judged.
 */
import { expect, test } from 'vitest';
import type { AssetType } from '../records/asset-type.ts';
import type { DaraeiKarbari } from '../records/daraei.ts';
import { holdingOf, lotWorth, portfolioOf } from './holdings.ts';
import { positionsOf } from './positions.ts';
import { changeOfDay, yearlyReturn } from './returns.ts';
import { bought, inRials, pricedAt, sold } from './testing.ts';

/**
 * Takes the first position and ignores others, so the purchases of one case have to be of the same
 * type.
 */
const held = (purchases: readonly DaraeiKarbari[], type: AssetType) =>
  holdingOf(positionsOf(purchases, [], inRials)[0]!, type, inRials);
/**
 * The case that uses it expects 1000 dollars to cost 600,000,000, so the test rate is 600,000
 * rials to the dollar.
 */
const inDollars = { kharidCurrencyId: 'dollar' };

// In the first case 5 pieces at 60 are worth 300, but just 2 have a known cost: their share is
// 120, which is 20 more than the 100 paid.
test.each<[string, readonly DaraeiKarbari[], AssetType, object]>([
  [
    'a purchase without an amount has a value and no profit',
    [bought('2', 100, 1), bought('3', null, 2)],
    pricedAt(60),
    { value: 300, cost: 100, profit: 20, profitPercent: 20, averageCost: 50 },
  ],
  [
    'without a price it is worth what it cost',
    [bought('2', 100, 1)],
    pricedAt(null),
    { value: 100, profit: null, profitPercent: null, unknown: 'price' },
  ],
  [
    'without anything it is worth nothing',
    [bought('2', null, 1)],
    pricedAt(null),
    { value: 0, profit: null, averageCost: null },
  ],
  [
    'bought for dollars, priced in rials',
    [bought('1', 1000, 1, inDollars)],
    pricedAt(900_000_000),
    { value: 900_000_000, cost: 600_000_000, profit: 300_000_000, profitPercent: 50 },
  ],
  [
    'priced in something without a rate',
    [bought('1', 1000, 1)],
    pricedAt(5, { currentPriceCurrencyId: 'shell' }),
    { value: 1000, profit: null, unknown: 'rate' },
  ],
  [
    'bought for something without a rate',
    [bought('1', 7, 1, { kharidCurrencyId: 'shell' })],
    pricedAt(500),
    { value: 500, cost: 0, profit: null, unknown: null },
  ],
])('%s', (_case, purchases, type, expected) => {
  expect(held(purchases, type)).toMatchObject(expected);
});

test('the purchases of a holding add up to it', () => {
  const holding = held([bought('2', 100, 1), bought('3', null, 2)], pricedAt(60));
  // The later purchase comes first. Its 3 of 5 pieces take 180 of the 300 and have no profit, for
  // want of a cost; the other 2 take 120 and earned 20.
  expect(holding.lots.map((lot) => lotWorth(lot, holding))).toEqual([
    { value: 180, profit: null, profitPercent: null },
    { value: 120, profit: 20, profitPercent: 20 },
  ]);
});

// Gold went from 100 to 150. The coin and the car add 750 to the value but have no cost, so the
// return is 50 of 100, not 800 of 100.
test('the whole is summed by kind, and its return leaves out what nobody paid for', () => {
  const types: Record<string, AssetType> = {
    gold: pricedAt(150, { category: 'tala' }),
    coin: pricedAt(50, { category: 'tala' }),
    car: pricedAt(700, { category: 'khodro' }),
  };
  const positions = positionsOf(
    [bought('1', 100, 1), ...['coin', 'car'].map((id) => bought('1', null, 1, { id, daraeiTypeId: id }))],
    [],
    inRials,
  );
  const portfolio = portfolioOf(positions, (position) => holdingOf(position, types[position.typeId]!, inRials));
  expect(portfolio).toMatchObject({ value: 900, cost: 100, profit: 50, profitPercent: 50, realizedProfit: null });
  expect(portfolio.kinds).toMatchObject([
    { kind: 'khodro', value: 700, profit: null },
    { kind: 'tala', value: 200, profitPercent: 50 },
  ]);
  // With nothing held, the value is 0 while the profit is null: there is nothing to judge.
  expect(portfolioOf([], (position) => holdingOf(position, pricedAt(1), inRials))).toMatchObject({
    value: 0,
    profit: null,
    kinds: [],
  });
});

// The priced holding is worth 1100 and gained 10 × 10 = 100 on yesterday's 1000. The unpriced one
// counts with its cost of 400, so the coverage is 1100 / 1500 = 0.733.
test('the change of a day says of how much of the whole it tells', () => {
  const priced = held([bought('10', 500, 1)], pricedAt(110, { prevPrice24h: 100 }));
  const unpriced = held([bought('1', 400, 1)], pricedAt(null));
  const since = (...holdings: (typeof priced)[]) => changeOfDay(holdings, +new Date(2025, 0, 9));
  const change = since(priced, unpriced);
  expect(change.change).toBeCloseTo(100);
  expect(change.percent).toBeCloseTo(10);
  expect(change.coverage).toBeCloseTo(0.733, 3);
  expect(since(unpriced)).toEqual({ change: null, percent: null, coverage: 0 });
  // An empty list counts as fully covered, unlike one in which no price is known.
  expect(since()).toEqual({ change: null, percent: null, coverage: 1 });
  // Half of it came today: only the other half gained since yesterday.
  const more = held([bought('10', 500, 1), bought('10', 1100, 9)], pricedAt(110, { prevPrice24h: 100 }));
  expect(since(more)).toMatchObject({ change: expect.closeTo(100), percent: expect.closeTo(10), coverage: 1 });
});

// Doubling in 730 days is √2 a year, hence 41.42. With gifts, the 2 bought pieces went from 100 to
// 120, which makes 20.
test.each([
  ['two years', 730, [bought('1', 100, 1)], 200, 41.42],
  ['gifts are no gain', 365, [bought('2', 100, 1), bought('3', null, 1)], 60, 20],
  ['too short a time', 89, [bought('1', 100, 1)], 200, null],
  ['days that nobody knows', 365, [bought('1', 100, null)], 200, null],
] as const)('the return of a year: %s', (_case, days, purchases, price, expected) => {
  // Date carries the surplus days over into later months and years, so this is that many days
  // after 1 January 2025.
  const today = new Date(2025, 0, 1 + days);
  const percent = yearlyReturn(held(purchases, pricedAt(price)), today);
  if (expected === null) expect(percent).toBeNull();
  else expect(percent).toBeCloseTo(expected, 2);
});

test('what is sold at its cost earned nothing, also where that does not divide evenly', () => {
  const [position] = positionsOf([bought('3', 1_000_000, 1)], [sold('1', 333_333.33, 2)], inRials);
  // A third of 1,000,000 is 333,333.333…, so the sale falls about 0.003 rials short of its cost.
  // The result has to be exactly 0, without that remainder.
  expect(position!.realizedProfit).toBe(0);
});
