// The transactions of one month, cut out of the whole list and summed up once for everybody who tells of them.
import { addMonths, jalaliMonthStart, type YearMonth } from '#core/model/jalali.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, type Totals, totalsOf } from '#core/model/totals.ts';

type Transactions = readonly Transaction[];

/** Fewer days say nothing about the way a month goes. */
export const fewestComparedDays = 7;

const known = new WeakMap<Transactions, Map<string, Transactions>>();

/**
 * The newest first; the very same list as long as nothing was recorded or changed.
 * @param transactions the newest first
 */
export function transactionsOfMonth(transactions: Transactions, month: YearMonth): Transactions {
  const months = known.get(transactions) ?? new Map<string, Transactions>();
  known.set(transactions, months);
  const key = `${month.year}/${month.month}`;
  const held =
    months.get(key) ?? entriesBetween(transactions, jalaliMonthStart(month), jalaliMonthStart(addMonths(month, 1)));
  months.set(key, held);
  return held;
}

const summedUp = new WeakMap<Transactions, { readonly amountOf: AmountOf; readonly totals: Totals }>();

/** What a month came to. */
export function totalsOfMonth(transactions: Transactions, amountOf: AmountOf, month: YearMonth): Totals {
  const held = transactionsOfMonth(transactions, month);
  const known = summedUp.get(held);
  if (known?.amountOf === amountOf) return known.totals;
  const totals = totalsOf(held, amountOf);
  summedUp.set(held, { amountOf, totals });
  return totals;
}
