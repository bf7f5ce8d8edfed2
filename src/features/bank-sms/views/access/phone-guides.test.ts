/*
 * Checks that a maker's name leads to its brand whatever the case, and unknown makers to android.
 */
import { expect, test } from 'vitest';
import { brandOfMaker } from './phone-guides.ts';

test.each([
  ['Xiaomi', 'xiaomi'],
  ['HONOR', 'huawei'],
  ['OnePlus', 'oppo'],
  ['samsung', 'samsung'],
  ['motorola', 'android'],
  ['', 'android'],
])('a phone by %j is helped as %s', (maker, brand) => {
  expect(brandOfMaker(maker)).toBe(brand);
});
