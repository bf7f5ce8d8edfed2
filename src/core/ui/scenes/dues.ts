// What falls due, and what became of it.
import { withAlpha } from '../theme/color.ts';
import { around, type Brush, falling, later, type Place, type Span, times } from './brush.ts';
import { type Scene, type SceneFacts, shareOr } from './scene.ts';
import { bars, bell, oval, soundWaves, tornSheet } from './things.ts';

/**
 * Pads with a leading zero, so day 7 becomes "07" and the year 2005, cut to 5 by the remainder,
 * becomes "05". Numbers that already have two digits pass unchanged.
 */
const twoDigits = (part: number) => `${part}`.padStart(2, '0');

/** The last two digits of the year, the month and the day. */
const dateParts = ({ year, month, day }: NonNullable<SceneFacts['date']>) => [day, month, year % 100].map(twoDigits);

/** One of two arrows that chase each other around the middle. */
function cycleArrow(brush: Brush, from: number, color: string, span: Span) {
  // Two arrows of 144 degrees, started 180 degrees apart, leave a gap of 36 degrees between each
  // tip and the next tail. A longer sweep eats into the room for the heads.
  const [radius, sweep] = [36, 144];
  const end = around([50, 50], radius, from + sweep);
  // The head is laid out at its final place and swung by the whole sweep over the same span as the
  // arc. Sweep and span must stay shared, or the head parts from the end of the stroke.
  const turning = brush.swinging([50, 50], -sweep, span).fading([span[0], span[0] + 0.1]);
  brush.arc([50, 50], radius, [from, sweep], color, 3.2, span);
  // Adding 90 to the end angle gives the direction of travel along the circle. Corners at 0, 132
  // and -132 degrees from it make a slim triangle, whose tip of 48 degrees points forward.
  turning.area(
    [0, 132, -132].map((corner) => around(end, 8.3, from + sweep + 90 + corner)),
    color,
  );
}

/**
 * A torn bill with two arrows circling it and a ticked calendar page at its lower right. The spans
 * overlap, so bill, arrows and page come in as one movement.
 */
export const recurringDue: Scene = (brush) => {
  // The colour functions are taken off the brush and called on their own, here and in the other
  // scenes, so they have to work without `this`.
  const { ink, accent } = brush;
  const bill = brush.sliding([0, 6], [0, 0.45]);
  const sheet = tornSheet([35, 27, 65, 73.5]);
  bill.area(sheet, ink(0.16));
  bill.line(sheet, ink(0.34), 0.6);
  bill.icon('receipt', [50, 36], 10, accent(1), [0, 0.45]);
  bars(bill, [[40, 60, 46]], 0.55);
  bars(bill, [[40, 54, 52]], 0.3);
  bill.dashes('M39 58H61', ink(0.4));
  bill.bar([46, 60], 64, 3, accent(0.85));
  // The start angles -171 and 9 are exactly half a turn apart; the second arrow sets off 0.15
  // later and in a shifted accent.
  cycleArrow(brush, -171, accent(0.95), [0.15, 0.7]);
  cycleArrow(brush, 9, accent(0.9, -20), [0.3, 0.85]);
  const stamp = brush.popping([80, 80], [0.6, 1]).turned([80, 80], -6);
  stamp.dot([80, 81], 13, ink(0.12));
  stamp.page([71, 72, 89, 89]);
  stamp.tick([80, 83], 4, ink(0.95), [0.75, 1]);
};

