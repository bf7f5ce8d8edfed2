// Whatever a household records, changes and deletes, with and without a network: what do its accounts hold?
import { beforeEach, expect, test, vi } from 'vitest';
import { balanceEffectOf, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { apiClientProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { TokenStore, tokenStoreProvider } from '#core/network/token-store.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { listsChanged, storeIsOpen } from '#core/storage/connection.ts';
import { collections, syncFresh } from '#core/storage/index.ts';
import { chanceFrom } from '#core/storage/testing/device-model.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { priceAt } from '#server/features/market/prices.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import { startServer } from '#server/testing.ts';
import { isOwnBalanceGuessed } from '../logic/balance.ts';
import { adjustBalance } from './adjust-balance.ts';
import { accountBalancesProvider, heldByAccountProvider } from './balances.ts';
import { bankAccountsByIdProvider } from './lists.ts';

const mobile = '09121110050';
/**
 * One lies before the opening day of the savings and one after it, so that the date of a
 * transaction decides whether it counts there.
 */
const [early, late] = ['2026-01-01T09:00:00.000Z', '2026-01-09T09:00:00.000Z'];
/**
 * Three ways to begin: the card has no opening day and counts everything, the savings leave out
 * what was before theirs, and the wallet opens with 0, which leaves out nothing although its day
 * is the late one.
 */
const opening = {
  card: { mojodiAvaliye: '12345' },
  wallet: { mojodiAvaliye: '0', mojodiAvaliyeTarikh: late },
  savings: { mojodiAvaliye: '900000', mojodiAvaliyeTarikh: '2026-01-05T00:00:00.000Z' },
};
const names = Object.keys(opening) as (keyof typeof opening)[];

let otherPhone: Awaited<ReturnType<Awaited<ReturnType<typeof startServer>>['device']>>;
/** What the phone pushes arrives, but it does not hear so. */
let losesAnswers: boolean;

// The order matters: the app store has to exist before providers are set in it, and the client,
// the session and the storage have to be there before the first account is created and sent.
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage)),
    override(tokenStoreProvider, new TokenStore({ read: async () => undefined, write: async () => {} })),
  ]);
  losesAnswers = false;
  const { app, device } = await startServer();
  otherPhone = await device(mobile);
  // The app under test talks to a real server through the other phone's connection. The push is
  // carried out before the 502 replaces its answer, so the app will send again what the server
  // already has.
  const client = clientTo(async (path, body) => {
    const answer = await otherPhone.send(path, body);
    return losesAnswers && path === '/sync/push' ? { status: 502 } : answer;
  });
  appStore().set(apiClientProvider, client);
  const user = { userId: 'me', firstName: '', lastName: null, mobile, hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  storeIsOpen(memoryPort());
  await collections['hesab-banki'].create(...names.map((id) => HesabBanki.read({ id, name: id, ...opening[id] })));
  // Brings the accounts to the server, so that the other phone can pay from them.
  await syncFresh();
  // The first look begins to read the lists.
  appStore().get(accountBalancesProvider);
  // What the server brings is shown at once, as one's own changes are, and not a while later.
  const stop = listsChanged.listen((change) => change.own || listsChanged.send({ ...change, own: true }));
  // Vitest runs the returned function after each test. The network state is shared by the whole
  // module and would otherwise leak into the next test.
  return () => {
    stop();
    phone.online = undefined;
    return app.close();
  };
});

test.each([1, 2, 3, 4, 5, 6])(
  'through the household’s history no. %d every balance is right to the rial, whatever the server has heard',
  async (seed) => {
    const chance = chanceFrom(seed);
    const record = (id: string, step: number) =>
      Transaction.read({
        id,
        transactionType: chance.of(['hazine', 'daramad', 'enteghal']),
        mablagh: String(2 ** (step % 20)),
        currencyId: chance.of([rialCurrencyId, tomanCurrencyId]),
        hesabBankiId: chance.of(names),
        hesabBankiMaghsadId: chance.of(names),
        tarikh: chance.of([early, late]),
      });

    // What the household believes it has recorded, kept apart from the app's storage: the expected
    // balances come from here.
    const recorded = new Map<string, Transaction>();
    for (let step = 0; step < 60; step++) {
      const id = chance.of([...recorded.keys(), `new ${step}`]);
      // An id not yet in use can only be recorded. For a known one, recording again overwrites it,
      // and syncing is listed twice to come up more often.
      const deed = recorded.has(id) ? chance.of(['record', 'remove', 'network', 'sync', 'sync']) : 'record';
      if (deed === 'record') {
        const transaction = record(id, step);
        await collections.transaction[recorded.has(id) ? 'save' : 'create'](transaction);
        recorded.set(id, transaction);
      } else if (deed === 'remove') {
        await collections.transaction.remove(id);
        recorded.delete(id);
      } else if (deed === 'network') {
        phone.online = chance.of([false, undefined]);
        losesAnswers = chance.happens(0.5);
      } else {
        // Whether it succeeds is not looked at: offline or with lost answers, the balances must be
        // right all the same.
        await syncFresh();
      }
      // Adds up everything afresh at each step instead of carrying a total along, so an error
      // cannot hide in an earlier result. For the savings, the early transactions drop out.
      const balanceOf = (name: keyof typeof opening) =>
        [...recorded.values()]
          .filter(({ tarikh }) => name !== 'savings' || tarikh === late)
          .reduce((sum, transaction) => sum + balanceEffectOf(transaction, name), Number(opening[name].mojodiAvaliye));
      // Lets promises that are already settled run their course, so that the lists have taken in
      // the change before they are read.
      await new Promise((resolve) => setTimeout(resolve));
      const balances = appStore().get(accountBalancesProvider);
      expect(
        names.map((name) => balances.get(name)),
        `step ${step}, ${deed}`,
      ).toEqual(names.map(balanceOf));
    }

    // With the network and the answers back, one last sync sends what still waits. Then the
    // server's own figures, held as text, must equal those on the phone.
    phone.online = undefined;
    losesAnswers = false;
    await syncFresh();
    const { data } = await otherPhone.send('/sync/pull', { entity: 'hesab-banki' });
    const held = new Map(data.changes.map(({ id, data }: { id: string; data: HesabBanki }) => [id, data.mojodi]));
    const balances = appStore().get(accountBalancesProvider);
    expect(names.map((name) => held.get(name))).toEqual(names.map((name) => String(balances.get(name))));
  },
);

