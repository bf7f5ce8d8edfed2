// What is owed: how it is found, what it costs, which comes first and when it ends.
import { around, later, type Place, times } from './brush.ts';
import { signature } from './dues.ts';
import { type Scene, shareOr } from './scene.ts';
import { percent, percentOf, question } from './things.ts';

/** The same sum leaves a card again and again. */
export const installmentDetected: Scene = (brush) => {
  const { ink, accent } = brush;
  // The swing starts at 7 degrees and cancels the fixed turn of -7 about the same point, so the
  // card begins level and tips into its tilt.
  const card = brush.swinging([28, 22], 7, [0, 0.4]).turned([28, 22], -7);
  card.box([8, 10, 48, 35], 3.5, accent(1), [0, 0.3]);
  card.box([8, 15, 48, 19], 0, ink(0.5), [0, 0.3]);
  card.box([12, 23, 19, 28], 1, ink(0.8), [0, 0.3]);
  card.bar([28, 43], 29, 2, ink(0.7), [0, 0.3]);
  brush.line('M6 86H94', ink(0.4), 1.2);
  times(5, (payment) => {
    const x = 15 + 17.5 * payment;
    // These two stand at x 50 and 67.5, inside the lens, which reaches from 40 to 78 once it
    // rests.
    const isSeen = payment === 2 || payment === 3;
    const color = isSeen ? accent(1) : ink(0.28);
    brush.rising(84, later([0.1, 0.45], 0.07 * payment)).box([x - 5.5, 62, x + 5.5, 84], 2.5, color);
    brush.dot([x, 86], 1.6, ink(0.9));
  });
  const lens = brush.sliding([30, 0], [0.4, 0.9]).fading([0.4, 0.6]);
  lens.dot([59, 63], 19, ink(0.1));
  lens.ring([59, 63], 19, ink(0.95), 2.4);
  lens.line('M73 49L84 38', ink(0.95), 4.5);
  lens.arc([59, 63], 15, [-155, 52], ink(0.5), 1.2);
  // Drawn on the plain brush, not on the lens, so the two strokes do not travel with it.
  brush.line('M55 51H63M55 55H63', ink(0.95), 1.8, [0.7, 1]);
};

/** A tag that turns around and shows its other side. */
export const hiddenApr: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  // The given place is the middle of the tag's left edge; the point lies 40 further right.
  const label = (x: number, y: number) => `M${x} ${y - 16}H${x + 26}L${x + 40} ${y}L${x + 26} ${y + 16}H${x}Z`;
  const back = brush.turned([40, 42], -12);
  back.area(label(14, 42), ink(0.14));
  back.line(label(14, 42), ink(0.4), 0.8);
  back.label(question(), [34, 42], 14, ink(0.6));
  // Fading ends long before the opening does, so the tag is first seen as a narrow strip, as if
  // edge-on.
  const front = brush.opening(62, [0.2, 0.7]).fading([0.2, 0.3]);
  front.area(label(40, 58), accent(1));
  front.line(label(40, 58), accent(1), 3);
  front.dot([46, 58], 2.4, ink(0.75));
  front.label(percent(), [60, 58.3], 17, brush.on(accent(1)));
  brush.line('M42 56Q28 62 26 76', ink(0.5), 1, [0.5, 0.8]);
  brush.sparkle([82, 34], 6, highlight(1), [0.8, 1]);
};

/** The largest first; as many as there are. */
export const payoffOrder: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  // Sorting makes a copy, so the caller's series keeps its order. An empty series gives three
  // sample bars.
  const debts = series.length > 0 ? series.toSorted((a, b) => b - a).slice(0, 3) : [0.82, 0.55, 0.34];
  // Centres the rows on 50: three stand at 24, 50 and 76, a single one at 50.
  const top = 50 - 13 * (debts.length - 1);
  debts.forEach((debt, index) => {
    const y = top + 26 * index;
    const end = 22 + 70 * shareOr(debt, 0.5, 0.15);
    brush.box([22, y - 7, 92, y + 7], 7, ink(0.08));
    // The clip is made before the slide and so stands still. The bar starts its own length to the
    // left, wholly outside the clip, and moves into the track.
    const bar = brush.withinBox([22, y - 7, 92, y + 7], 7).sliding([22 - end, 0], later([0, 0.35], 0.12 * index));
    bar.box([22, y - 7, end, y + 7], 7, index ? accent(0.95, 22 * index) : highlight(1));
    brush.dot([12, y], 7, ink(0.92), later([0.3, 0.55], 0.12 * index));
    if (series.length > 0) brush.label(index + 1, [12, y + 0.3], 9, '#000000dd', later([0.3, 0.55], 0.12 * index));
    else brush.tick([12, y + 0.3], 3, '#000000dd', later([0.4, 0.65], 0.12 * index));
  });
};

