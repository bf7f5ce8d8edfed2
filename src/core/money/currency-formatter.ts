// Names, decimal places and units of currencies, for fields. What stands on a screen is written by the money writer.
import { atom } from 'jotai';
import { CurrencyFormatter } from '#core/model/currency-format.ts';
import { isHomeCurrency } from '#core/model/money.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { currencyListProvider, displayCurrencyProvider } from './currencies.ts';

export const currencyFormatterProvider = atom(
  (get) =>
    new CurrencyFormatter(get(displayCurrencyProvider), get(currencyListProvider), get(localeControllerProvider)),
);

/** What a field that asks for a currency offers. */
export const currencyChoicesProvider = atom((get) => {
  const formatter = get(currencyFormatterProvider);
  const language = get(localeControllerProvider);
  return get(currencyListProvider).map(({ id, name }) => {
    const label = formatter.nameOf(id);
    const whole = tradedName(name, language);
    // Not everybody knows what "TRY" is.
    return { value: id, label, subtitle: isHomeCurrency(id) || whole === label ? null : whole };
  });
});
