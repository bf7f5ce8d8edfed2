/*
 * Follows payments that record themselves from a start with nothing heard from the server to the
 * transactions in the list. The store, the preferences and the storage are set up in memory first,
 * because posting reads all of them. Setting heardUntilProvider then sets off the recording, and
 * the test waits for its traces in storage and in the list.
 */
import { expect, test, vi } from 'vitest';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections, heardUntilProvider } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import { postRecurringPayments } from './posting.ts';

test('what fell due is recorded once, by the clock of the server and after it was heard', async () => {
  // The phone's clock runs a year ahead of the server time set below. The earlier of the two
  // limits what is due; by this clock alone, hundreds of days would be recorded.
  phone.now = Date.parse('2026-06-14T12:00');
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
  await collections['recurring-transaction'].create(rule('bread'), rule('ask me', { confirmMode: 'manual' }));

  const stop = postRecurringPayments(store);
  // Leaves time for a premature recording to show up, since an empty list right after the start
  // would prove little.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(store.get(transactionsProvider) ?? []).toEqual([]);
  store.set(heardUntilProvider, Date.parse('2025-05-10T12:00'));
  await vi.waitFor(async () => {
    const bread = await collections['recurring-transaction'].find('bread');
    // Noon on the 10th covers 09:00 on the 8th, 9th and 10th, so the 11th is next.
    expect(new Date(bread!.nextRunAt)).toEqual(new Date('2025-05-11T09:00'));
  });
  // One more minute makes nothing else due, and the three days must not be recorded a second time.
  store.set(heardUntilProvider, Date.parse('2025-05-10T12:01'));
  stop();
  await vi.waitFor(() => {
    const recorded = store
      .get(transactionsProvider)!
      .map(({ recurringTransactionId, tarikh }) => [recurringTransactionId, new Date(tarikh!).getDate()] as const)
      .sort(([, day], [, other]) => day - other);
    // The manual payment was just as overdue, but it waits for the person and leaves no
    // transaction.
    expect(recorded).toEqual([
      ['bread', 8],
      ['bread', 9],
      ['bread', 10],
    ]);
  });
});
