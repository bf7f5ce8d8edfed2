// Records: those without a place, those that are missing, and money that lies where it is not needed.
import { around, type Brush, later, type Place, type Span, times } from './brush.ts';
import { type Scene, shareOr } from './scene.ts';
import { percentOf, question, tornSheet } from './things.ts';

/** Its point is at the left. */
function tag(brush: Brush, [x, y]: Place, [width, height]: Place, tilt: number, color: string) {
  // The slanted edges run at 45 degrees, because the point is as long as half the height. A tag at
  // [46, 50] with size [42, 18] has its tip at x 25, its shoulders at x 34 and its back at x 67.
  const [left, right, half] = [x - width / 2, x + width / 2, height / 2];
  // Callers draw their icons and bars through this returned brush, so that these tilt with the
  // tag.
  const drawn = brush.turned([x, y], tilt);
  const shape = `M${left} ${y}L${left + half} ${y - half}H${right}V${y + half}H${left + half}Z`;
  drawn.area(shape, color);
  // A stroke in the colour of the filling makes the tag about 1 wider all round, and the thin ink
  // line then runs just inside that edge.
  drawn.line(shape, color, 2);
  drawn.line(shape, brush.ink(0.25), 0.5);
  // The hole scales with the height: at 18 it lies 7.56 behind the tip with a radius of 2.34,
  // which keeps it clear of the slanted edges.
  drawn.ring([left + 0.42 * height, y], 0.13 * height, brush.ink(0.7), 0.8);
  return drawn;
}

export const untagged: Scene = (brush) => {
  const { ink, accent } = brush;
  const others = [
    [26, 24, -23],
    [22, 74, 17],
    [70, 78, -13],
    [80, 52, 29],
  ] as const;
  others.forEach(([x, y, tilt], index) => {
    // Each tag starts 0.08 after the one before, so the four run from 0 to 0.4 up to 0.24 to 0.64.
    // Sliding and fading share the span.
    const span = [0.08 * index, 0.4 + 0.08 * index] as const;
    const drawn = tag(brush.sliding([0, 5], span).fading(span), [x, y], [26, 11], tilt, ink(0.14));
    drawn.bar([x - 4, x + 9], y, 1.8, ink(0.3));
  });
  const bare = tag(brush.popping([46, 50], [0.1, 0.55], 0.7), [46, 50], [42, 18], -6, ink(0.3));
  // The dashed field is 22 by 12 around [51, 50], where the question mark goes. Both are drawn
  // through the tag's brush and so lean with it.
  bare.dashes('M40 44H62V56H40Z', ink(0.6), 0.7, [1.5, 1.8]);
  bare.label(question(), [51, 50.3], 12, ink(1));
  // It is fully visible at 0.7 but slides on until 1, so that the last part of its way is clearly
  // seen.
  const found = tag(brush.sliding([26, -20], [0.45, 1]).fading([0.45, 0.7]), [72, 20], [32, 15], -17, accent(1));
  found.icon('category', [72, 20], 9.5, ink(1));
  found.bar([78.5, 84.5], 20, 2, ink(0.75));
};

/** The days of four weeks, some of them without a record. */
export const dataGaps: Scene = (brush, { share }) => {
  const { ink, accent } = brush;
  // The share is clamped to 0 to 1, so this stays between 0 and 28. A share of 0.64 gives 17.92,
  // hence 18 days; without a share it is 17.
  const filled = Math.round(28 * shareOr(share, 0.6));
  // Every fourth day first, so that the gaps are spread as they are in life.
  const order = times(28, (day) => day).toSorted((a, b) => (a % 4) - (b % 4) || a - b);
  // With 18 filled days these are the seven that divide by 4, the seven that leave 1, and 2, 6, 10
  // and 14 of those that leave 2.
  const known = new Set(order.slice(0, filled));
  // The grid moves up when a percentage is written below it: its last row then ends at 74.4
  // instead of 81.4, which leaves room for the label at 87.
  const top = share === undefined ? 19 : 12;
  times(28, (day) => {
    // Seven columns share a width of 80, and rows are 16 apart. Day 17 is in column 3 of row 2, so
    // x is about 44.3 and y is top + 32.
    const [x, y] = [10 + (80 / 7) * (day % 7), top + 16 * Math.floor(day / 7)];
    const box = [x + 0.9, y + 1.6, x + 10.5, y + 14.4] as const;
    const span: Span = later([0, 0.2], 0.02 * day);
    brush.box(box, 2.4, known.has(day) ? accent(0.9) : ink(0.06), span);
    // Only the filling is given the day's span; the frame is not tied to that delay.
    brush.frame(box, 2.4, known.has(day) ? accent(1) : ink(0.35), 0.6);
  });
  // The shapes fall back on 0.6, but a number that nobody gave is not written.
  if (share !== undefined) brush.label(percentOf(share), [50, 87], 14, ink(0.95), [0.7, 1]);
};

