/*
 * Checks which currency amounts are shown in, what of that choice outlives a restart, and how
 * exchange rates arrive and are kept. Storage, profile and network are replaced by small atoms,
 * while the providers under test are the real ones. Each start() builds a new store over the same
 * stored strings, so two starts in one test are two runs of the app on one device.
 */
import { atom, createStore } from 'jotai';
import { beforeEach, expect, test, vi } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import type { Currency } from '#core/model/records/currency.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { onlineChanged } from '#core/platform/phone.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import {
  currencyScaleProvider,
  displayCurrencyProvider,
  exchangeRatesProvider,
  moneyProvider,
  pendingCurrencyProvider,
  profileCurrencyProvider,
} from './index.ts';

/**
 * Vitest moves vi.mock above the imports, so what a factory uses has to be hoisted with it.
 */
const server = vi.hoisted(() => ({ rates: vi.fn() }));
vi.mock('#core/storage/index.ts', () => {
  // One atom serves as both lists, so setting it in start() reaches the amounts and the list for
  // fields alike.
  const list = atom([]);
  return { collections: { currency: { listProvider: list, beginningProvider: list } } };
});
vi.mock('#core/auth/profile.ts', () => ({ profileProvider: atom(undefined) }));
vi.mock('#core/network/index.ts', async (original) => ({
  ...(await original<object>()),
  realtimeClientProvider: atom({ events: { listen: () => () => {} } }),
  apiClientProvider: atom({
    async get() {
      const rates = server.rates();
      // The mock returns undefined unless a test gives it rates, so a request fails by default.
      if (!rates) throw new Error('no network');
      return { body: { data: rates } };
    },
  }),
}));
const { collections } = await import('#core/storage/index.ts');
const { profileProvider } = await import('#core/auth/profile.ts');

/**
 * The names matter: without a usable choice the display currency is found by the words in them.
 */
const toman = { id: tomanCurrencyId, name: 'تومان', decimalPlaces: 0 };
const rial = { id: rialCurrencyId, name: 'ریال ایران', decimalPlaces: 0 };
const dollar = { id: 'usd', name: 'دلار', decimalPlaces: 2 };

const stored = new Map<string, string>();
const storage = {
  get length() {
    return stored.size;
  },
  key: (index: number) => [...stored.keys()][index] ?? null,
  getItem: (key: string) => stored.get(key) ?? null,
  setItem: (key: string, value: string) => void stored.set(key, value),
  removeItem: (key: string) => void stored.delete(key),
} as Storage;

/**
 * Leaving out currencyId means that the profile was not read yet; null means that it was read and
 * names no currency.
 */
function start(currencies: readonly Currency[] | undefined, currencyId?: string | null) {
  const store = createStore();
  store.set(kvStoreProvider, loadKeyValueStore(storage));
  // Without a signed-in user the profile's currency would not be looked at.
  store.set(sessionControllerProvider, SignedIn({ userId: 'u' } as never));
  // The stand-ins can be set; the real ones cannot.
  store.set(collections.currency.listProvider as never, currencies as never);
  if (currencyId !== undefined) store.set(profileProvider as never, { currencyId } as never);
  return store;
}

beforeEach(() => stored.clear());

// Each row gives the currencies, the profile's choice, the expected display currency and its
// scale. In the row 'gone' neither the id nor a name matches, so the first currency is taken; the
// scale still counts in rials, as it knows tomans and otherwise rials.
test.each([
  ['the chosen home currency', [rial, toman], tomanCurrencyId, tomanCurrencyId, { factor: 10 }],
  ['rials for a foreign currency', [dollar, toman, rial], 'usd', rialCurrencyId, { factor: 1 }],
  ['tomans without a choice', [dollar, rial, toman], null, tomanCurrencyId, { factor: 10 }],
  ['the first without home currencies', [dollar], 'gone', 'usd', { currencyId: rialCurrencyId, factor: 1 }],
  ['the chosen home currency before any was read', undefined, tomanCurrencyId, tomanCurrencyId, { factor: 10 }],
  ['the chosen home currency before any arrived', [], tomanCurrencyId, tomanCurrencyId, { factor: 10 }],
  ['nothing without currencies and a choice', [], null, null, null],
])('amounts are shown in %s', async (_case, currencies, profile, display, scale) => {
  const store = start(currencies, profile);
  const stop = store.sub(displayCurrencyProvider, () => {});
  await vi.waitFor(() => expect(store.get(displayCurrencyProvider)).toBe(display));
  if (scale) expect(store.get(currencyScaleProvider)).toMatchObject(scale);
  else expect(store.get(currencyScaleProvider)).toBeNull();
  stop();
});

// Reading the profile in the first run stores its currency as a side effect. The second run has no
// profile and finds that copy at once, without waiting. A pending choice then goes before it.
test('the currency of the last run counts until the profile arrives, an earlier choice always', async () => {
  const first = start([], tomanCurrencyId);
  first.sub(profileCurrencyProvider, () => {});
  await vi.waitFor(() => expect(first.get(profileCurrencyProvider)).toBe(tomanCurrencyId));
  const next = start([]);
  next.sub(profileCurrencyProvider, () => {});
  expect(next.get(profileCurrencyProvider)).toBe(tomanCurrencyId);
  next.set(pendingCurrencyProvider, rialCurrencyId);
  expect(next.get(profileCurrencyProvider)).toBe(rialCurrencyId);
});

test('amounts are shown also when the device can keep nothing more', () => {
  const store = start([rial, toman], tomanCurrencyId);
  // The write that fails is the copy of the profile's currency, made while that currency is being
  // read. The failure must not reach the reader.
  vi.spyOn(storage, 'setItem').mockImplementationOnce(() => {
    throw new Error('the storage is full');
  });
  expect(store.get(displayCurrencyProvider)).toBe(tomanCurrencyId);
});

test('rates come when the network does; a failed refresh keeps them, and so does the device', async () => {
  const twoDollars = (store: ReturnType<typeof start>) => store.get(moneyProvider).converted(2, 'usd');
  const first = start([rial, toman, dollar], tomanCurrencyId);
  const stop = first.sub(moneyProvider, () => {});
  await first.set(exchangeRatesProvider, 'whenOld');
  // Without a rate the amount stays in its own currency instead of turning into a wrong number of
  // tomans.
  expect(twoDollars(first)).toBe('۲ دلار');

  // Good for one answer: 2 dollars at 600,000 rials are 1,200,000 rials, shown as 120,000 tomans.
  // The later refresh gets nothing and fails.
  server.rates.mockReturnValueOnce([{ fromCurrencyId: 'usd', toCurrencyId: rialCurrencyId, rate: '600000' }]);
  onlineChanged.send(true);
  await vi.waitFor(() => expect(twoDollars(first)).toBe('۱۲۰٬۰۰۰ تومان'));
  await first.set(exchangeRatesProvider, 'now');
  // One request failed before the network came, one brought the rate, and the forced one failed
  // again.
  expect(server.rates).toHaveBeenCalledTimes(3);
  expect(twoDollars(first)).toBe('۱۲۰٬۰۰۰ تومان');
  stop();

  // Read at once from a new store, with no request awaited: the rate comes from the stored
  // strings.
  expect(twoDollars(start([rial, toman, dollar], tomanCurrencyId))).toBe('۱۲۰٬۰۰۰ تومان');
});
