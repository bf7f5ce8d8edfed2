// Writes an export as a spreadsheet of one sheet.
import write from 'write-excel-file/universal';
import { type ExportDocument, type ExportTable, isReport } from '../logic/export-document.ts';
import type { WorkbookCell } from '../logic/workbook-cells.ts';
import { rowsOfReport, rowsOfTable } from '../logic/workbook-rows.ts';

export async function buildWorkbook(model: ExportDocument | ExportTable): Promise<Uint8Array<ArrayBuffer>> {
  const rows = isReport(model) ? rowsOfReport(model) : rowsOfTable(model);
  const workbook = await write(
    rows.map((row) => row.map(cellOf)),
    { columns: widthsOf(rows), rightToLeft: rightToLeftLetter.test(model.columns.map(({ title }) => title).join('')) },
  ).toBlob();
  return new Uint8Array(await workbook.arrayBuffer());
}

/** More letters than a cell takes make the whole file unreadable. */
const longestText = 32_767;
const fitting = (text: string) =>
  text.length > longestText ? `${text.slice(0, longestText - 1).replace(/[\ud800-\udbff]$/, '')}…` : text;

const rightToLeftLetter = /\p{Script=Arabic}/u;

const widestText = 40;
const numberLength = (value: number, format = '') =>
  value.toLocaleString('en').length + (/"(.*?)"/.exec(format)?.[1]?.length ?? 0);

/**
 * A number that its column cannot hold is shown as "####"; a text may be cut off, and one that stands alone runs on over the
 * empty cells beside it.
 */
function widthsOf(rows: readonly (readonly WorkbookCell[])[]): { width: number }[] {
  const widths: number[] = [];
  for (const row of rows.filter(({ length }) => length > 1)) {
    for (const [place, { value, format }] of row.entries()) {
      const length = typeof value === 'number' ? numberLength(value, format) : Math.min(value.length, widestText);
      widths[place] = Math.max(widths[place] ?? 8, length + 2);
    }
  }
  return widths.map((width) => ({ width }));
}

/** A cell that says it is a text stays one, also when it begins like a formula. */
const cellOf = ({ value, format }: WorkbookCell) =>
  typeof value === 'number'
    ? { value, type: Number, ...(format && { format }) }
    : { value: fitting(value), type: String };
