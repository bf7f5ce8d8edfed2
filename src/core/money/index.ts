// The front door to money on screens: currencies, exchange rates and formatters that follow the person's choice. Home
// begins with it: fields of forms and charts are imported from their own files.

export { Amount, type AmountProps, SignedAmount } from './amount.tsx';
export {
  type CurrencyScale,
  currencyListProvider,
  currencyScaleProvider,
  displayCurrencyProvider,
  pendingCurrencyProvider,
  profileCurrencyProvider,
} from './currencies.ts';
export { currencyChoicesProvider, currencyFormatterProvider } from './currency-formatter.ts';
export { DueLine, type DueLineProps, DueRow } from './due-row.tsx';
export { hideBalanceProvider } from './hidden-amounts.ts';
export { KeyFigure } from './key-figure.tsx';
export { currencyRatesProvider, exchangeRatesProvider, inRialsProvider } from './rates.ts';
export { RecordRow } from './record-row.tsx';
export { serverTextProvider, useServerText } from './server-text.ts';
export { SumCard } from './sum-card.tsx';
export { moneyProvider, plainMoneyProvider, useMoney, usePlainMoney } from './writer.ts';
