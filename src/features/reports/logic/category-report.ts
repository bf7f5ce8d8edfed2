// The category report on home: what its settings say, and what the chosen months come to.
import type { CategoryGrouping, CategoryReportChart, CategoryReportPeriod, ReportMetric } from '#core/model/enums.ts';
import { textListOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { SpendingBreakdown } from '#features/transactions/index.ts';

export interface CategoryReportSettings {
  readonly metric: ReportMetric;
  readonly chart: CategoryReportChart;
  readonly period: CategoryReportPeriod;
  readonly grouping: CategoryGrouping;
  /** Only these, with what lies below them; all of them when there is none. */
  readonly categoryIds: readonly string[];
}

export const readCategoryReport = ({ type, chart, period, grouping, categoryIds }: Doc): CategoryReportSettings => ({
  metric: type === 'daramad' ? 'income' : 'expense',
  chart: chart === 'bars' ? 'bars' : 'donut',
  period: period === 'quarter' || period === 'year' ? period : 'month',
  grouping: grouping === 'all' ? 'all' : 'parentsOnly',
  categoryIds: textListOf(categoryIds),
});

export const writeCategoryReport = ({ metric, grouping, ...settings }: CategoryReportSettings): Doc => ({
  ...settings,
  type: metric === 'income' ? 'daramad' : 'hazine',
  grouping: grouping === 'all' ? 'all' : 'parents',
});

/** They end with the running one. */
export const monthsOfPeriod: Readonly<Record<CategoryReportPeriod, number>> = { month: 1, quarter: 3, year: 12 };

/**
 * @param months each by its categories
 * @param parentOf gives the category above one, if there is any
 */
export function categoryReportOf(
  months: readonly SpendingBreakdown[],
  { grouping, categoryIds }: CategoryReportSettings,
  parentOf: (categoryId: string) => string | undefined,
): SpendingBreakdown {
  const isChosen = (key: string | null) =>
    categoryIds.length === 0 || (key !== null && [key, parentOf(key)].some((id) => id && categoryIds.includes(id)));
  const sums = new Map<string | null, { amount: number; count: number }>();
  let total = 0;
  for (const { key, amount, count } of months.flatMap(({ groups }) => groups)) {
    if (!isChosen(key)) continue;
    const under = key && grouping === 'parentsOnly' ? (parentOf(key) ?? key) : key;
    const sum = sums.get(under) ?? { amount: 0, count: 0 };
    sums.set(under, { amount: sum.amount + amount, count: sum.count + count });
    total += amount;
  }
  const groups = Array.from(sums, ([key, sum]) => ({ key, ...sum, share: sum.amount / total }));
  return { total, groups: groups.sort((a, b) => b.amount - a.amount) };
}
