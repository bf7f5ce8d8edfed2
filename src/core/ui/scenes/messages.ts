// Messages, reports and what keeps them safe.
import { around, type Box, type Brush, later, type Place, placesOn, type Span, times } from './brush.ts';
import type { Scene } from './scene.ts';
import { bars, bell, oval, question, soundWaves, tornSheet } from './things.ts';

/**
 * Draws a bubble around its centre, with a tail at the lower right and two lines of writing, all
 * through one popping brush so that they grow as one. For [60, 13] and [24, 11] the right edge is
 * 72 and the bottom 18.5; both lines end at 69 and begin at 51 and 54.
 */
function bubble(brush: Brush, [x, y]: Place, [width, height]: Place, color: string, span: Span) {
  const said = brush.popping([x, y], span);
  const [right, bottom] = [x + width / 2, y + height / 2];
  said.box([x - width / 2, y - height / 2, right, bottom], 0.4 * height, color);
  // Two corners of the tail lie 1 and 2 above the bottom edge, inside the bubble, so no gap opens
  // between the shapes.
  said.area(
    [
      [right - 5, bottom - 1],
      [right - 1, bottom + 3.5],
      [right - 2, bottom - 2],
    ],
    color,
  );
  said.bar([x - width / 2 + 3, right - 3], y - 0.18 * height, 1.6, brush.ink(0.8));
  said.bar([x - width / 2 + 6, right - 3], y + 0.18 * height, 1.6, brush.ink(0.55));
}

/** A phone whose messages fall into a tray as records. */
export const smsInbox: Scene = (brush) => {
  const { ink, accent } = brush;
  // What goes through this brush slides and tilts with the phone; the dashes, bubbles and arrow
  // below use the plain brush and stay upright.
  const phone = brush.sliding([-6, 0], [0, 0.35]).turned([25, 30], -7);
  phone.card([10, 8, 40, 54]);
  phone.bar([21, 29], 12, 1.8, ink(0.45));
  phone.box([13, 16, 37, 50], 3, ink(0.05));
  phone.dot([25, 28], 7.5, accent(0.28));
  phone.icon('sms', [25, 28], 9, accent(1));
  bars(
    phone,
    [
      [16, 34, 41],
      [20, 34, 46],
    ],
    0.35,
  );
  brush.dashes('M42 22Q92 10 68 48', ink(0.35), 0.8, [1.6, 2], [0.15, 0.7]);
  bubble(brush, [60, 13], [24, 11], accent(0.9), [0.15, 0.45]);
  bubble(brush, [80, 32], [20, 10], ink(0.28), [0.3, 0.6]);
  brush.arrow([69, 41], [64, 49], accent(1), [0.5, 0.8]);
  // Keeps the cards above y 77, the floor of the notch in the tray. The second card would
  // otherwise reach down to 78.5.
  const rows = brush.withinBox([0, 0, 100, 77]);
  times(2, (row) => {
    // Row 1 gives 25, 77 and 62.5. It overlaps row 0 from 7.5 below that card's top, so the dot
    // and bars at top + 4.5 stay in the strip that is left free.
    const [left, right, top] = [20 + 5 * row, 72 + 5 * row, 55 + 7.5 * row];
    const card = rows.sliding([0, 6], [0.45 + 0.12 * row, 0.85 + 0.1 * row]).fading([0.45, 0.7]);
    card.card([left, top, right, top + 16], 3, ink(0.2));
    card.dot([right - 5, top + 4.5], 2.2, row ? ink(0.9) : accent(0.9));
    card.bar([left + 14, right - 10], top + 4.5, 1.8, ink(0.55));
    card.bar([left + 4, left + 11], top + 4.5, 2.2, accent(0.9));
  });
  // One outline serves for the filling and the stroke. It is painted after the cards, which
  // therefore seem to sink behind its front.
  const tray = 'M12 70H34L39 77H61L66 70H88L86 90H14Z';
  brush.area(tray, accent(0.95));
  brush.line(tray, accent(0.95), 1.6);
  brush.bar([42, 58], 83, 2, ink(0.5));
};

