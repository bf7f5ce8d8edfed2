// A long conversation is drawn in blocks, of which only those near the screen exist.

/** On average so many rows stand in one. */
const usualLength = 8;

/** Whether a block begins with this row. That follows from its id alone, so blocks stay the same whatever comes before. */
function beginsBlock(id: string): boolean {
  let sum = 0;
  for (let place = 0; place < id.length; place++) sum = (sum * 31 + id.charCodeAt(place)) >>> 0;
  return sum % usualLength === 0;
}

export function blocksOf<T extends { readonly id: string }>(rows: readonly T[]): readonly (readonly T[])[] {
  const blocks: T[][] = [];
  for (const row of rows) {
    if (blocks.length === 0 || beginsBlock(row.id)) blocks.push([]);
    blocks.at(-1)!.push(row);
  }
  return blocks;
}
