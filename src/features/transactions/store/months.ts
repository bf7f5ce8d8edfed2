// The transactions of single months, counted back from this one. A month stays the very same list until something in it
// changes, so that whatever is worked out from it is worked out once.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { addMonths, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { transactionsOfMonth } from '../logic/months.ts';
import { transactionsUpToDay } from '../logic/period-summary.ts';
import { transactionsProvider } from './lists.ts';

type Cut = readonly Transaction[] | undefined;

const isSame = (one: Cut, other: Cut) =>
  one === other ||
  (one?.length === other?.length && one?.every((transaction, index) => transaction === other![index]) === true);

/** The newest first; undefined while they are being read. */
export const transactionsOfMonthAgo = perKey((monthsAgo: number) =>
  selectAtom(
    atom((get): Cut => {
      const transactions = get(transactionsProvider);
      return transactions && transactionsOfMonth(transactions, addMonths(yearMonthOf(get(todayProvider)), -monthsAgo));
    }),
    (cut) => cut,
    isSame,
  ),
);

/** Last month up to the day of the month that today is: what this month can be held against while it runs. */
export const lastMonthSoFarProvider = selectAtom(
  atom((get): Cut => {
    const transactions = get(transactionsProvider);
    const today = toJalali(get(todayProvider));
    return transactions && transactionsUpToDay(transactions, addMonths(today, -1), today.day);
  }),
  (cut) => cut,
  isSame,
);