/**
 * Disc, rim and sign pop around the same centre, and the sign goes last so that the disc does not
 * cover it. Its size follows the radius: 5 gives 7.
 */
const questionBadge = (brush: Brush, center: Place, radius: number, color: string, span: Span) => {
  const badge = brush.popping(center, span);
  badge.dot(center, radius, color);
  badge.ring(center, radius, brush.ink(0.35), 0.6);
  badge.label(question(), center, 1.4 * radius, brush.ink(0.95));
};

export const unknownSenders: Scene = (brush) => {
  const { ink, accent } = brush;
  const post = brush.sliding([-8, 0], [0, 0.45]);
  // The order is the stacking: the second letter lies over the first. Both slide in with the same
  // brush, but each is turned about its own middle, [32, 73] for the first.
  for (const [[left, top, right, bottom], tilt] of [
    [[10, 60, 54, 86], -9],
    [[12, 52, 58, 82], 3],
  ] as const satisfies readonly (readonly [Box, number])[]) {
    const middle = (left + right) / 2;
    const letter = post.turned([middle, (top + bottom) / 2], tilt);
    letter.card([left, top, right, bottom], 3, ink(0.16));
    letter.line(
      [
        [left + 1, top + 1],
        [middle, (top + bottom) / 2 + 2],
        [right - 1, top + 1],
      ],
      ink(0.4),
      1,
    );
  }
  // Painted before the large bubble because the two meet: their centres are 23.3 apart with radii
  // of 5 and 22, so the dashed rim runs over this badge.
  questionBadge(brush, [54, 55], 5, accent(0.95), [0.4, 0.75]);
  const center: Place = [64, 34];
  const bubble = brush.popping(center, [0.1, 0.55], 0.6);
  bubble.dot(center, 22, ink(0.12));
  // The outline of the bubble cuts this disc: it spans y 45 to 79, but only the part down to the
  // rim at 56 shows.
  bubble.within(oval(center, 22, 22)).dot([64, 62], 17, ink(0.12));
  // A dash and its gap take 8.64, which goes 16 times into the circumference of 138.2, so no stump
  // is left where the ring closes. Another radius needs other lengths.
  bubble.dashes(oval(center, 22, 22), accent(0.95), 1.8, [5.6, 3.04]);
  bubble.label(question(), [64, 34], 32, accent(1));
  questionBadge(brush, [84, 64], 5.5, accent(0.95, 30), [0.5, 0.85]);
  questionBadge(brush, [22, 24], 6, accent(0.95, -30), [0.6, 0.95]);
  questionBadge(brush, [78, 84], 4.2, accent(0.95, 60), [0.7, 1]);
};

