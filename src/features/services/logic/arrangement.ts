// How the sections are arranged by dragging their tiles: three of them on the bottom bar, all of them in an order.

/** Sections by their routes. */
export interface Arrangement {
  readonly bar: readonly string[];
  readonly order: readonly string[];
}

export type Row = keyof Arrangement;

/** A tile's place in its row. */
export interface Place {
  readonly row: Row;
  readonly index: number;
}

export const columns = 4;

const moved = (routes: readonly string[], route: string, index: number) =>
  routes.filter((other) => other !== route).toSpliced(index, 0, route);

/** What results when a tile taken from `from` lies over `over`. */
export function arranged(before: Arrangement, route: string, from: Row, over: Place): Arrangement {
  const { bar, order } = before;
  if (over.row === 'order') {
    // A section leaves the bar only when another takes its place.
    return from === 'bar' ? before : { bar, order: moved(order, route, over.index) };
  }
  if (from === 'bar') return { bar: moved(bar, route, over.index), order };
  const replaced = bar[over.index];
  if (replaced === undefined) return before;
  const trade = (other: string) => (other === route ? replaced : other);
  return { bar: bar.map(trade).with(over.index, route), order };
}

/** Where an arrow key takes a tile; the first row of all sections lies below the bar, whose first place is taken. */
export function placeBeside({ row, index }: Place, columnStep: number, rowStep: number): Place {
  const next = index + columnStep + rowStep * columns;
  if (row === 'bar') return rowStep === 0 ? { row, index: next } : { row, index };
  return next < 0 && rowStep < 0 ? { row: 'bar', index: Math.max(0, index - 1) } : { row, index: next };
}