/** The money lies in one account, what is due in the other. */
export const wrongAccount: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const lacking = brush.popping([26, 51], [0, 0.3]);
  lacking.card([8, 32, 44, 72], 4.5, ink(0.12));
  const full = brush.popping([74, 51], [0.1, 0.4]);
  full.box([56, 32, 92, 72], 4.5, accent(0.4));
  full.frame([56, 32, 92, 72], 4.5, accent(1), 0.9);
  // Both cards carry the same two bars, shifted by 48, which is the distance between the left
  // edges 8 and 56.
  for (const [drawn, x] of [
    [lacking, 0],
    [full, 48],
  ] as const) {
    drawn.bar([12 + x, 30 + x], 39, 2.2, ink(0.55));
    drawn.bar([12 + x, 24 + x], 66, 1.8, ink(0.4));
  }
  full.coin([68, 54], 5.5, accent(1));
  full.coin([80, 54], 5.5, accent(1, 24));
  lacking.dot([26, 53], 7.5, highlight(1));
  lacking.label('!', [26, 53.2], 11, brush.on(highlight(1)));
  brush.line('M74 26C68 12 38 12 29 23', highlight(1), 2.4, [0.45, 0.85]);
  // The curve ends at 29 23, inside this arrowhead, so its blunt end is covered. The head begins
  // at 0.75, shortly before the curve is done at 0.85.
  brush.area('M25 28.5L26 18.5L34 24.5Z', highlight(1), [0.75, 0.95]);
};

/** A transaction gets its category. */
export const categorySuggest: Scene = (brush) => {
  const { ink, accent } = brush;
  brush.card([14, 78, 86, 92], 4, ink(0.06));
  brush.bar([46, 74], 85, 1.8, ink(0.25));
  brush.card([8, 52, 92, 74], 5, ink(0.16));
  brush.dot([82, 63], 6, ink(0.18));
  brush.icon('receipt_long', [82, 63], 7, ink(0.9));
  brush.bar([44, 72], 60, 3, ink(0.75));
  brush.bar([54, 72], 66.5, 2.2, ink(0.35));
  brush.bar([13, 30], 63, 3.4, ink(0.85));
  // The dashes and the ride share this path. Its end, 38 42, is also the centre of the tag below,
  // so the two have to be changed together.
  const way = 'M80 14Q50 0 38 42';
  brush.dashes(way, ink(0.4), 1, [2.6, 2.6]);
  const found = tag(brush.riding(way, 1, [0.15, 0.8]), [38, 42], [42, 15], -5, accent(1));
  found.icon('directions_car', [47, 42], 9, ink(1));
  found.bar([30, 39], 42, 2.2, ink(0.8));
  brush.sparkle([66, 36], 4.5, accent(1), [0.75, 1]);
  brush.sparkle([10, 38], 3, ink(0.85), [0.75, 1]);
};

/** Money went to a card, and nobody knows whose it is. */
export const c2cUnknown: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const cards = [
    [24, ink(0.3), [0, 0.3]],
    [76, accent(0.95), [0.1, 0.4]],
  ] as const;
  // All parts of a card are measured from its middle x: 24 gives a card from 6 to 42, and 76 one
  // from 58 to 94.
  for (const [x, color, span] of cards) {
    const card = brush.popping([x, 60], span);
    card.box([x - 18, 48, x + 18, 73], 3.5, color);
    card.frame([x - 18, 48, x + 18, 73], 3.5, ink(0.35), 0.7);
    card.box([x - 14, 53, x - 7, 58], 1.2, ink(0.6));
    card.bar([x - 14, x + 4], 67, 2, ink(0.6));
  }
  brush.line('M24 42C30 22 70 22 75 38', accent(1), 2.2, [0.35, 0.75]);
  brush.area('M76.5 44L70.5 37L79.5 35Z', accent(1), [0.65, 0.8]);
  // The top of the curve is near [50, 26.5], so this dot, painted later, covers it and breaks the
  // way between the cards.
  brush.dot([50, 20], 11, highlight(1), [0.7, 1]);
  brush.label(question(), [50, 20.3], 15, brush.on(highlight(1)), [0.7, 1]);
};

