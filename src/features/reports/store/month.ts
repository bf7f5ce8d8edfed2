// The figures of a month as its page shows them, worked out when they are looked at.
import { atom, type Getter } from 'jotai';
import type { ReportMetric } from '#core/model/enums.ts';
import { addMonths, type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { factsProvider } from '#core/money/advice.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { budgetsOfMonth } from '#features/budgets/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { amountInRialsProvider, breakdownOf, transactionsOfMonth } from '#features/transactions/index.ts';
import { monthBesideOf } from '../logic/month-beside.ts';
import { firstInReportOf, latestMonthOf, monthReportOf, yearTotals } from '../logic/month-report.ts';
import { breakdownDimensionProvider, categoryGroupingProvider } from './choices.ts';
import { toldFrom } from './transactions.ts';

const noTransactions: readonly never[] = [];
const listFrom = (get: Getter, first: YearMonth) => get(toldFrom(first, get(todayProvider))) ?? noTransactions;

const perMonth = <T>(make: (metric: ReportMetric, month: YearMonth) => T) => {
  const held = perKey((metric: ReportMetric, year: number, month: number) => make(metric, { year, month }));
  return (metric: ReportMetric, { year, month }: YearMonth) => held(metric, year, month);
};

/** Whether the months are known beside which a report sets this one. Until then it is right about its own month alone. */
export const areOthersKnown = perKey((year: number, month: number) =>
  atom((get) => get(toldFrom(firstInReportOf({ year, month }), get(todayProvider))) !== undefined),
);

/** The month, and the one before it: only beside that one can be said whether its income has come. */
export const toldOfMonth = (month: YearMonth, today: When) => toldFrom(addMonths(month, -1), today);

export const monthReport = perMonth((metric, month) =>
  atom((get) => {
    const isWhole = get(areOthersKnown(month.year, month.month));
    const transactions = listFrom(get, isWhole ? firstInReportOf(month) : addMonths(month, -1));
    return monthReportOf(transactions, get(amountInRialsProvider), metric, month, get(todayProvider));
  }),
);

/** Undefined while it is not known what the transactions meant. */
export const monthBeside = perKey((year: number, month: number) =>
  atom((get) => {
    const facts = get(factsProvider);
    return facts && monthBesideOf(facts, { year, month });
  }),
);

/** By category, or by what the person chose to see. */
const breakdown = (byCategory: boolean) =>
  perMonth((metric, month) =>
    atom((get) => {
      const transactions = transactionsOfMonth(listFrom(get, month), month);
      const dimension = byCategory ? 'category' : get(breakdownDimensionProvider);
      const categories = get(categoriesByIdProvider);
      const countedUnder =
        get(categoryGroupingProvider) === 'parentsOnly'
          ? (id: string) => categories.get(categories.get(id)?.parentId ?? '')?.id ?? id
          : undefined;
      return breakdownOf(transactions, get(amountInRialsProvider), metric, dimension, countedUnder);
    }),
  );
export const categoryBreakdown = breakdown(true);
export const chosenBreakdown = breakdown(false);

/** Which months of a year have something of the metric. */
export const filledMonths = perMonth((metric, { year }) =>
  atom((get) =>
    yearTotals(listFrom(get, { year, month: 1 }), get(amountInRialsProvider), metric, year).map((total) => total > 0),
  ),
);

export const latestMonthProvider = atom((get) => {
  const today = get(todayProvider);
  return latestMonthOf(listFrom(get, yearMonthOf(today)), today);
});

/** What has a cap in that month, the dearest first. */
export const cappedBudgets = perKey((year: number, month: number) =>
  atom((get) =>
    (get(budgetsOfMonth({ year, month })).value ?? [])
      .filter(({ isActive, amount }) => isActive && amount > 0)
      .toSorted((a, b) => b.spentAmount - a.spentAmount),
  ),
);

export const monthKey = ({ year, month }: YearMonth) => `${year}/${month}`;
