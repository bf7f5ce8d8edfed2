/*
 * Plays an app that opens two days after its daily payments began, on a store held in memory. A
 * signed-in session and the storage are set up first, then two rules are saved and the posting is
 * started. Nothing may be recorded until the marks tell of a synchronisation; after that the test
 * waits for the rule to move on, offers another occasion and looks at the whole list of
 * transactions.
 */
import { expect, test, vi } from 'vitest';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections } from '#core/storage/index.ts';
import { marksProvider } from '#core/storage/sync-schedule.ts';
import { memoryPort } from '#core/storage/testing.ts';
import { transactionsProvider } from './lists.ts';
import { postRecurringPayments } from './recurring-posting.ts';

test('what fell due while the app was closed is recorded once, and the payment moves on', async () => {
  // At noon on 10 May a daily payment that began on the 8th at 09:00 has fallen due three times,
  // on the 8th, 9th and 10th, and is next due on the 11th at 09:00.
  phone.now = Date.parse('2025-05-10T12:00');
  const preferences = loadKeyValueStore({ length: 0 } as Storage);
  startAppStore([override(kvStoreProvider, preferences)]);
  const store = appStore();
  const user = { userId: 'me', firstName: 'Me', lastName: null, mobile: '', hasPassword: false };
  store.set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  const rule = (id: string, more: object = {}) =>
    RecurringTransaction.read({
      id,
      startDate: '2025-05-08T09:00',
      nextRunAt: '2025-05-08T09:00',
      interval: 'roozane',
      mablagh: '500',
      categoryId: 'food',
      ...more,
    });
  // The second rule differs only in asking for confirmation, so its absence from the list below
  // shows that such rules are left out.
  await collections['recurring-transaction'].create(rule('bread'), rule('ask me', { confirmMode: 'manual' }));

  const stop = postRecurringPayments(store);
  // The first run has already started but turns back, because `lastSynced` is still undefined.
  expect(store.get(transactionsProvider) ?? []).toEqual([]);
  store.set(marksProvider, { lastSynced: 1, bootstrapped: true });
  // The rule is saved only after all its due dates were gone through, so a moved `nextRunAt` means
  // that the three transactions are stored.
  await vi.waitFor(async () => {
    const bread = await collections['recurring-transaction'].find('bread');
    expect(new Date(bread!.nextRunAt)).toEqual(new Date('2025-05-11T09:00'));
  });
  // The next date now lies ahead of the clock, so another run finds nothing due; a double record
  // would show as a fourth row.
  phone.resume();
  stop();
  await vi.waitFor(() => {
    const recorded = store
      .get(transactionsProvider)!
      .map(({ recurringTransactionId, tarikh }) => [recurringTransactionId, new Date(tarikh!).getDate()]);
    expect(recorded).toEqual([
      ['bread', 8],
      ['bread', 9],
      ['bread', 10],
    ]);
  });
});
