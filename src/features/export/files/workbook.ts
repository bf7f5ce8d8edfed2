// Writes an export as a spreadsheet of one sheet.
import write from 'write-excel-file/universal';
import { type ExportDocument, type ExportTable, isReport } from '../logic/export-document.ts';
import type { WorkbookCell } from '../logic/workbook-cells.ts';
import { rowsOfReport, rowsOfTable } from '../logic/workbook-rows.ts';

export async function buildWorkbook(model: ExportDocument | ExportTable): Promise<Uint8Array<ArrayBuffer>> {
  const rows = isReport(model) ? rowsOfReport(model) : rowsOfTable(model);
  const workbook = await write(rows.map((row) => row.map(cellOf))).toBlob();
  return new Uint8Array(await workbook.arrayBuffer());
}

/** More letters than a cell takes make the whole file unreadable. */
const longestText = 32_767;
const fitting = (text: string) =>
  text.length > longestText ? `${text.slice(0, longestText - 1).replace(/[\ud800-\udbff]$/, '')}…` : text;

/** A cell that says it is a text stays one, also when it begins like a formula. */
const cellOf = ({ value, format }: WorkbookCell) =>
  typeof value === 'number'
    ? { value, type: Number, ...(format && { format }) }
    : { value: fitting(value), type: String };
