// The exchange rates of the server, fetched when a screen first needs them.
import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { jsonMapOf, textOf } from '#core/model/json.ts';
import { CurrencyRates, type ExchangeRate, readAmount } from '#core/model/money.ts';
import { resourceApi } from '#core/network/index.ts';
import { now, onlineChanged } from '#core/platform/phone.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { displayCurrencyProvider } from './currencies.ts';

interface FetchedRates {
  readonly rates: readonly ExchangeRate[];
  /** In epoch milliseconds; undefined until the server answered. */
  readonly fetchedAt: number | undefined;
}

const none: FetchedRates = { rates: [], fetchedAt: undefined };

const rateApi = resourceApi('daraei/currency-rates', (item): ExchangeRate => {
  const doc = jsonMapOf(item);
  return {
    fromCurrencyId: textOf(doc.fromCurrencyId),
    toCurrencyId: textOf(doc.toCurrencyId),
    rate: readAmount(doc.rate),
  };
});

const attempt = atom(0);
/** One holder in each store, so that a refresh that fails keeps the rates that are there. */
const latest = atom(() => ({ answer: none }));
const fetched = unwrap(
  atom(async (get) => {
    get(attempt);
    const held = get(latest);
    if (!get(signedInUserProvider)) return none;
    const result = await rateApi.fetchAll();
    if (result.ok) held.answer = { rates: result.value, fetchedAt: now() };
    return held.answer;
  }),
  (previous) => previous ?? none,
);

/** Setting it asks the server again. */
export const exchangeRatesProvider = atom(
  (get) => get(fetched).rates,
  (_get, set) => set(attempt, (count) => count + 1),
);
exchangeRatesProvider.onMount = (refresh) => onlineChanged.listen((online) => online && refresh());

export const exchangeRatesFetchedAtProvider = atom((get) => get(fetched).fetchedAt);

export const currencyRatesProvider = atom(
  (get) => new CurrencyRates(get(displayCurrencyProvider), get(exchangeRatesProvider)),
);
