// The figures of the cards on home. What belongs to a finished month is worked out once: an expense of today leaves it alone.
import { atom } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { ReportMetric } from '#core/model/enums.ts';
import { percentChange } from '#core/model/percent-change.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import {
  amountInRialsProvider,
  breakdownOf,
  isMonthComparableProvider,
  lastMonthSoFarProvider,
  totalsOf,
  transactionsOfMonthAgo,
  transactionsProvider,
} from '#features/transactions/index.ts';
import { dailyNet } from '../logic/cashflow.ts';
import { type CategoryReportSettings, categoryReportOf, monthsOfPeriod } from '../logic/category-report.ts';
import { compareNeeds, needsAndWantsOf } from '../logic/needs-and-wants.ts';
import { type ComparedMonths, watchedCategories } from '../logic/watched-categories.ts';

const none: readonly Transaction[] = [];

/** Before that the cards have nothing to count, or only a part of it. */
export const areTransactionsReadProvider = atom(
  (get) => get(transactionsProvider) !== undefined && get(firstFetchProvider) !== 'running',
);

const monthAgo = (monthsAgo: number) => atom((get) => get(transactionsOfMonthAgo(monthsAgo)) ?? none);
const thisMonthProvider = monthAgo(0);
const lastMonthProvider = atom((get) => get(lastMonthSoFarProvider) ?? none);

/** Between this month and the last one up to the same day; null in the first days, which say nothing yet. */
export const monthChangeProvider = atom((get) => {
  const isComparable = get(isMonthComparableProvider);
  return (before: number, now: number) => (isComparable ? percentChange(before, now) : null);
});

export const cashflowProvider = atom((get) => {
  const amountOf = get(amountInRialsProvider);
  const { income, expense } = totalsOf(get(thisMonthProvider), amountOf);
  const before = totalsOf(get(lastMonthProvider), amountOf);
  const net = income - expense;
  return { income, expense, net, change: get(monthChangeProvider)(before.income - before.expense, net) };
});

export const dailyNetOf = perKey((days: number) =>
  atom((get) => dailyNet(get(transactionsProvider) ?? none, get(amountInRialsProvider), days, get(todayProvider))),
);

const breakdowns = perKey((metric: ReportMetric, monthsAgo: number) => {
  const month = monthAgo(monthsAgo);
  return atom((get) => breakdownOf(get(month), get(amountInRialsProvider), metric));
});

export const categoryReport = (settings: CategoryReportSettings) =>
  atom((get) => {
    const categories = get(categoriesByIdProvider);
    const months = Array.from({ length: monthsOfPeriod[settings.period] }, (_, monthsAgo) =>
      get(breakdowns(settings.metric, monthsAgo)),
    );
    return categoryReportOf(months, settings, (id) => categories.get(categories.get(id)?.parentId ?? '')?.id);
  });

const comparedMonthsProvider = atom((get) => {
  const compared = (metric: ReportMetric): ComparedMonths => ({
    now: get(breakdowns(metric, 0)),
    before: breakdownOf(get(lastMonthProvider), get(amountInRialsProvider), metric),
  });
  return { expense: compared('expense'), income: compared('income') };
});

export const watchedCategoriesOf = (ids: readonly string[]) =>
  atom((get) => watchedCategories(ids, get(categoriesByIdProvider), get(comparedMonthsProvider)));

const needsOfMonth = perKey((monthsAgo: number) => {
  const month = monthAgo(monthsAgo);
  return atom((get) => needsAndWantsOf(get(month), get(amountInRialsProvider), get(categoriesByIdProvider)));
});

export const needsAndWantsProvider = atom((get) => {
  const now = get(needsOfMonth(0));
  const before = needsAndWantsOf(get(lastMonthProvider), get(amountInRialsProvider), get(categoriesByIdProvider));
  const earlier = [1, 2, 3].map((monthsAgo) => get(needsOfMonth(monthsAgo)));
  return { now, before, comparison: get(isMonthComparableProvider) ? compareNeeds(now, earlier) : undefined };
});
