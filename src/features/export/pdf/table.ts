// A table that runs over as many pages as it needs, with its heads on top of each.
import type { Canvas } from './canvas.ts';
import type { Pages } from './pages.ts';
import type { TextLine, TextStyle, Typesetter } from './typesetter.ts';

export interface CellLook extends TextStyle {
  readonly color: string;
  readonly fill?: string;
  readonly padding: readonly [x: number, y: number];
  readonly minHeight: number;
}

/**
 * The x is the column's left edge, whichever way the table is read, and the side is the edge
 * against which the texts are set.
 */
export interface PlacedColumn {
  readonly title: string;
  readonly x: number;
  readonly width: number;
  readonly side: 'left' | 'right';
}

export interface TableLook {
  readonly head: CellLook;
  readonly body: CellLook;
  /** Fills every second row. */
  readonly stripe?: string;
  readonly line: { readonly color: string; readonly width: number };
  /** Lines around each cell, else only between the rows. */
  readonly grid?: boolean;
}

export interface TableContent {
  /** In the order in which they are read. */
  readonly columns: readonly PlacedColumn[];
  /** The cells of each row, in the order of the columns. Missing ones stay empty. */
  readonly rows: readonly (readonly string[])[];
  /**
   * The row is counted over the whole content, also when a row is split between pages. Without a
   * color the look's own applies, and the heads are not asked about.
   */
  readonly colorOf?: (row: number, column: number) => string | undefined;
}

type Cells = readonly (readonly TextLine[])[];

const heightOf = (lines: readonly TextLine[]) => lines.reduce((sum, { height }) => sum + height, 0);

export function drawTable(pages: Pages, type: Typesetter, look: TableLook, { columns, rows, colorOf }: TableContent) {
  // Breaks the texts at the column's width less the padding on both sides. A missing text becomes
  // one empty line, so the cell still has its place in the row.
  const cellsOf = (texts: readonly string[], cell: CellLook): Cells =>
    columns.map(({ width }, index) => type.lines(texts[index] ?? '', cell, width - 2 * cell.padding[0]));
  const rowHeight = (cells: Cells, { padding, minHeight }: CellLook) =>
    Math.max(minHeight, ...cells.map((lines) => heightOf(lines) + 2 * padding[1]));

  const heads = cellsOf(
    columns.map(({ title }) => title),
    look.head,
  );
  const headHeight = rowHeight(heads, look.head);
  // The smallest x and the sum of the widths span the fills and the lines between rows, which
  // presumes that the columns adjoin each other.
  const left = Math.min(...columns.map(({ x }) => x));
  const width = columns.reduce((sum, column) => sum + column.width, 0);

  // Draws at the current place and then moves pages.y below the row, so calls must come in reading
  // order. The fill goes first, since what is drawn later covers it.
  const drawRow = (cells: Cells, cell: CellLook, height: number, fill?: string, row?: number) => {
    const { canvas, y } = pages;
    if (fill) canvas.box({ x: left, y, width, height }, { fill });
    cells.forEach((lines, index) => {
      const column = columns[index]!;
      if (look.grid) {
        const { color, width } = look.line;
        canvas.box({ x: column.x, y, width: column.width, height }, { border: color, borderWidth: width });
      }
      const color = (row !== undefined && colorOf?.(row, index)) || cell.color;
      // Centres the text in the row: one line of 13.5 beside a cell of two, in a row 37 high,
      // starts 11.75 below the top.
      drawLines(canvas, lines, column, y + (height - heightOf(lines)) / 2, cell.padding[0], color);
    });
    pages.y += height;
  };
  const drawHeads = () => drawRow(heads, look.head, headHeight, look.head.fill);

  // The number of body lines that fit under the heads on a fresh page. The 1.5 must stay equal to
  // the typesetter's line height. With 700 of room, heads of 25 and a padding of 5, it is 665 /
  // 13.5, rounded down to 49.
  const longest = Math.floor(
    (pages.end - pages.start - headHeight - 2 * look.body.padding[1]) / (look.body.size * 1.5),
  );
  let isFirst = true;
  rows.forEach((texts, row) => {
    for (const cells of slices(cellsOf(texts, look.body), longest)) {
      const height = rowHeight(cells, look.body);
      // Asks for the heads and the first row together, so that the heads do not stand alone at the
      // foot of a page.
      if (isFirst) pages.need(headHeight + height);
      const isNewPage = !isFirst && pages.y + height > pages.end;
      if (isNewPage) pages.turn();
      // After a turn the heads come before the row. They also take the place of the line that
      // otherwise parts a row from the one above.
      if (isFirst || isNewPage) drawHeads();
      else if (!look.grid) {
        const { color, width: thickness } = look.line;
        pages.canvas.box({ x: left, y: pages.y, width, height: thickness }, { fill: color });
      }
      // The shade follows the row's index and not the slice, so a split row keeps it on the next
      // page.
      drawRow(cells, look.body, height, row % 2 === 1 ? look.stripe : undefined, row);
      isFirst = false;
    }
  });
  // Still true only when there were no rows: an empty table shows its heads.
  if (isFirst) {
    pages.need(headHeight);
    drawHeads();
  }
}

/** A row that is longer than a page goes on on the next. */
function slices(cells: Cells, longest: number): Cells[] {
  // The cell with the most lines decides. With 49 lines to a page, 120 lines make slices of 49, 49
  // and 22, while a shorter cell has empty lists in the later ones.
  const count = Math.max(1, ...cells.map((lines) => Math.ceil(lines.length / longest)));
  return Array.from({ length: count }, (_, index) =>
    cells.map((lines) => lines.slice(index * longest, (index + 1) * longest)),
  );
}

function drawLines(
  canvas: Canvas,
  lines: readonly TextLine[],
  { x, width, side }: PlacedColumn,
  top: number,
  padding: number,
  color: string,
) {
  let y = top;
  for (const line of lines) {
    // Text is drawn from its left end, so on the right side each line's own width is taken off.
    canvas.text(line, side === 'left' ? x + padding : x + width - padding - line.width, y, color);
    y += line.height;
  }
}
