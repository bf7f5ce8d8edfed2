// The phone's store, the server and a second phone together: whatever is moved, merged and deleted, with and without a
// network, all must say the same afterwards.
import { beforeEach, expect, test } from 'vitest';
import { Chek } from '#core/model/records/chek.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import type { SyncedKind } from '#core/model/synced-kinds.ts';
import { apiClientProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections, syncFresh } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { purgePublicCategories } from './public-purge.ts';
import { moveTransactions, refileTransactions } from './refiling.ts';
import { removeCategory } from './removal.ts';

const mobile = '09121110040';
let world: Awaited<ReturnType<typeof startServer>>;
let otherPhone: Awaited<ReturnType<typeof world.device>>;

beforeEach(async () => {
  // An empty key-value store that keeps nothing, in a new app store: the flag of
  // purgePublicCategories is unset in each test.
  startAppStore([override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem: () => {} } as unknown as Storage))]);
  world = await startServer();
  otherPhone = await world.device(mobile);
  // The phone under test sends through the same device as otherPhone. What otherPhone pushes goes
  // straight to the server, so the local collections do not know of it until the next syncFresh.
  appStore().set(apiClientProvider, clientTo(otherPhone.send));
  const user = { userId: 'me', firstName: '', lastName: null, mobile, hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());

  const category = (id: string, more = {}) => TransactionCategory.read({ id, name: id, ...more });
  // The opening balance of 100 makes the balances below countable: each purchase that is kept
  // takes 5 from it.
  await collections['hesab-banki'].create(HesabBanki.read({ id: 'card', name: 'Card', mojodiAvaliye: '100' }));
  await collections['transaction-category'].create(
    category('food'),
    category('bread', { parentId: 'food' }),
    category('fun'),
  );
  await collections.transaction.create(expense('baguette', 'bread'), expense('toast', 'bread'), expense('film', 'fun'));
  await syncFresh();
  return () => world.app.close();
});

const bought = { mablagh: '5', hesabBankiId: 'card', tarikh: '2026-01-01T09:00:00Z', transactionType: 'hazine' };
const expense = (id: string, categoryId: string) => Transaction.read({ id, categoryId, ...bought });
const buyElsewhere = (id: string, categoryId: string) =>
  otherPhone.push('create', 'transaction', id, { categoryId, ...bought });

const recordsOnServer = (kind: SyncedKind) =>
  listRecords(world.server.db, findPersonByMobile(world.server.db, mobile)!.id, kind);

/** One field of each record of a kind, as the phone and the server have it alike once they told each other everything. */
async function agreed(kind: SyncedKind, field: string) {
  await syncFresh();
  const there = recordsOnServer(kind);
  const here = await Promise.all(there.map(({ id }) => collections[kind].find(id)));
  const onPhone = Object.fromEntries(here.map((record: any) => [record?.id, record?.[field]]));
  // A field missing in the server's document is compared as null, the value that the phone's
  // record is expected to hold then.
  expect(Object.fromEntries(there.map(({ id, doc }) => [id, doc[field] ?? null]))).toEqual(onPhone);
  return onPhone;
}

test('a move takes back only what it moved and what still is there', async () => {
  const undo = await moveTransactions('bread', 'fun');
  expect(await agreed('transaction', 'categoryId')).toEqual({ baguette: 'fun', toast: 'fun', film: 'fun' });
  await collections.transaction.save(expense('toast', 'food'));
  // Undo looks at both its snapshot and the present category: toast is in the snapshot but has
  // left fun, film is in fun but was never in the snapshot. Only baguette meets both conditions.
  await undo();
  expect(await agreed('transaction', 'categoryId')).toEqual({ baguette: 'bread', toast: 'food', film: 'fun' });
});

test('a subcategory that was made for transactions goes again, and what came into it meanwhile stays near', async () => {
  const sweets = { ...TransactionCategory.read({ id: 'sweets', name: 'Sweets' }), parentId: 'food' };
  const undo = await refileTransactions(new Set(['toast', 'film']), sweets);
  expect(await agreed('transaction', 'categoryId')).toEqual({ baguette: 'bread', toast: 'sweets', film: 'sweets' });
  // Cake comes after the snapshot, so undo has no former category for it. It leaves sweets when
  // removeCategory deletes that with its parent, food, as the replacement.
  await collections.transaction.create(expense('cake', 'sweets'));
  await undo();
  const back = { baguette: 'bread', toast: 'bread', film: 'fun', cake: 'food' };
  expect(await agreed('transaction', 'categoryId')).toEqual(back);
  expect(await collections['transaction-category'].find('sweets')).toBeUndefined();
});

