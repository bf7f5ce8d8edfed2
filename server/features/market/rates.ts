// What one unit of each foreign currency was worth at a time; the market moves the rates that name a source.
import { CurrencyRates, type ExchangeRate, rialCurrencyId } from '#core/model/money.ts';
import { CurrencyRate, isFetched } from '#core/model/records/currency-rate.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, listRecords, type StoredRecord } from '#server/store/records.ts';
import { priceAt } from './prices.ts';

export const currencyRateKind = 'currency-rate';
const minuteMs = 60_000;
const homeRates = new CurrencyRates();

/** What its source says, which names prices in rials; null when it says nothing. */
export function marketRateAt({ fetcherProvider, toCurrencyId }: CurrencyRate, at: number): number | null {
  const price = priceAt(fetcherProvider, at);
  return price === undefined ? null : homeRates.convert(price, rialCurrencyId, toCurrencyId);
}

/** What somebody wrote down holds until the next price is due. */
export function rateAt(stored: StoredRecord, at: number): CurrencyRate {
  const kept = CurrencyRate.read(entityOf(stored));
  const { fetchIntervalMinutes, rate } = kept;
  const since = at - Date.parse(stored.editedAt);
  const isFresh = since >= 0 && (fetchIntervalMinutes === 0 || since < fetchIntervalMinutes * minuteMs);
  if (!isFetched(kept) || (rate !== null && isFresh)) return kept;
  return { ...kept, rate: marketRateAt(kept, at) ?? rate };
}

/** Only those that the office has switched on. */
export const asExchangeRates = (rates: readonly CurrencyRate[]): ExchangeRate[] =>
  rates
    .filter(({ isActive }) => isActive)
    .map(({ fromCurrencyId, toCurrencyId, rate }) => ({ fromCurrencyId, toCurrencyId, rate: rate ?? 0 }));

export const exchangeRatesAt = (db: Database, at: number): ExchangeRate[] =>
  asExchangeRates(listRecords(db, everybody, currencyRateKind).map((stored) => rateAt(stored, at)));

export const ratesAt = (db: Database, at: number) => new CurrencyRates(null, exchangeRatesAt(db, at));
