// Exports the buildings as a file.
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showReportExportSheet } from '#features/export/index.ts';
import { buildingsReport } from '../../logic/buildings-report.ts';
import { buildingsProvider } from '../../store/buildings.ts';

/**
 * The store is read inside the callback, so buildings, language and time are those of the moment
 * the sheet asks for the report, not of the moment it was opened. Without a loaded list the report
 * is built from an empty one.
 */
export function exportBuildings(): Promise<void> {
  const { get } = appStore();
  return showReportExportSheet(
    () => buildingsReport(get(buildingsProvider).value ?? [], get(localeControllerProvider), now()),
    { title: tr('خروجی ساختمان‌ها', 'Export buildings', 'تصدير المباني'), presets: [], offerCharts: false },
  );
}
