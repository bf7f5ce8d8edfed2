/*
 * Checks when several purchases can become one, and which sales go when a purchase is deleted.
 * Both depend on the order in time of purchases and sales, which the last number given to bought
 * and sold sets. Merging also needs every cost to be known and convertible, so the rates below are
 * shared by its tests.
 */
import { expect, test } from 'vitest';
import { bought, sold } from '#core/model/assets/testing.ts';
import { CurrencyRates, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { mergedPurchase } from './merging.ts';
import { salesWith } from './sales-with.ts';

/**
 * The person counts in tomans, while the dollar is known by its rate in rials.
 */
const rates = new CurrencyRates(tomanCurrencyId, [
  { fromCurrencyId: 'dollar', toCurrencyId: rialCurrencyId, rate: 600_000 },
]);

test('the first purchase stays, with what all are together', () => {
  const first = bought('2', 100, 1, { description: 'عیدی' });
  const merged = mergedPurchase([first, bought('1', 60, 9, { description: 'پس‌انداز' })], [], rates);
  expect(merged).toMatchObject({
    id: first.id,
    meghdar: '3',
    mablaghKharid: '160',
    kharidCurrencyId: rialCurrencyId,
    tarikhKharid: first.tarikhKharid,
    description: 'عیدی\nپس‌انداز',
  });
});

test('several currencies become the one in which the person counts', () => {
  const dollars = (currency: string) => bought('1', 2, 3, { kharidCurrencyId: currency });
  const tomans = bought('1', 500, 2, { kharidCurrencyId: tomanCurrencyId });
  // 2 dollars are 1,200,000 rials or 120,000 tomans; with the 500 that makes 120500.
  expect(mergedPurchase([tomans, dollars('dollar')], [], rates)).toMatchObject({
    mablaghKharid: '120500',
    kharidCurrencyId: tomanCurrencyId,
  });
  // No rate is known for 'shell', so there is no common sum and no merging.
  expect(mergedPurchase([tomans, dollars('shell')], [], rates)).toBeUndefined();
});

test('what was sold between them, or an unknown cost, keeps purchases apart', () => {
  const [first, second] = [bought('10', 1000, 1), bought('10', 2000, 20)];
  expect(mergedPurchase([first, second], [sold('10', 1500, 10)], rates)).toBeUndefined();
  // A sale on the day of the second purchase still counts as between them; one at 21 comes after
  // both and does no harm.
  expect(mergedPurchase([first, second], [sold('10', 1500, 20)], rates)).toBeUndefined();
  expect(mergedPurchase([first, second], [sold('10', 1500, 21)], rates)).toBeDefined();
  expect(mergedPurchase([first, bought('1', null, 2)], [], rates)).toBeUndefined();
});

test('a deleted purchase takes along what was sold of nothing else', () => {
  const [first, second, sale] = [bought('10', 1000, 1), bought('10', 2000, 20), sold('4', 600, 10)];
  expect(salesWith(first, [first], [sale])).toEqual([sale.id]);
  // The second purchase came at 20, after the sale at 10, so it cannot cover the 4 sold.
  expect(salesWith(first, [first, second], [sale])).toEqual([sale.id]);
  // The first purchase stays, and its 10 cover the 4.
  expect(salesWith(second, [first, second], [sale])).toEqual([]);
  // 15 cannot have been sold of the 10 that stay: what is bought next would go into that sale.
  const large = sold('15', 3000, 21);
  expect(salesWith(first, [first, second], [large])).toEqual([large.id]);
  const early = sold('1', 10, 5);
  const later = bought('5', 50, 8);
  // Entered late: it was covered by neither, so it goes with neither.
  expect(salesWith(later, [second, later], [early])).toEqual([]);
});
