// The branded report as a PDF: headings, filters, summary cards, a chart of bars, the main table and further ones.
import type { ReportRowTone } from '#core/model/enums.ts';
import type {
  ExportChart,
  ExportColumn,
  ExportDocument,
  ExportMetaLine,
  ExportRow,
  ExportSummaryItem,
} from '../logic/export-document.ts';
import { type BoxLook, type Canvas, paper } from './canvas.ts';
import { drawMark } from './mark.ts';
import { type PageFrame, Pages } from './pages.ts';
import { drawTable, type PlacedColumn, type TableLook } from './table.ts';
import { type FontName, type Fonts, type TextLine, type TextStyle, Typesetter } from './typesetter.ts';

const side = 26;
const top = 22;
/**
 * 595.28 - 2 * 26 = 543.28 points between the side margins.
 */
const roomWidth = paper.width - 2 * side;
const brandColor = '#0F4D3F';
const accentColor = '#0BA66B';
const ink = '#0F172A';
const quiet = '#757575';

const text = (size: number, font: FontName = 'regular'): TextStyle => ({ font, size });

/**
 * Creating Pages already draws the first head, so the frame must be ready before it. The Layout
 * then moves down the pages, turning them as needed. Feet and fonts come last, in toPdf: only then
 * are the number of pages and all the written glyphs known.
 */
export function buildReportPdf(report: ExportDocument, fonts: Fonts): Promise<Uint8Array<ArrayBuffer>> {
  const type = new Typesetter(fonts, report.rtl);
  const pages = new Pages(frameOf(report, type));
  const layout = new Layout(pages, type);
  const { filters, summary, chart, total } = report;

  layout.heading(report.summaryHeading);
  if (filters.length) layout.chips(filters);
  if (summary.length) layout.cards(summary);
  if (chart?.slices.length) layout.chart(chart);
  layout.table(report.columns, report.rows, report.rowTones);
  if (total) layout.total(total);
  for (const section of report.sections) {
    // A section without rows leaves nothing behind, not even its heading; the main table above is
    // handed on even when it is empty.
    if (!section.rows.length) continue;
    pages.y += 18;
    // A heading never stands alone at the foot of a page.
    pages.need(headingHeight + 60);
    layout.heading(section.title);
    layout.table(section.columns, section.rows);
    if (section.total) layout.total(section.total);
  }
  return pages.toPdf(report.title, type);
}

/** Where something stands whose place is counted from the side on which reading begins. */
const placeFor =
  (rtl: boolean) =>
  (offset: number, width: number): number =>
    rtl ? paper.width - side - offset - width : side + offset;

/**
 * Sets the lines of head and foot once; the returned functions then draw the same lines on each
 * page. Places are counted from the side where reading begins, so one set of numbers serves both
 * directions.
 */
function frameOf({ brand, title, subtitle, rtl, footerNote, generatedLine }: ExportDocument, type: Typesetter) {
  const place = placeFor(rtl);
  const name = type.line(brand.name, text(14, 'bold'));
  const tagline = type.line(brand.tagline, text(8));
  const address = type.line(brand.webAddress, text(8, 'bold'), false);
  // What the brand leaves over: 38 is the mark of 30 with a gap of 8, and 24 keeps the titles away
  // from the widest brand line.
  const titleRoom = roomWidth - 38 - Math.max(name.width, tagline.width, address.width) - 24;
  const titles: (readonly [TextLine, string])[] = [
    [type.fittedLine(title, text(13, 'bold'), titleRoom), ink],
    ...(subtitle ? [[type.fittedLine(subtitle, text(9), titleRoom), '#616161'] as const] : []),
  ];

  const sign = type.line(brand.name, text(9, 'bold'));
  // The foot has three zones: the note, the middle and the sign. The first two share equally what
  // the sign leaves.
  const part = (roomWidth - sign.width) / 2;
  const note = type.fittedLine(footerNote, text(8), part - 8, true);
  const stamp = type.fittedLine(generatedLine, text(8), part - 8);
  const website = type.line(brand.webAddress, text(8.5, 'bold'), false);

  const frame: PageFrame = {
    bottom: 18,
    footHeight: 12 + stamp.height + website.height,
    drawHead(canvas) {
      const height = name.height + tagline.height + 2 + address.height;
      drawMark(canvas, place(0, 30), top + (height - 30) / 2, 30);
      const start = (line: TextLine) => place(38, line.width);
      canvas.text(name, start(name), top, brandColor);
      canvas.text(tagline, start(tagline), top + name.height, quiet);
      canvas.text(address, start(address), top + name.height + tagline.height + 2, brandColor);
      let y = top;
      for (const [line, color] of titles) {
        // Titles stand against the far side: the offset is what remains of the room after the
        // line's own width.
        canvas.text(line, place(roomWidth - line.width, line.width), y, color);
        y += line.height + 3;
      }
      canvas.box({ x: side, y: top + height + 9, width: roomWidth, height: 2 }, { fill: brandColor });
      // The content starts 10 below the 2-point rule. The height comes from the brand lines alone,
      // so the titles do not move it.
      return top + height + 9 + 2 + 10;
    },
    // y is the end of the content, the same on each page, so the foot does not follow a page that
    // is only half full.
    drawFoot(canvas, y) {
      canvas.box({ x: side, y: y + 5.5, width: roomWidth, height: 1 }, { fill: '#E0E0E0' });
      const height = stamp.height + website.height;
      const first = y + 12;
      // Centres a line in the second zone, which begins at offset part.
      const middle = (line: TextLine) => place(part + (part - line.width) / 2, line.width);
      canvas.text(note, place(0, note.width), first + (height - note.height) / 2, quiet);
      canvas.text(stamp, middle(stamp), first, quiet);
      canvas.text(website, middle(website), first + stamp.height, brandColor);
      canvas.text(sign, place(2 * part, sign.width), first + (height - sign.height) / 2, brandColor);
    },
  };
  return frame;
}

