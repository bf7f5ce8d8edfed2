// Makes the exported files beside the page, which stays quick however long the report is. Each maker is loaded with its
// first file, so that a part that cannot be fetched is told to whoever asked.
import type { ExportFormat } from '#core/model/enums.ts';
import type { ExportDocument, ExportTable } from '../logic/export-document.ts';

export interface FileRequest {
  readonly format: ExportFormat;
  readonly model: ExportDocument | ExportTable;
}
export type FileReply = { readonly bytes: Uint8Array<ArrayBuffer> } | { readonly error: unknown };

async function make({ format, model }: FileRequest): Promise<Uint8Array<ArrayBuffer>> {
  if (format === 'pdf') return (await import('../pdf/build-pdf.ts')).buildPdf(model);
  return (await import('./workbook.ts')).buildWorkbook(model);
}

addEventListener('message', async ({ data, ports }: MessageEvent<FileRequest>) => {
  const reply = (answer: FileReply, moved: Transferable[] = []) => ports[0]!.postMessage(answer, moved);
  try {
    const bytes = await make(data);
    reply({ bytes }, [bytes.buffer]);
  } catch (error) {
    reply({ error });
  }
});