/** A bill with a torn corner, and the stamp that says since when. */
export const overdue: Scene = (brush, { date }) => {
  const { ink, accent, highlight } = brush;
  // The swing of -6 and the standing turn of 6 share one pivot and cancel each other at the full
  // offset. Whoever changes the tilt has to change both numbers.
  const bill = brush.swinging([48, 50], -6, [0, 0.45]).turned([48, 50], 6);
  const sheet = 'M16 12H80V70L77 74L78 78L74 80L73 85L68 84L64 88H16Z';
  bill.area(sheet, ink(0.15));
  bill.line(sheet, ink(0.32), 0.6);
  bill.box([16, 12, 80, 20], 0, accent(0.7));
  bill.bar([22, 52], 28, 2.8, ink(0.6));
  // Each row holds left end, right end and height. The rows stop at 41 and resume at 76, which
  // leaves the stretch from 43 to 71 free for the stamp.
  bars(
    bill,
    [
      [22, 70, 35],
      [22, 62, 41],
      [22, 50, 76],
      [22, 40, 82],
    ],
    0.3,
  );
  // The piece torn off lies beside the ragged lower right corner of the sheet. Its outline is
  // written twice below, for fill and for edge, and both must stay alike.
  const scrap = brush.sliding([0, -4], [0.2, 0.7]).fading([0.2, 0.7]).turned([84, 86], 52);
  scrap.area('M80 84L88 86L85 90L84 94Z', ink(0.2));
  scrap.line('M80 84L88 86L85 90L84 94Z', ink(0.4), 0.6);
  const stamp = brush.fading([0.35, 0.5]).popping([50, 57], [0.35, 0.75], 1.6).turned([50, 57], -15);
  // With a date the stamp is 62 wide, without one 32. Both pairs are centred on 50, so the pivot
  // at 50, 57 stays the middle of the stamp either way.
  const [left, right] = date ? [19, 81] : [34, 66];
  const written = brush.on(highlight(1));
  stamp.box([left, 43, right, 71], 4.5, highlight(0.95));
  stamp.frame([left + 2.5, 45.5, right - 2.5, 68.5], 3, withAlpha(written, 0.5), 0.8);
  // The exclamation mark moves left to 31 to make room for the date, and stands in the middle when
  // it is alone.
  const mark: Place = [date ? 31 : 50, 57];
  stamp.dot(mark, 7, written);
  stamp.label('!', mark, 11, highlight(1));
  // Without a date the stamp is already complete: the narrow box with its mark.
  if (!date) return;
  // The parts come as day, month, year; the year is left out here. The label turns the other two
  // round, so the 7th of March reads 03/07.
  const [day, month] = dateParts(date);
  stamp.label(`${month}/${day}`, [58, 57.3], 13, written);
};

/** The days of a page are ticked off one after the other. */
export const covered: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  brush.page([10, 14, 84, 86]);
  brush.bar([33, 61], 22, 3, ink(0.8));
  // Four columns 17 apart and three rows 15 apart. Day 5 falls in column 1 of row 1, at 38.5, 59.
  // Boxes of 13 by 11 leave a gap of 4 both ways.
  times(12, (day) => {
    const [x, y] = [21.5 + 17 * (day % 4), 44 + 15 * Math.floor(day / 4)];
    // The delay grows with the index, from 0 for the first day to 0.495 for the twelfth, so the
    // ticks run in reading order.
    const span = later([0.08, 0.3], 0.045 * day);
    // The faint box has no span of its own and marks the day before it is covered; the accent box
    // of the same size is laid over it later.
    brush.box([x - 6.5, y - 5.5, x + 6.5, y + 5.5], 2.5, ink(0.1));
    brush.box([x - 6.5, y - 5.5, x + 6.5, y + 5.5], 2.5, accent(0.45), span);
    brush.tick([x, y], 2.8, ink(0.95), span);
  });
  brush.confetti(12, [80, 78], 22, [0.7, 1]);
  const badge = brush.popping([80, 78], [0.6, 1]);
  // The larger disc under the smaller one shows as a rim 2 wide, which sets the badge off from the
  // page and the confetti behind it.
  badge.dot([80, 78], 13.5, ink(0.9));
  badge.dot([80, 78], 11.5, highlight(1));
  badge.tick([80, 78.5], 5.5, ink(1), [0.75, 1]);
};

/**
 * A note with three lines to tick off, a pen, and an alarm clock that rings in front of it. The
 * clock is drawn after the note and the pen, so where they meet it lies on top.
 */
