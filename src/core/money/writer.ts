// The one writer of amounts for screens. It gives bullets while the person hides amounts.
import { atom, useAtomValue } from 'jotai';
import { coveringWriter, moneyWriter } from '#core/model/money-writer.ts';
import { currencyFormatterProvider } from './currency-formatter.ts';
import { hideBalanceProvider } from './hidden-amounts.ts';
import { currencyRatesProvider } from './rates.ts';

/** Shows every figure: only for what a person opened to enter or to pay, and for exports. */
export const plainMoneyProvider = atom((get) =>
  moneyWriter(get(currencyFormatterProvider), get(currencyRatesProvider)),
);

export const moneyProvider = atom((get) => (get(hideBalanceProvider) ? coveringWriter : get(plainMoneyProvider)));

/** `const money = useMoney();` and then `money.ofRials(balance)`. */
export const useMoney = () => useAtomValue(moneyProvider);
export const usePlainMoney = () => useAtomValue(plainMoneyProvider);