test('a merged category leaves nothing behind, whatever another phone files there before and after', async () => {
  await collections.chek.create(Chek.read({ id: 'due', categoryId: 'food', tarikhSarRasid: '2026-03-01T00:00:00Z' }));
  // The phone has not synced this, so its removal of food cannot list pizza among the transactions
  // to save. Pizza gets to fun only if the server applies the replacement that comes with the
  // deletion.
  await buyElsewhere('pizza', 'food');
  await removeCategory('food', 'bread');
  await removeCategory('bread', 'fun');
  await syncFresh();
  // Food is already deleted here. The expected fun means that the server follows both replacements
  // in turn, food to bread and bread to fun.
  await buyElsewhere('late pizza', 'food');
  expect(await agreed('transaction', 'categoryId')).toEqual(
    Object.fromEntries(['baguette', 'toast', 'film', 'pizza', 'late pizza'].map((id) => [id, 'fun'])),
  );
  expect(await agreed('chek', 'categoryId')).toEqual({ due: 'fun' });
  // Five purchases of 5 from 100 leave 75: merging keeps them all, and the chek takes nothing off.
  expect(await agreed('hesab-banki', 'mojodi')).toMatchObject({ card: '75' });
});

test('a category takes along the transactions that the person saw in it, and no others', async () => {
  await buyElsewhere('pizza', 'bread');
  await removeCategory('bread', null);
  // The server picks the category for pizza, so its id is taken out of the comparison and only the
  // type of that category is checked.
  const { pizza, ...known } = await agreed('transaction', 'categoryId');
  expect(known).toEqual({ film: 'fun' });
  expect(await collections['transaction-category'].find(pizza)).toMatchObject({ type: 'hazine' });
  // Baguette and toast give their amounts back; film and pizza remain, so 100 - 2 × 5 = 90.
  expect(await agreed('hesab-banki', 'mojodi')).toMatchObject({ card: '90' });
});

test('what another phone files under a category while its deletion waits for an undo is kept', async () => {
  await buyElsewhere('pizza', 'bread');
  await syncFresh();
  // After the sync the phone knows pizza too, and without the third argument removalOf would
  // delete everything in bread. The list holds what was there when the person decided.
  await removeCategory('bread', null, ['baguette', 'toast']);
  expect(Object.keys(await agreed('transaction', 'categoryId')).sort()).toEqual(['film', 'pizza']);
});

test('the subcategories of a deleted category stand behind the others', async () => {
  await removeCategory('food', null);
  expect(await agreed('transaction-category', 'parentId')).toMatchObject({ bread: null });
  const places = Object.entries<number>(await agreed('transaction-category', 'sortOrder'));
  // Sorted by descending sortOrder, the first entry is the category that stands last.
  expect(places.sort(([, a], [, b]) => b - a)[0]![0]).toBe('bread');
});

test('without its replacement a category is not deleted', async () => {
  await removeCategory('fun', 'food');
  // Fun was deleted just before, so removalOf throws before changeTogether is reached, and bread
  // keeps both transactions.
  await expect(removeCategory('bread', 'fun')).rejects.toThrow();
  expect(await agreed('transaction', 'categoryId')).toEqual({ baguette: 'bread', toast: 'bread', film: 'food' });
});

test('categories that are offered to everybody are taken off the phone once, and stay on the server', async () => {
  await otherPhone.push('create', 'transaction-category', 'offered', { name: 'Offered', isPublic: true });
  await syncFresh();
  await purgePublicCategories();
  expect(await collections['transaction-category'].find('offered')).toBeUndefined();
  expect(await collections['transaction-category'].find('food')).toBeDefined();
  // A deletion still waiting on the phone would reach the server with this sync, so the check
  // after it shows that forgetRecords sends none.
  await syncFresh();
  expect(recordsOnServer('transaction-category').map(({ id }) => id)).toContain('offered');
});
