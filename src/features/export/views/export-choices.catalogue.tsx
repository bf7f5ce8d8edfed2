/*
 * Shows the export controls with sample data, so that their states can be seen without a real
 * export. The format tiles stand in fixed states and ignore presses, while the period chips keep
 * their choice in local state. The sheet buttons hand over functions that build a sample when
 * called.
 */
import { useState } from 'react';
import { ExportRangePreset } from '#core/model/enums.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { reportOf, tableOf } from '../testing.ts';
import { ExportFormatTile, RangePresetChips } from './export-choices.tsx';
import { showExportSheet, showReportExportSheet } from './open-export-sheet.tsx';

const press = () => {};

/**
 * Idle, then busy, then held back because another export runs: the three looks of a tile.
 */
export const Formats = () => (
  <div className="flex flex-col gap-8">
    <ExportFormatTile busy={false} disabled={false} format="pdf" onPress={press} subtitle="A4" />
    <ExportFormatTile busy disabled format="pdf" onPress={press} subtitle="A4" />
    <ExportFormatTile busy={false} disabled format="excel" onPress={press} subtitle="xlsx" />
  </div>
);

export const Periods = () => {
  const [preset, setPreset] = useState<ExportRangePreset>('thisYear');
  return <RangePresetChips onChanged={setPreset} presets={ExportRangePreset} value={preset} />;
};

export const Sheets = () => {
  const t = useTexts();
  const report = t('خروجی گزارش', 'Export report', 'تصدير التقرير');
  const table = t('خروجی جدول', 'Export table', 'تصدير الجدول');
  return (
    <div className="flex gap-12">
      <AppButton label={report} onPress={() => void showReportExportSheet(() => reportOf(), { title: report })} />
      <AppButton label={table} onPress={() => void showExportSheet(() => tableOf(), table)} />
    </div>
  );
};
