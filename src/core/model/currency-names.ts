// The names of currencies in the languages of the app. Records know only the Persian one.
import { memberOf } from './json.ts';
import { type AppLanguage, type TextTriple, textsIn } from './language.ts';
import { rialCurrencyId, tomanCurrencyId } from './money.ts';
import type { Currency } from './records/currency.ts';

const homeNames: Readonly<Record<string, TextTriple>> = {
  [tomanCurrencyId]: ['تومان', 'Toman', 'تومان'],
  [rialCurrencyId]: ['ریال', 'Rial', 'ريال'],
};

const foreignNames: Readonly<Record<string, readonly [english: string, arabic: string]>> = {
  'دلار آمریکا': ['USD', 'دولار'],
  یورو: ['EUR', 'يورو'],
  'درهم امارات': ['AED', 'درهم'],
  'لیر ترکیه': ['TRY', 'ليرة تركية'],
};

/** The name that the record gives counts in Persian; the home currencies have one even before any record was read. */
export function currencyName({ id, name }: Pick<Currency, 'id' | 'name'>, language: AppLanguage): string {
  const [english, arabic] = memberOf(foreignNames, name) ?? [name, name];
  const [persian, ...others] = homeNames[id] ?? [name, english, arabic];
  return textsIn[language](name || persian, ...others);
}
