// What transactions bring and cost together, and what the money was spent on. Transfers and what stays out of reports
// count for nothing.
import type { BreakdownDimension, ReportMetric } from './enums.ts';
import { hasMoved } from './money.ts';
import type { Transaction } from './records/transaction.ts';

export const countsInReports = (transaction: Transaction): boolean =>
  transaction.includeInReport && transaction.transactionType !== 'enteghal' && hasMoved(transaction);

/** An amount in a currency that all share. */
export type AmountOf = (transaction: Transaction) => number;

export interface SpendingGroup {
  /** Of the category, account or way to pay; null for transactions without one. */
  readonly key: string | null;
  readonly amount: number;
  /** Of the whole, 0 to 1. */
  readonly share: number;
  readonly count: number;
}

export interface SpendingBreakdown {
  readonly total: number;
  /** The largest first. */
  readonly groups: readonly SpendingGroup[];
}

const fields = { category: 'categoryId', account: 'hesabBankiId', paymentMethod: 'raveshPardakhtId' } as const;
const storedTypes = { expense: 'hazine', income: 'daramad' } as const;

export const isOfMetric = (transaction: Transaction, metric: ReportMetric): boolean =>
  countsInReports(transaction) && transaction.transactionType === storedTypes[metric];

/** @param countedUnder where a category counts, when not for itself: with its parent, for example */
export function breakdownOf(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  metric: ReportMetric,
  dimension: BreakdownDimension = 'category',
  countedUnder: (categoryId: string) => string = (categoryId) => categoryId,
): SpendingBreakdown {
  const sums = new Map<string | null, { amount: number; count: number }>();
  let total = 0;
  for (const transaction of transactions) {
    if (!isOfMetric(transaction, metric)) continue;
    const amount = amountOf(transaction);
    if (amount <= 0) continue;
    const id = transaction[fields[dimension]];
    const key = id && dimension === 'category' ? countedUnder(id) : id;
    const sum = sums.get(key) ?? { amount: 0, count: 0 };
    sum.amount += amount;
    sum.count++;
    sums.set(key, sum);
    total += amount;
  }
  const groups = Array.from(sums, ([key, sum]) => ({ key, ...sum, share: sum.amount / total }));
  return { total, groups: groups.sort((a, b) => b.amount - a.amount) };
}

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
  for (const transaction of transactions) {
    if (!countsInReports(transaction)) continue;
    count++;
    if (transaction.transactionType === 'hazine') expense += amountOf(transaction);
    else income += amountOf(transaction);
  }
  const { groups } = breakdownOf(transactions, amountOf, 'expense');
  return {
    income,
    expense,
    count,
    categoryShares: groups.map(({ key, amount, share }) => ({ categoryId: key, amount, share })),
  };
}

/** What several stretches of time come to together. */
export function addTotals(parts: readonly Totals[]): Totals {
  const sumOf = (figure: (part: Totals) => number) => parts.reduce((sum, part) => sum + figure(part), 0);
  const spent = new Map<string | null, number>();
  for (const { categoryId, amount } of parts.flatMap(({ categoryShares }) => categoryShares)) {
    spent.set(categoryId, (spent.get(categoryId) ?? 0) + amount);
  }
  const expense = sumOf((part) => part.expense);
  return {
    income: sumOf((part) => part.income),
    expense,
    count: sumOf((part) => part.count),
    categoryShares: Array.from(spent, ([categoryId, amount]) => ({
      categoryId,
      amount,
      share: amount / expense,
    })).sort((a, b) => b.amount - a.amount),
  };
}
