// A long conversation is drawn in blocks, of which only those near the screen exist. They are counted from the newest on,
// since older ones come in at the other end.

/** On average so many rows stand in one, and never more than twice as many. */
const usualLength = 4;

/** Whether a block begins with this row. That follows from its id alone, so blocks stay the same whatever comes before. */
function beginsBlock(id: string): boolean {
  let sum = 0;
  for (let place = 0; place < id.length; place++) sum = (sum * 31 + id.charCodeAt(place)) >>> 0;
  return sum % usualLength === 0;
}

/** The oldest first. */
export function blocksOf<T extends { readonly id: string }>(rows: readonly T[]): readonly (readonly T[])[] {
  const blocks: T[][] = [];
  for (const row of rows) {
    const last = blocks.at(-1);
    if (!last || last.length === 2 * usualLength || beginsBlock(row.id)) blocks.push([]);
    blocks.at(-1)!.push(row);
  }
  return blocks;
}

/** Blocks from one up to another, which is left out; 0 is the newest. */
export interface Span {
  readonly from: number;
  readonly to: number;
}

/**
 * Those that lie between two heights above the foot.
 * @param heights the newest first, in px
 */
export function spanBetween(heights: readonly number[], low: number, high: number): Span {
  let foot = 0;
  let from = 0;
  while (from < heights.length - 1 && foot + heights[from]! < low) foot += heights[from++]!;
  let to = from;
  while (to < heights.length && foot < high) foot += heights[to++]!;
  return { from, to };
}

/** One more block at each end: no frame takes long, however fast somebody scrolls. */
export function oneStep(drawn: Span, wanted: Span): Span {
  if (drawn.to <= wanted.from || drawn.from >= wanted.to) {
    const middle = (wanted.from + wanted.to) >> 1;
    return { from: middle, to: middle + 1 };
  }
  return { from: Math.max(wanted.from, drawn.from - 1), to: Math.min(wanted.to, drawn.to + 1) };
}
