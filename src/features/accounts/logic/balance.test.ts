import { expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { closingOf, isBigBalanceChange, movedSince, queuedEffectOn, shareOf, storedBalanceOf } from './balance.ts';

test.each([
  [0, 5, true],
  [0.5, 5, true],
  [1_000_000, 0, false],
  [1_000_000, 300_000, false],
  [1_000_000, 300_001, true],
  [-1_000_000, 400_000, true],
])('from %d, a change of %d is big: %s', (balance, change, big) => {
  expect(isBigBalanceChange(balance, change)).toBe(big);
});

test('an account that the server has not seen holds what was entered', () => {
  const account = HesabBanki.read({ id: 'a', mojodiAvaliye: '700', mojodi: '0' });
  expect(storedBalanceOf(account)).toBe(700);
  expect(storedBalanceOf({ ...account, mojodi: '650', updatedAt: '2026-03-01T00:00:00Z' })).toBe(650);
});

test('what waits for the server counts: new and deleted transactions, transfers at both ends', () => {
  const change = (kind: 'create' | 'update' | 'delete', doc: object) => ({
    kind,
    record: Transaction.read({ id: 't', transactionType: 'hazine', hesabBankiId: 'a', ...doc }),
  });
  const queue = [
    change('create', { mablagh: '25', currencyId: tomanCurrencyId }),
    change('update', { mablagh: '9999', currencyId: rialCurrencyId }),
    change('delete', { mablagh: '40', currencyId: rialCurrencyId }),
    change('create', { mablagh: '7', transactionType: 'enteghal', hesabBankiMaghsadId: 'b' }),
  ];
  expect(queuedEffectOn('a', queue)).toBe(-250 + 40 - 7);
  expect(queuedEffectOn('b', queue)).toBe(7);
});

test('a balance of yesterday knows nothing of today', () => {
  const spent = (tarikh: string, mablagh: string) =>
    Transaction.read({ id: tarikh, transactionType: 'hazine', hesabBankiId: 'a', tarikh, mablagh });
  const transactions = [spent('2026-03-04T23:59:00Z', '5'), spent('2026-03-05T08:00:00Z', '70')];
  expect(movedSince('a', new Date('2026-03-05T00:00:00Z'), transactions)).toBe(-70);
});

test('a day means its end, today means now', () => {
  const now = Date.parse('2026-03-05T10:00:00');
  expect(closingOf(new Date('2026-03-02T00:00:00'), now)).toEqual(new Date('2026-03-02T23:59:59.999'));
  expect(+closingOf(new Date('2026-03-05T00:00:00'), now)).toBe(now);
});

test('the share of all money', () => {
  expect([shareOf(50, 200), shareOf(-5, 100), shareOf(300, 200), shareOf(0, 0), shareOf(5, -5)]).toEqual([
    0.25, 0, 1, 0, 0,
  ]);
});