export const alarmNote: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const note = brush.sliding([0, 6], [0, 0.4]);
  note.card([46, 18, 88, 86]);
  // The coloured strip has square corners of its own. Drawing it within the card's box, rounded by
  // 5, keeps those corners from sticking out at the top.
  note.withinBox([46, 18, 88, 86], 5).box([46, 18, 88, 28], 0, accent(0.85));
  times(4, (ring) => note.ring([54 + 9 * ring, 18], 2, ink(0.85), 1));
  // The rows stand at heights 40, 54 and 68, each 0.1 later than the one before. Every line ends
  // at 72, beside its box, and the middle one starts further in to be shorter.
  times(3, (row) => {
    const y = 40 + 14 * row;
    const written = note.fading(later([0.25, 0.6], 0.1 * row));
    written.box([76, y - 3.5, 83, y + 3.5], 1.5, ink(0.1));
    written.frame([76, y - 3.5, 83, y + 3.5], 1.5, ink(0.6));
    written.bar([row === 1 ? 60 : 56, 72], y, 2.4, ink(0.5));
  });
  // Sits at the centre of the first row's box, which spans 76 to 83 and 36.5 to 43.5. It moves
  // with the note, so it has to be shifted along with that box.
  note.tick([79.5, 40], 3, accent(0.95), [0.55, 0.85]);
  const pen = brush.sliding([8, -8], [0.5, 0.95]).fading([0.5, 0.95]);
  // Barrel, upper end and tip lie nearly on one slanting line. The upper end is as thick as the
  // barrel and has to come after it to cover it.
  pen.line('M70 84L90 62', accent(0.95, 40), 3.6);
  pen.line('M84 69L90 62', ink(0.6), 3.6);
  pen.line('M70 84L67 87.5', ink(0.9), 1.4);
  const middle: Place = [30, 54];
  // The pivot for the ringing is at height 80, where the legs end, so the clock rocks on its feet
  // and not around its face.
  const clock = brush.popping(middle, [0.1, 0.5], 0.6).ringing([30, 80], [0.1, 0.9]);
  // The bells stand 14 to either side of the clock's middle at 30, with opposite tilts. Each pair
  // is the bell's centre and its tilt.
  for (const [x, tilt] of [
    [16, -34],
    [44, 34],
  ] as const) {
    // The chord of 14 is twice the arc's radius of 7, which makes exactly half a circle. Width and
    // radius have to change together.
    clock.turned([x, 32], tilt).area(`M${x - 7} 34A7 7 0 0 1 ${x + 7} 34Z`, accent(0.95));
  }
  clock.line('M20 72L15 80M40 72L45 80', ink(0.8), 2);
  clock.dot(middle, 20, ink(0.16));
  clock.dot(middle, 20, accent(0.3));
  clock.ring(middle, 20, accent(0.95), 2.8);
  // The remainder is 0 for hours 0, 3, 6 and 9, which get the larger dots.
  times(12, (hour) => clock.dot(around(middle, 15, 30 * hour), hour % 3 ? 0.7 : 1.2, ink(0.7)));
  clock.line('M30 54V43', ink(0.95), 1.8);
  clock.line('M30 54L38 58', ink(0.95), 1.6);
  clock.dot(middle, 2, highlight(0.95));
  // This arc runs from -146 to -123 degrees and its partner from -57 to -34, mirror images about
  // the vertical. The outer arc at radius 34 has the same middle angle as this one and exists on
  // the left only.
  brush.arc(middle, 29, [-146, 23], ink(0.6), 1.4, [0.45, 0.85]);
  brush.arc(middle, 34, [-143, 17], ink(0.4), 1.2, [0.45, 0.85]);
  brush.arc(middle, 29, [-57, 23], ink(0.6), 1.4, [0.45, 0.85]);
};

/**
 * A bell rings before a calendar page. Page, glow, bell and sound waves start one after another,
 * and the later ones are drawn over the earlier.
 */
export const reminderDue: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const sheet = brush.sliding([0, 5], [0, 0.4]).fading([0, 0.4]);
  sheet.page([14, 14, 86, 90]);
  // Five columns and four rows; the last dot, day 19, lands at 77, 79, still inside the page.
  times(20, (day) => sheet.dot([23 + 13.5 * (day % 5), 40 + 13 * Math.floor(day / 5)], 2.4, ink(0.14)));
  brush.dot([50, 60], 22, ink(0.09), [0.2, 0.6]);
  bell(brush, [50, 62], 25, accent(1), [0.2, 1]);
  brush.dot([52, 40], 3.2, highlight(0.95), [0.5, 0.8]);
  // The function `ink` itself is handed over, not a finished colour, so the helper can ask for its
  // own strengths.
  soundWaves(brush, [50, 60], [25, 32], ink, [0.55, 1]);
};

