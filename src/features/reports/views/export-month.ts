// A month as a table: its categories with their shares, and what it came to. Files show every amount.
import type { ReportMetric } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliMonthYear, type YearMonth } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { plainMoneyProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showExportSheet } from '#features/export/index.ts';
import { categoryNameProvider } from '../store/figures.ts';
import { categoryBreakdown, monthReport } from '../store/month.ts';
import { metricName } from './texts.ts';

/**
 * Hands the export sheet a function that builds a month's table: a row for each category of the
 * metric, then the sums of the month. The data is read from the app's store when the sheet calls
 * that function, in the language set at that moment.
 */
export const exportMonth = (metric: ReportMetric, month: YearMonth): Promise<void> =>
  showExportSheet(() => {
    // No component is rendering here, so values are taken from the store directly and not with
    // hooks; later changes do not reach a table already built.
    const { get } = appStore();
    const language = get(localeControllerProvider);
    const money = get(plainMoneyProvider);
    const categoryName = get(categoryNameProvider);
    // Both sums are needed whichever metric fills the rows, because the footer ends with income
    // less expense. Shares are fractions, so 0.25 is multiplied to 25 before formatting.
    const { income, expense } = get(monthReport(metric, month)).totals;
    const name = metricName(tr, metric);
    return {
      title: tr(`گزارش ${name}`, `${name} report`, `تقرير ${name}`),
      subtitle: formatJalaliMonthYear(month, language),
      columns: [
        { title: tr(...words.category) },
        { title: tr(...words.amount), alignEnd: true },
        { title: tr('سهم', 'Share', 'النسبة'), alignEnd: true },
      ],
      rows: get(categoryBreakdown(metric, month)).groups.map(({ key, amount, share }) => [
        categoryName(key),
        money.ofRials(amount),
        formatPercent(share * 100, language, 2),
      ]),
      footerLines: [
        { label: metricName(tr, 'income'), value: money.ofRials(income) },
        { label: metricName(tr, 'expense'), value: money.ofRials(expense) },
        { label: tr('خالص', 'Net', 'الصافي'), value: money.ofRials(income - expense) },
      ],
      fileName: `report-${month.year}-${month.month}`,
    };
  });
