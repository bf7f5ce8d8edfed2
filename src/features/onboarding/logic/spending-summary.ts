// What the last ninety days cost, as soon as there is enough to say something.
import { dayMs } from '#core/model/day-number.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type AmountOf, countsInReports, isOfMetric } from '#core/model/totals.ts';

export interface SpendingSummary {
  /** How many transactions it stands on. */
  readonly count: number;
  /** Since the first of them. */
  readonly days: number;
  /** So many months they cover, 1 to 3. */
  readonly months: number;
  readonly spent: number;
  /** Undefined before a month is over: a few days say nothing about one. */
  readonly perMonth: number | undefined;
  readonly income: number;
  readonly largest: { readonly amount: number; readonly date: string };
}

const fewestExpenses = 3;
const wholeMonth = 28;

/** Undefined where a few expenses say nothing yet. */
export function spendingSummaryOf(
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  now: number,
): SpendingSummary | undefined {
  const counted = transactions.flatMap((transaction) => {
    const { tarikh } = transaction;
    const age = tarikh ? now - Date.parse(tarikh) : -1;
    const amount = amountOf(transaction);
    const isCounted = age >= 0 && age <= 90 * dayMs && countsInReports(transaction) && amount > 0;
    return isCounted ? [{ amount, age, date: tarikh!, isExpense: isOfMetric(transaction, 'expense') }] : [];
  });
  const sumOf = (isExpense: boolean) =>
    counted.reduce((sum, entry) => (entry.isExpense === isExpense ? sum + entry.amount : sum), 0);
  const expenses = counted.filter(({ isExpense }) => isExpense);
  if (expenses.length < fewestExpenses) return;
  const days = Math.floor(Math.max(...counted.map(({ age }) => age)) / dayMs);
  const months = Math.min(Math.max(Math.ceil(days / 30), 1), 3);
  const spent = sumOf(true);
  const largest = expenses.reduce((most, entry) => (entry.amount > most.amount ? entry : most));
  const perMonth = days < wholeMonth ? undefined : spent / months;
  return { count: counted.length, days: Math.max(days, 1), months, spent, perMonth, income: sumOf(false), largest };
}
