// The formatters with which every screen writes amounts.
import { atom } from 'jotai';
import { AmountFormatter, CurrencyFormatter } from '#core/model/currency-format.ts';
import { currencyListProvider, displayCurrencyProvider } from './currencies.ts';
import { currencyRatesProvider } from './rates.ts';

/**
 * Built anew when the display currency or the list of currencies changes.
 */
export const currencyFormatterProvider = atom(
  (get) => new CurrencyFormatter(get(displayCurrencyProvider), get(currencyListProvider)),
);

/**
 * Follows the rates and the formatter above, so a new rate or another display currency redraws the
 * amounts written with it.
 */
export const amountFormatterProvider = atom(
  (get) => new AmountFormatter(get(currencyRatesProvider), get(currencyFormatterProvider)),
);
