/*
 * Checks how splitAmongUnits charges an amount to units and how yearBuiltIn reads a typed year.
 * Each size serves as both area and occupant count, so the method alone decides which one weighs.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '../jalali.ts';
import type { SplitMethod } from '../records/building.ts';
import { splitAmongUnits } from './shares.ts';
import { yearBuiltIn } from './year-built.ts';

type Case = [
  method: Exclude<SplitMethod, 'custom'>,
  amount: number,
  sizes: (number | null)[],
  shares: number[],
  usual?: number,
];

// With a usual area of 100 the sizes add up to 630: a unit of 85 pays floor(12,500,000 × 85 / 630)
// = 1,686,507, and the last one also takes what rounding left.
test.for<Case>([
  ['equal', 1000, [null, null, null], [333, 333, 334]],
  ['equal', 10, [null, null, null, null, null, null, null], [1, 1, 1, 1, 1, 1, 4]],
  ['area', 1_000_000, [70, 80, 90], [291_666, 333_333, 375_001]],
  ['area', 1001, [50, 50, 0], [500, 501, 0]],
  ['area', 900, [null, 0, null], [300, 300, 300]],
  ['area', 12_500_000, [85, 85, 110, 110, 140, null], [2_004_716, 2_004_716, 2_594_339, 2_594_339, 3_301_890, 0]],
  [
    'area',
    12_500_000,
    [85, 85, 110, 110, 140, null],
    [1_686_507, 1_686_507, 2_182_539, 2_182_539, 2_777_777, 1_984_131],
    100,
  ],
  ['occupants', 7_000_000, [2, 4, 0], [2_333_333, 4_666_667, 0]],
  ['equal', 2, [null, null, null], [0, 0, 2]],
  ['equal', 500, [], []],
])('%s: %i among %j', ([method, amount, sizes, expected, usual = null]) => {
  const units = sizes.map((size, index) => ({ id: `${index}`, area: size, occupantCount: size }));
  const shares = splitAmongUnits(units, method, amount, usual);
  expect(units.map(({ id }) => shares.get(id) ?? 0)).toEqual(expected);
  // The line above reads a missing unit as 0, so only this one notices a share of 0 left in the
  // map.
  expect([...shares.values()]).not.toContain(0);
});

test('a year is understood as people write it', () => {
  // In 1405 a short number above 5 means the 1300s: 5 gives 1405, 6 gives 1306.
  const years = ['۹۳', '5', '6', '2025', ' ', '1600', '1799', '85.5', 'x'].map((text) =>
    yearBuiltIn(text, jalaliToDate(1405, 7, 1)),
  );
  expect(years).toEqual([1393, 1405, 1306, 2025, null, undefined, undefined, undefined, undefined]);
});
