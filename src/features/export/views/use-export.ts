// Runs the exports of a sheet, one at a time: a spreadsheet is shared, a PDF is shown first.
import { useState } from 'react';
import type { ExportFormat } from '#core/model/enums.ts';
import { tr } from '#core/state/language.ts';
import { shareFile } from '#core/ui/messages/sharing.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { makeFile } from '../files/make-file.ts';
import type { ExportDocument, ExportTable } from '../logic/export-document.ts';
import { openExportPreview } from './open-export-preview.ts';

/** The sheet as the running export sees it. */
export interface ExportSheetHandle {
  readonly close: () => void;
  /**
   * A function rather than a value, because the sheet may close while a file is being made.
   */
  readonly isOpen: () => boolean;
}

export function useExport({ close, isOpen }: ExportSheetHandle) {
  const [busyFormat, setBusyFormat] = useState<ExportFormat>();
  const run = async (format: ExportFormat, build: () => ExportDocument | ExportTable) => {
    setBusyFormat(format);
    try {
      // `build` is called inside the `try`, so its errors are handled like those of `makeFile`.
      const file = await makeFile(format, build());
      // Someone who closed the sheet meanwhile gets neither a share window nor a preview.
      if (!isOpen()) return;
      if (format === 'excel') await shareFile(file);
      else {
        // Cleared first, since the next line waits until the preview is closed; only then does the
        // sheet close too.
        setBusyFormat(undefined);
        await openExportPreview({ file, title: tr('پیش‌نمایش خروجی', 'Export preview', 'معاينة الملف') });
      }
      close();
    } catch (error) {
      reportError(error);
      // The error is reported even after the sheet has closed, but the message is only shown while
      // it is open.
      if (!isOpen()) return;
      setBusyFormat(undefined);
      showToast({
        kind: 'danger',
        title: tr('خروجی گرفتن ناموفق بود', 'Export failed', 'فشل التصدير'),
        duration: 4000,
      });
    }
  };
  return { busyFormat, run };
}
