/*
 * Runs purchases and sales through positionsOf and compares what is left, what it cost and what it
 * earned with figures worked out by hand. The position is then priced by holdingOf and summed by
 * portfolioOf, which give the cost and both profits. A second test deals at random and checks the
 * profits against the money that went in and out. The last one looks at the lots themselves: their
 * order, their records and their decimals.
 */
import { expect, test } from 'vitest';
import type { DaraeiForoush, DaraeiKarbari } from '../records/daraei.ts';
import { holdingOf, portfolioOf } from './holdings.ts';
import { positionsOf } from './positions.ts';
import { bought, inRials, pricedAt, sold } from './testing.ts';

type Deal = DaraeiKarbari | DaraeiForoush;
/**
 * Asks for the key and not for its value, so a gift whose amount is null is still a purchase.
 */
const isPurchase = (deal: Deal): deal is DaraeiKarbari => 'mablaghKharid' in deal;

/**
 * Splitting the deals loses which of a purchase and a sale was listed first; from here on only
 * their days tell.
 */
const after = (...deals: readonly Deal[]) =>
  positionsOf(
    deals.filter(isPurchase),
    deals.filter((deal): deal is DaraeiForoush => !isPurchase(deal)),
    inRials,
  );

const again = [bought('10', 1000, 1), sold('10', 1500, 5), bought('10', 2000, 9)];

// The gifts show all columns at once. Of 2 bought for 100 and 3 given, 1 is sold for 80, a fifth
// of each lot. Only 2 of the 5 have a known cost, so 32 of the 80 count against 20: 12 realized.
// Of the 4 left, 1.6 cost 80 and are worth 128: 48 on paper.
test.each<
  [string, readonly Deal[], price: number, held: number, cost: number, paper: number | null, realized: number | null]
>([
  [
    'a sale takes its share of each purchase',
    [bought('1', 100, 1), bought('1', 200, 2), sold('1', 180, 3)],
    180,
    1,
    150,
    30,
    30,
  ],
  ['what was bought anew is no profit', again, 200, 10, 2000, 0, 500],
  [
    'all sold and bought anew on one day',
    [bought('11', 1100, 1), sold('10', 1500, 5), bought('10', 1600, 5)],
    160,
    11,
    1700,
    60,
    500,
  ],
  [
    'more sold than was there before that day',
    [bought('10', 1000, 1), bought('10', 2000, 5), sold('15', 3000, 5)],
    200,
    5,
    1000,
    0,
    1000,
  ],
  [
    'a sale that is entered late',
    [bought('10', 1000, 1), bought('10', 2000, 9), sold('10', 1500, 5)],
    200,
    10,
    2000,
    0,
    500,
  ],
  ['each sale against what was held then', [...again, sold('10', 2500, 12)], 250, 0, 0, null, 1000],
  ['more after a sale', [bought('10', 1000, 1), sold('4', 600, 5), bought('5', 900, 9)], 180, 11, 1500, 480, 200],
  ['sold before it was bought', [sold('4', 600, 1), bought('10', 1000, 5)], 100, 6, 600, 0, null],
  [
    'more sold than was there yet',
    [bought('3', 300, 1), sold('5', 1000, 2), bought('10', 1000, 5)],
    100,
    8,
    800,
    0,
    300,
  ],
  [
    'fractions leave nothing over',
    [bought('0.1', 10, 1), bought('0.2', 20, 2), sold('0.3', 40, 3)],
    100,
    0,
    0,
    null,
    10,
  ],
  [
    'an afternoon’s purchase comes before that day’s sale',
    [sold('1', 150, 3), { ...bought('1', 100, 3), tarikhKharid: '2025-01-03T11:30:00.000Z' }],
    150,
    0,
    0,
    null,
    50,
  ],
  [
    'a purchase without a day was always there, a sale without one comes last',
    [sold('2', 500, null), bought('1', 100, null), bought('1', 100, 9)],
    150,
    0,
    0,
    null,
    300,
  ],
  [
    'gifts earn nothing, sold or kept',
    [bought('2', 100, 1), bought('3', null, 1), sold('1', 80, 5)],
    80,
    4,
    80,
    48,
    12,
  ],
  ['a sale without an amount earns nothing', [bought('2', 100, 1), sold('1', null, 5)], 80, 1, 50, 30, null],
])('%s', (_case, deals, price, held, cost, paper, realized) => {
  const [position] = after(...deals);
  expect(position!.quantity).toBeCloseTo(held, 9);
  // Lots that hold only what binary fractions leave over have to be gone, not just round to zero.
  expect(position!.lots.length > 0).toBe(held > 0);
  const portfolio = portfolioOf([position!], (held) => holdingOf(held, pricedAt(price), inRials));
  expect(portfolio.cost).toBeCloseTo(cost, 6);
  for (const [counted, expected] of [
    [portfolio.profit, paper],
    [portfolio.realizedProfit, realized],
  ] as const) {
    // Null is not zero: after everything is sold there is no paper profit at all, while goods
    // still worth their cost have one of 0.
    if (expected === null) expect(counted).toBeNull();
    else expect(counted).toBeCloseTo(expected, 6);
  }
});

