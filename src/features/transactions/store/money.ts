// Amounts of transactions in the currencies that lists, totals and forms need.
import { atom } from 'jotai';
import { isHomeCurrency, rialsOf, tomanCurrencyId } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import {
  currencyListProvider,
  currencyRatesProvider,
  displayCurrencyProvider,
  profileCurrencyProvider,
} from '#core/money/index.ts';

/** Gives what a transaction counts for in rials; nothing for a foreign amount whose worth nobody knows. */
export const amountInRialsProvider = atom((get) => {
  const rates = get(currencyRatesProvider);
  return (transaction: Transaction) => rialsOf(transaction, rates) ?? 0;
});

/** The currency of a new transaction. Known even before the list of currencies is: no amount is stored without one. */
export const usualCurrencyProvider = atom((get): string => {
  const own = get(profileCurrencyProvider);
  const isKnown = isHomeCurrency(own) || get(currencyListProvider).some((currency) => currency.id === own);
  return (isKnown ? own : get(displayCurrencyProvider)) ?? tomanCurrencyId;
});
