// Small reports for the tests of what writes them.
import type { ExportDocument, ExportTable } from './logic/export-document.ts';

/**
 * The given parts come last and win. They replace whole fields: a given brand must bring all its
 * own values, as nothing is merged inside it.
 */
export const reportOf = (parts: Partial<ExportDocument> = {}): ExportDocument => ({
  title: 'گزارش',
  brand: { name: 'وارنو', tagline: 'مدیریت مالی شخصی', colorHex: '#0F4D3F', webAddress: 'varnu.test' },
  rtl: true,
  summaryHeading: 'خلاصه',
  filters: [],
  summary: [],
  columns: [{ title: 'شرح' }, { title: 'مبلغ', alignEnd: true }],
  rows: [],
  rowTones: [],
  sections: [],
  footerNote: 'یادداشت',
  generatedLine: 'امروز',
  fileName: 'report',
  ...parts,
});

/**
 * Has no rows and no totals unless they are given, which leaves just the heads to draw.
 */
export const tableOf = (parts: Partial<ExportTable> = {}): ExportTable => ({
  title: 'جدول',
  subtitle: 'بازه',
  columns: [{ title: 'شرح' }, { title: 'مبلغ', alignEnd: true }],
  rows: [],
  footerLines: [],
  ...parts,
});
