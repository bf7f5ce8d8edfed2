// The rows of an exported spreadsheet: plain texts, meant for further work in a spreadsheet program.
import type { ExportDocument, ExportMetaLine, ExportRow, ExportTable } from './export-document.ts';

const empty: ExportRow = [];
const titlesOf = (columns: ExportTable['columns']): ExportRow => columns.map(({ title }) => title);
const lineOf = ({ label, value }: ExportMetaLine): ExportRow => [label, value];

export const rowsOfTable = ({ columns, rows, footerLines }: ExportTable): ExportRow[] => [
  titlesOf(columns),
  ...rows,
  ...(footerLines.length ? [empty, ...footerLines.map(lineOf)] : []),
];

export function rowsOfReport(report: ExportDocument): ExportRow[] {
  const { title, subtitle, filters, summary, chart, columns, rows, total, sections } = report;
  return [
    [title],
    ...(subtitle ? [[subtitle]] : []),
    ...filters.map(lineOf),
    ...(summary.length ? [empty] : []),
    ...summary.map(({ label, value, hint }) => (hint ? [label, value, hint] : [label, value])),
    ...(chart?.slices.length ? [empty, [chart.title]] : []),
    ...(chart?.slices ?? []).map(({ label, valueText, share }) => [label, valueText, `${(share * 100).toFixed(2)}٪`]),
    empty,
    titlesOf(columns),
    ...rows,
    ...(total ? [empty, lineOf(total)] : []),
    ...sections
      .filter((section) => section.rows.length)
      .flatMap((section) => [
        empty,
        [section.title],
        titlesOf(section.columns),
        ...section.rows,
        ...(section.total ? [lineOf(section.total)] : []),
      ]),
  ];
}
