/*
 * Builds workbooks and reads them back, so that what is compared is the content of the finished
 * file and not the rows on their way to it. Most cases go through rowsOf, which reads the first
 * sheet with a spreadsheet reader. Direction and column widths are looked up in the sheet's XML
 * instead, and the last cases check the file name alone.
 */
import { inflateRawSync } from 'node:zlib';
import readSheets from 'read-excel-file/node';
import { expect, test } from 'vitest';
import { type ExportDocument, type ExportTable, exportFileBase } from '../logic/export-document.ts';
import { reportOf, tableOf } from '../testing.ts';
import { buildWorkbook } from './workbook.ts';

/** The sheet as a spreadsheet program reads it, without the empty cells at the end of each row. */
async function rowsOf(model: ExportDocument | ExportTable) {
  const [sheet] = await readSheets(Buffer.from(await buildWorkbook(model)));
  // In a row of empty cells findLastIndex gives -1, so the slice ends at 0 and the row becomes [].
  // The blank rows between the parts are expected in that form.
  return sheet!.data.map((row) => row.slice(0, row.findLastIndex((cell) => cell !== null) + 1));
}

test('a table keeps every text as it stands, also one that looks like a formula, and its figures can be added up', async () => {
  // The last row is about length: 32,765 letters, an emoji of two UTF-16 units and six more make
  // 32,773, above the limit of 32,767. The cut after 32,766 units would split the emoji, so its
  // first half is dropped too and the ellipsis follows the 32,765 letters.
  const rows = [
    ['=1+1', '@SUM(A1)'],
    ['+98912', '\u2066-۴۵۰٬۰۰۰\u2069 تومان'],
    ['-5', '۱۲ میلیون تومان'],
    ['می‌شود\u0007 <&>', '12.50 $'],
    [`${'آ'.repeat(32_765)}😀 پایان`, ''],
  ];
  // In the second column an amount becomes a number, with its direction marks and unit taken off,
  // while one with the word for million stays a text. The control character is gone, as XML cannot
  // hold it.
  expect(await rowsOf(tableOf({ rows, footerLines: [{ label: 'جمع', value: '۲' }] }))).toEqual([
    ['شرح', 'مبلغ'],
    ['=1+1', '@SUM(A1)'],
    ['+98912', -450_000],
    ['-5', '۱۲ میلیون تومان'],
    ['می‌شود <&>', 12.5],
    [`${'آ'.repeat(32_765)}…`],
    [],
    ['جمع', 2],
  ]);
});

test('a sheet is read as its language is, and every sum has room in its column', async () => {
  const name = 'xl/worksheets/sheet1.xml';
  const sheetOf = async (model: ExportTable) => {
    const file = Buffer.from(await buildWorkbook(model));
    // In a zip file the compressed data follow the name in the entry's header, provided that no
    // extra field lies between. The first place where the name occurs is that header, and
    // inflating stops where the stream ends.
    return inflateRawSync(file.subarray(file.indexOf(name) + name.length)).toString();
  };
  const persian = await sheetOf(tableOf({ rows: [['نان', '۸۹۶٬۴۸۱٬۴۲۰ تومان']] }));
  expect(persian).toContain('rightToLeft="1"');
  const widths = [...persian.matchAll(/<col [^>]*width="([\d.]+)"/g)].map(([, width]) => Number(width));
  expect(widths).toHaveLength(2);
  // The amount with its unit takes 17 characters, so the width has to be above 17.
  expect(widths[1]).toBeGreaterThan('896,481,420 تومان'.length);
  expect(await sheetOf(tableOf({ columns: [{ title: 'Note' }] }))).not.toContain('rightToLeft');
});

test('a report is written part after part, without a trace of what it lacks', async () => {
  // A section without rows disappears together with its title and column heads.
  const emptySection = { title: 'خالی', columns: [{ title: 'ماه' }], rows: [] };
  expect(await rowsOf(reportOf({ sections: [emptySection] }))).toEqual([['گزارش'], [], ['شرح', 'مبلغ']]);

  // Fills each optional part, to show the order of the parts and the blank row between them. The
  // total of the main table has a blank row before it, while that of a section follows its last
  // row at once.
  const whole = reportOf({
    subtitle: 'امسال',
    filters: [{ label: 'نوع', value: 'همه' }],
    summary: [{ label: 'تراز', value: '۵', hint: 'مازاد', tone: 'net' }],
    chart: { title: 'نمودار', slices: [{ label: 'خانه', valueText: '۵', share: 0.125, colorHex: '' }] },
    rows: [['نان', '۵']],
    total: { label: 'جمع', value: '۵' },
    sections: [{ title: 'ماه‌ها', columns: [{ title: 'ماه' }], rows: [['مهر']], total: { label: 'جمع', value: '۱' } }],
  });
  expect(await rowsOf(whole)).toEqual([
    ['گزارش'],
    ['امسال'],
    ['نوع', 'همه'],
    [],
    ['تراز', 5, 'مازاد'],
    [],
    ['نمودار'],
    ['خانه', 5, 0.125],
    [],
    ['شرح', 'مبلغ'],
    ['نان', 5],
    [],
    ['جمع', 5],
    [],
    ['ماه‌ها'],
    ['ماه'],
    ['مهر'],
    ['جمع', 1],
  ]);
});

// Trimming comes before replacing, so the line break at the end of the second name leaves no dash.
// A name of spaces is still a given name: the title is not used, and the general word takes its
// place.
test.each([
  [tableOf({ title: '  مهر: ۱/۲ ' }), 'مهر- ۱-۲'],
  [tableOf({ fileName: 'a\\b*c?"<>|\n' }), 'a-b-c-----'],
  [tableOf({ fileName: '  ' }), 'export'],
  [reportOf({ fileName: '\t' }), 'report'],
])('the file’s name holds nothing that a file name may not hold', (model, name) => {
  expect(exportFileBase(model)).toBe(name);
});