/** How much of a loan is paid, around the day of the next part. */
export const installment: Scene = (brush, { share, date }) => {
  const { ink, accent } = brush;
  const paid = shareOr(share, 0.72, 0.05);
  const middle: Place = [52, 53];
  const card = brush.sliding([-6, 0], [0, 0.5]).turned([26, 74], -24);
  card.box([6, 62, 46, 86], 3, accent(0.75, -28));
  card.frame([6, 62, 46, 86], 3, ink(0.35), 0.6);
  card.box([6, 66, 46, 70], 0, ink(0.35));
  card.box([10, 74, 16, 79], 1, ink(0.6));
  card.bar([26, 41], 80, 1.8, ink(0.5));
  brush.ring(middle, 37, ink(0.14), 3.2);
  times(12, (dot) => brush.dot(around(middle, 32.5, 30 * dot), 0.7, ink(0.4)));
  // The arc starts at the top, at -90 degrees. A share of 0.72 sweeps 259.2 degrees.
  brush.arc(middle, 37, [-90, 360 * paid], accent(0.95), 3.2, [0.1, 0.9]);
  // The same start and sweep give the tip: 0.72 ends at 169.2 degrees. Radius, start and share
  // must match the arc above, or the knob leaves the ring.
  const end = around(middle, 37, 360 * paid - 90);
  brush.dot(end, 3, accent(1), [0.7, 0.95]);
  brush.dot(end, 1.2, ink(0.9), [0.7, 0.95]);
  const page = brush.popping(middle, [0.05, 0.5]);
  page.page([36, 36, 68, 71]);
  // The day is written without a leading zero. When no date is known, six dots in two rows of
  // three stand for a calendar page.
  if (date) page.label(date.day, [52, 57.5], 18, ink(0.95));
  else times(6, (day) => page.dot([43 + 9 * (day % 3), 53 + 9 * Math.floor(day / 3)], 2, ink(0.5)));
};

/** A cheque with its date marked, and time running on it. */
export const cheque: Scene = (brush, { date }) => {
  const { ink, accent, highlight } = brush;
  const paper = brush.swinging([48, 56], 5, [0, 0.45]).turned([48, 56], -5);
  const body = [8, 32, 86, 78] as const;
  paper.box(body, 3.5, ink(0.15));
  paper.frame(body, 3.5, ink(0.32), 0.6);
  paper.withinBox(body, 3.5).box([8, 32, 86, 37], 0, accent(0.7));
  // Three fields, each 11.5 wide with a gap of 2, from 13 to 51.5. They are drawn even without a
  // date and then simply stay empty.
  times(3, (part) => {
    const x = 13 + 13.5 * part;
    paper.box([x, 41.5, x + 11.5, 53.5], 2, accent(0.3));
    paper.frame([x, 41.5, x + 11.5, 53.5], 2, accent(0.95), 0.9);
    if (date) {
      const span = later([0.15, 0.45], 0.08 * part);
      // The fields read day, month, year from left to right: 9 April 2031 gives 09, 04 and 31. The
      // index runs from 0 to 2 over exactly three parts, which is why the assertion holds.
      paper.label(dateParts(date)[part]!, [x + 5.75, 47.7], 8, ink(0.95), span);
    }
  });
  // Centred on the three fields and 24 wide to each side, the loop ends near 56 and stays clear of
  // the amount box that begins at 60.
  paper.line(oval([32.3, 47.5], 24, 9.5), highlight(0.95), 1.3, [0.35, 0.85]);
  paper.box([60, 43, 81, 52], 2, ink(0.2));
  paper.bar([63, 78], 47.5, 2.2, ink(0.75));
  paper.bar([14, 52], 62, 2.2, ink(0.35));
  paper.bar([14, 40], 69, 2.2, ink(0.22));
  paper.line(signature(60, 69, 10), ink(0.8), 1, [0.2, 0.7]);
  const badge = brush.swinging([74, 22], 34, [0.4, 1]);
  badge.line('M74 32V20', ink(0.6), 0.8);
  // Built on the badge, so the disc swings with its stem while it pops up.
  const disc = badge.popping([75, 14], [0.4, 0.8]);
  disc.dot([75, 14], 10.5, accent(1));
  disc.ring([75, 14], 10.5, ink(0.5), 0.8);
  disc.icon('hourglass_bottom', [75, 14], 12.5, ink(1));
};

/**
 * Plots a handwritten squiggle as points 0.55 apart that drift slowly upwards. `waves` counts
 * groups of four points, not full swings: 10 gives 40 points over 13.65 radians, a little over two
 * swings, and a width of 21.45. Zero gives no points.
 */
export const signature = (x: number, y: number, waves: number): readonly Place[] =>
  times(waves * 4, (step) => [x + 0.55 * step, y + 2.6 * Math.sin(0.35 * step) - 0.05 * step]);

