// Amounts as finished texts in the language of the person, for figures, sentences, tooltips and labels alike.
import type { CurrencyFormatter } from './currency-format.ts';
import { coveredAmount, withSign } from './format.ts';
import { type CurrencyRates, readAmount, rialCurrencyId } from './money.ts';

export interface AmountStyle {
  /** Puts a plus before what comes in; a minus always stands before what is below zero. */
  readonly signed?: boolean;
  /** "12.5 M Toman": for axes and narrow places. */
  readonly compact?: boolean;
}

type CurrencyId = string | null | undefined;

/** An amount without a currency is one in rials. */
export interface MoneyWriter {
  /** What is counted in rials: balances, sums, limits. Written in the currency in which the person thinks. */
  ofRials(rials: number, style?: AmountStyle): string;
  /** Any amount, written in the currency in which the person thinks as far as a rate leads there. */
  converted(amount: number | string, currencyId: CurrencyId, style?: AmountStyle): string;
  /** The amount of a record as it was entered: dollars stay dollars; tomans and rials turn into one another. */
  own(amount: number | string, currencyId: CurrencyId, style?: AmountStyle): string;
}

export function moneyWriter(currency: CurrencyFormatter, rates: CurrencyRates): MoneyWriter {
  const write = (amount: number, currencyId: CurrencyId, { signed = false, compact = false }: AmountStyle = {}) => {
    const text = compact ? currency.formatCompact(amount, currencyId) : currency.format(amount, currencyId);
    return withSign(signed && amount > 0 ? `+${text}` : text);
  };
  const converted: MoneyWriter['converted'] = (amount, givenId, style) => {
    const [shown, currencyId] = [readAmount(amount), givenId || rialCurrencyId];
    return rates.canConvert(currencyId)
      ? write(rates.toDisplayAmount(shown, currencyId), rates.displayCurrencyId, style)
      : write(shown, currencyId, style);
  };
  return {
    converted,
    ofRials: (rials, style) => converted(rials, rialCurrencyId, style),
    own: (amount, currencyId, style) => write(readAmount(amount), currencyId || rialCurrencyId, style),
  };
}

export const coveringWriter: MoneyWriter = {
  ofRials: () => coveredAmount,
  converted: () => coveredAmount,
  own: () => coveredAmount,
};
