// Makes the exported file, in a worker that is started with the first one and keeps the fonts for the next.
import type { ExportFormat } from '#core/model/enums.ts';
import { type ExportDocument, type ExportTable, exportFileBase } from '../logic/export-document.ts';
import type { FileReply, FileRequest } from './file-worker.ts';

/**
 * The keys are the export formats. Extension and MIME type stand together so that the name and the
 * type of a file cannot disagree.
 */
const kinds = {
  pdf: { extension: '.pdf', type: 'application/pdf' },
  excel: { extension: '.xlsx', type: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet' },
} as const;

/**
 * Shared by all calls; undefined before the first file and again after a failure.
 */
let worker: Worker | undefined;

export async function makeFile(format: ExportFormat, model: ExportDocument | ExportTable): Promise<File> {
  const { extension, type } = kinds[format];
  return new File([await askWorker({ format, model })], exportFileBase(model) + extension, { type });
}

function askWorker(request: FileRequest): Promise<Uint8Array<ArrayBuffer>> {
  worker ??= new Worker(new URL('./file-worker.ts', import.meta.url), { type: 'module', name: 'export' });
  // Held apart from the shared variable, so that a failure ends the worker this request was sent
  // to, and clears the variable only if no newer worker has taken its place.
  const asked = worker;
  // Each request has its own channel, so an answer reaches the promise that asked for it without
  // any ids.
  const { port1, port2 } = new MessageChannel();
  return new Promise((resolve, reject) => {
    // After a failure the next try begins anew.
    const fail = (error: unknown) => {
      asked.terminate();
      if (worker === asked) worker = undefined;
      reject(error);
    };
    asked.onerror = (event) => fail(new Error(event.message || 'The export worker did not start.'));
    port1.onmessage = ({ data }: MessageEvent<FileReply>) => {
      // There is one answer to a request, so the port is done after it.
      port1.close();
      if ('bytes' in data) resolve(data.bytes);
      else fail(data.error);
    };
    // port2 is transferred, not copied; the worker finds it as ports[0] and replies there.
    asked.postMessage(request, [port2]);
  });
}
