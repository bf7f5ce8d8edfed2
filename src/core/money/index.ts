// The front door to money on screens: currencies, exchange rates and formatters that follow the person's choice.
export {
  type CurrencyScale,
  currencyListProvider,
  currencyScaleProvider,
  displayCurrencyProvider,
  pendingCurrencyProvider,
  profileCurrencyProvider,
} from './currencies.ts';
export { amountFormatterProvider, currencyFormatterProvider } from './formatters.ts';
export { currencyRatesProvider, exchangeRatesFetchedAtProvider, exchangeRatesProvider } from './rates.ts';
