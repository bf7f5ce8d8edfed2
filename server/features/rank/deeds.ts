// What a household did well, from its own records.
import { readBooks } from '#core/model/advice/figures.ts';
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { type PaidDue, paidDues } from '#core/model/advice/to-pay.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { agreesWithBank } from '#core/model/insights/balance-drift.ts';
import { addMonths, jalaliMonthEnd, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { HadafVariz } from '#core/model/records/hadaf.ts';
import { toldBalancesOf } from '#server/features/accounts/told-balances.ts';
import { adviceFor, booksFor } from '#server/features/advice/advice.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Household } from '#server/people/household.ts';
import type { Deed, Standing } from './points.ts';

/** Who pays early is in time, too. */
export const isOnTime = ({ due, at }: PaidDue): boolean => dayNumber(at) <= dayNumber(due);

/** An installment that was paid in parts is one due, and paid once the last of them is. */
export function duesPaidBy(household: Household, now: number): readonly PaidDue[] {
  // Sorted by the time of payment, because a later entry in the map replaces an earlier one with
  // the same key, and the last part has to win.
  const paid = paidDues(readBooks(booksFor(household, now))).toSorted((a, b) => +new Date(a.at) - +new Date(b.at));
  // Parts of one installment share loan and due time; everything else is keyed by its index and so
  // stays by itself. Parts paid 12, 4 and 3 days ago leave one due, paid 3 days ago. It keeps the
  // position of its first part, so the result need not be in order of payment.
  const dues = new Map(
    paid.map((one, index) => [one.kind === 'aghsat' ? `${one.id} ${+new Date(one.due)}` : index, one]),
  );
  return [...dues.values()];
}

/**
 * Every kind but a withdrawal counts, also one that is not set.
 */
export const isPutIn = ({ noe }: HadafVariz): boolean => noe !== 'bardasht';

/** The finished months whose end still counts. */
const countedMonths = 3;

/**
 * A month without active budgets does not count; `every` alone would call it kept. Spending
 * exactly the amount is still within it, and one budget overspent loses the month.
 */
function isWithinBudget({ db, owner }: Household, month: YearMonth): boolean {
  const budgets = budgetsInMonth(db, owner, month).filter(({ isActive }) => isActive);
  return budgets.length > 0 && budgets.every(({ amount, spentAmount }) => spentAmount <= amount);
}

/**
 * Deeds are not cut to the days that count: `RankBook` leaves out those too old or still to come.
 */
export function deedsOf(household: Household, now: number): readonly Deed[] {
  const books = booksFor(household, now);
  const { accounts, transactions, categories, deposits } = books;
  // These are the days the transactions are dated, not those on which they were entered. The set
  // below makes a day with five of them one deed.
  const days = transactions.flatMap(({ tarikh }) => (tarikh ? dayNumber(tarikh) : []));
  // Transfers are left out here, though they do count for the logged day above.
  const filed = transactions.filter(
    ({ categoryId, tarikh, transactionType }) =>
      tarikh && transactionType !== 'enteghal' && !isUnfiled(categoryId, categories),
  );
  // Starts with the month before this one, as the current month could still go over its budget.
  // Each counts on its last day.
  const months = Array.from({ length: countedMonths }, (_, index) => addMonths(yearMonthOf(now), -index - 1));
  return [
    ...[...new Set(days)].map((day): Deed => ({ source: 'logged_day', day })),
    ...filed.map(({ tarikh }): Deed => ({ source: 'categorised_tx', day: dayNumber(tarikh!) })),
    ...duesPaidBy(household, now)
      .filter(isOnTime)
      .map(({ at }): Deed => ({ source: 'due_on_time', day: dayNumber(at) })),
    ...deposits.filter(isPutIn).map(({ tarikh }): Deed => ({ source: 'goal_deposit', day: dayNumber(tarikh) })),
    ...toldBalancesOf(household, accounts)
      .filter((told) => agreesWithBank(books, told))
      .map(({ at }): Deed => ({ source: 'clean_reconciliation', day: dayNumber(at) })),
    ...months
      .filter((month) => isWithinBudget(household, month))
      .map((month): Deed => ({ source: 'month_under_budget', day: dayNumber(jalaliMonthEnd(month)) })),
  ];
}

export const mostMonthsKept = 6;

/** Money for bad times counts for as long as it lies there. */
export function standingOf(household: Household, now: number): Standing {
  const { atHand, spentMonthly } = adviceFor(household, now);
  // Savings of 250 at 100 a month are two months. Debts count as none, and without known spending
  // there is nothing to divide by, so that is none as well.
  const months = spentMonthly ? Math.floor(Math.max(atHand.savings, 0) / spentMonthly) : 0;
  return { emergency_fund: Math.min(months, mostMonthsKept) };
}
