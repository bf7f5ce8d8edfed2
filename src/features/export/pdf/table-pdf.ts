// The plain table as a PDF: the title with its period, a grid, a box of totals and the page numbers.
import type { ExportMetaLine, ExportTable } from '../logic/export-document.ts';
import { paper } from './canvas.ts';
import { drawMark } from './mark.ts';
import { Pages } from './pages.ts';
import { drawTable, type PlacedColumn, type TableLook } from './table.ts';
import { type Fonts, type TextStyle, Typesetter } from './typesetter.ts';

const margin = 28;
/**
 * The width between the two margins, which the mark, the rule, the columns and the box of totals
 * share, so that their outer edges line up.
 */
const roomWidth = paper.width - 2 * margin;
const right = paper.width - margin;
const ink = '#0F172A';

const title: TextStyle = { font: 'bold', size: 18 };
const subtitle: TextStyle = { font: 'regular', size: 11 };
const pageNumber: TextStyle = { font: 'regular', size: 9 };

const cell = { color: ink, padding: [5, 5], minHeight: 22 } as const;
const look: TableLook = {
  head: { ...cell, font: 'bold', size: 10, fill: '#EEEEEE' },
  body: { ...cell, font: 'regular', size: 9 },
  line: { color: '#E0E0E0', width: 0.5 },
  grid: true,
};

/** These pages are read from right to left in every language. */
export function buildTablePdf(table: ExportTable, fonts: Fonts): Promise<Uint8Array<ArrayBuffer>> {
  const type = new Typesetter(fonts, true);
  // The 36 points kept free are the mark's 28 and a gap of 8. A longer title is set smaller, but
  // its line keeps the height of the full size, so the head is equally high for each table.
  const name = type.fittedLine(table.title, title, roomWidth - 36);
  const period = type.fittedLine(table.subtitle, subtitle, roomWidth - 36);
  const pages = new Pages({
    bottom: margin,
    footHeight: pageNumber.size * 2,
    // Returns the y at which the content may start. With a title of 27 and a period of 16.5 the
    // height is 47.5: the mark starts at 37.75, the rule lies at 83 and the content begins at
    // 103.5.
    drawHead(canvas) {
      const height = name.height + 4 + period.height;
      drawMark(canvas, right - 28, margin + (height - 28) / 2, 28);
      canvas.text(name, right - 36 - name.width, margin, ink);
      canvas.text(period, right - 36 - period.width, margin + name.height + 4, '#616161');
      canvas.box({ x: margin, y: margin + height + 7.5, width: roomWidth, height: 1 }, { fill: '#BDBDBD' });
      return margin + height + 16 + 12;
    },
    // Set from left to right in spite of the page's direction, so that page 3 of 12 reads "3 /
    // 12".
    drawFoot(canvas, y, page, count) {
      canvas.text(type.line(`${page} / ${count}`, pageNumber, false), margin, y + 4, '#9E9E9E');
    },
  });
  drawTable(pages, type, look, { columns: placedColumns(table, type), rows: table.rows });
  if (table.footerLines.length) drawFooterLines(pages, type, table.footerLines);
  return pages.toPdf(table.title, type);
}

/** A column gets room after its longest text; one long text does not take it from all others. */
function placedColumns({ columns, rows }: ExportTable, type: Typesetter): PlacedColumn[] {
  // A share is a wish, not yet a width. A longest text of 100 letters counts as 40, which gives 40
  // * 9 * 0.5 + 10 = 190, unless the column's title needs more.
  const shares = columns.map((column, index) => {
    const letters = rows.reduce((most, row) => Math.max(most, row[index]?.length ?? 0), 0);
    const text = Math.min(letters, 40) * look.body.size * 0.5;
    return Math.max(type.line(column.title, look.head).width, text) + 2 * cell.padding[0];
  });
  const whole = shares.reduce((sum, share) => sum + share, 0);
  let x = margin;
  // Scales the shares so that the widths add up to the whole room, whether the wishes were too
  // small or too large.
  return columns.map(({ title, alignEnd }, index) => {
    const width = (roomWidth * shares[index]!) / whole;
    const column: PlacedColumn = { title, x, width, side: alignEnd ? 'left' : 'right' };
    x += width;
    return column;
  });
}

function drawFooterLines(pages: Pages, type: Typesetter, footerLines: readonly ExportMetaLine[]) {
  const lines = footerLines.map(({ label, value }) => {
    // The amount is fitted first, into at most half the room. The label then gets what is left
    // after the two insets of 12 and a gap of 24, so the two cannot meet.
    const amount = type.fittedLine(value, { font: 'bold', size: 10 }, roomWidth / 2);
    return { label: type.fittedLine(label, { font: 'regular', size: 10 }, roomWidth - 48 - amount.width), amount };
  });
  // Relies on the caller to pass at least one line. Three lines make a box of 3 * 19 + 24 = 81.
  const lineHeight = lines[0]!.amount.height + 4;
  const height = lines.length * lineHeight + 24;
  pages.y += 16;
  pages.need(height);
  // Read after the call of need, so that the box lands on the new page if that call has turned to
  // one.
  const { canvas, y } = pages;
  canvas.box({ x: margin, y, width: roomWidth, height }, { fill: '#F5F5F5', radius: 8 });
  lines.forEach(({ label, amount }, index) => {
    const top = y + 12 + index * lineHeight + 2;
    canvas.text(label, right - 12 - label.width, top, ink);
    canvas.text(amount, margin + 12, top, ink);
  });
  pages.y += height;
}
