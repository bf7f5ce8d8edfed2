/*
 * Checks that worthOf adds up the worth of foreign spending with its fractions and rounds once at
 * the end, and that an equal split adds up to that sum again.
 */
import { expect, test } from 'vitest';
import { splitEqually, sumOfShares } from '#core/model/dong/shares.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { worthOf } from './split-transactions.ts';

test('what was spent abroad is shared in whole rials, so that the shares can make up the whole', () => {
  startAppStore([override(kvStoreProvider, loadKeyValueStore({ length: 0 } as Storage))]);
  const dinner = {
    id: 'dinner',
    tarikh: '2026-12-30T12:00:00Z',
    currencyId: 'usd',
    mablagh: '12.5',
    transactionType: 'hazine',
    rialMablagh: '12345678.75',
  };
  const total = worthOf([dinner, { ...dinner, rialMablagh: '0.5' }].map((doc) => Transaction.read(doc)));
  // 12345678.75 + 0.5 = 12345679.25, which rounds to 12345679; rounding each amount first, halves
  // upwards, would give 12345680.
  expect(total).toBe(12_345_679);
  // Three equal whole shares of 4115226 would fall one rial short.
  expect(sumOfShares(splitEqually(['a', 'b', 'c'], total))).toBe(total);
});
