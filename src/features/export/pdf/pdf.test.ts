/*
 * Builds real PDFs with the app's font files and reads them back with pdf.js, so that the checks
 * rest on what a reader finds in the file and not on drawing steps. The fonts are loaded once and
 * shared by the tests; each test makes its model, opens the result and gathers the texts page by
 * page. Checked are the copied text, the order of columns, and that nothing is lost or repeated at
 * page breaks.
 */
import { readFile } from 'node:fs/promises';
import { getDocument, type PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { beforeAll, expect, test } from 'vitest';
import { reportOf, tableOf } from '../testing.ts';
import { buildReportPdf } from './report-pdf.ts';
import { buildTablePdf } from './table-pdf.ts';
import { Typeface } from './typeface.ts';
import type { Fonts } from './typesetter.ts';

let fonts: Fonts;
beforeAll(async () => {
  const load = async (name: string) => {
    const file = await readFile(`node_modules/vazirmatn/fonts/ttf/${name}.ttf`);
    // Copied into a new array, so that its buffer holds the bytes of this file and nothing else; a
    // Node buffer may be a window into a larger one.
    return new Typeface(name, new Uint8Array(file).buffer);
  };
  fonts = { regular: await load('Vazirmatn-Regular'), bold: await load('Vazirmatn-Bold') };
});

const open = (data: Uint8Array): Promise<PDFDocumentProxy> => getDocument({ data, verbosity: 0 }).promise;

/** The texts of a page with the places where they begin, from its left edge. */
async function textsOf(pdf: PDFDocumentProxy, page: number) {
  const { items } = await (await pdf.getPage(page)).getTextContent();
  // Items without str are marks of structure, not text. Entry 4 of the transform is the horizontal
  // place.
  return items.flatMap((item) =>
    'str' in item && item.str.trim() ? [{ text: item.str.trim(), x: item.transform[4] as number }] : [],
  );
}

test.each([
  ['کتاب‌های لازم می‌شود', true],
  ['خرید از Digital Shop (شعبه‌ی ۲)', true],
  ['- ۱۲٬۳۴۵٬۰۰۰ تومان', true],
  ['سَلام، للّه؛ ك و ي عربي', true],
  ['Paid ۱۲٬۰۰۰ تومان to Ali', false],
])('a text can be copied as it was written: %s', async (text, rtl) => {
  const pdf = await open(await buildReportPdf(reportOf({ summaryHeading: text, rtl }), fonts));
  const found = (await textsOf(pdf, 1)).map((piece) => piece.text).join(' ');
  // The reader of this test leaves out half-spaces and sets spaces by sight.
  const plain = (words: string) => words.replace(/[\s\u200c]+/g, '');
  // Contained, not equal, because the page also holds the head, the foot and the table.
  expect(plain(found)).toContain(plain(text));
});

test('a long table goes on on further pages, with its heads on each', async () => {
  const rows = Array.from({ length: 90 }, (_, index) => [`row ${index}`, String(index)]);
  const pdf = await open(await buildReportPdf(reportOf({ rows }), fonts));
  expect(pdf.numPages).toBeGreaterThan(2);
  const seen: string[] = [];
  for (let page = 1; page <= pdf.numPages; page++) {
    const texts = await textsOf(pdf, page);
    // A missing text gives NaN, with which any comparison fails, so a page without the table's
    // head cannot pass.
    const placeOf = (wanted: string) => texts.find(({ text }) => text === wanted)?.x ?? Number.NaN;
    // The first column stands where reading begins.
    expect(placeOf('شرح')).toBeGreaterThan(placeOf('مبلغ'));
    expect(texts.map(({ text }) => text)).toContain('varnu.test');
    seen.push(...texts.map(({ text }) => text).filter((text) => text.startsWith('row ')));
  }
  // Equality of the whole list shows that no row is lost, repeated or out of order across the
  // pages.
  expect(seen).toEqual(rows.map(([name]) => name));
});

test('a cell that is longer than a page is printed whole', async () => {
  // Numbered words make a gap or a swap at a page break visible.
  const words = Array.from({ length: 3000 }, (_, index) => `w${index}`);
  const pdf = await open(await buildTablePdf(tableOf({ rows: [[words.join(' '), '']] }), fonts));
  const texts: string[] = [];
  for (let page = 1; page <= pdf.numPages; page++) {
    texts.push(...(await textsOf(pdf, page)).map(({ text }) => text));
    // The foot is drawn after the content, so its page number is the last text of the page.
    expect(texts.at(-1)).toBe(`${page} / ${pdf.numPages}`);
  }
  expect(texts.join(' ').match(/w\d+/g)).toEqual(words);
});
