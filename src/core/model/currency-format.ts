// Amounts with the name of their currency, in the currency that the person wants to see.
import { formatNumber } from './format.ts';
import { amountForCurrencyScale, type CurrencyRates, isHomeCurrency, tomanCurrencyId } from './money.ts';
import type { Currency } from './records/currency.ts';

type CurrencyId = string | null | undefined;

/** Writes amounts in their own currency; only rials and tomans turn into one another. */
export class CurrencyFormatter {
  readonly displayCurrencyId: string | null;
  readonly #currencies: ReadonlyMap<string, Currency>;

  constructor(displayCurrencyId: string | null = null, currencies: readonly Currency[] = []) {
    this.displayCurrencyId = displayCurrencyId;
    this.#currencies = new Map(currencies.map((currency) => [currency.id, currency]));
  }

  format(amount: number, currencyId?: CurrencyId): string {
    const shown = this.resolveAmount(amount, currencyId);
    return formatNumber(shown.amount, {
      decimals: this.decimalPlacesOf(shown.currencyId),
      suffix: this.symbolOf(shown.currencyId),
    });
  }

  /** The amount and the currency as which it is shown. */
  resolveAmount(amount: number, currencyId: CurrencyId): { readonly amount: number; readonly currencyId: CurrencyId } {
    const display = this.displayCurrencyId;
    if (display === currencyId || !isHomeCurrency(display) || !isHomeCurrency(currencyId))
      return { amount, currencyId };
    const rials = amountForCurrencyScale(amount, currencyId);
    return { amount: display === tomanCurrencyId ? rials / 10 : rials, currencyId: display };
  }

  decimalPlacesOf(currencyId: CurrencyId): number {
    return this.#currencies.get(currencyId ?? '')?.decimalPlaces ?? 0;
  }

  symbolOf(currencyId: CurrencyId): string {
    const name = this.#currencies.get(currencyId ?? '')?.name.replace(/\s+/g, '');
    // Tomans under the rial sign, while the currencies are still being read, would look ten times too small.
    return name || (currencyId === tomanCurrencyId ? 'تومان' : '﷼');
  }
}

/** Writes amounts in the display currency wherever a rate leads there. */
export class AmountFormatter {
  readonly rates: CurrencyRates;
  readonly currency: CurrencyFormatter;

  constructor(rates: CurrencyRates, currency: CurrencyFormatter) {
    this.rates = rates;
    this.currency = currency;
  }

  /** An amount that is already in the display currency. */
  format(amount: number): string {
    return this.currency.format(amount, this.rates.displayCurrencyId);
  }

  toDisplayAmount(amount: number, currencyId: CurrencyId): number {
    return this.rates.toDisplayAmount(amount, currencyId);
  }

  formatConverted(amount: number, currencyId: CurrencyId): string {
    return this.rates.canConvert(currencyId)
      ? this.format(this.toDisplayAmount(amount, currencyId))
      : this.currency.format(amount, currencyId);
  }
}
