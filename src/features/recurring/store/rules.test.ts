/*
 * Seeds an in-memory store with two payments that repeat monthly, then reads the candidates
 * derived from them. One series is tied to an Aghsat record through its items, the other to
 * nothing, and just the untied one may come out.
 */
import { expect, test, vi } from 'vitest';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections } from '#core/storage/index.ts';
import { marksProvider } from '#core/storage/sync-schedule.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { recurringCandidatesProvider } from './rules.ts';

test('what pays a loan every month is not offered as a recurring payment: it would fall due twice', async () => {
  // With bootstrapped false the pattern search would run over an empty list, and no candidate
  // could appear.
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore({ length: 0 } as Storage)),
    override(marksProvider, { lastSynced: 0, bootstrapped: true }),
  ]);
  const store = appStore();
  store.set(
    sessionControllerProvider,
    SignedIn({ userId: 'me', firstName: 'Me', lastName: null, mobile: '', hasPassword: false }),
  );
  storeIsOpen(memoryPort());
  const months = ['01', '02', '03'];
  const paid = (description: string, mablagh: string) =>
    months.map((month) =>
      Transaction.read({
        id: `${description} ${month}`,
        description,
        mablagh,
        categoryId: 'misc',
        tarikh: `2026-${month}-05T09:00:00.000Z`,
      }),
    );
  const debits = paid('car', '4200000');
  // Each item points at its debit through transactionId, for example 'car 01', which is what marks
  // the debit as claimed.
  const items = debits.map(({ id }) => ({ id, status: 'paid', transactions: [{ id, transactionId: id }] }));
  await collections.transaction.create(...paid('gym', '900000'), ...debits);
  await collections.aghsat.create(Aghsat.read({ id: 'car', items }));
  // The subscription keeps the derived atoms mounted while the search runs; its result arrives
  // asynchronously, so the next line polls for it.
  store.sub(recurringCandidatesProvider, () => {});
  await vi.waitFor(() => expect(store.get(recurringCandidatesProvider).map(({ title }) => title)).toEqual(['gym']));
});
