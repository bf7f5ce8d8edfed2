// The phone's store and the server together: both must say the same afterwards.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { apiClientProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections, syncFresh } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing.ts';
import { findPersonByMobile } from '#server/people.ts';
import { listRecords } from '#server/records.ts';
import { startServer } from '#server/testing.ts';
import { moveTransactions } from './changes.ts';
import { refileTransactions } from './refiling.ts';

// Only the client's provider is replaced, by a plain atom that beforeAll can set; the other
// exports stay real. Vitest hoists this call above the imports, so changes.ts gets the replacement
// too, and the factory has to import jotai itself.
vi.mock('#core/network/index.ts', async (original) => {
  const { atom } = await import('jotai');
  return { ...(await original<object>()), apiClientProvider: atom(undefined) };
});

const mobile = '09121110040';
let world: Awaited<ReturnType<typeof startServer>>;
// Server and store are set up once for all tests, which run in order and build on each other: the
// last one expects toast in food and film in fun, as the two before it left them.
beforeAll(async () => {
  world = await startServer();
  const { send } = await world.device(mobile);
  appStore().set(apiClientProvider as never, clientTo(send) as never);
  const user = { userId: 'me', firstName: '', lastName: null, mobile, hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());

  const category = (id: string) => TransactionCategory.read({ id, name: id });
  await collections['hesab-banki'].create(HesabBanki.read({ id: 'card', name: 'Card' }));
  await collections['transaction-category'].create(category('food'), category('bread'), category('fun'));
  await collections.transaction.create(expense('baguette', 'bread'), expense('toast', 'bread'), expense('film', 'fun'));
});
afterAll(() => world.app.close());

/**
 * A const below the hook that uses it works because the hook runs after the whole module is
 * evaluated. Saving the same id again through this helper changes nothing but the category.
 */
const expense = (id: string, categoryId: string) =>
  Transaction.read({ id, categoryId, mablagh: '5', hesabBankiId: 'card', tarikh: '2026-01-01T09:00:00Z' });

/** The category of each transaction, once both sides have told each other everything. */
async function filed() {
  await syncFresh();
  const there = listRecords(world.server.db, findPersonByMobile(world.server.db, mobile)!.id, 'transaction');
  // Looked up by the server's ids. One that the phone lacks leaves no entry under its id, so the
  // comparison below fails.
  const here = await Promise.all(there.map(({ id }) => collections.transaction.find(id)));
  const onPhone = Object.fromEntries(here.map((transaction) => [transaction?.id, transaction?.categoryId]));
  expect(Object.fromEntries(there.map(({ id, doc }) => [id, doc.categoryId]))).toEqual(onPhone);
  return onPhone;
}

test('what was moved out on the phone a moment ago does not go along with its former category', async () => {
  // Still unsent when the move starts. changeOnServer syncs first, so the server already has toast
  // in food and finds only baguette in bread.
  await collections.transaction.save(expense('toast', 'food'));
  expect(await moveTransactions('bread', 'fun')).toEqual({ ok: true, value: true });
  expect(await filed()).toEqual({ baguette: 'fun', toast: 'food', film: 'fun' });
});

test('while a change cannot reach the server, nothing is moved there', async () => {
  phone.online = false;
  expect(await moveTransactions('fun', 'bread')).toMatchObject({ ok: false, error: { kind: 'network' } });
  phone.online = undefined;
  // The update of film stays queued, so changeOnServer returns its unsent error, of kind
  // validation, before it requests the move.
  world.server.faults.withheld.add('transaction_update');
  await collections.transaction.save(expense('film', 'bread'));
  expect(await moveTransactions('fun', 'food')).toMatchObject({ ok: false, error: { kind: 'validation' } });
  world.server.faults.clear();
  await collections.transaction.save(expense('film', 'fun'));
  // Baguette was in fun all along and not edited: had either move got through, it would be in
  // bread or food now.
  expect(await filed()).toMatchObject({ baguette: 'fun', film: 'fun' });
});

test('taking a suggestion back returns each transaction to where it was, and the new subcategory goes', async () => {
  const sweets = TransactionCategory.read({ id: 'sweets', name: 'Sweets', parentId: 'food' });
  const undo = await refileTransactions(new Set(['toast', 'film']), sweets);
  expect(await filed()).toEqual({ baguette: 'fun', toast: 'sweets', film: 'sweets' });
  // Film is no longer in sweets when undo runs, so only toast returns to its remembered category,
  // food.
  await collections.transaction.save(expense('film', 'bread'));
  await undo();
  expect(await filed()).toEqual({ baguette: 'fun', toast: 'food', film: 'bread' });
  expect(await collections['transaction-category'].find('sweets')).toBeUndefined();
});