/** Windows light up, and a coin falls into the box on the roof. */
export const building: Scene = (brush) => {
  const { ink, accent } = brush;
  brush.card([60, 46, 88, 90], 3, ink(0.08));
  times(6, (window) => {
    const [x, y] = [66 + 11 * (window % 2), 53 + 11 * Math.floor(window / 2)];
    brush.box([x, y, x + 6, y + 6], 1.2, ink(0.12));
  });
  // The coin rests with its lower edge at 22, but nothing of it is drawn below 20, just under the
  // top of the roof box at 18.5. The box is translucent, so without that limit the coin would show
  // through it.
  brush.withinBox([0, 0, 100, 20]).sliding([0, -17], [0.45, 1], falling).coin([39, 16.5], 5.5, accent(0.95, -14));
  const house = brush.rising(90, [0, 0.4]);
  house.box([27, 18.5, 51, 28.5], 2.5, ink(0.2));
  house.frame([27, 18.5, 51, 28.5], 2.5, ink(0.4), 0.6);
  house.bar([32, 46], 23.5, 2.2, accent(0.95));
  house.box([14, 30, 64, 90], 3, ink(0.15));
  house.frame([14, 30, 64, 90], 3, ink(0.32), 0.6);
  house.bar([12, 66], 30, 3.5, accent(0.85));
  // Three columns and four rows: window 7 is in column 1 of row 2, at 34, 57. The last row ends at
  // 73.5, above the door that starts at 78.
  times(12, (window) => {
    const [x, y] = [20 + 14 * (window % 3), 37 + 10 * Math.floor(window / 3)];
    house.box([x, y, x + 10, y + 6.5], 1.4, ink(0.12));
    const isLit = [0, 2, 4, 5, 7, 9, 10].includes(window);
    // The light lies exactly over the dark pane, so both boxes need the same corners. Each lit
    // window waits 0.03 times its index, which makes window 10 the last, at 0.3.
    if (isLit) brush.box([x, y, x + 10, y + 6.5], 1.4, accent(0.9, 12), later([0.3, 0.55], 0.03 * window));
  });
  house.box([33, 78, 45, 90], 2, accent(0.55));
  house.dot([42.5, 84], 0.8, ink(0.8));
  brush.bar([8, 92], 90.5, 1.4, ink(0.3));
};

/** A cheque on its way into the tray. */
export const chequeIncoming: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  brush.box([14, 64, 86, 88], 5, ink(0.13), [0, 0.3]);
  brush.frame([14, 64, 86, 88], 5, ink(0.5));
  const paper = brush.sliding([-15, -30], [0.15, 0.7]).swinging([50, 54], -9, [0.15, 0.7]);
  const body = [23, 38, 77, 66] as const;
  paper.box(body, 2.5, accent(0.92));
  paper.frame(body, 2.5, ink(0.45), 0.7);
  paper.bar([28, 60], 46, 2.2, ink(0.65));
  paper.bar([28, 52], 52, 1.8, ink(0.5));
  paper.line(signature(58, 59, 6), ink(0.6), 0.9);
  // Drawn after the paper, so the cheque lies between the back of the tray and this front. Only
  // the lower two corners are round, to follow the tray's outline.
  brush.box([14, 66, 86, 88], [0, 0, 5, 5], ink(0.2), [0, 0.3]);
  brush.line('M24 66H76', ink(0.6), 1.4, [0, 0.3]);
  brush.arrow([50, 10], [50, 30], highlight(0.95), [0.55, 0.95], 2.6, 6);
};

/** The last part is paid: the lock opens, and the chains fall. */
export const loanFree: Scene = (brush) => {
  const { ink, accent } = brush;
  // The factor -1 or 1 mirrors hook, chain and angles about the middle at 50, so both halves are
  // described once.
  for (const side of [-1, 1]) {
    const hook: Place = [50 + 26.5 * side, 64];
    // Swing and turn are opposite and share the hook as pivot. They cancel at the full offset,
    // where the chain is level, and leave it hanging at 29 degrees.
    const chain = brush.swinging(hook, -29 * side, [0.3, 0.9]).turned(hook, 29 * side);
    // Even links are seen from the front as frames, odd ones from the side as thin bars. Link 3 on
    // the right is centred at 101.5, past the edge at 100, so the chain seems to run on.
    times(4, (link) => {
      const [x, alpha] = [50 + side * (32 + 6.5 * link), 0.8 - 0.08 * link];
      if (link % 2) chain.box([x - 4, 67.8, x + 4, 70.2], 1.2, ink(alpha));
      else chain.frame([x - 5, 66, x + 5, 72], 3, ink(alpha), 1.6);
    });
    // The sweep of 252 degrees leaves a gap that faces outwards, towards the chain: centred at 178
    // degrees on the left and at 358 on the right.
    brush.arc(hook, 2.8, [side < 0 ? 232 : 52, 252], ink(0.8), 1.6);
  }
  const shackle = brush.swinging([37, 46], 29, [0.1, 0.55]).turned([37, 46], -29);
  // The right leg ends at 40, above the body's top edge at 46, while the left one reaches down to
  // 45, next to the pivot. That leg is the hinge.
  shackle.line('M37 45V31A13 13 0 0 1 63 31V40', ink(0.9), 5);
  brush.box([29, 46, 71, 84], 7, accent(1));
  brush.box([33, 50, 40, 80], 3.5, ink(0.2));
  brush.dot([50, 61], 4.2, ink(0.9));
  brush.box([48.6, 62, 51.4, 72], 1.4, ink(0.9));
  brush.confetti(20, [50, 36], 44, [0.45, 1]);
};

