// A family with two phones that are offline most of the time. Whatever both do at once, no transaction is lost, doubled or
// left under a category that is gone, and nobody's change overwrites the other's.
import { beforeAll, expect, test, vi } from 'vitest';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';

const mobile = '09121110041';
type Server = Awaited<ReturnType<typeof startServer>>;
/**
 * The type is taken from what `startServer` really gives back, so `begin` below accepts just the
 * device that the test server hands out.
 */
type Device = Awaited<ReturnType<Server['device']>>;

/** The app once more, with a store of its own. */
async function openPhone() {
  // Empties the module cache, so that the imports below run the app's modules afresh and this
  // phone gets module state of its own. Without it the second phone would be handed the modules of
  // the first, and both would share one store. The imports must stay inside this function for the
  // same reason.
  vi.resetModules();
  const { appStore, renewAppStore } = await import('#core/state/app-store.ts');
  const { SignedIn, sessionControllerProvider } = await import('#core/state/session.ts');
  const { storeIsOpen } = await import('#core/storage/connection.ts');
  const { memoryPort } = await import('#core/storage/testing/memory-store.ts');
  const { apiClientProvider } = await import('#core/network/index.ts');
  const { clientTo } = await import('#core/network/testing.ts');
  const storage = await import('#core/storage/index.ts');
  const { collections, queueProvider, whenRead } = storage;
  const { removeCategory } = await import('./removal.ts');
  const { moveTransactions } = await import('./refiling.ts');
  return {
    ...storage,
    removeCategory,
    moveTransactions,
    begin({ send }: Device) {
      // The store is renewed first, because the client and the session are put into the one that
      // `appStore()` returns from then on. One pair of phones serves all lives, so this is also
      // where a phone gets a new store between two seeds.
      renewAppStore();
      appStore().set(apiClientProvider, clientTo(send));
      const user = { userId: 'me', firstName: '', lastName: null, mobile, hasPassword: false };
      appStore().set(sessionControllerProvider, SignedIn(user));
      storeIsOpen(memoryPort());
    },
    transactions: () => whenRead(collections.transaction.listProvider),
    categories: () => whenRead(collections['transaction-category'].listProvider),
    refused: async () => (await whenRead(queueProvider)).filter(({ status }) => status === 'failed'),
    /** Lists take in what the server said a moment later. */
    async sync() {
      await storage.syncFresh();
      // Timers are faked by the test, so these 300 ms pass without real waiting and run whatever
      // fell due in them.
      await vi.advanceTimersByTimeAsync(300);
    },
  };
}
type Phone = Awaited<ReturnType<typeof openPhone>>;

let phones: readonly [Phone, Phone];
beforeAll(async () => {
  // One after the other: the second call clears the module cache, which must not happen while the
  // first is still importing.
  phones = [await openPhone(), await openPhone()];
});

const opening = 10_000;
const places = ['food', 'bread', 'fun', 'home'];

