// Exports the groups as a file.
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showReportExportSheet } from '#features/export/index.ts';
import { groupsReport } from '../../logic/groups-report.ts';
import { groupsProvider, membersProvider } from '../../store/groups.ts';

/**
 * Hands the sheet a function rather than a finished report, so groups, members, language and time
 * are read when the sheet calls it, not when it opens. Lists that have no value yet count as
 * empty.
 */
export function exportGroups(): Promise<void> {
  const { get } = appStore();
  return showReportExportSheet(
    () =>
      groupsReport(
        get(groupsProvider).value ?? [],
        get(membersProvider).value ?? [],
        get(localeControllerProvider),
        now(),
      ),
    { title: tr('خروجی گروه‌های دنگ', 'Export Dong groups', 'تصدير مجموعات الدونغ'), presets: [], offerCharts: false },
  );
}
