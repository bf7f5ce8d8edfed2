// The transactions of one month, cut out of the whole list and summed up once for everybody who tells of them.
import { addMonths, jalaliMonthStart, type YearMonth } from '#core/model/jalali.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, type Totals, totalsOf } from '#core/model/totals.ts';

type Transactions = readonly Transaction[];

/** Fewer days say nothing about the way a month goes. */
export const fewestComparedDays = 7;

const known = new WeakMap<Transactions, Map<string, Transactions>>();
/** What was last cut out for each month, from whichever list. */
const latest = new Map<string, WeakRef<Transactions>>();

/** The very same list as before where the month has not changed: what was worked out from it still holds. */
function asBefore(key: string, cut: Transactions): Transactions {
  const before = latest.get(key)?.deref();
  if (before?.length === cut.length && before.every((transaction, index) => transaction === cut[index])) return before;
  latest.set(key, new WeakRef(cut));
  return cut;
}

/**
 * The newest first; the very same list as long as nothing in the month was recorded or changed.
 * @param transactions the newest first
 */
export function transactionsOfMonth(transactions: Transactions, month: YearMonth): Transactions {
  const months = known.get(transactions) ?? new Map<string, Transactions>();
  known.set(transactions, months);
  const key = `${month.year}/${month.month}`;
  const held =
    months.get(key) ??
    asBefore(key, entriesBetween(transactions, jalaliMonthStart(month), jalaliMonthStart(addMonths(month, 1))));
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
