/*
 * Checks that the size of an amount picks its decimals: none from 10 up, one from 1, two below,
 * without a sign.
 */
import { expect, test } from 'vitest';
import { unitAmountText } from './units.ts';

test.each([
  [12_345.5, 'usd', 'en', '12,346 USD'],
  [12.6, 'gold', 'fa', '۱۳ گرم طلا'],
  [-3.27, 'coin', 'en', '3.3 Emami coins'],
  [0.456, 'gold', 'fa', '۰٫۴۶ گرم طلا'],
  [0, 'gold', 'en', '0.00 g of gold'],
] as const)('%d in %s is written as people weigh it', (amount, unit, language, text) => {
  expect(unitAmountText(amount, unit, language)).toBe(text);
});
