// What a household owns, as its phone shows it: with a server, with moving prices, and after a start without a network.
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { apiClientProvider, realtimeClientProvider, type TokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { storeIsOpen } from '#core/storage/connection.ts';
import { collections, syncFresh } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { assets } from '#server/features/market/assets.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import { startServer } from '#server/testing.ts';
import {
  assetTypeProvider,
  assetTypesProvider,
  holdingProvider,
  portfolioHistoryProvider,
  portfolioProvider,
  priceHistoryOf,
  priceSparkOf,
} from './assets.ts';
import { currencyRatesProvider } from './index.ts';

const gold = assets.find(({ code }) => code === 'gold_18k')!.id;
/**
 * What the device keeps. It outlives start(), so a second start within one test finds what the
 * first one stored; beforeEach empties it between tests.
 */
const kept = new Map<string, string>();
const storage = {
  get length() {
    return kept.size;
  },
  key: (index: number) => [...kept.keys()][index] ?? null,
  getItem: (key: string) => kept.get(key) ?? null,
  setItem: (key: string, value: string) => void kept.set(key, value),
} as unknown as Storage;

let world: Awaited<ReturnType<typeof startServer>>;
let phoneOfHome: Awaited<ReturnType<typeof world.device>>;
/**
 * Paths of the requests since the test began, in order. start() adds to the list and does not
 * empty it.
 */
let asked: string[];

/** Opens the app anew on the same phone. */
function start() {
  // A new store takes the place of the old one, so what atoms held in memory is gone. The server,
  // the signed-in device, the kept strings and the record store opened in beforeEach are left as
  // they were, as on a real phone.
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore(storage)),
    override(appEnvironmentProvider, buildEnvironment('http://localhost')),
    override(tokenStoreProvider, { saveUser: async () => {} } as unknown as TokenStore),
  ]);
  const client = clientTo((path, body) => {
    asked.push(path);
    return phoneOfHome.send(path, body);
  });
  appStore().set(apiClientProvider, client);
  const user = { userId: 'me', firstName: '', lastName: null, mobile: '', hasPassword: false };
  appStore().set(sessionControllerProvider, SignedIn(user));
  // Subscriptions without a listener keep both providers mounted, as an open screen would, so that
  // their loading and live prices run while a test reads them with get.
  appStore().sub(portfolioProvider, () => {});
  appStore().sub(currencyRatesProvider, () => {});
}

/**
 * The price is that of the whole purchase, not of one unit, and counts in the currency given last.
 * Amounts go in as strings and are read by the record itself.
 */
const bought = (id: string, daraeiTypeId: string, meghdar: string, price: string, kharidCurrencyId: string) =>
  DaraeiKarbari.read({ id, daraeiTypeId, meghdar, mablaghKharid: price, kharidCurrencyId });
const portfolio = () => appStore().get(portfolioProvider);

beforeEach(async () => {
  kept.clear();
  asked = [];
  world = await startServer();
  // The device signs in at the server just started, so the order of these two lines matters.
  phoneOfHome = await world.device('09121110081');
  storeIsOpen(memoryPort());
});
afterEach(() => {
  // The phone is shared by all tests of the file: without this the one that goes offline would
  // leave the next ones offline too.
  phone.online = undefined;
  return world.app.close();
});

// The share costs 1,000,000 tomans, which is 10,000,000 rials, and is worth 10 units at 2,000,000
// rials, which is 20,000,000: a profit of 100 percent. Were the tomans taken for rials, the cost
// would be a tenth of that.
test('after a start without a network nothing is worth ten times as much, and nothing is worth nothing', async () => {
  const own = { name: 'Workshop share', category: 'digar', unit: 'Rial', currentPrice: '2000000' };
  const { id } = (await phoneOfHome.send('/daraei/type', own)).data;
  start();
  await collections.daraei.create(
    bought('shares', id, '10', '1000000', tomanCurrencyId),
    bought('gold', gold, '1', '10', dollarCurrencyId),
  );
  const share = { value: 20_000_000, cost: 10_000_000, profitPercent: 100, type: { name: 'Workshop share' } };
  // The person's own type is expected last among the holdings, the gold first.
  await vi.waitFor(() => expect(portfolio()?.holdings.at(-1)).toMatchObject(share));
  const [inGold] = portfolio()!.holdings;
  // Ten dollars must have become rials through a rate; left unconverted the cost would be 10.
  expect(inGold!.cost).toBeGreaterThan(1_000_000);

  // Set before the store is built, so that the new start is offline from its first moment. What it
  // shows has to come from what the device kept.
  phone.online = false;
  start();
  await vi.waitFor(() => expect(portfolio()?.holdings).toHaveLength(2));
  expect(portfolio()!.holdings.at(-1)).toMatchObject(share);
  expect(portfolio()!.holdings[0]).toMatchObject({ cost: inGold!.cost, unknown: null, type: { code: 'gold_18k' } });
  // The whole price board and the person's one type, not just the two types that are owned.
  expect(appStore().get(assetTypesProvider)).toHaveLength(assets.length + 1);
});

