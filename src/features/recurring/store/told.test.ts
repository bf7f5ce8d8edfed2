/*
 * Runs the watcher that links due recurring payments to matching transactions, against an
 * in-memory store and a fixed clock. Rules and transactions are written first, then the watcher
 * starts, and the links are read back from the stored transactions. Later parts build on that
 * state: a stale form tries to record the rent already paid, and two links are undone before a
 * second watcher starts.
 */
import { atom } from 'jotai';
import { expect, test, vi } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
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

// The rest of the module stays real. Without a permission set that allows 'transaction_update' the
// watcher would get an empty list and link nothing.
vi.mock('#core/auth/index.ts', async (original) => ({
  ...(await original<object>()),
  permissionSetProvider: atom({ allows: () => true }),
}));

test('what is due is paid once the bank tells of it or somebody writes it under its category, and nothing else pays it', async () => {
  phone.now = Date.parse('2026-12-26T12:00');
  const preferences = loadKeyValueStore({ length: 0 } as Storage);
  startAppStore([override(kvStoreProvider, preferences)]);
  const store = appStore();
  const user = { userId: 'me', firstName: 'Me', lastName: null, mobile: '', hasPassword: false };
  store.set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  store.set(marksProvider, { lastSynced: phone.now, bootstrapped: true });
  // Shared by rules and transactions, so currency and account agree unless a case overrides them
  // through more, which is spread last.
  const money = { currencyId: tomanCurrencyId, transactionType: 'hazine', hesabBankiId: 'card' };
  const rule = (id: string, mablagh: string, categoryId: string | null = null, day = '2026-12-26T00:00') =>
    RecurringTransaction.read({
      categoryId,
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
  // With source null a transaction has to qualify through its category instead of through the
  // bank's message.
  const written = (id: string, mablagh: string, categoryId: string) => told(id, mablagh, { source: null, categoryId });
  await collections['recurring-transaction'].create(
    ...[rule('rent', '17000000'), rule('school', '4000000'), rule('gym', '900000'), rule('club', '300000')],
    ...[rule('parking', '700000', 'garage'), rule('lessons', '800000', 'music')],
  );
  await collections['transaction-category'].create(
    ...['garage', 'music', 'food'].map((id) => TransactionCategory.read({ id, name: id, type: 'hazine' })),
  );
  // The first and fifth should match. The others each miss on one point: 4000010 is not 4000000,
  // 'his' is another account, 20 December lies more than three days before the 26th, and 'food' is
  // not 'music'.
  await collections.transaction.create(
    told('transfer', '17000000'),
    told('nearly', '4000010'),
    told('his card', '900000', { hesabBankiId: 'his' }),
    told('long ago', '300000', { tarikh: '2026-12-20T11:00' }),
    written('by hand', '700000', 'garage'),
    written('a feast', '800000', 'food'),
  );
  const stop = takeToldPayments(store);
  const paidBy = async (id: string) => (await collections.transaction.find(id))!.recurringTransactionId;
  await vi.waitFor(async () =>
    expect([await paidBy('transfer'), await paidBy('by hand')]).toEqual(['rent', 'parking']),
  );
  stop();
  const others = ['nearly', 'his card', 'long ago', 'a feast'];
  expect(await Promise.all(others.map(paidBy))).toEqual(others.map(() => null));
  const rent = (await collections['recurring-transaction'].find('rent'))!;
  // Linking also moves the rule on: due on 26 December and repeating monthly, it must next run
  // later than 20 January.
  expect(Date.parse(rent.nextRunAt)).toBeGreaterThan(Date.parse('2027-01-20'));

  // Somebody had the form open all the while.
  const form = {
    amountText: '17000000',
    date: new Date(phone.now!),
    accountId: 'card',
    note: null,
    withTransaction: true,
  };
  // This rule is built afresh and still says 26 December, like a form opened before the link was
  // made.
  expect(await recordOccurrence(rule('rent', '17000000'), form)).toBe('alreadyExists');
  // Who says that it was another payment is not contradicted by the other phone.
  await collections.transaction.create(told('to a friend', '4000000'));
  const undo = await linkOccurrence(rule('school', '4000000'), (await collections.transaction.find('to a friend'))!);
  await undo(true);
  await collections.transaction.create(written('for a friend', '800000', 'music'));
  // The stored rule is read because it carries the category 'music', on which this match depends.
  const lessons = (await collections['recurring-transaction'].find('lessons'))!;
  await (await linkOccurrence(lessons, (await collections.transaction.find('for a friend'))!))(true);
  // A new call begins with an empty taken set, so nothing the first watcher remembered can hold
  // these two back.
  const stopOther = takeToldPayments(store);
  // That nothing happens cannot be polled for, so the watcher gets half a second in which it could
  // have linked them.
  await new Promise((resolve) => setTimeout(resolve, 500));
  stopOther();
  expect([await paidBy('to a friend'), await paidBy('for a friend')]).toEqual([null, null]);
});
