// What one unit of each foreign currency was worth in rials at a time; the market moves those that name a source.
import { textOf } from '#core/model/json.ts';
import { CurrencyRates, type ExchangeRate } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '../store/database.ts';
import { everybody, listRecords } from '../store/records.ts';
import { priceAt } from './prices.ts';

export const exchangeRatesAt = (db: Database, at: number): Doc[] =>
  listRecords(db, everybody, 'currency-rate').map(({ doc }) => ({
    ...doc,
    rate: priceAt(textOf(doc.source), at) ?? doc.rate,
  }));

export const ratesAt = (db: Database, at: number) =>
  new CurrencyRates(null, exchangeRatesAt(db, at) as unknown as readonly ExchangeRate[]);
