// The category report as the phone is told it: a year of months, so that it can leaf through them by itself.
import { atom } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { ReportMetric } from '#core/model/enums.ts';
import { addMonths, formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { type BoardUnit, boardUnitProvider } from '#features/market/index.ts';
import { amountInRialsProvider, breakdownOf, transactionsOfMonthAgo } from '#features/transactions/index.ts';
import { type ReportMonth, sideOf } from '../logic/category-report.ts';

export interface ToldReport {
  /** The same month of last year and all since, the oldest first. */
  readonly months: readonly ReportMonth[];
  readonly currencyDisplay: BoardUnit;
  readonly lang: AppLanguage;
  /** The phone covers the amounts. */
  readonly hidden: boolean;
}

const monthCount = 13;

/** An expense of today leaves the finished months alone. */
const sides = perKey((monthsAgo: number, metric: ReportMetric) =>
  atom((get) => {
    const categories = get(categoriesByIdProvider);
    const aboveOf = (id: string) => categories.get(categories.get(id)?.parentId ?? '')?.id ?? id;
    const transactions = get(transactionsOfMonthAgo(monthsAgo)) ?? [];
    const breakdown = breakdownOf(transactions, get(amountInRialsProvider), metric, 'category', aboveOf);
    return sideOf(breakdown, categories, get(textsProvider)('سایر', 'Other', 'أخرى'));
  }),
);

/** Undefined while the transactions are being read. */
export const toldReportProvider = atom((get): ToldReport | undefined => {
  if (!get(transactionsOfMonthAgo(0)) || get(firstFetchProvider) !== 'done') return;
  const language = get(localeControllerProvider);
  const now = yearMonthOf(get(todayProvider));
  const months = Array.from({ length: monthCount }, (_, monthsAgo) => {
    const month = addMonths(now, -monthsAgo);
    return {
      ...month,
      label: formatJalaliMonthYear(month, language),
      expense: get(sides(monthsAgo, 'expense')),
      income: get(sides(monthsAgo, 'income')),
    };
  });
  return {
    months: months.reverse(),
    currencyDisplay: get(boardUnitProvider),
    lang: language,
    hidden: get(hideBalanceProvider),
  };
});
