import { atom } from 'jotai';
import { expect, test, vi } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections } from '#core/storage/index.ts';
import { marksProvider } from '#core/storage/sync-schedule.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { linkOccurrence, recordOccurrence } from './changes.ts';
import { takeToldPayments } from './told.ts';

vi.mock('#core/auth/index.ts', async (original) => ({
  ...(await original<object>()),
  permissionSetProvider: atom({ allows: () => true }),
}));

test('the rent is paid once the bank tells of it; another amount, account or day pays nothing', async () => {
  phone.now = Date.parse('2026-12-26T12:00');
  const preferences = loadKeyValueStore({ length: 0 } as Storage);
  startAppStore([override(kvStoreProvider, preferences)]);
  const store = appStore();
  const user = { userId: 'me', firstName: 'Me', lastName: null, mobile: '', hasPassword: false };
  store.set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  store.set(marksProvider, { lastSynced: phone.now, bootstrapped: true });
  const money = { currencyId: tomanCurrencyId, transactionType: 'hazine', hesabBankiId: 'card' };
  const rule = (id: string, mablagh: string, day = '2026-12-26T00:00') =>
    RecurringTransaction.read({
      id,
      title: id,
      mablagh,
      startDate: day,
      nextRunAt: day,
      interval: 'mahane',
      confirmMode: 'manual',
      ...money,
    });
  const told = (id: string, mablagh: string, more = {}) =>
    Transaction.read({ id, mablagh, tarikh: '2026-12-26T11:00', source: 'sms', ...money, ...more });
  await collections['recurring-transaction'].create(
    ...[rule('rent', '17000000'), rule('school', '4000000'), rule('gym', '900000'), rule('club', '300000')],
  );
  await collections.transaction.create(
    told('transfer', '17000000'),
    told('nearly', '4000010'),
    told('his card', '900000', { hesabBankiId: 'his' }),
    told('long ago', '300000', { tarikh: '2026-12-20T11:00' }),
  );
  const stop = takeToldPayments(store);
  const paidBy = async (id: string) => (await collections.transaction.find(id))!.recurringTransactionId;
  await vi.waitFor(async () => expect(await paidBy('transfer')).toBe('rent'));
  stop();
  expect(await Promise.all(['nearly', 'his card', 'long ago'].map(paidBy))).toEqual([null, null, null]);
  const rent = (await collections['recurring-transaction'].find('rent'))!;
  expect(Date.parse(rent.nextRunAt)).toBeGreaterThan(Date.parse('2027-01-20'));

  // Somebody had the form open all the while.
  const form = {
    amountText: '17000000',
    date: new Date(phone.now!),
    accountId: 'card',
    note: null,
    withTransaction: true,
  };
  expect(await recordOccurrence(rule('rent', '17000000'), form)).toBe('alreadyExists');
  // Who says that it was another payment is not contradicted by the other phone.
  await collections.transaction.create(told('to a friend', '4000000'));
  const undo = await linkOccurrence(rule('school', '4000000'), (await collections.transaction.find('to a friend'))!);
  await undo(true);
  const stopOther = takeToldPayments(store);
  await new Promise((resolve) => setTimeout(resolve, 500));
  stopOther();
  expect(await paidBy('to a friend')).toBeNull();
});
