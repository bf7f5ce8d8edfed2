// Exports: reports and tables as PDF files and spreadsheets, ready to be printed and shared.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    'pdf-preview': () => import('./views/export-preview-screen.tsx').then((module) => module.ExportPreviewScreen),
  },
};

export type { ExportChartSlice, ExportTable, ReportContent } from './logic/export-document.ts';
export type { ExportRange, ExportRequest } from './logic/export-range.ts';
export { type ReportExportOptions, showExportSheet, showReportExportSheet } from './views/open-export-sheet.tsx';
