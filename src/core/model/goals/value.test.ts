/*
 * Checks goalValue by hand-sized sums: targets and savings at today's prices, what was paid at the
 * price of its day, and the fallbacks when the market is silent. Passing null to market takes away
 * the gold price but leaves money and dollars priced.
 */
import { expect, test } from 'vitest';
import { deposit, goalOf, gold, market } from './testing.ts';
import { goalValue, isReached } from './value.ts';

const inGold = (day: string, grams: number, price: number) =>
  deposit(day, grams, { ...gold, gheymatDarZaman: String(price) });

test('a goal in money counts in rials, and withdrawals count back', () => {
  const deposits = [deposit('2025-01-01', 60e6), deposit('2025-01-02', -6e6)];
  expect(goalValue(goalOf(90e6), deposits, market(null))).toMatchObject({
    target: 900e6,
    current: 540e6,
    remaining: 360e6,
    saved: 54e6,
    progress: 0.6,
    gap: 0,
  });
});

test('a gram that became dearer than when the goal was set eats part of the way', () => {
  const goal = goalOf(8, { ...gold, vahedGheymatAvalie: '80000000' });
  const value = goalValue(goal, [inGold('2025-01-01', 2, 100e6)], market(114.93e6));
  // 2 of 8 grams are 0.25 at any price of today, but the 200 million paid are 0.3125 of the 640
  // million that the goal first cost.
  expect(value).toMatchObject({ progress: 0.25, progressByCost: 0.3125, gap: 0.0625 });
});

test('a price that nobody knows today is the last one known, and no goal is reached without any', () => {
  const deposits = [deposit('2025-01-01', 9e6)];
  const remembered = goalValue(goalOf(8, { ...gold, vahedGheymat: '100000000' }), deposits, market(null));
  expect(remembered).toMatchObject({ target: 800e6, isPriced: true });
  const unknown = goalValue(goalOf(8, gold), deposits, market(null));
  // The deposit is in tomans and keeps its worth although the target has none.
  expect(unknown).toMatchObject({ target: 0, current: 90e6, isPriced: false });
  expect(isReached(unknown)).toBe(false);
});

test('money loses against its anchor, but never gains', () => {
  const anchored = goalOf(90e6, { langarDaraeiTypeId: 'gold', langarGheymatAvalie: '80000000' });
  expect(goalValue(anchored, [], market(160e6)).erosion).toBe(0.5);
  // 1 - 80 / 40 would be -1, which is floored at 0.
  expect(goalValue(anchored, [], market(40e6)).erosion).toBe(0);
  expect(goalValue(goalOf(90e6), [], market(160e6)).erosion).toBeNull();
});

test('a deposit counts in its own unit, whatever the goal is counted in', () => {
  const dollars = deposit('2025-01-01', 40, { vahedType: 'currency', vahedId: 'dollar', gheymatDarZaman: '500000' });
  // Today's rate of 600,000 counts, not the 500,000 paid: 40 dollars are 24 million rials, or half
  // a gram of the five.
  expect(goalValue(goalOf(5, gold), [dollars], market(48e6))).toMatchObject({
    current: 24e6,
    saved: 0.5,
    progress: 0.1,
  });
});