interface CardLook extends BoxLook {
  readonly label: string;
  readonly value: string;
}

const cardLooks: Readonly<Record<ExportSummaryItem['tone'], CardLook>> = {
  // White at four fifths on the brand's green.
  net: { fill: brandColor, label: '#CFDBD9', value: '#FFFFFF' },
  income: { fill: '#E7F7EF', label: '#616161', value: '#067A4F' },
  expense: { fill: '#FDECEA', label: '#616161', value: '#D92D20' },
  neutral: { fill: '#FFFFFF', border: '#E5E8EE', borderWidth: 0.8, label: quiet, value: ink },
};

const toneColors: Readonly<Record<ReportRowTone, string>> = { income: '#067A4F', expense: '#D92D20' };

/**
 * Handed to drawTable for the main table and the sections alike, so a change here shows in both.
 */
const tableLook: TableLook = {
  head: { ...text(9, 'bold'), color: '#FFFFFF', fill: brandColor, padding: [5, 6], minHeight: 26 },
  body: { ...text(8), color: ink, padding: [5, 4], minHeight: 22 },
  stripe: '#F8FAFC',
  line: { color: '#EEF1F6', width: 0.8 },
};

/**
 * Also used by the checks that keep a heading together with what follows, not just for drawing it.
 */
const headingHeight = 17;

class Layout {
  readonly #pages: Pages;
  readonly #type: Typesetter;
  readonly #place: ReturnType<typeof placeFor>;

  constructor(pages: Pages, type: Typesetter) {
    this.#pages = pages;
    this.#type = type;
    this.#place = placeFor(type.rtl);
  }

