// The rows of an exported spreadsheet, meant for further work in a spreadsheet program.
import type { ExportColumn, ExportDocument, ExportMetaLine, ExportRow, ExportTable } from './export-document.ts';
import { figureCell, textCell, type WorkbookCell } from './workbook-cells.ts';

/**
 * One line of the sheet, cells in column order; rows may differ in length, as a title row holds a
 * single cell.
 */
type Row = readonly WorkbookCell[];

/**
 * Shared by each blank line between blocks, so it must stay without cells.
 */
const empty: Row = [];
const texts = (...values: readonly string[]): Row => values.map(textCell);
const titlesOf = (columns: readonly ExportColumn[]): Row => texts(...columns.map(({ title }) => title));
/**
 * The label stays a text even when it looks like a number; the value becomes a number wherever
 * figureCell can read one.
 */
const lineOf = ({ label, value }: ExportMetaLine): Row => [textCell(label), figureCell(value)];
/**
 * Columns are matched by position. Only cells under an alignEnd column are tried as figures, so
 * digits in other columns stay as written; a cell beyond the last column has no match and becomes
 * a text.
 */
const rowIn =
  (columns: readonly ExportColumn[]) =>
  (row: ExportRow): Row =>
    row.map((value, place) => (columns[place]?.alignEnd ? figureCell(value) : textCell(value)));

export const rowsOfTable = ({ columns, rows, footerLines }: ExportTable): Row[] => [
  titlesOf(columns),
  ...rows.map(rowIn(columns)),
  ...(footerLines.length ? [empty, ...footerLines.map(lineOf)] : []),
];

/**
 * The share goes in as a fraction and its format turns it into a percentage: 0.25 shows as 25.00%.
 * The main titles are written even with no rows, whereas a section without rows is dropped
 * together with its title and total.
 */
export function rowsOfReport(report: ExportDocument): Row[] {
  const { title, subtitle, filters, summary, chart, columns, rows, total, sections } = report;
  return [
    texts(title),
    ...(subtitle ? [texts(subtitle)] : []),
    ...filters.map(lineOf),
    ...(summary.length ? [empty] : []),
    ...summary.map((item) => [...lineOf(item), ...(item.hint ? [textCell(item.hint)] : [])]),
    ...(chart?.slices.length ? [empty, texts(chart.title)] : []),
    ...(chart?.slices ?? []).map(({ label, valueText, share }) => [
      textCell(label),
      figureCell(valueText),
      { value: share, format: '0.00%' },
    ]),
    empty,
    titlesOf(columns),
    ...rows.map(rowIn(columns)),
    ...(total ? [empty, lineOf(total)] : []),
    ...sections
      .filter((section) => section.rows.length)
      .flatMap((section) => [
        empty,
        texts(section.title),
        titlesOf(section.columns),
        ...section.rows.map(rowIn(section.columns)),
        ...(section.total ? [lineOf(section.total)] : []),
      ]),
  ];
}
