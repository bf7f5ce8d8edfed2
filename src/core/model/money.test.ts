/*
 * Checks money from rates up to balances: how a rate is found between two currencies, what a
 * transaction does to an account and to the total, and how amounts pass between numbers and texts.
 * The balance tests build their transactions with one helper and vary only what matters to the
 * case. Expected balances are in rials, although the helper's amount is in tomans.
 */
import { expect, test } from 'vitest';
import {
  amountText,
  balanceEffectOf,
  CurrencyRates,
  inCurrency,
  readAmount,
  rialCurrencyId,
  rialsOf,
  tomanCurrencyId,
} from './money.ts';

const rate = (fromCurrencyId: string, toCurrencyId: string, value: number) => ({
  fromCurrencyId,
  toCurrencyId,
  rate: value,
});

test('rates lead directly, backwards or through the rial', () => {
  // The table is keyed by the pair of currencies, so the second dollar rate replaces the first.
  // The rate of 0 is not taken in at all, which leaves 'bad' without one. The 9 for tomans has no
  // effect, because the fixed factor of 10 is answered before the table is asked.
  const rates = new CurrencyRates(tomanCurrencyId, [
    rate('usd', rialCurrencyId, 1),
    rate('usd', rialCurrencyId, 600_000),
    rate('eur', rialCurrencyId, 700_000),
    rate('gold', 'usd', 100),
    rate('gbp', tomanCurrencyId, 75_000),
    rate('bad', rialCurrencyId, 0),
    rate(tomanCurrencyId, rialCurrencyId, 9),
  ]);
  expect(rates.rate('x', 'x')).toBe(1);
  expect(rates.rate(tomanCurrencyId, rialCurrencyId)).toBe(10);
  expect(rates.rate(rialCurrencyId, 'usd')).toBe(1 / 600_000);
  expect(rates.rate('usd', tomanCurrencyId)).toBe(60_000);
  // Both legs meet in the rial: 600,000 × (1 / 700,000). The inverse is a binary fraction, hence
  // the comparison by closeness.
  expect(rates.rate('usd', 'eur')).toBeCloseTo(6 / 7);
  // Gold is known in dollars alone. On the way to the rial only the toman is tried as a step
  // between, so no chain through the dollar is built.
  expect(rates.rate('gold', rialCurrencyId)).toBeNull();
  expect(rates.toDisplayAmount(2, 'usd')).toBe(120_000);
  // Rials become tomans by a division by 10; with 0.1 as a factor the last digits could differ.
  expect(rates.toDisplayAmount(123_456_789_012_345, rialCurrencyId)).toBe(12_345_678_901_234.5);
  // 1.000001 × 600,000 is about 600,000.6, and foreign amounts are rounded to whole rials.
  expect(rates.inRials(1.000001, 'usd')).toBe(600_001);
  // The pound has a rate in tomans only: 75,000 × 10 = 750,000 rials for one.
  expect(rates.inRials(2, 'gbp')).toBe(1_500_000);
  expect(rates.rate('gbp', 'usd')).toBeCloseTo(1.25);
  expect(rates.inRials(250, 'bad')).toBeNull();
  expect(rates.canConvert('bad')).toBe(false);
});

/**
 * 150,000 tomans, so 1,500,000 rials in the expected balances. The second account matters to
 * 'enteghal' alone: a 'daramad' into b that also names a leaves a untouched.
 */
const moves = (transactionType: string, from: string | null, to: string | null = null) => ({
  transactionType,
  mablagh: '150000',
  currencyId: tomanCurrencyId,
  rialMablagh: null,
  hesabBankiId: from,
  hesabBankiMaghsadId: to,
});
test.each([
  [moves('hazine', 'a'), { total: -1_500_000, a: -1_500_000, b: 0 }],
  [moves('daramad', null), { total: 0, a: 0, b: 0 }],
  [moves('daramad', 'b', 'a'), { total: 1_500_000, a: 0, b: 1_500_000 }],
  [moves('enteghal', 'a', 'b'), { total: 0, a: -1_500_000, b: 1_500_000 }],
  [moves('enteghal', 'a'), { total: -1_500_000, a: -1_500_000, b: 0 }],
])('%o changes the balances by %o', (transaction, { total, a, b }) => {
  // Without an account id the effect is that on the total. Adding 0 turns -0 into 0, which toEqual
  // tells apart: a 'hazine' gives -0 for an account it does not touch.
  expect([undefined, 'a', 'b'].map((id) => balanceEffectOf(transaction, id) + 0)).toEqual([total, a, b]);
});

// At the last rate 12.50 × 700,000 = 8,750,000, but a booked worth goes first. For rials the
// booked '99' is passed over, and 12.5 stays unrounded, since home currencies are only scaled.
test.each([
  ['a foreign amount counts as the server booked it, whatever the rate is now', 'usd', '7500000', 7_500_000],
  ['before that at the last rate', 'usd', null, 8_750_000],
  ['and not at all without one', 'bad', null, null],
  ['rials are worth themselves', rialCurrencyId, '99', 12.5],
])('%s', (_what, currencyId, rialMablagh, worth) => {
  const rates = new CurrencyRates(null, [rate('usd', rialCurrencyId, 700_000)]);
  const spent = { ...moves('hazine', 'a'), mablagh: '12.50', currencyId, rialMablagh };
  expect(rialsOf(spent, rates)).toBe(worth);
  // An unknown worth changes nothing. Both sides are then -0, which toBe would not accept in place
  // of 0.
  expect(balanceEffectOf(spent, 'a', rates)).toBe(-(worth ?? 0));
});

test('amounts survive reading and writing as texts', () => {
  expect([readAmount('2500.5'), readAmount('12 تومان'), readAmount(null)]).toEqual([2500.5, 0, 0]);
  // Fifteen significant digits are kept: 0.1 * 3 is written with 14 decimals and then loses its
  // zeros. The amount ending in 340 has no room for decimals, and its last zero must stay because
  // no point stands before it. Whole numbers go through BigInt, so 1e21 gets no exponent.
  expect([0.1 * 3, 1234567.1, 1e21, 1e-7, -2.5, 123_456_789_012_340.25, 1.2 - 1e-17].map(amountText)).toEqual([
    '0.3',
    '1234567.1',
    '1000000000000000000000',
    '0.0000001',
    '-2.5',
    '123456789012340',
    '1.2',
  ]);
});

// The fraction is cut off, not rounded: 12.75 becomes 12 and not 13.
test('an amount loses its small change in a currency that has none', () => {
  expect(inCurrency('12.75', { id: 'eur', name: '', decimalPlaces: 2 }).amountText).toBe('12.75');
  expect(inCurrency('12.75', { id: tomanCurrencyId, name: '', decimalPlaces: 0 }).amountText).toBe('12');
});
