// Writes an export as a spreadsheet of one sheet.
import write from 'write-excel-file/universal';
import { type ExportDocument, type ExportTable, isReport } from '../logic/export-document.ts';
import { rowsOfReport, rowsOfTable } from '../logic/workbook-rows.ts';

export async function buildWorkbook(model: ExportDocument | ExportTable): Promise<Uint8Array<ArrayBuffer>> {
  const rows = isReport(model) ? rowsOfReport(model) : rowsOfTable(model);
  // A cell that says it is a text stays one, also when it begins like a formula.
  const workbook = await write(rows.map((row) => row.map((value) => ({ value, type: String })))).toBlob();
  return new Uint8Array(await workbook.arrayBuffer());
}
