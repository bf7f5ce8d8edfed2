/*
 * Enters one month's rent, loan and food payments, then checks their buckets in the mix against
 * the month's total spending.
 */
import { expect, test } from 'vitest';
import { monthSpan, within } from './compare.ts';
import { moneyMixOf } from './mix.ts';
import { factsOf, Household } from './testing.ts';
import { dey } from './testing-months.ts';

test('rent that was only written down stands with the dues in the mix, and still counts as what life costs', () => {
  const home = new Household();
  home.at = dey(20);
  home.account('card', 90_000, { noe: 'card' });
  home.spend(15_000, 'rent');
  home.spend(5000, 'loans');
  home.spend(700, 'food');
  const { advice } = factsOf(home);
  const mix = moneyMixOf(within(advice.movements, monthSpan(home.at)), 0);
  // Rent and loans: (15,000 + 5000) × 10,000 rials; food alone stays in consumption.
  expect(mix).toMatchObject({ debtStream: 200_000_000, consumption: 7_000_000 });
  expect(advice.month.spent).toBe(207_000_000);
  // A rent meant as dueStream would give the same mix; only this shows that `isRent` moved it.
  expect(advice.movements.find(({ isRent }) => isRent)?.meaning).not.toBe('dueStream');
});
