// Amounts with the name of their currency, in the currency, the digits and the words that the person reads. They show
// every figure: screens write amounts with useMoney of core/money, which knows when to cover them.
import { currencyName } from './currency-names.ts';
import { formatCompactAmount, formatNumber } from './format.ts';
import type { AppLanguage } from './language.ts';
import { amountForCurrencyScale, isHomeCurrency, tomanCurrencyId } from './money.ts';
import type { Currency } from './records/currency.ts';

type CurrencyId = string | null | undefined;

/** Writes amounts in their own currency; only rials and tomans turn into one another. */
export class CurrencyFormatter {
  readonly displayCurrencyId: string | null;
  readonly #currencies: ReadonlyMap<string, Currency>;
  readonly #language: AppLanguage;

  constructor(
    displayCurrencyId: string | null = null,
    currencies: readonly Currency[] = [],
    language: AppLanguage = 'fa',
  ) {
    this.displayCurrencyId = displayCurrencyId;
    this.#currencies = new Map(currencies.map((currency) => [currency.id, currency]));
    this.#language = language;
  }

  format(amount: number, currencyId?: CurrencyId): string {
    const shown = this.resolveAmount(amount, currencyId);
    return formatNumber(shown.amount, {
      decimals: this.decimalPlacesOf(shown.currencyId),
      suffix: this.symbolOf(shown.currencyId),
      language: this.#language,
    });
  }

  /** "12.5 M Toman", for where the whole figure has no room. */
  formatCompact(amount: number, currencyId?: CurrencyId): string {
    const shown = this.resolveAmount(amount, currencyId);
    return formatCompactAmount(shown.amount, { suffix: this.symbolOf(shown.currencyId), language: this.#language });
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

  /** In the language of the person; empty for an unknown currency. */
  nameOf(currencyId: CurrencyId): string {
    const id = currencyId ?? '';
    return currencyName({ id, name: this.#currencies.get(id)?.name ?? '' }, this.#language);
  }

  /** The first word of the name, to stand behind an amount: "دلار". */
  symbolOf(currencyId: CurrencyId): string {
    return this.nameOf(currencyId).trim().split(/\s+/)[0] || '﷼';
  }
}
