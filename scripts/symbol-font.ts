// Draws the few signs that our typeface lacks, so that they look alike on every phone:
// node_modules/.bin/node scripts/symbol-font.ts
import { writeFileSync } from 'node:fs';

const file = 'src/core/ui/theme/varnu-symbols.ttf';
/** A sign is this wide and stands on the line; all lengths are thousandths of the text's size. */
const width = 780;

type Outline = readonly (readonly [x: number, y: number])[];

/**
 * Ten corners, 36 degrees apart, lie by turns 370 and 150 from the middle at (390, 330). Sine for
 * x and cosine for y begin at the top and run clockwise: the first corner is (390, 700), the
 * second (478, 451).
 */
const star: Outline = Array.from({ length: 10 }, (_, corner) => {
  const [turn, reach] = [(corner * Math.PI) / 5, corner % 2 ? 150 : 370];
  return [Math.round(390 + reach * Math.sin(turn)), Math.round(330 + reach * Math.cos(turn))];
});
/**
 * Mirroring it for the left arrow turns its direction round, which is why the corners are reversed
 * there.
 */
const arrow: Outline = [
  [60, 290],
  [60, 370],
  [540, 370],
  [390, 520],
  [446, 576],
  [692, 330],
  [446, 84],
  [390, 140],
  [540, 290],
];
/** By character; corners run clockwise. */
const signs: Readonly<Record<string, Outline>> = {
  '←': arrow.map(([x, y]) => [width - x, y] as const).reverse(),
  '→': arrow,
  '▲': [
    [90, 60],
    [390, 580],
    [690, 60],
  ],
  '▼': [
    [90, 580],
    [690, 580],
    [390, 60],
  ],
  '★': star,
  '✓': [
    [80, 300],
    [140, 360],
    [300, 200],
    [640, 580],
    [704, 524],
    [304, 76],
  ],
};

/**
 * The mask writes negative numbers as two's complement, so -200 becomes 0xff38; without it
 * writeUInt16BE would throw.
 */
const shorts = (...values: number[]) => {
  const bytes = Buffer.alloc(2 * values.length);
  for (const [index, value] of values.entries()) bytes.writeUInt16BE(value & 0xffff, 2 * index);
  return bytes;
};
const longs = (...values: number[]) => shorts(...values.flatMap((value) => [value >>> 16, value]));
/**
 * Fills up to a multiple of four: 5 bytes get 3 more, 8 get none.
 */
const padded = (bytes: Buffer) => Buffer.concat([bytes, Buffer.alloc(-bytes.length & 3)]);

/**
 * Writes a single contour: its bounds, the index of its last corner, no instructions, then a flag
 * of 1 for each corner, which means a point on the outline with 16-bit steps. All x steps come
 * before the y steps, each counted from the corner before and the first from 0.
 */
function glyph(outline: Outline): Buffer {
  const [xs, ys] = [outline.map(([x]) => x), outline.map(([, y]) => y)];
  const steps = (places: readonly number[]) => places.map((place, index) => place - (places[index - 1] ?? 0));
  return padded(
    Buffer.concat([
      shorts(1, Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys), outline.length - 1, 0),
      Buffer.alloc(outline.length, 1),
      shorts(...steps(xs), ...steps(ys)),
    ]),
  );
}

/**
 * The character map needs ascending codes, and OS/2 takes the first and last as its range, so a
 * new sign must be put in its place by code.
 */
const codes = Object.keys(signs).map((sign) => sign.codePointAt(0)!);
/**
 * Glyph 0 is shown for characters that the font lacks. It takes the first place, so the sign at
 * index 0 is glyph 1.
 */
const outlines = [signs['▲']!, ...Object.values(signs)];
const glyphs = outlines.map(glyph);
/**
 * One more than there are glyphs: a glyph ends where the next begins, and the last number ends the
 * last one.
 */
const offsets = [0, ...glyphs.map((_, index) => Buffer.concat(glyphs.slice(0, index + 1)).length)];
const corners = Math.max(...outlines.map((outline) => outline.length));

