// Offers the reports that were read for this period as a table. What nobody opened is not asked for.
import { plainMoneyProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showExportSheet } from '#features/export/index.ts';
import { exportTableOf } from '../logic/export-table.ts';
import type { Period } from '../logic/period.ts';
import { reportOf } from '../store/reports.ts';

/**
 * Use the period the screen is showing: reportOf is asked with it for each report, and the table
 * is built for it too.
 */
export function exportReports(period: Period) {
  const { get } = appStore();
  const overview = get(reportOf('overview', period)).value;
  // The overview is the one report the export cannot do without. If it has no value, no sheet
  // opens; the other seven are passed on even when empty.
  if (!overview) return;
  const reports = {
    overview,
    features: get(reportOf('features', period)).value,
    funnel: get(reportOf('funnel', period)).value,
    revenue: get(reportOf('revenue', period)).value,
    lifecycle: get(reportOf('lifecycle', period)).value,
    activity: get(reportOf('activity', period)).value,
    support: get(reportOf('support', period)).value,
    referral: get(reportOf('referral', period)).value,
  };
  const writing = { t: tr, language: get(localeControllerProvider), money: get(plainMoneyProvider) };
  // The table is built when the sheet calls this function, but from the reports, language and
  // money settings gathered above.
  void showExportSheet(
    () => exportTableOf(reports, period, writing),
    tr('خروجی گزارش‌های مدیریتی', 'Export management reports', 'تصدير التقارير الإدارية'),
  );
}
