// What several scenes show.
import { isRtl, tr } from '#core/state/language.ts';
import { arc } from '../charts/drawing.ts';
import { around, type Box, type Brush, later, type Place, type Shape, type Span, times } from './brush.ts';

export const question = () => tr('؟', '?', '؟');
export const percent = () => tr('٪', '%', '٪');
/**
 * Takes a fraction and rounds to whole percents: 0.456 becomes 46. Nothing is limited here, so 1.2
 * becomes 120.
 */
export function percentOf(share: number) {
  const part = Math.round(share * 100);
  return tr(`${part}٪`, `${part}%`, `${part}٪`);
}

export const oval = ([x, y]: Place, across: number, down: number): Shape => `${arc({ x, y }, [across, down])}Z`;

/**
 * Ten corners, 36 degrees apart, take turns between the full radius and 0.45 of it. The first is
 * an outer one at -90, so a point faces up.
 */
export const star = (center: Place, radius: number): Shape =>
  `M${times(10, (corner) => around(center, corner % 2 ? 0.45 * radius : radius, 36 * corner - 90)).join('L')}Z`;

/** The rays of something that shines. */
export function rays(brush: Brush, center: Place, [inner, outer]: Span, count: number, color: string, span: Span) {
  // Spreads the rays evenly, the first one straight up; eight of them stand 45 degrees apart.
  times(count, (ray) => {
    const angle = (360 / count) * ray - 90;
    brush.line([around(center, inner, angle), around(center, outer, angle)], color, 1.4, span);
  });
}

/** A sheet torn off below, along so many teeth. */
export function tornSheet([left, top, right, bottom]: Box, teeth = 6, depth = 3.5): Shape {
  const width = (right - left) / teeth;
  // The outline arrives at the lower right corner, so the teeth run from right to left. Each goes
  // up by `depth` at its middle and back down to `bottom`, which keeps the sheet inside its box. A
  // sheet 60 wide with 6 teeth gets one every 10 units.
  const edge = times(
    teeth,
    (tooth) => `L${right - width * (tooth + 0.5)} ${bottom - depth}L${right - width * (tooth + 1)} ${bottom}`,
  );
  return `M${left} ${top}H${right}V${bottom}${edge.join('')}Z`;
}

/** Hangs from a point a little above it and swings until it is still. */
export function bell(brush: Brush, [x, y]: Place, size: number, color: string, span: Span, tilt = 7) {
  // Popping, ringing and tilt all share this point, so the bell stays hung on it. It appears
  // within the first 40 percent of the span and rings over the whole of it.
  const hook: Place = [x, y - 0.8 * size];
  const hung = brush
    .popping(hook, [span[0], span[0] + 0.4 * (span[1] - span[0])])
    .ringing(hook, span)
    .turned(hook, tilt);
  // Turns parts of `size`, measured from the bell's centre, into path coordinates; negative `down`
  // is up.
  const at = (right: number, down: number) => `${x + right * size} ${y + down * size}`;
  hung.area(
    `M${at(-0.66, 0.42)}Q${at(-0.5, 0.28)} ${at(-0.5, -0.05)}Q${at(-0.5, -0.72)} ${at(0, -0.74)}Q${at(0.5, -0.72)} ${at(0.5, -0.05)}Q${at(0.5, 0.28)} ${at(0.66, 0.42)}Z`,
    color,
  );
  hung.dot([x, y + 0.6 * size], 0.15 * size, color);
  hung.dot([x, y - 0.82 * size], 0.11 * size, color);
}

/** Arcs to the left and the right of what rings. */
export function soundWaves(
  brush: Brush,
  center: Place,
  radii: readonly number[],
  color: (alpha: number) => string,
  span: Span,
) {
  // Each further arc is fainter: 0.85, 0.55, 0.25. A fourth radius would take the alpha below
  // zero.
  radii.forEach((radius, index) => {
    // 0 is the right side and 180 the left; each arc covers 40 degrees around it.
    for (const side of [0, 180]) {
      brush.arc(center, radius, [side - 20, 40], color(0.85 - 0.3 * index), 1.5, span);
    }
  });
}

