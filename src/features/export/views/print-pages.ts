// Prints a PDF: its pages stand as pictures in the document while it is printed, and nothing else does.
import { drawPdfPage, type PdfDocument } from './pdf-pages.ts';

/** About 200 dots an inch. */
const printWidth = 1654;

const printStyle = `
  @page { size: A4; margin: 0 }
  @media screen { .printed-pages { display: none } }
  @media print {
    html, body { height: auto !important; overflow: visible !important; background: #fff !important }
    body > :not(.printed-pages) { display: none !important }
    .printed-pages img { display: block; width: 100%; break-after: page }
    .printed-pages img:last-child { break-after: auto }
  }`;

async function pictureOf(pdf: PdfDocument, page: number): Promise<HTMLImageElement> {
  const canvas = document.createElement('canvas');
  await (await drawPdfPage(pdf, page, canvas, printWidth)).promise;
  const drawing = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
  if (!drawing) throw new Error('The page could not be drawn for printing.');
  const picture = new Image();
  picture.src = URL.createObjectURL(drawing);
  await picture.decode();
  return picture;
}

/** Completes when the phone's print window has closed. */
export async function printPages(pdf: PdfDocument, fileName: string): Promise<void> {
  const pages = document.createElement('div');
  pages.className = 'printed-pages';
  const style = document.createElement('style');
  style.textContent = printStyle;
  const { title } = document;
  try {
    for (let page = 1; page <= pdf.numPages; page++) pages.append(await pictureOf(pdf, page));
    document.body.append(pages, style);
    // A file that is saved instead of printed takes its name from here.
    document.title = fileName.replace(/\.pdf$/, '');
    const closed = new Promise((resolve) => addEventListener('afterprint', resolve, { once: true }));
    print();
    await closed;
  } finally {
    document.title = title;
    for (const { src } of pages.querySelectorAll('img')) URL.revokeObjectURL(src);
    pages.remove();
    style.remove();
  }
}