test('whatever is bought and sold, in whatever order, what was earned is what came in and is there less what went out', () => {
  // A fixed seed gives the same deals on each run, so a failure can be repeated. The products stay
  // far below 2^53 and are therefore exact.
  let seed = 7;
  const chance = (below: number) => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % below;
  };
  for (let round = 0; round < 200; round++) {
    const deals: Deal[] = [];
    let [held, balance] = [0, 0];
    for (let day = 1; day < 30; day++) {
      // From 1 up to three more than is held: with 10 held, 1 to 13. What exceeds the stock is
      // bought instead, so no sale goes uncovered and its whole amount may enter the balance.
      const quantity = 1 + chance(Math.max(held, 1) + 3);
      const amount = 1 + chance(1000);
      if (chance(2) === 0 && quantity <= held) {
        deals.push(sold(String(quantity), amount, day));
        held -= quantity;
        balance += amount;
      } else {
        deals.push(bought(String(quantity), amount, day));
        held += quantity;
        balance -= amount;
      }
    }
    // Each deal has a day of its own, so the order of the list must not change the result.
    deals.sort(() => chance(3) - 1);
    const { value, profit, realizedProfit } = portfolioOf(after(...deals), (position) =>
      holdingOf(position, pricedAt(50), inRials),
    );
    expect(value).toBeCloseTo(held * 50, 4);
    // Either profit is null while there is nothing to compare, which counts as 0 here. Buying 10
    // for 1000 and selling 4 for 600 realizes 200 and leaves 6 worth 300 that cost 600: 200 - 300
    // = 300 - 400.
    expect((profit ?? 0) + (realizedProfit ?? 0)).toBeCloseTo(held * 50 + balance, 4);
  }
});

test('each purchase keeps its record and its place, and the typed decimals count', () => {
  const undated = bought('1', 10, null);
  const [position, single] = after(
    bought('2.50', 10, 3),
    undated,
    bought('1', 10, 8),
    bought('4', 10, 1, { daraeiTypeId: '', id: 'lone' }),
    sold('0.5', 10, 9),
  );
  // Newest first, the undated one last. The sale shrinks the lots, yet each record still says what
  // was bought.
  expect(position!.lots.map(({ purchase }) => purchase.meghdar)).toEqual(['1', '2.50', '1']);
  expect(position!.lots.at(-1)!.purchase).toBe(undated);
  // The zero at the end of 2.50 does not count.
  expect(position!.decimals).toBe(1);
  // A purchase without a type stands alone under its own id, and the sale of the others leaves its
  // 4 untouched.
  expect(single).toMatchObject({ key: 'row:lone', quantity: 4 });
});
