// Exports a plain table: a tap on a format does it.
import { useTexts } from '#core/state/language.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import type { ExportTable } from '../logic/export-document.ts';
import { ExportFormatTile, offeredFormats } from './export-choices.tsx';
import { type ExportSheetHandle, useExport } from './use-export.ts';

export interface TableExportSheetProps {
  builder: () => ExportTable;
  title?: string;
  sheet: ExportSheetHandle;
}

/**
 * Nothing is chosen beforehand, so the tapped format goes straight to `run` together with the
 * builder, which is first called then.
 */
export function TableExportSheet({ builder, title, sheet }: TableExportSheetProps) {
  const t = useTexts();
  // One value does two things: it marks the tile at work and disables all tiles, so that a second
  // export cannot be tapped meanwhile.
  const { busyFormat, run } = useExport(sheet);
  // The tiles look up their line by format, so each of `offeredFormats` needs an entry here.
  const subtitles = {
    pdf: t('سند قابل‌چاپ و اشتراک', 'Printable, shareable document', 'مستند قابل للطباعة والمشاركة'),
    excel: t('صفحه‌گسترده‌ی xlsx', 'xlsx spreadsheet', 'جدول بيانات xlsx'),
  };
  return (
    <AppSheetFrame title={title ?? t('خروجی گرفتن', 'Export', 'تصدير')}>
      <div className="flex flex-col gap-8">
        {offeredFormats.map((format) => (
          <ExportFormatTile
            busy={busyFormat === format}
            disabled={busyFormat !== undefined}
            format={format}
            key={format}
            onPress={() => void run(format, builder)}
            subtitle={subtitles[format]}
          />
        ))}
      </div>
    </AppSheetFrame>
  );
}
