// The pulse of the household, from what is on this device.
import { atom } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { addMonths, yearMonthOf } from '#core/model/jalali.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { todayProvider } from '#core/state/today.ts';
import { accountsLoadingProvider, totalBalanceProvider } from '#features/accounts/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { recurringRulesProvider } from '#features/recurring/index.ts';
import {
  amountInRialsProvider,
  dailyTotalsOfMonth,
  moneyMixOf,
  transactionsOfMonthAgo,
  transactionsProvider,
} from '#features/transactions/index.ts';
import { type Pulse, pulseOf } from '../logic/pulse.ts';
import { usualSpending } from '../logic/usual-spending.ts';

const categoryNameProvider = atom((get) => {
  const categories = get(categoriesByIdProvider);
  return (id: string | null) => categories.get(id ?? '')?.name ?? '';
});

const ownDuesProvider = atom(
  (get): ReadonlySet<string> =>
    new Set(
      get(recurringRulesProvider)
        .filter(({ confirmMode, transactionType }) => confirmMode === 'manual' && transactionType === 'hazine')
        .map(({ id }) => id),
    ),
);

const observedMonths = [1, 2, 3, 4, 5, 6];

/** Of finished months: an expense of today changes nothing about it. */
const usualSpendingProvider = atom((get) =>
  usualSpending(
    observedMonths.map((monthsAgo) => get(transactionsOfMonthAgo(monthsAgo)) ?? []),
    get(amountInRialsProvider),
    get(categoryNameProvider),
    get(ownDuesProvider),
  ),
);

const lastIncomesProvider = atom((get) =>
  dailyTotalsOfMonth(
    get(transactionsOfMonthAgo(1)) ?? [],
    get(amountInRialsProvider),
    'income',
    addMonths(yearMonthOf(get(todayProvider)), -1),
  ),
);

/** Undefined while something of it is being read; null for a household of which nothing can be told yet. */
export const pulseProvider = atom((get): Pulse | null | undefined => {
  const thisMonth = get(transactionsOfMonthAgo(0));
  const { dues, state } = get(upcomingDuesProvider);
  if (!thisMonth || state === 'loading' || get(accountsLoadingProvider)) return;
  const cash = get(totalBalanceProvider);
  if (cash === 0 && !get(transactionsProvider)?.length) return null;
  return pulseOf(
    {
      cash,
      dues,
      areDuesKnown: state === 'known',
      ownDues: get(ownDuesProvider),
      inRials: get(inRialsProvider),
      usual: get(usualSpendingProvider),
      incomeDays: get(lastIncomesProvider),
      mix: moneyMixOf(thisMonth, get(amountInRialsProvider), get(categoryNameProvider)),
    },
    get(todayProvider),
  );
});
