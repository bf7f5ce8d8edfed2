/*
 * Checks how the two amounts of a deal follow from each other, from today's price and from the
 * quantity, and what a form made of a recorded purchase or sale keeps. The recorded cases go
 * through formOfPurchase or formOfSale into amountsOf; the typed ones start from an empty form.
 * The last tests cover the selling limit and the payment that a form leads to.
 */
import { expect, test } from 'vitest';
import { bought, sold } from '#core/model/assets/testing.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { transactionOfDeal } from './booking.ts';
import {
  amountsOf,
  type DealForm,
  everythingOf,
  exceeds,
  formOfPurchase,
  formOfSale,
  newDealForm,
} from './deal-form.ts';

/**
 * Without a part the form has no amount, so amountsOf falls back on the price it is handed.
 */
const form = (part: Partial<DealForm>): DealForm => ({ ...newDealForm(null, 'gold'), ...part });

// A price under 100 keeps many decimals, a larger one those of its currency: 1 / 3 stays
// 0.33333333, but 1000 / 3 becomes 333. The whole is rounded to the currency either way, so 2 ×
// 12.3 = 24.6 gives 25.
test.each<[what: string, form: Partial<DealForm>, price: number | null, decimals: number, unit: string, whole: string]>(
  [
    ["today's price, until an amount is given", { quantity: '2' }, 150, 0, '150', '300'],
    ['the price of one', { quantity: '2', amount: { of: 'unit', text: '155' } }, 150, 0, '155', '310'],
    ['the price of all', { quantity: '3', amount: { of: 'whole', text: '1' } }, 150, 0, '0.33333333', '1'],
    [
      'a large price of one in whole tomans',
      { quantity: '3', amount: { of: 'whole', text: '1000' } },
      null,
      0,
      '333',
      '1000',
    ],
    ['an emptied price empties the sum', { quantity: '3', amount: { of: 'unit', text: '' } }, 150, 0, '', ''],
    ['nobody knows a price', { quantity: '3' }, null, 0, '', ''],
    ['tomans stay whole', { quantity: '2' }, 12.3, 0, '12.3', '25'],
    ['cents are no nothing', { quantity: '0.01' }, 40, 2, '40', '0.4'],
  ],
)('%s', (_, part, price, decimals, unit, whole) => {
  expect(amountsOf(form(part), price, decimals)).toEqual({ unit, whole });
});

test("what was really paid or got does not follow today's price", () => {
  const purchase = formOfPurchase(bought('4', 800, 1, { kharidCurrencyId: tomanCurrencyId }));
  // The recorded 800 is held as the amount of the whole, so a changed quantity moves the unit
  // price: 800 / 5 = 160, and the 99 of today is ignored.
  expect(amountsOf({ ...purchase, quantity: '5' }, 99, 0)).toEqual({ unit: '160', whole: '800' });
  expect(purchase.currencyId).toBe(tomanCurrencyId);
  const sale = formOfSale(sold('2', 60_000_000, 1));
  expect(amountsOf({ ...sale, quantity: '2.1' }, 83_000_000, 0).whole).toBe('60000000');
  expect(amountsOf(formOfPurchase(bought('3', null, null)), 99, 0)).toEqual({ unit: '', whole: '' });
});

test('an amount without a currency is in rials, one that is still missing is asked for in the money of the household', () => {
  expect(formOfPurchase(bought('3', 800, 1)).currencyId).toBe(rialCurrencyId);
  expect(formOfPurchase(bought('3', null, 1)).currencyId).toBeNull();
});

test('everything can be sold, whatever binary fractions left over', () => {
  // In binary this is 0.30000000000000004, slightly more than the 0.3 that the form would show.
  const held = 0.1 + 0.2;
  expect(everythingOf(held)).toBe('0.3');
  expect(everythingOf(2.5)).toBe('2.5');
  expect(exceeds(everythingOf(held), held)).toBe(false);
  expect(exceeds('0.31', held)).toBe(true);
});

test('an account pays in the money of the deal, and nothing where no amount is known', () => {
  const pay = (whole: string) =>
    transactionOfDeal(
      {
        form: form({ booking: { accountId: 'dollars', categoryId: null } }),
        amounts: { unit: '', whole },
        currencyId: 'dollar',
      },
      { id: 'money', type: 'hazine', description: 'Gold' },
    );
  // The 620 goes into the transaction unconverted, together with the currency of the deal.
  expect(pay('620')).toMatchObject({ mablagh: '620', currencyId: 'dollar', hesabBankiId: 'dollars' });
  expect(pay('')).toBeUndefined();
});
