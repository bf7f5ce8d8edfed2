// Exports transactions as a report: all of a period, or those that are selected.
import type { Transaction } from '#core/model/records/transaction.ts';
import { plainMoneyProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { collections, whenRead } from '#core/storage/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { type ExportRequest, type ReportExportOptions, showReportExportSheet } from '#features/export/index.ts';
import { buildTransactionsReport, exportPeriodText, transactionsInPeriod } from '../logic/transactions-report.ts';
import { amountInRialsProvider } from '../store/money.ts';

/**
 * Both exports end in this one sheet, which is handed a build function rather than a finished
 * report. The accounts are read and mapped to their names once, before the sheet opens. Language,
 * categories, money format and the clock are read when build runs, so each report takes them as
 * they stand at that moment. A report holds at most the transactions passed in, cut down to the
 * range of the request.
 */
async function showSheet(transactions: readonly Transaction[], options: ReportExportOptions) {
  const accounts = await whenRead(collections['hesab-banki'].listProvider);
  const accountNames = new Map(accounts.map(({ id, name }) => [id, name]));
  const build = ({ range, includeCharts }: ExportRequest) => {
    const { get } = appStore();
    const language = get(localeControllerProvider);
    // The same cut goes into the rows and the period text, so the two can't speak of different
    // transactions.
    const chosen = transactionsInPeriod(transactions, range);
    return buildTransactionsReport(
      chosen,
      { includeCharts, periodText: exportPeriodText(range, chosen, language) },
      {
        language,
        categoriesById: get(categoriesByIdProvider),
        accountNames,
        money: get(plainMoneyProvider),
        amountInRials: get(amountInRialsProvider),
        now: now(),
      },
    );
  };
  await showReportExportSheet(build, options);
}

/** Search and filter of the page do not count. */
export async function exportAllTransactions(): Promise<void> {
  const transactions = await whenRead(collections.transaction.listProvider);
  await showSheet(transactions, { title: tr('خروجی تراکنش‌ها', 'Export transactions', 'تصدير المعاملات') });
}

export async function exportSelectedTransactions(transactions: readonly Transaction[]): Promise<void> {
  const { length } = transactions;
  // With nothing selected no sheet opens, and the promise just resolves.
  if (length === 0) return;
  const title = tr(`خروجی ${length} تراکنش`, `Export ${length} transactions`, `تصدير ${length} معاملة`);
  await showSheet(transactions, { title, presets: [] });
}
