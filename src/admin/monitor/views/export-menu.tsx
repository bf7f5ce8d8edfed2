// Which of the monitor’s reports is to be taken along.

import { useAtomValue } from 'jotai';
import { now } from '#core/platform/phone.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { type ExportTable, showExportSheet } from '#features/export/index.ts';
import { dailyTable, eventsTable, statusTable } from '../logic/exports.ts';
import { isDanger } from '../logic/kinds.ts';
import { rowsText } from '../logic/texts.ts';
import { dailyProvider } from '../store/reports.ts';
import { Row, Rows } from './pieces.tsx';
import { useVerdict } from './use-live.ts';
import { useWriting } from './writing.ts';

/** Completes when the sheet has closed. */
export async function showExportMenu() {
  // The menu gives back a function and not a finished table, so nothing is built for the choices
  // not taken. Closed without a choice it gives nothing, and no second sheet follows. The export
  // sheet is awaited, too, which is why the promise lasts until that one is done.
  const build = await showAppSheet<() => ExportTable>((close) => <ExportMenu onChosen={close} />);
  if (build) await showExportSheet(build);
}

function ExportMenu({ onChosen }: { onChosen: (build: () => ExportTable) => void }) {
  const writing = useWriting();
  const { t } = writing;
  const { state, title } = useVerdict();
  // Days not yet loaded count as none: the row is then dimmed and becomes usable when they arrive.
  const days = useAtomValue(dailyProvider).value ?? [];
  // Sifted once, so that the number of rows announced is the number handed to the table.
  const events = state.events.filter(isDanger);
  const sizeText = (count: number) =>
    count > 0 ? rowsText(count, writing) : t('چیزی برای خروجی نیست', 'Nothing to export', 'لا شيء للتصدير');
  // Icon, label, detail, and the builder or false where there is nothing to export. now() is
  // called inside the builder, so the table bears the time of its making, not that of the menu’s
  // opening. The label is also the key of its row and has to be unique.
  const choices: readonly (readonly [IconName, string, string, (() => ExportTable) | false])[] = [
    [
      'monitor_heart',
      t('وضعیت فعلی', 'How it is now', 'الوضع الحالي'),
      t('همه‌ی عددهای لحظه‌ای و هشدارها', 'All figures of the moment, and the alerts', 'كل أرقام اللحظة والتنبيهات'),
      state.status !== undefined && (() => statusTable(state, title, writing, now())),
    ],
    [
      'calendar_month',
      t('آمار روزانه', 'Day by day', 'يومًا بيوم'),
      sizeText(days.length),
      days.length > 0 && (() => dailyTable(days, writing, now())),
    ],
    [
      'security',
      t('رویدادهای امنیتی', 'Security events', 'أحداث الأمان'),
      sizeText(events.length),
      events.length > 0 && (() => eventsTable(events, writing, now())),
    ],
  ];
  // A false builder dims the row and takes away its onPress; the choice stays in sight, with the
  // reason in its detail.
  return (
    <AppSheetFrame title={t('خروجی گزارش', 'Export a report', 'تصدير تقرير')}>
      <Rows>
        {choices.map(([icon, label, detail, build]) => (
          <div className={build ? '' : 'opacity-50'} key={label}>
            <Row
              detail={detail}
              leading={<IconTile icon={icon} size={36} />}
              onPress={build ? () => onChosen(build) : undefined}
              title={label}
            />
          </div>
        ))}
      </Rows>
    </AppSheetFrame>
  );
}
