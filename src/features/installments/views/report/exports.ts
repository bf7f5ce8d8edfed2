// Exports of installments as files. They show every amount, also while amounts are hidden on screen.

import { inRialsProvider, plainMoneyProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showReportExportSheet } from '#features/export/index.ts';
import {
  buildInstallmentsReport,
  buildYearReport,
  type ReportSources,
  yearReportTitle,
} from '../../logic/installments-report.ts';
import type { YearInstallmentSummary } from '../../logic/year-summary.ts';
import { debtPlansProvider } from '../../store/plans.ts';

/**
 * Gathers the language, money and time settings that a report needs straight from the app store,
 * since no component is at hand here. Both exports open the same sheet with a callback that builds
 * the report, so these settings are read when the sheet calls back, along with its choice about
 * charts.
 */
function sources(): ReportSources {
  const { get } = appStore();
  return {
    language: get(localeControllerProvider),
    money: get(plainMoneyProvider),
    inRials: get(inRialsProvider),
    now: now(),
  };
}

/**
 * The debts are read once, before the sheet opens, so each report built from that sheet covers the
 * same plans.
 */
export async function exportInstallments(): Promise<void> {
  const debts = appStore().get(debtPlansProvider);
  await showReportExportSheet(({ includeCharts }) => buildInstallmentsReport(debts, includeCharts, sources()), {
    title: tr('خروجی اقساط', 'Export installments', 'تصدير الأقساط'),
    presets: [],
  });
}

/**
 * Takes the summary that the caller already holds, so the file has the same figures as the screen.
 */
export const exportYear = (summary: YearInstallmentSummary): Promise<void> =>
  showReportExportSheet(({ includeCharts }) => buildYearReport(summary, includeCharts, sources()), {
    title: yearReportTitle(tr, summary.year),
    presets: [],
  });
