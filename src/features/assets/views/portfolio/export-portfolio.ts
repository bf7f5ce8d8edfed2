// Exports everything that is owned as a report; search and filter of the page do not count.
import { portfolioProvider } from '#core/money/assets.ts';
import { plainMoneyProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showReportExportSheet } from '#features/export/index.ts';
import { buildPortfolioReport } from '../../logic/portfolio-report.ts';

export async function exportPortfolio(): Promise<void> {
  const { get } = appStore();
  // Prices go on while the person chooses: the report shows one moment.
  const portfolio = get(portfolioProvider);
  if (!portfolio?.holdings.length) return;
  await showReportExportSheet(
    ({ includeCharts }) =>
      buildPortfolioReport(portfolio, includeCharts, {
        language: get(localeControllerProvider),
        money: get(plainMoneyProvider),
        now: now(),
      }),
    { title: tr('خروجی دارایی‌ها', 'Export assets', 'تصدير الأصول'), presets: [] },
  );
}
