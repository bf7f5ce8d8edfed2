// The transactions of which reports tell: what is being deleted counts no longer, though its undo is still offered.
import { type Atom, atom, type Getter } from 'jotai';
import { addMonths, type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { todayProvider } from '#core/state/today.ts';
import { unhurried } from '#core/state/unhurried.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';

const told = (list: Atom<readonly Transaction[] | undefined>) =>
  unhurried(
    atom((get) => {
      const transactions = get(list);
      const deleted = get(pendingDeletionIdsProvider);
      if (!transactions || deleted.size === 0) return transactions;
      const left = transactions.filter(({ id }) => !deleted.has(id));
      // The very same list where something else is being deleted: nothing is worked out again.
      return left.length === transactions.length ? transactions : left;
    }),
  );

/** The newest first; undefined while they are being read. */
export const toldTransactionsProvider = told(collections.transaction.listProvider);

/** The same, there before the whole of a long list: all that is told of the last twelve months. */
export const recentlyToldProvider = told(collections.transaction.lastYearsProvider);

const lastYearToldProvider = told(collections.transaction.lastYearProvider);
const lastMonthsToldProvider = told(collections.transaction.lastMonthsProvider);

/** Of the lists that hold everything from this month on, the one that is there first. */
export function toldFrom({ year, month }: YearMonth, today: When) {
  const now = yearMonthOf(today);
  const monthsAgo = (now.year - year) * 12 + now.month - month;
  if (monthsAgo <= 1) return lastMonthsToldProvider;
  if (monthsAgo <= 12) return lastYearToldProvider;
  return monthsAgo <= 24 ? recentlyToldProvider : toldTransactionsProvider;
}

/** The same with the year before, with which those months are compared. */
export const toldBeside = (month: YearMonth, today: When) => toldFrom(addMonths(month, -12), today);

/** What is needed to tell of this month and those after it. */
export const toldSince = (get: Getter, month: YearMonth) => get(toldBeside(month, get(todayProvider)));
