// Leaves only the drawings of the wanted glyphs in a TrueType font. Their numbers stay as they are.

/** What a program needs to draw; how letters join was settled before. */
const neededTables = ['cvt ', 'fpgm', 'glyf', 'head', 'hhea', 'hmtx', 'loca', 'maxp', 'prep'];

/**
 * These bits of a part's flags tell how many bytes the part takes, and so where the next one
 * begins. Here the two offsets of the part are 16-bit words rather than single bytes.
 */
const hasWords = 0x1;
const hasScale = 0x8;
const hasMore = 0x20;
const hasTwoScales = 0x40;
const hasMatrix = 0x80;

/** The glyphs of which a compound glyph is put together. */
function partsOf(glyph: DataView): number[] {
  // A compound glyph has a negative contour count in its first two bytes. An empty drawing, such
  // as that of a space, has no bytes to read, so its length is tested first.
  const parts: number[] = [];
  if (glyph.byteLength === 0 || glyph.getInt16(0) >= 0) return parts;
  // The parts begin after the 10 bytes of the glyph's header. Starting with hasMore set makes the
  // loop read at least one part.
  for (let at = 10, flags = hasMore; flags & hasMore; ) {
    flags = glyph.getUint16(at);
    parts.push(glyph.getUint16(at + 2));
    at += 4 + (flags & hasWords ? 4 : 2);
    // At most one kind of scaling applies. With flags 0x29 (words, one scale, more) the step is 4
    // + 4 + 2 = 10 bytes to the next part.
    at += flags & hasScale ? 2 : flags & hasTwoScales ? 4 : flags & hasMatrix ? 8 : 0;
  }
  return parts;
}

export function keepGlyphs(font: ArrayBuffer, wanted: Iterable<number>): Uint8Array<ArrayBuffer> {
  const view = new DataView(font);
  const tables = new Map<string, Uint8Array<ArrayBuffer>>();
  for (let index = 0; index < view.getUint16(4); index++) {
    // The table directory follows a 12-byte header, with 16 bytes for each table: the name first,
    // the offset at 8 and the length at 12.
    const entry = 12 + 16 * index;
    const name = String.fromCharCode(...new Uint8Array(font, entry, 4));
    if (!neededTables.includes(name)) continue;
    tables.set(name, new Uint8Array(font, view.getUint32(entry + 8), view.getUint32(entry + 12)));
  }
  const viewOf = (name: string) => {
    const table = tables.get(name)!;
    // The tables are windows into the font, so their byteOffset counts from the start of the whole
    // buffer.
    return new DataView(font, table.byteOffset, table.length);
  };

  const places = viewOf('loca');
  const isLong = viewOf('head').getInt16(50) === 1;
  // Short offsets are stored halved: a stored 150 means byte 300.
  const placeOf = (glyph: number) => (isLong ? places.getUint32(glyph * 4) : places.getUint16(glyph * 2) * 2);
  const drawings = tables.get('glyf')!;
  // A drawing ends where the next one begins, so equal places give an empty drawing. The list of
  // places has one entry more than there are glyphs, which makes this work for the last one too.
  const drawingOf = (glyph: number) => drawings.subarray(placeOf(glyph), placeOf(glyph + 1));

  // Glyph 0 stands for what the font lacks. A set that grows while it is walked also walks what was added.
  const kept = new Set([0, ...wanted]);
  // The walk also reaches parts of parts, and it ends because a set takes no number twice.
  for (const glyph of kept) {
    const { byteOffset, byteLength } = drawingOf(glyph);
    for (const part of partsOf(new DataView(font, byteOffset, byteLength))) kept.add(part);
  }

  const count = viewOf('maxp').getUint16(4);
  // One entry more than glyphs, for the end of the last drawing. The first entry stays 0.
  const newPlaces = new DataView(new ArrayBuffer((count + 1) * 4));
  const newDrawings: Uint8Array<ArrayBuffer>[] = [];
  let length = 0;
  for (let glyph = 0; glyph < count; glyph++) {
    if (kept.has(glyph)) {
      newDrawings.push(drawingOf(glyph));
      length += drawingOf(glyph).length;
    }
    // Written for dropped glyphs as well: their start and end are then equal, which leaves them
    // empty without shifting any number.
    newPlaces.setUint32((glyph + 1) * 4, length);
  }
  // A copy, since the other tables still share memory with the caller's font, which must not
  // change.
  const head = tables.get('head')!.slice();
  // Says that the places are now long, whatever they were before; it has to agree with newPlaces.
  new DataView(head.buffer).setInt16(50, 1);
  tables.set('head', head);
  tables.set('loca', new Uint8Array(newPlaces.buffer));
  tables.set('glyf', joined(newDrawings, length));
  return fontOf(tables);
}

function joined(parts: readonly Uint8Array[], length: number) {
  const whole = new Uint8Array(length);
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
}

/**
 * Tables start at multiples of four bytes: a table of 5 bytes takes up 8.
 */
const wordsOf = (length: number) => Math.ceil(length / 4) * 4;

function fontOf(tables: ReadonlyMap<string, Uint8Array>): Uint8Array<ArrayBuffer> {
  const start = 12 + 16 * tables.size;
  const length = Array.from(tables.values()).reduce((sum, table) => sum + wordsOf(table.length), start);
  const font = new Uint8Array(length);
  const view = new DataView(font.buffer);
  view.setUint32(0, 0x10000);
  view.setUint16(4, tables.size);
  let at = start;
  Array.from(tables).forEach(([name, table], index) => {
    const entry = 12 + 16 * index;
    for (let letter = 0; letter < 4; letter++) font[entry + letter] = name.charCodeAt(letter);
    view.setUint32(entry + 8, at);
    // The length without its padding; only the next start is rounded up.
    view.setUint32(entry + 12, table.length);
    font.set(table, at);
    at += wordsOf(table.length);
  });
  return font;
}
