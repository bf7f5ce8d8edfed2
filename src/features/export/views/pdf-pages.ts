// Reads a PDF and draws its pages as pictures. Loaded with the page that shows them.
import { getDocument, type PDFDocumentProxy, PDFWorker } from 'pdfjs-dist/legacy/build/pdf.mjs';
import ReaderWorker from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker';

export type PdfDocument = PDFDocumentProxy;

export function openPdf(file: File) {
  const port = new ReaderWorker();
  // The reader would wait for ever for a worker that cannot start.
  const broken = new Promise<never>((_, reject) => {
    port.onerror = (event) => reject(new Error(event.message || 'The PDF reader did not start.'));
  });
  const reading = file.arrayBuffer().then((data) => getDocument({ data, worker: PDFWorker.create({ port }) }));
  return {
    read: Promise.race([reading.then((task) => task.promise), broken]),
    async close() {
      await (await reading).destroy();
      port.terminate();
    },
  };
}

/** Draws a page, so many pixels wide. */
export async function drawPdfPage(pdf: PdfDocument, number: number, canvas: HTMLCanvasElement, width: number) {
  const page = await pdf.getPage(number);
  const viewport = page.getViewport({ scale: width / page.getViewport({ scale: 1 }).width });
  canvas.width = Math.round(viewport.width);
  canvas.height = Math.round(viewport.height);
  return page.render({ canvas, viewport });
}