/** A booklet that opens: a chart on the left, what it says on the right. */
export const digest: Scene = (brush) => {
  const { ink, accent } = brush;
  const [right, left] = [
    [50, 12, 86, 88],
    [14, 12, 50, 88],
  ] as const;
  // Corner radii run from the top left clockwise. The corners at the fold, x 50, stay square so
  // that the two halves meet without a notch.
  const outer = { right: [0, 4, 4, 0], left: [4, 0, 0, 4] };
  brush.box(right, outer.right, ink(0.15));
  brush.box([50, 12, 86, 26], [0, 4, 0, 0], accent(0.9));
  brush.bar([55, 70], 19, 2.6, ink(0.75));
  brush.sparkle([79, 19], 5, ink(0.95), [0.35, 0.85]);
  times(4, (row) => {
    const y = 35 + 7.5 * row;
    const written = brush.fading(later([0.35, 0.7], 0.08 * row));
    written.dot([81, y], 1.4, accent(0.95));
    written.bar([row % 2 ? 60 : 55, 77], y, 2, ink(0.5));
  });
  const note = brush.fading([0.35, 0.85]);
  note.box([55, 67, 81, 82], 2.5, accent(0.3));
  bars(
    note,
    [
      [60, 77, 72],
      [64, 77, 77],
    ],
    0.55,
  );
  // The left half turns about the fold at x 50. Its text and chart must go through this brush too,
  // or they would stand in place while the page is still opening.
  const page = brush.opening(50, [0, 0.5]);
  page.box(left, outer.left, ink(0.11));
  page.box([14, 12, 50, 26], [4, 0, 0, 0], accent(0.75, 20));
  page.bar([20, 40], 19, 2.6, ink(0.6));
  page.line('M20 36V60H45', ink(0.4), 0.8);
  [8, 13, 10, 18].forEach((height, index) => {
    const x = 25 + 5.5 * index;
    // Bars grow from 59, just above the axis at 60. The height 18 at index 3 gives a box from y 41
    // to 59 around x 41.5.
    page.rising(59, [0.3 + 0.06 * index, 0.8]).box([x - 1.6, 59 - height, x + 1.6, 59], 1, ink(0.35));
  });
  page.line('M23 50L29 45L34 47L43 36', accent(0.95), 1.6, [0.35, 0.85]);
  page.dot([43, 36], 1.8, accent(0.95), [0.6, 0.85]);
  bars(
    page,
    [
      [20, 45, 70],
      [20, 38, 77],
    ],
    0.4,
  );
  // The fold goes over both halves and through the plain brush, so it stands still while the page
  // opens.
  brush.line('M50 12V88', ink(0.35), 0.8);
  brush.sparkle([91, 9], 3.5, accent(0.9), [0.35, 0.85]);
};

/**
 * An outline mirrored about x 36, whose edges move inwards by the inset. With 0 it reaches from x
 * 8 to 64 and y 10 to 90; with 4.5 from 12.5 to 59.5 and 14.5 to 85.5. The sides still end at y
 * 46.
 */
const shield = (inset: number) =>
  `M36 ${10 + inset}Q52 ${19 + inset} ${64 - inset} ${19 + inset}V46Q${62 - inset} ${78 - inset} 36 ${90 - inset}Q${10 + inset} ${78 - inset} ${8 + inset} 46V${19 + inset}Q20 ${19 + inset} 36 ${10 + inset}Z`;

export const security: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const guard = brush.popping([36, 50], [0, 0.5], 0.6);
  guard.area(shield(0), accent(0.95));
  // Shades the half left of the axis; the box is larger than the shield there and is cut to its
  // outline.
  guard.within(shield(0)).box([6, 0, 36, 100], 0, ink(0.1));
  guard.line(shield(4.5), ink(0.4), 1);
  // Derived from the shield's brush, so the keyhole pops on its own while it also follows the
  // shield, which is still growing until 0.5.
  const keyhole = guard.popping([36, 50], [0.3, 0.6]);
  keyhole.dot([36, 44], 6.5, ink(0.92));
  keyhole.area('M34.2 47H37.8L40.5 63H31.5Z', ink(0.92));
  const phone = brush.sliding([12, 0], [0.3, 0.8]).fading([0.3, 0.6]);
  phone.box([70, 40, 92, 88], 4, ink(0.16));
  phone.frame([70, 40, 92, 88], 4, ink(0.5), 1);
  phone.box([72, 45, 90, 82], 2, accent(0.3));
  phone.bar([77, 85], 42.5, 1.2, ink(0.6));
  phone.bar([78, 84], 85, 1.2, ink(0.5));
  phone.icon('lock', [81, 60], 11, ink(0.9));
  phone.bar([75, 87], 72, 2, ink(0.45));
  phone.dot([91.5, 40.5], 2.6, highlight(0.95));
  brush.dot([81, 34], 1.4, ink(0.9), [0.55, 0.8]);
  // Each arc starts at -140 degrees and sweeps 100, so it is centred on straight up. The radii are
  // 4, 8.5 and 13, and the outer ones are fainter and come later.
  times(3, (wave) =>
    brush.arc([81, 34], 4 + 4.5 * wave, [-140, 100], ink(0.85 - 0.2 * wave), 1.4, [
      0.6 + 0.1 * wave,
      0.9 + 0.03 * wave,
    ]),
  );
};