// The deletion shows on this phone at once, before it has heard of the payment. After the sync the
// account is back, with the payment taken off: 12345 − 45 = 12300.
test('an account that another phone just paid from cannot be deleted away under the payment', async () => {
  const tarikh = '2026-01-01T09:00:00Z';
  await otherPhone.push('create', 'transaction', 'taxi', { mablagh: '45', hesabBankiId: 'card', tarikh });
  await collections['hesab-banki'].remove('card');
  expect(appStore().get(accountBalancesProvider).has('card')).toBe(false);
  await syncFresh();
  await vi.waitFor(() => expect(appStore().get(accountBalancesProvider).get('card')).toBe(12_300));
});

test('dollars stay dollars, whatever they are worth; those of an older account are asked about', async () => {
  const currencyId = dollarCurrencyId;
  // A function, so that each attempt of `waitFor` reads the present state instead of a value from
  // before.
  const held = () => appStore().get(heldByAccountProvider).get('trip')?.amount;
  const accounts = collections['hesab-banki'];
  const spend = (id: string, mablagh: string, part: Partial<Transaction> = {}) =>
    collections.transaction.create({
      ...Transaction.read({ id, mablagh, currencyId, hesabBankiId: 'trip', tarikh: late }),
      ...part,
    });
  const trip = {
    id: 'trip',
    currencyId,
    mojodiAvaliye: '1792080000',
    mojodiAvaliyeArzi: '1200',
    mojodiAvaliyeTarikh: early,
  };
  await accounts.create(HesabBanki.read(trip));
  await spend('book', '50.25');
  await spend('exchange', '100', { transactionType: 'enteghal', hesabBankiMaghsadId: 'card' });
  // 1200 − 50.25 − 100 = 1049.75: the transfer leaves in dollars, though the card that receives it
  // is counted in rials.
  await vi.waitFor(() => expect(held()).toBe(1049.75));
  await syncFresh();
  await vi.waitFor(() => expect(appStore().get(bankAccountsByIdProvider).get('trip')?.mojodiArzi).toBe('1049.75'));
  // Once the server's figure has arrived, the phone must not take off again what that figure
  // already contains.
  expect(held()).toBe(1049.75);

  // What an account held in rials is worked out at the rate of its first day, until somebody says that it is right.
  await otherPhone.push('update', 'hesab-banki', 'trip', { mojodiAvaliyeArzi: null });
  await syncFresh();
  await vi.waitFor(() => expect(isOwnBalanceGuessed(appStore().get(bankAccountsByIdProvider).get('trip')!)).toBe(true));
  const account = appStore().get(bankAccountsByIdProvider).get('trip')!;
  const rate = priceAt('usd_market', Date.parse(early))!;
  // One decimal place allows a difference of less than 0.05 dollars, enough for the rounding of
  // the stored guess.
  expect(Number(account.mojodiAvaliyeHads)).toBeCloseTo(1_792_080_000 / rate, 1);
  // Entering an amount of one's own ends the guess, and the same two payments now come off it:
  // 1100 − 150.25 = 949.75.
  await accounts.save({ ...account, mojodiAvaliyeArzi: '1100' });
  expect(isOwnBalanceGuessed(appStore().get(bankAccountsByIdProvider).get('trip')!)).toBe(false);
  await vi.waitFor(() => expect(held()).toBe(949.75));
  await syncFresh();
  await vi.waitFor(() => expect(appStore().get(bankAccountsByIdProvider).get('trip')?.mojodiArzi).toBe('949.75'));

  // The 5 rials are nowhere near the worth of 700 dollars, so the result shows that a dollar
  // account follows `own`.
  await adjustBalance({ opId: 'a', accountId: 'trip', rials: 5, own: 700, asOf: new Date(late) });
  await syncFresh();
  await vi.waitFor(() => expect(held()).toBe(700));
});
