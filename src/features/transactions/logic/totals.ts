// What transactions bring and cost together, and what the money was spent on. Transfers and what stays out of reports
// count for nothing.
import type { Transaction } from '#core/model/records/transaction.ts';
import { countsInReports } from './filter.ts';

/** An amount in a currency that all share. */
export type AmountOf = (transaction: Transaction) => number;

export interface CategorySpendShare {
  /** Null for expenses without a category. */
  readonly categoryId: string | null;
  readonly amount: number;
  /** Of all expenses, 0 to 1. */
  readonly share: number;
}

export interface Totals {
  readonly income: number;
  readonly expense: number;
  readonly count: number;
  /** The largest first. */
  readonly categoryShares: readonly CategorySpendShare[];
}

export function totalsOf(transactions: readonly Transaction[], amountOf: AmountOf): Totals {
  let [income, expense, count] = [0, 0, 0];
  const spent = new Map<string | null, number>();
  for (const transaction of transactions) {
    if (!countsInReports(transaction)) continue;
    const amount = amountOf(transaction);
    count++;
    if (transaction.transactionType !== 'hazine') income += amount;
    else {
      expense += amount;
      if (amount > 0) spent.set(transaction.categoryId, (spent.get(transaction.categoryId) ?? 0) + amount);
    }
  }
  const categoryShares = Array.from(spent, ([categoryId, amount]) => ({
    categoryId,
    amount,
    share: expense > 0 ? amount / expense : 0,
  })).sort((a, b) => b.amount - a.amount);
  return { income, expense, count, categoryShares };
}