export const announcement: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  // Horn and sound waves share this tilt, so the waves stay in line with the mouth of the horn.
  // Only the horn pops.
  const tilted = brush.turned([42, 56], -16);
  const horn = tilted.popping([42, 56], [0, 0.45], 0.7);
  // The grip comes before the cone, which hides its upper end: there the cone's lower edge runs
  // from y 69 to 73.5.
  horn.box([30, 62, 39, 84], 3.5, ink(0.55));
  horn.box([10, 46, 24, 66], 4, ink(0.8));
  horn.area('M22 47L60 28V84L22 65Z', accent(0.95));
  horn.bar([30, 50], 50, 2.2, ink(0.3));
  horn.area(oval([61, 56], 6, 28), accent(1, -14));
  horn.line(oval([61, 56], 6, 28), ink(0.45), 0.8);
  times(3, (wave) =>
    tilted.arc([64, 56], 15 + 8.5 * wave, [-32, 63], ink(0.8 - 0.2 * wave), 2, [0.35 + 0.12 * wave, 0.7 + 0.1 * wave]),
  );
  const letter = brush.sliding([-8, 8], [0.4, 0.85]).fading([0.4, 0.6]).turned([22, 18], -7);
  letter.card([10, 10, 34, 26], 2.5, ink(0.2));
  letter.line('M11 11L22 19L33 11', ink(0.75), 1.2);
  letter.dot([33.5, 10.5], 2.6, highlight(0.95));
  brush.sparkle([84, 14], 4.5, accent(0.95), [0.7, 1]);
  brush.sparkle([52, 12], 2.5, ink(0.8), [0.7, 1]);
  brush.sparkle([88, 84], 3, ink(0.6), [0.7, 1]);
};

/** A list that is gone through; one line of it needs a closer look. */
export const monitorDigest: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const board = brush.sliding([0, 5], [0, 0.4]);
  board.box([14, 14, 76, 90], 5, accent(0.85));
  board.frame([14, 14, 76, 90], 5, ink(0.3), 0.6);
  board.card([19, 21, 71, 85], 3, ink(0.22));
  board.box([33, 10, 57, 21], 3.5, ink(0.55));
  board.ring([45, 14], 1.8, accent(0.95), 1);
  board.bar([28, 62], 30, 3, ink(0.75));
  times(3, (row) => {
    // The rows lie at 42, 55 and 68. The lens below is fixed at [63, 55], over the box of row 1,
    // so changing these numbers means moving the lens as well. That row gets a highlight instead
    // of a tick.
    const y = 42 + 13 * row;
    const line = board.fading(later([0.2, 0.55], 0.12 * row));
    if (row === 1) line.box([21, y - 5.5, 69, y + 5.5], 2, highlight(0.3));
    line.box([59.5, y - 3.5, 66.5, y + 3.5], 1.5, ink(0.12));
    line.frame([59.5, y - 3.5, 66.5, y + 3.5], 1.5, ink(0.7));
    line.bar([row === 2 ? 32 : 26, 56], y, 2.4, ink(0.6));
    if (row !== 1) board.tick([63, y], 2.6, ink(0.95), later([0.4, 0.7], 0.12 * row));
  });
  const lens = brush.sliding([12, 12], [0.45, 0.95]);
  // The handle starts 9.9 from the centre of the lens, and the rim of radius 10 painted afterwards
  // covers its end.
  lens.line('M70 62L84 77', ink(0.9), 4.5);
  lens.dot([63, 55], 10, ink(0.16));
  lens.ring([63, 55], 10, ink(0.95), 2.6);
  lens.dot([63, 55], 6, highlight(0.95));
  lens.label('!', [63, 55.2], 9, brush.on(highlight(1)));
};

