// The expenses of single months. A month is cut out of the sorted list, so that a long past costs nothing.
import { atom } from 'jotai';
import { expensesIn } from '#core/model/budgets/spending.ts';
import { monthOfYm, ymOf } from '#core/model/budgets/year-month.ts';
import { jalaliMonthStart, type YearMonth } from '#core/model/jalali.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { perKey } from '#core/state/per-key.ts';
import { bootstrappedProvider } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { groupBooksProvider } from '#features/dong/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';

const months = perKey((ym) =>
  atom((get): readonly Transaction[] | undefined => {
    const transactions = get(transactionsProvider);
    if (!transactions || !get(bootstrappedProvider)) return;
    const month = monthOfYm(Number(ym));
    const deleted = get(pendingDeletionIdsProvider);
    // What came back of an expense may have come in a later month.
    const since = entriesBetween(transactions, jalaliMonthStart(month), Number.MAX_SAFE_INTEGER);
    const stays = deleted.size > 0 ? since.filter(({ id }) => !deleted.has(id)) : since;
    return expensesIn(month, stays, get(currencyRatesProvider), get(groupBooksProvider).groups.ownPartOf);
  }),
);

/** Undefined as long as this device does not hold everything that was spent. */
export const expensesOfMonth = (month: YearMonth) => months(String(ymOf(month)));
