/*
 * Compares finished amount texts with what a writer makes of rials, foreign amounts and amounts
 * without a currency. The writers run while the table is built, so one that throws stops the file
 * from loading instead of failing a single case.
 */
import { expect, test } from 'vitest';
import { CurrencyFormatter } from './currency-format.ts';
import type { AppLanguage } from './language.ts';
import { CurrencyRates, rialCurrencyId, tomanCurrencyId } from './money.ts';
import { moneyWriter } from './money-writer.ts';

const dollar = { id: 'usd', name: 'دلار آمریکا', decimalPlaces: 2 };
/**
 * In rials, so a conversion to tomans goes through the rial: 600,000 × 0.1 = 60,000 tomans for a
 * dollar, and 12.5 dollars become 750,000. 'eur' is left out on purpose of the table's last case.
 */
const rates = new CurrencyRates(tomanCurrencyId, [{ fromCurrencyId: 'usd', toCurrencyId: rialCurrencyId, rate: 6e5 }]);
const money = (language: AppLanguage) => moneyWriter(new CurrencyFormatter(tomanCurrencyId, [dollar], language), rates);

test.each([
  [money('fa').ofRials(125_000), '۱۲٬۵۰۰ تومان'],
  [money('en').ofRials(125_000), '12,500 Toman'],
  [money('ar').ofRials(125_000), '١٢٬٥٠٠ تومان'],
  // The sign stays beside its digits in a text from right to left.
  [money('fa').ofRials(-125_000, { signed: true }), '\u2066-۱۲٬۵۰۰\u2069 تومان'],
  [money('fa').ofRials(125_000, { signed: true }), '\u2066+۱۲٬۵۰۰\u2069 تومان'],
  [money('en').ofRials(0, { signed: true }), '0 Toman'],
  [money('en').ofRials(25_000_000, { compact: true }), '2.5 M Toman'],
  [money('en').own('12.5', 'usd'), '12.5 USD'],
  [money('en').converted('12.5', 'usd'), '750,000 Toman'],
  // Amounts without a currency are in rials.
  [money('en').own('125000', null), '12,500 Toman'],
  [money('en').converted('125000', ''), '12,500 Toman'],
  // Without a rate it keeps its currency.
  [money('en').converted('12.5', 'eur'), '13 ﷼'],
])('%s', (written, expected) => expect(written).toBe(expected));
