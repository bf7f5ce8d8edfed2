// Exports a report: as a PDF or a spreadsheet, of the chosen period, with its charts or without.
import { useState } from 'react';
import type { ExportFormat, ExportRangePreset } from '#core/model/enums.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import type { ReportContent } from '../logic/export-document.ts';
import { type ExportRange, type ExportRequest, resolveExportRange } from '../logic/export-range.ts';
import { withReportFrame } from '../logic/report-frame.ts';
import { ChoiceLabel, ExportFormatChoice, IncludeChartsRow, RangePresetChips } from './export-choices.tsx';
import { type ExportSheetHandle, useExport } from './use-export.ts';

export interface ReportExportSheetProps {
  builder: (request: ExportRequest) => ReportContent;
  title: string;
  presets: readonly ExportRangePreset[];
  offerCharts: boolean;
  sheet: ExportSheetHandle;
}

/**
 * The choices live here as state and become a request only when the save button is tapped. A
 * failed export leaves the sheet open with its choices as they were, so the next tap tries again
 * with them.
 */
export function ReportExportSheet({ builder, title, presets, offerCharts, sheet }: ReportExportSheetProps) {
  const t = useTexts();
  const [format, setFormat] = useState<ExportFormat>('pdf');
  // This month if it is offered, else the first preset, else everything: ['all', 'lastWeek']
  // starts with 'all', ['custom'] with 'custom', and an empty list with 'all'.
  const [preset, setPreset] = useState(presets.includes('thisMonth') ? 'thisMonth' : (presets[0] ?? 'all'));
  // Kept while another preset is selected, since that only hides the two date fields.
  const [{ from, to }, setChosen] = useState<ExportRange>({});
  const [includeCharts, setIncludeCharts] = useState(true);
  const { busyFormat, run } = useExport(sheet);

  const exportReport = () => {
    // Stops before `run`, so an incomplete range neither calls the builder nor marks the sheet as
    // busy.
    if (preset === 'custom' && !(from && to)) {
      showToast({
        kind: 'warning',
        title: t('بازه‌ی دلخواه را کامل انتخاب کنید', 'Select the full custom range', 'حدّد النطاق المخصّص بالكامل'),
        duration: 4000,
      });
      return;
    }
    // Days picked in reverse are swapped: from 20 May to 4 May becomes 4 May to 20 May. If one is
    // missing, both stay as they are.
    const chosen = from && to && from > to ? { from: to, to: from } : { from, to };
    // The clock is read at the tap, so a sheet left open past midnight counts from the new day.
    const range = resolveExportRange(preset, new Date(now()), chosen);
    // The builder runs inside the function given to `run`, so an error that it throws ends in the
    // same failure message as one from making the file. `includeCharts` starts as true even where
    // no switch is shown, which is why `offerCharts` has to agree.
    void run(format, () => withReportFrame(builder({ range, includeCharts: offerCharts && includeCharts })));
  };

  // Cancelling is off while a format is busy.
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          cancelEnabled={!busyFormat}
          onCancel={sheet.close}
          onSave={exportReport}
          saveLabel={t('خروجی گرفتن', 'Export', 'تصدير')}
          saving={busyFormat !== undefined}
        />
      }
      title={title}
    >
      <ChoiceLabel>{t('نوع خروجی', 'Export type', 'نوع التصدير')}</ChoiceLabel>
      <ExportFormatChoice onChanged={setFormat} value={format} />
      {presets.length > 0 && (
        <div className="mt-20">
          <ChoiceLabel>{t('بازه‌ی زمانی', 'Time range', 'النطاق الزمني')}</ChoiceLabel>
          <RangePresetChips onChanged={setPreset} presets={presets} value={preset} />
        </div>
      )}
      {preset === 'custom' && (
        <div className="mt-12 grid grid-cols-[repeat(auto-fit,minmax(--spacing(130),1fr))] gap-10">
          <DateField
            label={t('از تاریخ', 'From date', 'من تاريخ')}
            onChanged={(date) => setChosen({ from: date, to })}
            value={from}
          />
          <DateField
            label={t('تا تاریخ', 'To date', 'إلى تاريخ')}
            onChanged={(date) => setChosen({ from, to: date })}
            value={to}
          />
        </div>
      )}
      {offerCharts && (
        <div className="mt-16">
          <IncludeChartsRow onChanged={setIncludeCharts} value={includeCharts} />
        </div>
      )}
    </AppSheetFrame>
  );
}