/** The same seed gives the same life. */
async function live(seed: number) {
  // A multiplicative generator, so a seed repeats each choice exactly. Seed 1 starts at 7919; the
  // first call gives 7919 × 48271 = 382258049, which is odd, so the first step falls to the second
  // phone. The products stay far below 2^53 and are therefore exact.
  let state = seed * 7919;
  // An empty list gives `undefined`, since a remainder by 0 is NaN, but the state still moves on
  // by one.
  const oneOf = <T>(choices: readonly T[]): T | undefined => {
    state = (state * 48_271) % 2_147_483_647;
    return choices[state % choices.length];
  };
  const { server, app, device } = await startServer();
  const owner = await device(mobile);
  for (const phone of phones) phone.begin(owner);
  const [his] = phones;
  await his.collections['hesab-banki'].create(HesabBanki.read({ id: 'card', mojodiAvaliye: String(opening) }));
  await his.collections['transaction-category'].create(
    ...places.map((id) => TransactionCategory.read({ id, name: id })),
  );
  // The order matters: the first phone sends the card and the categories, then the second fetches
  // them.
  for (const phone of phones) await phone.sync();

  /** What each transaction says in the end. He corrects amounts, she corrects titles. */
  const meant = new Map<string, { mablagh: string; description: string }>();
  const removed = new Set<string>();
  const bought = { hesabBankiId: 'card', transactionType: 'hazine', tarikh: '2026-01-01T09:00:00Z' };
  for (let step = 0; step < 40; step++) {
    const phone = oneOf(phones)!;
    const transactions = await phone.transactions();
    const transaction = oneOf(transactions);
    // Keeps to the four categories of this test, whatever else the list holds. 'home' is neither
    // merged nor dropped below, so one is left to choose as `from`.
    const known = (await phone.categories()).map(({ id }) => id).filter((id) => places.includes(id));
    const from = oneOf(known)!;
    // Undefined once a single category is left; `move` and `merge` then do nothing.
    const to = oneOf(known.filter((id) => id !== from));
    // The step number serves as id, amount and title alike, so each value tells which step wrote
    // it and an overwritten change shows.
    const word = `${step}`;
    const deeds = {
      async buy() {
        meant.set(word, { mablagh: word, description: word });
        await phone.collections.transaction.create(
          Transaction.read({ id: word, categoryId: from, ...meant.get(word), ...bought }),
        );
      },
      // He writes only amounts and she only titles, so both may correct the same transaction
      // offline and both corrections must survive. The phone saves the whole record as it knows
      // it, in which the other's field may be out of date. If he corrects in step 12 and she in
      // step 15, amount '12' and title '15' are expected.
      async correct() {
        if (!transaction) return;
        const part = phone === his ? { mablagh: word } : { description: word };
        Object.assign(meant.get(transaction.id)!, part);
        await phone.collections.transaction.save({ ...transaction, ...part });
      },
      async remove() {
        if (!transaction) return;
        removed.add(transaction.id);
        await phone.collections.transaction.remove(transaction.id);
      },
      move: async () => to && phone.moveTransactions(from, to),
      merge: async () => to && from !== 'home' && phone.removeCategory(from, to),
      async drop() {
        if (from === 'home') return;
        // Only what this phone sees under the category counts as removed. What the other phone
        // filed there unseen is expected to live on, under a category that exists.
        for (const { id, categoryId } of transactions) if (categoryId === from) removed.add(id);
        await phone.removeCategory(from, null);
      },
      sync: phone.sync,
    };
    // The usual deeds stand in the list twice, which makes 18 of 21 entries: buying and syncing
    // come up 6 times in 21, removing, merging and dropping once each. A sync concerns one phone
    // only, so the two drift apart in between.
    const usual = ['buy', 'buy', 'buy', 'correct', 'correct', 'move', 'sync', 'sync', 'sync'] as const;
    await deeds[oneOf([...usual, ...usual, 'remove', 'merge', 'drop'] as const)!]();
  }

  // Refusals are looked at after a sync, and what a retry brings about reaches the other phone
  // with that phone's own sync, so the two take turns several times.
  for (let round = 0; round < 4; round++) {
    for (const phone of phones) {
      await phone.sync();
      // What is gone stays gone, every other change is sent once more.
      for (const { opId, baseVersion } of await phone.refused()) {
        await phone[baseVersion ? 'retryQueued' : 'discardQueued'](opId);
      }
    }
  }
  for (const phone of phones) await phone.sync();

  const { id } = findPersonByMobile(server.db, mobile)!;
  const kept = (kind: string) => listRecords(server.db, id, kind).map((record) => ({ id: record.id, ...record.doc }));
  const wordsOf = (records: readonly object[]) =>
    Object.fromEntries(
      (records as Transaction[]).map(({ id, mablagh, description, categoryId }) => [
        id,
        { mablagh, description, categoryId },
      ]),
    );
  const there = wordsOf(kept('transaction'));
  const left = [...meant].filter(([id]) => !removed.has(id));
  // Full equality catches a lost transaction, a surplus one and a changed word at once. Which
  // category it ended in depends on the order of the syncs, so any is accepted here and its
  // existence is checked next.
  expect(there).toEqual(
    Object.fromEntries(left.map(([id, words]) => [id, { ...words, categoryId: expect.any(String) }])),
  );
  const categories = kept('transaction-category').map((category) => category.id);
  expect(categories).toEqual(expect.arrayContaining(Object.values(there).map(({ categoryId }) => categoryId)));
  const spent = left.reduce((sum, [, { mablagh }]) => sum + Number(mablagh), 0);
  // The balance shows whether each amount was booked exactly once: with transactions of 3 and 12
  // left, 10000 − 15 must give '9985'.
  expect(kept('hesab-banki')).toContainEqual(expect.objectContaining({ id: 'card', mojodi: String(opening - spent) }));
  for (const phone of phones) {
    expect(wordsOf(await phone.transactions())).toEqual(there);
    expect(await phone.refused()).toEqual([]);
  }
  await app.close();
}

test('both phones and the server say the same in the end, and it is what the family meant', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Only these two are faked; the clock and the other timers stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const count = Number(process.env.VARNU_HISTORIES ?? 30);
  for (let seed = 1; seed <= count; seed++) {
    // The seed goes into the message, so that a failing life can be played again on its own.
    await live(seed).catch((error) => {
      error.message = `life ${seed}: ${error.message}`;
      throw error;
    });
  }
}, 600_000);
