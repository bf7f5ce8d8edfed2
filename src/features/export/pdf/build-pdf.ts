// Makes a PDF of whatever is exported, with the app's font.
import bold from 'vazirmatn/fonts/ttf/Vazirmatn-Bold.ttf?url';
import regular from 'vazirmatn/fonts/ttf/Vazirmatn-Regular.ttf?url';
import { type ExportDocument, type ExportTable, isReport } from '../logic/export-document.ts';
import { buildReportPdf } from './report-pdf.ts';
import { buildTablePdf } from './table-pdf.ts';
import { Typeface } from './typeface.ts';

async function fetchFont(address: string): Promise<ArrayBuffer> {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`The font answered ${response.status}.`);
  return response.arrayBuffer();
}

let files: readonly [regular: ArrayBuffer, bold: ArrayBuffer] | undefined;

export async function buildPdf(model: ExportDocument | ExportTable): Promise<Uint8Array<ArrayBuffer>> {
  files ??= await Promise.all([fetchFont(regular), fetchFont(bold)]);
  // New for each file: a typeface embeds what was written with it.
  const fonts = {
    regular: new Typeface('Vazirmatn-Regular', files[0]),
    bold: new Typeface('Vazirmatn-Bold', files[1]),
  };
  return isReport(model) ? buildReportPdf(model, fonts) : buildTablePdf(model, fonts);
}
