/*
 * Checks that a month's report is right about its own month while older transactions are still
 * being read, and complete once they have arrived. A memory store stands behind a port that holds
 * back later reads until the test lets them go. The expected sums are worked out from the same
 * expenses that were stored, so the test does not depend on the day it runs.
 */
import { expect, test, vi } from 'vitest';
import { equal } from '#core/model/equal.ts';
import { addMonths, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { apiClientProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { areOthersKnown, monthReport } from './month.ts';

test('a month is told as soon as it has been read, and the months beside it only when they have been, too', async () => {
  startAppStore([override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage))]);
  const user = { userId: 'me', firstName: 'Me', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  // The server answers each request with 503, so the figures can come only from the local store.
  appStore().set(
    apiClientProvider,
    clientTo(async () => ({ status: 503 })),
  );
  const port = memoryPort();
  const rest = Promise.withResolvers<void>();
  let parts = 0;
  // Only list reads of transactions raise the counter: the first two pass at once, and from the
  // third on they wait for `rest`.
  storeIsOpen({
    async call(name, args, ...more) {
      // The second part reaches behind the last two months.
      if (name === 'readList' && args[0] === 'transaction' && ++parts > 2) await rest.promise;
      return port.call(name, args, ...more);
    },
  });
  // Five expenses a day going back from now: 2500 of them cover 500 days, well beyond the six
  // months compared at the end.
  const expenses = Array.from({ length: 2500 }, (_, index) =>
    Transaction.read({
      id: `${index}`,
      mablagh: '1000',
      currencyId: tomanCurrencyId,
      transactionType: 'hazine',
      tarikh: new Date(Date.now() - (index / 5) * 86_400_000).toISOString(),
    }),
  );
  await collections.transaction.create(...expenses);

  const month = yearMonthOf(Date.now());
  // 1000 toman are 10,000 rials, the unit the report counts in.
  const spentIn = (other: YearMonth) =>
    10_000 * expenses.filter(({ tarikh }) => equal(yearMonthOf(tarikh!), other)).length;
  const report = () => appStore().get(monthReport('expense', month));
  const hasOthers = () => appStore().get(areOthersKnown(month.year, month.month));
  await vi.waitFor(() => expect(report().totals.expense).toBeGreaterThan(0));
  // This has to be checked before `rest` is resolved; afterwards the older months could already be
  // there.
  expect([report().totals.expense, hasOthers()]).toEqual([spentIn(month), false]);
  rest.resolve();
  await vi.waitFor(() => expect(hasOthers()).toBe(true));
  // The months run from the oldest to this one, six in all.
  expect(report().months.map(({ expense }) => expense)).toEqual(
    [-5, -4, -3, -2, -1, 0].map((ago) => spentIn(addMonths(month, ago))),
  );
});
