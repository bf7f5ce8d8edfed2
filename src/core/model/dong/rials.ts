// Amounts of groups are written in rials for everybody: a third of a bill is seldom a whole number of tomans, and its rest
// could then neither be seen nor be paid.
import { CurrencyFormatter } from '../currency-format.ts';
import type { AppLanguage } from '../language.ts';
import { CurrencyRates, rialCurrencyId } from '../money.ts';
import { type MoneyWriter, moneyWriter } from '../money-writer.ts';

export const rialWriter = (language: AppLanguage): MoneyWriter =>
  moneyWriter(new CurrencyFormatter(rialCurrencyId, [], language), new CurrencyRates(rialCurrencyId));