export function flag(brush: Brush, [x, y]: Place, height: number, color: string, span: Span) {
  // `y` is the foot of the pole. All measures of the cloth follow the height: at 20 it reaches
  // 12.4 to the side and is fixed along the upper 8.
  const top = y - height;
  const cloth = `M${x} ${top}Q${x + 0.31 * height} ${top - 0.08 * height} ${x + 0.62 * height} ${top + 0.1 * height}Q${x + 0.31 * height} ${top + 0.3 * height} ${x} ${top + 0.4 * height}Z`;
  const planted = brush.popping([x, y], span);
  planted.line(
    [
      [x, y],
      [x, top - 1],
    ],
    brush.ink(0.9),
    1.2,
  );
  planted.area(cloth, color);
  planted.dot([x, y], 1.4, brush.ink(0.7));
}

/**
 * Draws from the outside inwards, as each smaller disc lies within the one before.
 */
export function target(brush: Brush, center: Place, radius: number) {
  const { ink, accent } = brush;
  brush.dot(center, radius, ink(0.09));
  brush.ring(center, radius, ink(0.35), 1);
  brush.ring(center, 0.68 * radius, ink(0.3), 1);
  brush.dot(center, 0.4 * radius, accent(0.4));
  brush.dot(center, 0.18 * radius, accent(0.95));
}

/** Words on a card or a sheet, as bars: each with its left and right end and its height. */
export function bars(
  brush: Brush,
  rows: readonly (readonly [left: number, right: number, y: number])[],
  alpha = 0.4,
  thickness = 2,
) {
  for (const [left, right, y] of rows) brush.bar([left, right], y, thickness, brush.ink(alpha));
}

/** A part of a ring; its ends are flat, so that neighbours meet. */
export function slice(
  brush: Brush,
  center: Place,
  [inner, outer]: readonly [number, number],
  [from, sweep]: readonly [number, number],
  color: string,
  span: readonly [number, number],
) {
  // Beyond half a turn SVG has to be told to take the longer arc, or it would draw the short way
  // round.
  const large = sweep > 180 ? 1 : 0;
  // The outline runs clockwise along the outer edge from a to b, then back along the inner one
  // from c to d. The sweep must stay below 360: with equal ends SVG draws no arc.
  const [a, b] = [around(center, outer, from), around(center, outer, from + sweep)];
  const [c, d] = [around(center, inner, from + sweep), around(center, inner, from)];
  const shape = `M${a.join(' ')}A${outer} ${outer} 0 ${large} 1 ${b.join(' ')}L${c.join(' ')}A${inner} ${inner} 0 ${large} 0 ${d.join(' ')}Z`;
  brush.popping(center, span, 0.7).area(shape, color, span);
}

/** The first stands where reading begins, as in the sentence beside it. */
export const inReadingOrder = (x: number) => (isRtl() ? 100 - x : x);

/** Shares of a whole, the largest drawn out. */
export function donut(brush: Brush, series: readonly number[], usual: readonly number[]) {
  const { accent, highlight } = brush;
  // Negative parts count as zero; if nothing positive is left, `usual` is drawn, so the sum isn't
  // zero as long as `usual` has a positive part.
  const given = series.map((part) => Math.max(part, 0));
  const parts = given.some((part) => part > 0) ? given : usual;
  const sum = parts.reduce((total, part) => total + part, 0);
  // Of equal parts the first is drawn out.
  const largest = parts.indexOf(Math.max(...parts));
  let start = -90;
  parts.forEach((part, index) => {
    // The cap keeps a single part from closing into a full turn, which `slice` can't draw.
    const sweep = Math.min((360 * part) / sum, 359.9);
    // At most a quarter of the sweep goes at each end, so half of even a tiny part stays visible:
    // 4 degrees keep 2, while 172.8 keep 169.8.
    const gap = Math.min(1.5, sweep / 4);
    const reach = [start + gap, sweep - 2 * gap] as const;
    // The delay follows the angle where a part begins, from 0 at the top to nearly 0.4, so the
    // ring builds up clockwise.
    const span = later([0.05, 0.35], ((start + 90) / 360) * 0.4);
    const center: Place = [50, 50];
    // Alpha repeats after four parts and so doesn't fall below 0.49. The largest moves 4 outwards
    // along its middle, but from 300 degrees on it stays centred, as a nearly closed ring would
    // just look shifted.
    if (index !== largest) slice(brush, center, [21, 36], reach, accent(0.85 - 0.12 * (index % 4), 30 * index), span);
    else slice(brush, sweep < 300 ? around(center, 4, start + sweep / 2) : center, [20, 39], reach, highlight(1), span);
    start += sweep;
  });
}