  /** Gives the page and the place for something of this height. */
  #take(height: number): { canvas: Canvas; y: number } {
    // This must come before canvas and y are read: it may turn the page, which replaces both.
    this.#pages.need(height);
    const { canvas, y } = this.#pages;
    this.#pages.y += height;
    return { canvas, y };
  }

  /**
   * The text begins 9 in, after the 3-wide bar and a gap of 6, hence the room of roomWidth - 9.
   * With the space below it, a heading takes 17 + 10 = 27.
   */
  heading(title: string) {
    const line = this.#type.fittedLine(title, text(11, 'bold'), roomWidth - 9);
    const { canvas, y } = this.#take(headingHeight + 10);
    canvas.box({ x: this.#place(0, 3), y: y + 2, width: 3, height: 13 }, { fill: accentColor, radius: 2 });
    canvas.text(line, this.#place(9, line.width), y + (headingHeight - line.height) / 2, brandColor);
  }

  /**
   * Places chips side by side and begins a new row when the next one does not fit. A row takes its
   * height once, with its first chip; the others reuse its canvas and y.
   */
  chips(filters: readonly ExportMetaLine[]) {
    const height = 9 * 1.5 + 8;
    let offset = 0;
    let { canvas, y } = this.#take(height);
    for (const filter of filters) {
      const label = this.#type.line(filter.label, text(8.5));
      // 23 is the chip's own space, 9 + 5 + 9, so even a long value leaves the chip no wider than
      // the room.
      const value = this.#type.fittedLine(filter.value, text(9, 'bold'), roomWidth - label.width - 23);
      const width = 9 + label.width + 5 + value.width + 9;
      // The first chip of a row is placed without this test, as a new row would give it no more
      // space.
      if (offset > 0 && offset + width > roomWidth) {
        this.#pages.y += 6;
        // The canvas is taken anew as well, because the row may have landed on the next page.
        ({ canvas, y } = this.#take(height));
        offset = 0;
      }
      const border = { border: '#E5E8EE', borderWidth: 0.8, radius: 20 };
      canvas.box({ x: this.#place(offset, width), y, width, height }, border);
      canvas.text(label, this.#place(offset + 9, label.width), y + (height - label.height) / 2, '#616161');
      const valueOffset = offset + 9 + label.width + 5;
      canvas.text(value, this.#place(valueOffset, value.width), y + (height - value.height) / 2, ink);
      offset += width + 6;
    }
    this.#pages.y += 12;
  }

  cards(items: readonly ExportSummaryItem[]) {
    const height = 72;
    // Gaps of 8 lie only between cards: three cards get (543.28 - 16) / 3 = 175.76 each.
    const width = (roomWidth - 8 * (items.length - 1)) / items.length;
    const { canvas, y } = this.#take(height);
    items.forEach(({ label, value, hint, tone, emphasis }, index) => {
      // Emphasis wins over the tone: such a card looks like a net one.
      const look = cardLooks[emphasis ? 'net' : tone];
      const offset = index * (width + 8);
      canvas.box({ x: this.#place(offset, width), y, width, height }, { ...look, radius: 10 });
      const lines = [
        { line: this.#type.fittedLine(label, text(8.5), width - 20), color: look.label, gap: 6 },
        { line: this.#type.fittedLine(value, text(11.5, 'bold'), width - 20), color: look.value, gap: 3 },
        ...(hint ? [{ line: this.#type.fittedLine(hint, text(8), width - 20), color: look.label, gap: 0 }] : []),
      ];
      // The sum includes the gap below the last line. With a hint that gap is 0; without one it is
      // the 3 below the value, taken off at the start so that the block sits in the middle.
      const whole = lines.reduce((sum, { line, gap }) => sum + line.height + gap, hint ? 0 : -3);
      let top = y + (height - whole) / 2;
      for (const { line, color, gap } of lines) {
        canvas.text(line, this.#place(offset + 10, line.width), top, color);
        top += line.height + gap;
      }
    });
    this.#pages.y += 16;
  }

  chart({ title, slices }: ExportChart) {
    // Asks for more than the heading needs, so that the title moves to the next page along with
    // its first bar.
    this.#pages.need(headingHeight + 50);
    this.heading(title);
    this.#pages.y += 2;
    for (const { label, valueText, share, colorHex } of slices) {
      const value = this.#type.line(valueText, text(9.5, 'bold'));
      const name = this.#type.fittedLine(label, text(9.5), roomWidth - value.width - 12);
      // The text, a gap of 5 and the bar of 6 are taken as one piece, so a page break cannot part
      // a bar from its label.
      const { canvas, y } = this.#take(value.height + 5 + 6);
      canvas.text(name, this.#place(0, name.width), y, ink);
      canvas.text(value, this.#place(roomWidth - value.width, value.width), y, '#424242');
      const bar = { y: y + value.height + 5, height: 6 };
      canvas.box({ ...bar, x: side, width: roomWidth }, { fill: '#EEF1F6', radius: 3 });
      // The share is held between 0 and 1 and rounded to thousandths: 0.12345 fills 0.123 of the
      // room and 1.2 fills all of it. Below 0.0005 it becomes 0, and only the grey track is drawn.
      const width = (roomWidth * Math.round(Math.min(1, Math.max(0, share)) * 1000)) / 1000;
      if (width) canvas.box({ ...bar, x: this.#place(0, width), width }, { fill: colorHex, radius: 3 });
      this.#pages.y += 11;
    }
    this.#pages.y += 16;
  }

  table(columns: readonly ExportColumn[], rows: readonly ExportRow[], tones: ExportDocument['rowTones'] = []) {
    // Widths are shares, 1 where none is given: widths 2, 1 and 1 give the first column half of
    // the room.
    const shares = columns.reduce((sum, { width = 1 }) => sum + width, 0);
    let offset = 0;
    const placed = columns.map(({ title, alignEnd = false, width: share = 1 }): PlacedColumn => {
      const width = (roomWidth * share) / shares;
      const x = this.#place(offset, width);
      offset += width;
      // The end side is the left one when reading runs from right to left. So an alignEnd column
      // goes left with rtl and right without, and other columns do the opposite.
      return { title, x, width, side: alignEnd === this.#type.rtl ? 'left' : 'right' };
    });
    drawTable(this.#pages, this.#type, tableLook, {
      columns: placed,
      rows,
      // Tones go by the row's index and colour only the alignEnd cells. Sections pass no tones, so
      // their cells get undefined here.
      colorOf(row, column) {
        const tone = tones[row];
        return tone && columns[column]!.alignEnd ? toneColors[tone] : undefined;
      },
    });
  }

  total({ label, value }: ExportMetaLine) {
    const sum = this.#type.line(value, text(11, 'bold'));
    // The sum is set in full and the label gets the rest: 36 is 12 at each edge and 12 between the
    // two.
    const name = this.#type.fittedLine(label, text(10.5, 'bold'), roomWidth - 36 - sum.width);
    const height = sum.height + 18;
    const { canvas, y } = this.#take(height);
    canvas.box({ x: side, y, width: roomWidth, height }, { fill: '#F3F5F9' });
    // Drawn after the grey box, whose lowest 2 points it covers.
    canvas.box({ x: side, y: y + height - 2, width: roomWidth, height: 2 }, { fill: brandColor });
    canvas.text(name, this.#place(12, name.width), y + (height - name.height) / 2, ink);
    canvas.text(sum, this.#place(roomWidth - 12 - sum.width, sum.width), y + (height - sum.height) / 2, brandColor);
  }
}
