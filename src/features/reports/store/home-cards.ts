// The figures of the cards on home. What belongs to a finished month is worked out once: an expense of today leaves it alone.
import { atom } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { finishedPart, monthSpan, type Span, within } from '#core/model/advice/compare.ts';
import { flowOf } from '#core/model/advice/flow.ts';
import type { ReportMetric } from '#core/model/enums.ts';
import { percentChange } from '#core/model/percent-change.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { adviceProvider, recentFactsProvider } from '#core/money/advice.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import {
  amountInRialsProvider,
  breakdownOf,
  lastMonthSoFarProvider,
  totalsOf,
  transactionsOfMonthAgo,
  transactionsProvider,
} from '#features/transactions/index.ts';
import { dailyNet } from '../logic/cashflow.ts';
import { type CategoryReportSettings, categoryReportOf, monthsOfPeriod } from '../logic/category-report.ts';
import { compareNeeds, type NeedsAndWants, needsAndWantsOf } from '../logic/needs-and-wants.ts';
import { type ComparedMonths, watchedCategories } from '../logic/watched-categories.ts';

const none: readonly Transaction[] = [];

/** Before that the cards have nothing to count, or only a part of it. */
export const areTransactionsReadProvider = atom(
  (get) => get(transactionsProvider) !== undefined && get(firstFetchProvider) !== 'running',
);

const monthAgo = (monthsAgo: number) => atom((get) => get(transactionsOfMonthAgo(monthsAgo)) ?? none);
const thisMonthProvider = monthAgo(0);
const lastMonthProvider = atom((get) => get(lastMonthSoFarProvider) ?? none);

/** Both months were written down well enough, and this one has begun in earnest. */
const isMonthToldProvider = atom((get) => (get(adviceProvider)?.thisMonth.change ?? null) !== null);

/** Between this month and the last one up to the same day; null where that says nothing. */
export const monthChangeProvider = atom((get) => {
  const isComparable = get(isMonthToldProvider);
  return (before: number, now: number) => (isComparable ? percentChange(before, now) : null);
});

/** What is left of the income beside last month; what became gold or went into a goal is left, too. */
const savedChangeProvider = atom((get): number | null => {
  const advice = get(adviceProvider);
  if (!advice?.month.isIncomeFiled) return null;
  const today = get(todayProvider);
  const finished = finishedPart(monthSpan(today), today);
  const before = { ...monthSpan(today, -1), length: finished.length };
  const [was, now] = [before, finished].map((span) => flowOf(within(advice.movements, span)));
  return get(monthChangeProvider)(was!.income - was!.spent, now!.income - now!.spent);
});

export const cashflowProvider = atom((get) => {
  const amountOf = get(amountInRialsProvider);
  const { income, expense } = totalsOf(get(thisMonthProvider), amountOf);
  return { income, expense, net: income - expense, change: get(savedChangeProvider) };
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

const nothing: NeedsAndWants = { needs: 0, wants: 0, whole: 0 };

export const needsAndWantsProvider = atom((get) => {
  const facts = get(recentFactsProvider);
  if (!facts) return { now: nothing, compared: undefined, comparison: undefined };
  const { movements, categories, today, advice } = facts;
  const sumsOf = (span: Span) => needsAndWantsOf(within(movements, span), categories);
  const month = monthSpan(today);
  const finished = finishedPart(month, today);
  const last = monthSpan(today, -1);
  const now = sumsOf(month);
  return {
    now,
    /** On the days that are over, beside those of the last month. */
    compared: { now: sumsOf(finished), before: sumsOf({ ...last, length: Math.min(finished.length, last.length) }) },
    comparison: get(isMonthToldProvider) ? compareNeeds(now, advice.toldMonths.slice(-3).map(sumsOf)) : undefined,
  };
});
