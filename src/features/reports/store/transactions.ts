// The transactions of which reports tell: what is being deleted counts no longer, though its undo is still offered.
import { type Atom, atom, type Getter } from 'jotai';
import { type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';

const told = (list: Atom<readonly Transaction[] | undefined>) =>
  atom((get) => {
    const transactions = get(list);
    const deleted = get(pendingDeletionIdsProvider);
    if (!transactions || deleted.size === 0) return transactions;
    const left = transactions.filter(({ id }) => !deleted.has(id));
    // The very same list where something else is being deleted: nothing is worked out again.
    return left.length === transactions.length ? transactions : left;
  });

/** The newest first; undefined while they are being read. */
export const toldTransactionsProvider = told(collections.transaction.listProvider);

/** The same, there before the whole of a long list: all that is told of the last twelve months. */
export const recentlyToldProvider = told(collections.transaction.lastYearsProvider);

/** What a month of the last twelve is compared with is as recent. */
export const isToldEarly = ({ year, month }: YearMonth, today: When) => {
  const now = yearMonthOf(today);
  return (now.year - year) * 12 + now.month - month < 12;
};

/** What is needed to tell of this month and those after it. */
export const toldSince = (get: Getter, month: YearMonth) =>
  get(isToldEarly(month, get(todayProvider)) ? recentlyToldProvider : toldTransactionsProvider);
