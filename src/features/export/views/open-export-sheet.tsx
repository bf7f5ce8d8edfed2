// Opens the export sheets from anywhere; their code comes with the first one.
import type { ReactNode } from 'react';
import { ExportRangePreset } from '#core/model/enums.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { ExportTable, ReportContent } from '../logic/export-document.ts';
import type { ExportRequest } from '../logic/export-range.ts';
import type { ExportSheetHandle } from './use-export.ts';

async function showSheet(render: (sheet: ExportSheetHandle) => ReactNode) {
  let isOpen = true;
  await showAppSheet((close) => render({ close, isOpen: () => isOpen }));
  isOpen = false;
}

export interface ReportExportOptions {
  readonly title: string;
  /** Without any the report covers everything. */
  readonly presets?: readonly ExportRangePreset[];
  readonly offerCharts?: boolean;
}

/** For a branded report; the builder is asked at each export. Completes when the sheet has closed. */
export async function showReportExportSheet(
  builder: (request: ExportRequest) => ReportContent,
  { title, presets = ExportRangePreset, offerCharts = true }: ReportExportOptions,
): Promise<void> {
  const { ReportExportSheet } = await import('./report-export-sheet.tsx');
  await showSheet((sheet) => (
    <ReportExportSheet builder={builder} offerCharts={offerCharts} presets={presets} sheet={sheet} title={title} />
  ));
}

/** For a plain table. Completes when the sheet has closed. */
export async function showExportSheet(builder: () => ExportTable, title?: string): Promise<void> {
  const { TableExportSheet } = await import('./table-export-sheet.tsx');
  await showSheet((sheet) => <TableExportSheet builder={builder} sheet={sheet} title={title} />);
}