/** One segment a character, and the one that ends the list. */
function characterMap() {
  const count = codes.length + 1;
  // The largest power of two within the count. Six signs and the end make 7 segments, so this is 4
  // and the search fields are 14, 8, 2 and 6.
  const search = 2 ** Math.floor(Math.log2(count));
  const ends = [...codes, 0xffff];
  // Added to a code modulo 65536, the shift gives the glyph: 8592 for the left arrow and -8591
  // make 1. The closing 0xffff and 1 make 0.
  const shifts = [...codes.map((code, index) => index + 1 - code), 1];
  const map = shorts(2 * count, 2 * search, Math.log2(search), 2 * (count - search), ...ends, 0, ...ends, ...shifts);
  const whole = Buffer.concat([map, shorts(...ends.map(() => 0))]);
  // The 6 counts the subtable's own format, length and language; 12 is where it starts, after the
  // header and one record.
  return Buffer.concat([shorts(0, 1, 3, 1), longs(12), shorts(4, whole.length + 6, 0), whole]);
}

function names() {
  const texts = ['VarnuSymbols', 'Regular', 'VarnuSymbols 1', 'VarnuSymbols', 'Version 1', 'VarnuSymbols'];
  // Names are stored big-endian, while Node writes little-endian. Lengths and places below are
  // counted in these bytes, not in letters.
  const written = texts.map((text) => Buffer.from(text, 'utf16le').swap16());
  let at = 0;
  const records = written.map((text, index) => {
    const record = shorts(3, 1, 0x409, index + 1, text.length, at);
    at += text.length;
    return record;
  });
  return Buffer.concat([shorts(0, texts.length, 6 + 12 * texts.length), ...records, ...written]);
}

const [ascent, descent] = [900, -200];
const os2 = Buffer.concat([
  shorts(4, width, 400, 5, 0, 650, 600, 0, 75, 650, 600, 0, 350, 50, 250, 0),
  Buffer.alloc(10),
  longs(0, 0, 0, 0),
  Buffer.from('VRNU'),
  shorts(0x40, codes[0]!, codes.at(-1)!, ascent, descent, 0, ascent, -descent),
  longs(1, 0),
  shorts(500, 700, 0, 32, 0),
]);
/**
 * Sorted by tag, capitals first, as the directory requires. The third long of head stays 0 until
 * the whole font can be summed.
 */
const tables: readonly (readonly [string, Buffer])[] = [
  ['OS/2', os2],
  ['cmap', characterMap()],
  ['glyf', Buffer.concat(glyphs)],
  [
    'head',
    Buffer.concat([
      longs(0x10000, 0x10000, 0, 0x5f0f3cf5),
      shorts(3, 1000),
      longs(0, 0, 0, 0),
      shorts(0, 0, width, 600, 0, 8, 2, 1, 0),
    ]),
  ],
  ['hhea', Buffer.concat([longs(0x10000), shorts(ascent, descent, 0, width, 0, 0, width, 1, 0, 0, 0, 0, 0, 0, 0, 1)])],
  [
    'hmtx',
    Buffer.concat([
      shorts(width, 0),
      shorts(...outlines.slice(1).map((outline) => Math.min(...outline.map(([x]) => x)))),
    ]),
  ],
  ['loca', longs(...offsets)],
  ['maxp', Buffer.concat([longs(0x10000), shorts(outlines.length, corners, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0)])],
  ['name', names()],
  ['post', longs(0x30000, 0, 0, 0, 0, 0, 0, 0)],
];

/**
 * Adds up 32-bit words and wraps at 2^32. The length must be a multiple of four, or the last read
 * throws.
 */
const sum = (bytes: Buffer) => {
  let total = 0;
  for (let at = 0; at < bytes.length; at += 4) total = (total + bytes.readUInt32BE(at)) >>> 0;
  return total;
};
const search = 2 ** Math.floor(Math.log2(tables.length));
let at = 12 + 16 * tables.length;
/**
 * An entry holds the true length, but the next table starts after the padded one. With ten tables
 * the first begins at 12 + 160 = 172.
 */
const directory = tables.map(([tag, table]) => {
  const entry = Buffer.concat([Buffer.from(tag), longs(sum(padded(table)), at, table.length)]);
  at += padded(table).length;
  return entry;
});
const start = [longs(0x10000), shorts(tables.length, 16 * search, Math.log2(search), 16 * (tables.length - search))];
const font = Buffer.concat([...start, ...directory, ...tables.map(([, table]) => padded(table))]);
/**
 * An entry is tag, checksum, place and length of four bytes each, so the place is at 8.
 */
const head = directory.find((entry) => entry.toString('latin1', 0, 4) === 'head')!.readUInt32BE(8);
// Must come last: the sum is taken while this field is still 0, and the value written makes the
// whole font add up to the fixed number.
font.writeUInt32BE((0xb1b0afba - sum(font)) >>> 0, head + 8);
writeFileSync(file, font);