/** Nothing was written down for a long time. */
export const staleAccount: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const card = brush.fading([0, 0.3]);
  card.box([10, 20, 78, 62], 5, accent(0.35));
  card.frame([10, 20, 78, 62], 5, ink(0.3), 0.7);
  card.bar([16, 42], 50, 2.6, ink(0.4));
  card.bar([16, 34], 56, 2, ink(0.3));
  card.box([16, 28, 26, 36], 1.5, ink(0.4));
  const web = brush.fading([0.25, 0.65]);
  // Angles grow clockwise from the right, so 90 is straight down and 180 straight left: the
  // threads fan out from the top right corner over the card.
  for (const angle of [90, 112, 135, 158, 180]) web.line([[77, 21], around([77, 21], 24, angle)], ink(0.55), 0.5);
  // The control point lies halfway between both ends, so these cross threads are straight. For 16
  // they run from 77 37 over 69 29 to 61 21. The largest radius stays below the 24 of the long
  // threads.
  for (const radius of [9, 16, 22])
    web.line(`M77 ${21 + radius}Q${77 - 0.5 * radius} ${21 + 0.5 * radius} ${77 - radius} 21`, ink(0.5), 0.5);
  const glass = brush.popping([76, 70], [0.2, 0.6]);
  glass.dot([76, 70], 19, ink(0.16));
  glass.area('M66 56H86L77 69.5L86 84H66L75 69.5Z', ink(0.3));
  glass.area('M69 77L76 72L83 77L86 84H66Z', highlight(1));
  glass.line('M64 56H88M64 84H88', ink(0.95), 2.4);
  // The trickle runs to 76, past the top of the heap at 72, so that no gap shows between them. It
  // has its own span because it starts when the glass is nearly in place.
  brush.line('M76 62V76', highlight(1), 1, [0.5, 0.9]);
};

/**
 * One sheet is painted twice, turned to opposite sides. The grey one comes 0.2 later and overlaps
 * the first, and the equals sign sits where they meet.
 */
export const duplicateTx: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  for (const [x, y, tilt, color, span] of [
    [36, 44, -6, accent(0.5), [0, 0.3]],
    [64, 54, 5, ink(0.24), [0.2, 0.5]],
  ] as const) {
    const bill = brush.popping([x, y], span).turned([x, y], tilt);
    // The filling and the outline use the same path, so that the torn edge of both agrees.
    const sheet = tornSheet([x - 22, y - 30, x + 22, y + 32], 7, 3);
    bill.area(sheet, color);
    bill.line(sheet, ink(0.4), 0.7);
    // Odd rows are shorter, as lines of text are. For a middle at 44 the rows lie at 25, 35, 45
    // and 55.
    times(4, (row) => bill.bar([x - 16, x + (row % 2 ? 6 : 15)], y - 19 + 10 * row, 2.2, ink(0.6)));
  }
  brush.dot([50, 50], 10, highlight(1), [0.6, 1]);
  brush.line('M45 47.5H55M45 52.5H55', brush.on(highlight(1)), 2.2, [0.75, 1]);
};

/** What the bank says, and what is written down. */
export const balanceDrift: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  brush.bar([12, 88], 88, 1.2, ink(0.3));
  // The second value is the top of a column. The dashes at 36 and 54, the line between them and
  // the dot at their middle, 45, repeat these tops as plain numbers and must follow any change
  // here.
  const columns = [
    [28, 36, ink(0.35), 'account_balance', [0, 0.45]],
    [72, 54, accent(1), 'edit_note', [0.1, 0.55]],
  ] as const;
  for (const [x, top, color, icon, span] of columns) {
    // The column grows from 87, its own lower edge, so its foot stays on the ground line.
    brush.rising(87, span).box([x - 12, top, x + 12, 87], [3, 3, 0, 0], color);
    brush.icon(icon, [x, top - 11], 17, ink(0.95), later(span, 0.3));
  }
  brush.dashes('M40 36H62M40 54H60', ink(0.5), 0.8, [2, 2], [0.55, 0.8]);
  brush.line('M50 36V54', highlight(1), 1.4, [0.6, 0.8]);
  brush.dot([50, 45], 7.5, highlight(1), [0.75, 1]);
  brush.label(question(), [50, 45.2], 11, brush.on(highlight(1)), [0.8, 1]);
};