/** The last part of a chain comes loose. */
export const lastLink: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  const paid = Math.round(4 * shareOr(share, 0.8));
  // Moves the chain up to make room for the percentage below.
  const y = share === undefined ? 50 : 42;
  times(4, (link) => {
    const x = 14 + 14.5 * link;
    const drawn = brush.popping([x, y], later([0, 0.3], 0.08 * link));
    const color = link <= paid ? accent(1) : ink(0.4);
    // Odd links are seen edge-on. Each is 22 wide at a spacing of 14.5, so it reaches into the
    // rings beside it.
    if (link % 2) drawn.bar([x - 11, x + 11], y, 4.5, color);
    else drawn.frame([x - 9, y - 8, x + 9, y + 8], 8, color, 3);
  });
  // Starts upright at x 72, which is 14 + 14.5 * 4, the fifth place in the chain; then it moves 12
  // to the right and tips by 20 degrees.
  const open = brush
    .fading([0.32, 0.45])
    .sliding([-12, 0], [0.55, 0.95])
    .swinging([84, y], -20, [0.55, 0.95])
    .turned([84, y], 20);
  open.line(`M78 ${y - 8}H84A8 8 0 0 1 84 ${y + 8}H80`, highlight(1), 3);
  brush.sparkle([72, y - 20], 4.5, highlight(1), [0.75, 1]);
  brush.sparkle([90, y - 24], 3, ink(0.8), [0.8, 1]);
  if (share !== undefined) brush.label(percentOf(share), [50, 76], 14, ink(0.95), [0.7, 1]);
};

/** Two cheques meet on one day, and the balance gives way. */
export const chequeClash: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  // The second number is both the sideways distance at the start and the lasting tilt in degrees.
  for (const [x, way, turn] of [
    [9, -9, 0],
    [53, 9, 26],
  ] as const) {
    const paper = brush.sliding([way, 0], [0, 0.5]).turned([x + 19, 34], way);
    paper.box([x, 23, x + 38, 45], 2, accent(1, turn));
    paper.frame([x, 23, x + 38, 45], 2, ink(0.4), 0.6);
    paper.bar([x + 4, x + 26], 30, 1.8, ink(0.7));
    paper.line(signature(x + 20, 38, 6), ink(0.7), 0.8);
  }
  brush.sparkle([50, 22], 11, highlight(1), [0.45, 0.7]);
  brush.dashes('M8 64H92', ink(0.45));
  const curve = 'M8 60C28 60 38 58 46 76C50 86 54 86 58 76C64 60 76 58 92 59';
  brush.area(`M42 64C46 74 48 84 52 84C56 84 58 74 61 64Z`, highlight(0.3), [0.7, 0.95]);
  brush.line(curve, highlight(1), 2.2, [0.5, 0.95]);
};

/** Which days of four weeks have much to pay. */
export const duesHeat: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  const usual = (day: number) => ([9, 10, 16, 17, 23].includes(day) ? 0.85 : 0.18);
  // With a series, a day without a value falls back to 0; the sample pattern serves only when
  // there is no series at all.
  const heat = times(28, (day) => shareOr(series[day], series.length > 0 ? 0 : usual(day)));
  // Among equals the first day wins, so the sample pattern puts the ring on day 9.
  const hottest = heat.indexOf(Math.max(...heat));
  const middle = (day: number): Place => [12.5 + 12.5 * (day % 7), 20 + 18 * Math.floor(day / 7)];
  heat.forEach((part, day) => {
    const [x, y] = middle(day);
    // The added base keeps a day of 0 visible, at an alpha of 0.15.
    const color = part > 0.55 ? highlight(0.25 + 0.75 * part) : accent(0.15 + 0.85 * part);
    // Day 27 is finished at 0.605, just before the ring starts at 0.65.
    brush.box([x - 5.4, y - 7.6, x + 5.4, y + 7.6], 2.4, color, later([0, 0.2], 0.015 * day));
  });
  brush.ring(middle(hottest), 11.5, ink(0.95), 1.4, [0.65, 1]);
  brush.dot(around(middle(hottest), 11.5, -45), 2, ink(0.95), [0.75, 1]);
};
