// The exchange rates of the server. The device keeps the last ones, so that amounts without a network have a worth, too.
import { atom } from 'jotai';
import { revisionOf } from '#core/live/revisions.ts';
import { plainCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { CurrencyRates, type ExchangeRate, readAmount } from '#core/model/money.ts';
import { guardApiCall } from '#core/network/index.ts';
import { displayCurrencyProvider } from './currencies.ts';

function readRates(answer: unknown): readonly ExchangeRate[] {
  if (!Array.isArray(answer)) throw new TypeError('a list of rates expected');
  return answer.map((item) => {
    const { fromCurrencyId, toCurrencyId, rate } = docOf(item);
    return { fromCurrencyId: textOf(fromCurrencyId), toCurrencyId: textOf(toCurrencyId), rate: readAmount(rate) };
  });
}

/** Without a value until the server has once answered on this device. */
export const exchangeRatesProvider = serverSnapshot({
  load: (client) => guardApiCall(readRates, () => client.get('/daraei/currency-rates')),
  freshFor: 600_000,
  basis: revisionOf('currency-rate'),
  copy: plainCopy('money.rates', readRates),
});

export const currencyRatesProvider = atom(
  (get) => new CurrencyRates(get(displayCurrencyProvider), get(exchangeRatesProvider).value),
);

/** Gives any amount in rials, in which all are added up; null, and not counted, when nobody knows its rate. */
export const inRialsProvider = atom((get) => {
  const rates = get(currencyRatesProvider);
  return (amount: number, currencyId: string | null | undefined) => rates.inRials(amount, currencyId);
});