/** The same bill comes again and again: shall it be remembered? */
export const recurringSuggest: Scene = (brush) => {
  const { ink, accent } = brush;
  // Counts down so that sheet 0, the only one with writing, is drawn last and lies in front.
  for (const sheet of [2, 1, 0]) {
    const [x, y] = [30 + 12 * sheet, 22 - 3.5 * sheet];
    // The slide undoes each sheet's own offset: sheet 2 stands at 54, 15 and starts 24 to the left
    // and 7 lower, at 30, 22, where sheet 0 lies. So the stack fans out from a single bill.
    const way = brush
      .sliding([-12 * sheet, 3.5 * sheet], later([0, 0.4], 0.12 * sheet))
      .turned([x + 18, y + 31], -3.4 * sheet);
    const bill = tornSheet([x, y, x + 36, y + 62], 6, 3);
    way.area(bill, sheet ? ink(0.16) : accent(0.55));
    way.line(bill, ink(0.35), 0.7);
    if (sheet) continue;
    way.bar([x + 7, x + 29], y + 9, 3, ink(0.9));
    for (const row of [0, 1, 2]) {
      way.bar([x + 16, x + 31], y + 20 + 10 * row, 2, ink(0.6));
      way.bar([x + 5, x + 12], y + 20 + 10 * row, 2, ink(0.8));
    }
  }
  const again = brush.popping([19, 24], [0.35, 0.8]);
  again.dot([19, 24], 13, accent(1));
  again.swinging([19, 24], -180, [0.4, 1]).icon('autorenew', [19, 24], 18, ink(1));
  const add = brush.popping([78, 88], [0.55, 1]);
  add.box([62, 81, 94, 95], 7, ink(0.95));
  add.dot([86, 88], 5, accent(1));
  add.line('M83.2 88H88.8M86 85.2V90.8', ink(1), 1.4);
  add.bar([67, 79], 88, 2.4, accent(1));
};

/** A home, and the day on which its rent is spoken about. */
export const rentHouse: Scene = (brush, { date }) => {
  const { ink, accent, highlight } = brush;
  const house = brush.rising(88, [0.05, 0.4]);
  house.box([12, 42, 60, 88], [0, 0, 3, 3], ink(0.2));
  house.box([29, 62, 42, 88], [2, 2, 0, 0], ink(0.6));
  house.dot([39, 75], 1, accent(1));
  // The windows light up from 0.4, just when the house has finished rising. They are not part of
  // `house`, so they have to match its final place.
  brush.box([17, 50, 26, 59], 1.5, accent(1, 20), [0.4, 0.65]);
  brush.box([46, 50, 55, 59], 1.5, accent(1, 20), [0.4, 0.65]);
  const roof = brush.dropping(14, [0.15, 0.45]);
  roof.box([47, 20, 53, 34], 1, ink(0.45));
  roof.area('M36 14L66 43H6Z', accent(1));
  // A stroke of 3 in the fill's own colour widens the roof by 1.5 all round.
  roof.line('M36 14L66 43H6Z', accent(1), 3);
  brush.bar([4, 96], 88.5, 1.2, ink(0.3));
  const page = brush.popping([79, 40], [0.35, 0.7]);
  page.page([66, 22, 94, 56]);
  page.ring([80, 43], 8.5, highlight(1), 1.4);
  // With no date the page shows a key, so it is never blank.
  if (date) page.label(date.day, [80, 43.3], 9.5, ink(1));
  else page.icon('key', [80, 43], 10, ink(0.95));
};