// The dates decide the result. The sale 30 days ago took all ten units of the first purchase:
// 15,000,000 rials less 10,000,000 is the realized profit of 5,000,000. What is left is the second
// purchase, with a cost of 20,000,000 and a worth of 10 times 2,200,000. An average over both
// purchases would find no realized profit at all.
test('bought, sold and bought again: phone and report say the same to the toman', async () => {
  const own = { name: 'Workshop share', category: 'digar', unit: 'Rial', currentPrice: '2200000' };
  const { id } = (await phoneOfHome.send('/daraei/type', own)).data;
  const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();
  start();
  await collections.daraei.create(
    { ...bought('first', id, '10', '1000000', tomanCurrencyId), tarikhKharid: daysAgo(60) },
    { ...bought('second', id, '10', '2000000', tomanCurrencyId), tarikhKharid: daysAgo(0) },
  );
  const sale = { id: 'sale', daraeiTypeId: id, meghdar: '10', mablaghForoush: '1500000' };
  await collections['daraei-foroush'].create(
    DaraeiForoush.read({ ...sale, foroushCurrencyId: tomanCurrencyId, tarikhForoush: daysAgo(30) }),
  );
  const now = { value: 22_000_000, cost: 20_000_000, profit: 2_000_000, realizedProfit: 5_000_000 };
  await vi.waitFor(() => expect(portfolio()).toMatchObject(now));

  // Purchases and sale are synced before the history is asked for, because its last row must equal
  // the sums worked out on the phone.
  await syncFresh();
  appStore().sub(portfolioHistoryProvider, () => {});
  const row = { totalValue: now.value, totalCost: now.cost, currencyId: rialCurrencyId };
  await vi.waitFor(() => expect(appStore().get(portfolioHistoryProvider).value?.at(-1)).toMatchObject(row));
  expect(portfolio()).toMatchObject(now);
});

test('a price that moves touches only what shows it, and old news nothing', async () => {
  start();
  await collections.daraei.create(bought('gold', gold, '2', '10', rialCurrencyId));
  // A profit shows that the price from the board has arrived. The counters are subscribed after
  // that, so the first loading does not count as a change.
  await vi.waitFor(() => expect(portfolio()?.profit).toBeGreaterThan(0));
  const changes = { gold: 0, coin: 0, holding: 0 };
  const coin = assets.find(({ code }) => code === 'coin_emami')!.id;
  appStore().sub(assetTypeProvider(gold), () => changes.gold++);
  appStore().sub(assetTypeProvider(coin), () => changes.coin++);
  appStore().sub(holdingProvider(gold), () => changes.holding++);
  // Sends an event as the open line would. The listener in asset-types.ts takes events of the kind
  // 'unknown' and tells them apart by type.
  const tell = (type: string, payload: object) =>
    appStore()
      .get(realtimeClientProvider)
      .events.send({ kind: 'unknown', type, payload } as never);
  const later = new Date(Date.now() + 60_000).toISOString();

  // One batch with a price as text for gold and prices as numbers for the types after the first
  // five. Two units at 500 are worth 1000; less the 10 paid, the profit is 990.
  tell('price-board.batch', {
    items: [
      { id: gold, currentPrice: '500', lastFetchedAt: later },
      ...assets.slice(5).map((asset) => ({ id: asset.id, currentPrice: 7, lastFetchedAt: later })),
    ],
  });
  expect(portfolio()).toMatchObject({ value: 1000, profit: 990 });
  expect(changes).toEqual({ gold: 1, coin: 0, holding: 1 });
  // Nobody showed this type when the batch came, so its news was just noted. Subscribing must
  // bring up the noted price of 7 without another message.
  const unseen = assets.at(-1)!.id;
  appStore().sub(assetTypeProvider(unseen), () => {});
  expect(appStore().get(assetTypeProvider(unseen))).toMatchObject({ currentPrice: 7, code: assets.at(-1)!.code });

  // Neither news may count: the first is older than the price already told, the second names no
  // price above zero. Had they counted, the two units would be worth 2 or 0.
  tell('price-board.update', { id: gold, currentPrice: 1, lastFetchedAt: '2020-01-01T00:00:00.000Z' });
  tell('price-board.update', { id: gold, currentPrice: 0 });
  expect(portfolio()).toMatchObject({ value: 1000 });
});

test('rows that come into sight together ask for their small histories together', async () => {
  start();
  const ids = assets.slice(0, 8).map(({ id }) => id);
  // All eight are subscribed in one go, without waiting in between; that is what lets their
  // requests become a single one.
  for (const id of ids) appStore().sub(priceSparkOf(id), () => {});
  await vi.waitFor(() => expect(appStore().get(priceSparkOf(ids[7]!)).value).toHaveLength(56));
  expect(asked.filter((path) => path.includes('spark'))).toHaveLength(1);

  const history = priceHistoryOf(gold, 'days', 30);
  appStore().sub(history, () => {});
  await vi.waitFor(() => expect(appStore().get(history).value).toHaveLength(30));
});