/** Each of three gets their part of a bill. */
export const dong: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const bill = brush.dropping(6, [0, 0.4]);
  const sheet = tornSheet([30, 8, 70, 40], 4, 3);
  bill.area(sheet, ink(0.16));
  bill.line(sheet, ink(0.35), 0.8);
  bill.bar([38, 62], 15, 2.6, accent(0.9));
  bars(
    bill,
    [
      [38, 58, 22],
      [38, 52, 27],
    ],
    0.4,
    1.6,
  );
  brush.dashes('M43.3 10V36M56.7 10V36', highlight(0.85), 1, [2, 2], [0.3, 0.55]);
  times(3, (person) => {
    const [x, color] = [18 + 32 * person, (alpha: number) => accent(alpha, 22 - 22 * person)];
    // The middle of this person's third of the bill, which is 40 wide from x 30: 36.7, 50 and
    // 63.3. The dashed cuts at 43.3 and 56.7 are the borders of the same thirds.
    const part = 30 + (40 * (person + 0.5)) / 3;
    const somebody = brush.sliding([0, 6], later([0.15, 0.5], 0.08 * person)).fading([0.15, 0.5]);
    somebody.area(`M${x - 11} 92Q${x - 11} 78 ${x} 78Q${x + 11} 78 ${x + 11} 92Z`, color(0.85));
    somebody.dot([x, 70.5], 6, color(1));
    const way = `M${part} 42C${part} 52 ${x} 46 ${x} 60`;
    const span = [0.45 + 0.06 * person, 0.85 + 0.05 * person] as const;
    brush.line(way, ink(0.4), 1.2, span);
    // The coin is drawn where it comes to rest, and riding brings it there along the way. Both
    // calls need the same 0.72, or it would stop beside the line.
    const [rest] = placesOn(way, [0.72]) as [Place];
    brush.riding(way, 0.72, span).coin(rest, 4, accent(1), [span[0], span[0] + 0.1]);
  });
};

/** The needle of a dial passes its limit, and a bell rings. */
export const hoshdar: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const center: Place = [50, 80];
  // Angles in degrees on a half circle from 180 at the left over 270 at the top to 360 at the
  // right. The second number of an arc is its sweep, not its end: the used part sweeps 292 - 180 =
  // 112.
  const [limit, value] = [292, 324];
  brush.arc(center, 38, [180, 180], ink(0.12), 7);
  brush.arc(center, 38, [limit, 360 - limit], highlight(0.45), 7, [0.1, 0.5]);
  brush.arc(center, 38, [180, limit - 180], accent(0.95), 7, [0.1, 0.6]);
  // The stretch beyond the limit, 32 degrees, goes over the faint zone that was painted for the
  // whole rest of the dial.
  brush.arc(center, 38, [limit, value - limit], highlight(1), 7, [0.5, 0.75]);
  // Nine marks make eight steps of 22.5, so both ends of the half circle get one.
  times(9, (part) =>
    brush.line([around(center, 26, 180 + 22.5 * part), around(center, 29, 180 + 22.5 * part)], ink(0.4), 1),
  );
  brush.dashes([around(center, 16, limit), around(center, 56, limit)], ink(0.85), 1.2, [2.4, 2.1], [0.2, 0.55]);
  // The needle is drawn at its final angle and swung back at the start: 324 - 144 = 180, the left
  // end of the dial.
  brush.swinging(center, 180 - value, [0.1, 0.75]).line([center, around(center, 31, value)], ink(0.95), 2.4);
  brush.dot(center, 5, accent(1));
  brush.dot(center, 2, ink(0.95));
  const bellAt = around(center, 64, limit);
  bell(brush, bellAt, 11, accent(1), [0.5, 1], 11);
  soundWaves(brush, bellAt, [13, 18], highlight, [0.7, 1]);
};
