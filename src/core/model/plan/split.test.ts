/*
 * Divides an income with `splitIncome` among needs and goals after the obligations, and checks who
 * gives way as it shrinks. A second test takes uneven sums to check the rounding.
 */
import { expect, test } from 'vitest';
import { splitIncome, type Wishes } from './split.ts';

const million = 1e6;
const wishes: Wishes = {
  income: 600 * million,
  obligations: 200 * million,
  essentials: [100 * million, 50 * million],
  goals: [100 * million, 60 * million],
};

// With 380, 30 remain after 200 and 150, all for the first goal. With 290, 90 remain for needs of
// 150, so both get 60 percent and 60 are missing.
test.each<[string, Partial<Wishes>, readonly number[], readonly number[], number]>([
  ['enough for all', {}, [100, 50], [100, 60], 0],
  ['the least urgent goal gives way first', { income: 470 * million }, [100, 50], [100, 20], 0],
  ['then the others', { income: 380 * million }, [100, 50], [30, 0], 0],
  ['then all needs alike', { income: 290 * million }, [60, 30], [0, 0], 60],
  ['what has to be paid is more than there is', { income: 150 * million }, [0, 0], [0, 0], 200],
  ['nobody knows the income', { income: 0 }, [0, 0], [0, 0], 0],
])('%s', (_, changed, essentials, goals, shortfall) => {
  const split = splitIncome({ ...wishes, ...changed });
  const inMillions = (amounts: readonly number[]) => amounts.map((rials) => rials / million);
  expect(inMillions(split.essentials)).toEqual(essentials);
  expect(inMillions(split.goals)).toEqual(goals);
  expect(split.shortfall / million).toBe(shortfall);
});

test('no proposal is an odd rial, and together they never exceed the income', () => {
  // After the obligations 87,654,321 remain for needs of 111,111,110, so they have to be cut to
  // uneven parts.
  const split = splitIncome({ ...wishes, income: 287_654_321, essentials: [33_333_333, 77_777_777] });
  const amounts = [...split.essentials, ...split.goals];
  expect(amounts.every((rials) => rials % 10_000 === 0)).toBe(true);
  // The sum starts from the obligations, which take their part of the income first.
  expect(amounts.reduce((sum, rials) => sum + rials, wishes.obligations)).toBeLessThanOrEqual(287_654_321);
});
