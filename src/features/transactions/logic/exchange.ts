// Money that is changed on its way from one account to another: what left the one and what reached the other are two amounts.
// The record holds the foreign one, and how many rials really moved for it.
import {
  isHomeCurrency,
  readAmount,
  tomanCurrencyId,
  wholeRials,
  withAmountIn,
  withToldRials,
} from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { ownCurrencyOf, type TransactionForm } from './form.ts';

export interface Exchange {
  /** In which the other amount is typed. */
  readonly currencyId: string;
  /** The account that the other amount left or reached. */
  readonly account: HesabBanki;
  readonly isArriving: boolean;
}

export const homeCurrencyOf = (usualCurrencyId: string): string =>
  isHomeCurrency(usualCurrencyId) ? usualCurrencyId : tomanCurrencyId;

/** Undefined where one amount says it all. Between two foreign accounts the day's rate has to do. */
export function exchangeOf(
  { type, accountId, destinationAccountId }: TransactionForm,
  accounts: readonly HesabBanki[],
  { currencyId, usualCurrencyId }: { readonly currencyId: string; readonly usualCurrencyId: string },
): Exchange | undefined {
  if (type !== 'enteghal') return;
  const [from, to] = [accountId, destinationAccountId].map((id) => accounts.find((account) => account.id === id));
  if (!from || !to) return;
  const [left, reached] = [ownCurrencyOf(from), ownCurrencyOf(to)];
  const foreign = left ?? reached;
  if (!foreign || (left && reached)) return;
  const isTypedForeign = currencyId === foreign;
  if (!isTypedForeign && !isHomeCurrency(currencyId)) return;
  // The amount that was typed is that of the account which holds such money.
  const isArriving = isTypedForeign === (left !== null);
  return {
    currencyId: isTypedForeign ? homeCurrencyOf(usualCurrencyId) : foreign,
    account: isArriving ? to : from,
    isArriving,
  };
}

/** @param record as the form says it without the other amount */
export function withExchange(record: Transaction, otherText: string, exchange: Exchange | undefined): Transaction {
  if (!exchange) return record;
  const other = readAmount(otherText);
  // Empty, not absent, tells the server that the day's rate counts again.
  if (!(other > 0)) return { ...record, mablaghBanki: '', rialMablagh: null };
  if (isHomeCurrency(exchange.currencyId)) return withToldRials(record, wholeRials(other, exchange.currencyId));
  const rials = wholeRials(record.mablagh, record.currencyId);
  return withToldRials(withAmountIn(record, otherText, exchange.currencyId), rials);
}
