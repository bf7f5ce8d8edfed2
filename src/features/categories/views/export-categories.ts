// Exports the given categories as a report.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showReportExportSheet } from '#features/export/index.ts';
import { buildCategoriesReport } from '../logic/categories-report.ts';

/**
 * Hands the given categories to the export sheet as a report without presets or charts, and does
 * nothing when the list is empty.
 */
export async function exportCategories(categories: readonly TransactionCategory[]): Promise<void> {
  if (categories.length === 0) return;
  // The report is built inside the callback, so the language and the time are read when the sheet
  // calls it, not here.
  await showReportExportSheet(
    () => buildCategoriesReport(categories, appStore().get(localeControllerProvider), now()),
    {
      title: tr('خروجی دسته‌ها', 'Export categories', 'تصدير الفئات'),
      presets: [],
      offerCharts: false,
    },
  );
}
