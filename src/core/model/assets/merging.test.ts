/*
 * Checks when several purchases of one asset may become a single one, and which sales go along
 * when a purchase is deleted. Deals are made with a quantity, an amount and a day, and handed
 * straight to mergedPurchase or salesWith. A merge that is refused gives undefined, while
 * salesWith gives the ids of sales.
 */
import { expect, test } from 'vitest';
import { bought, inRials, sold } from '#core/model/assets/testing.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { mergedPurchase } from './merging.ts';
import { salesWith } from './sales-with.ts';

test('the first purchase stays, with what all are together', () => {
  const first = bought('2', 100, 1, { description: 'عیدی' });
  const merged = mergedPurchase([first, bought('1', 60, 9, { description: 'پس‌انداز' })], [], inRials);
  expect(merged).toMatchObject({
    id: first.id,
    meghdar: '3',
    mablaghKharid: '160',
    kharidCurrencyId: rialCurrencyId,
    tarikhKharid: first.tarikhKharid,
    description: 'عیدی\nپس‌انداز',
    edghamShode: ['bought 1 on 9'],
  });
});

test('dollars count with what they were worth on their day, beside other money in rials', () => {
  // Worth 1000000 on its day, whatever a dollar is now. The later 3 dollars carry no such worth
  // and are converted at 600000 each: 1000000 + 1800000 = 2800000.
  const dollars = bought('1', 2, 3, { kharidCurrencyId: 'dollar', arzeshRooz: '1000000' });
  const later = bought('1', 3, 4, { kharidCurrencyId: 'dollar' });
  expect(mergedPurchase([dollars, later], [], inRials)).toMatchObject({
    mablaghKharid: '5',
    kharidCurrencyId: 'dollar',
    arzeshRooz: '2800000',
  });
  expect(mergedPurchase([bought('1', 500, 2), dollars], [], inRials)).toMatchObject({
    mablaghKharid: '1000500',
    kharidCurrencyId: rialCurrencyId,
  });
  // Without a common currency the rials have to be known for both, and nothing converts this one.
  expect(mergedPurchase([dollars, bought('1', 2, 5, { kharidCurrencyId: 'shell' })], [], inRials)).toBeUndefined();
});

test('what was sold between them, or an unknown cost, keeps purchases apart', () => {
  const [first, second] = [bought('10', 1000, 1), bought('10', 2000, 20)];
  expect(mergedPurchase([first, second], [sold('10', 1500, 10)], inRials)).toBeUndefined();
  // Day 20 is the day of the last purchase. A sale on it takes first what was there before, so it
  // still lies between them; day 21 does not.
  expect(mergedPurchase([first, second], [sold('10', 1500, 20)], inRials)).toBeUndefined();
  expect(mergedPurchase([first, second], [sold('10', 1500, 21)], inRials)).toBeDefined();
  expect(mergedPurchase([first, bought('1', null, 2)], [], inRials)).toBeUndefined();
});

test('a deleted purchase takes along what was sold of nothing else', () => {
  // On day 10 only the first purchase was there, so the sale hangs on that one alone.
  const [first, second, sale] = [bought('10', 1000, 1), bought('10', 2000, 20), sold('4', 600, 10)];
  expect(salesWith(first, [first], [sale])).toEqual([sale.id]);
  expect(salesWith(first, [first, second], [sale])).toEqual([sale.id]);
  expect(salesWith(second, [first, second], [sale])).toEqual([]);
  // 15 cannot have been sold of the 10 that stay: what is bought next would go into that sale.
  const large = sold('15', 3000, 21);
  expect(salesWith(first, [first, second], [large])).toEqual([large.id]);
  const early = sold('1', 10, 5);
  const later = bought('5', 50, 8);
  // Entered late: it was covered by neither, so it goes with neither.
  expect(salesWith(later, [second, later], [early])).toEqual([]);
});
