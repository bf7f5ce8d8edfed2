// What a part of the app does, for those who do not know it yet.
import { around, type Box, type Brush, falling, later, type Place, type Span, times } from './brush.ts';
import { signature } from './dues.ts';
import type { Scene } from './scene.ts';
import { bars, bell, tornSheet } from './things.ts';

/**
 * A bill slides up over a second sheet that tips away behind it; its rows follow one by one, and
 * the total comes last.
 */
export const receipt: Scene = (brush) => {
  const { ink, accent } = brush;
  brush
    .swinging([50, 50], 9, [0, 0.5])
    .turned([50, 50], -9)
    .area(tornSheet([24, 16, 70, 84]), accent(0.4));
  const bill = brush.sliding([0, 5], [0, 0.5]);
  const sheet = tornSheet([28, 12, 76, 86]);
  bill.area(sheet, ink(0.18));
  bill.line(sheet, ink(0.32), 0.6);
  bill.bar([40, 64], 21, 3.5, ink(0.65));
  // The numbers are the left ends of the grey bars, which all stop at 62 and so line up on the
  // right.
  [46, 40, 50, 43].forEach((left, row) => {
    const [y, span] = [32 + 10 * row, later([0.18, 0.55], 0.1 * row)];
    // Made from the bill's brush, so a row's own movement adds to that of the whole sheet. The
    // last row runs from 0.48 to 0.85.
    const item = bill.sliding([6, 0], span).fading(span);
    item.dot([68, y], 2.6, accent(1));
    item.bar([left, 62], y, 2.4, ink(0.5));
    item.bar([33, 40], y, 2.4, accent(0.95));
  });
  bill.dashes('M33 71H70', ink(0.4));
  bill.bar([52, 70], 77, 4, ink(0.75), [0.6, 1]);
  bill.bar([33, 46], 77, 4, accent(1), [0.6, 1]);
};

/** Messages on a phone become rows of transactions. */
export const smsToRows: Scene = (brush) => {
  const { ink, accent } = brush;
  brush.card([56, 10, 90, 90], 7, ink(0.12));
  brush.bar([68, 78], 15, 2.2, ink(0.45));
  brush.box([59, 20, 87, 84], 3.5, ink(0.05));
  brush.dot([73, 87], 1.8, ink(0.4));
  const said: readonly (readonly [Box, string])[] = [
    [[61, 25, 83, 39], ink(0.26)],
    [[63, 44, 85, 58], accent(0.95)],
    [[61, 63, 81, 77], ink(0.26)],
  ];
  said.forEach(([[left, top, right, bottom], color], index) => {
    // The bubble grows from its own middle together with its lines of text, which is why the
    // shapes drawn on it take no span.
    const bubble = brush.popping([(left + right) / 2, (top + bottom) / 2], later([0, 0.3], 0.1 * index));
    bubble.box([left, top, right, bottom], 4, color);
    bubble.bar([left + 3, right - 4], top + 4.5, 1.8, ink(0.75));
    bubble.bar([left + 7, right - 3], bottom - 4.5, 1.8, ink(0.55));
  });
  // Leads from the phone towards the rows: the dots light up at 53, 50.4 and 47.8, in the gap
  // between 56 and 46.
  times(3, (dot) => brush.dot([53 - 2.6 * dot, 50], 0.9, accent(1), later([0.3, 0.5], 0.08 * dot)));
  times(3, (row) => {
    // Starts lie 0.12 apart but ends only 0.1, so each row moves a little faster than the one
    // before.
    const [y, span] = [30 + 20 * row, [0.35 + 0.12 * row, 0.7 + 0.1 * row] as const];
    const line = brush.sliding([10, 0], span).fading(span);
    line.card([8, y - 7.5, 46, y + 7.5], 3.5, ink(0.14));
    line.dot([40, y], 3, accent(1));
    line.bar([22, 34], y - 2.2, 2, ink(0.6));
    line.bar([26, 34], y + 2.4, 1.6, ink(0.35));
    line.bar([12, 19], y, 2.4, accent(0.95));
  });
};

/** Scattered things find their rows. */
export const sortedChips: Scene = (brush) => {
  const { ink, accent } = brush;
  // Counts through all rows without starting again, so that each chip gets its own starting place
  // and delay. The tenth chip runs from 0.46 to 0.91.
  let thrown = 0;
  [
    [16, 12, 9],
    [20, 10],
    [13, 15, 8],
    [18, 12],
  ].forEach((widths, row) => {
    const [y, color] = [22 + 18.5 * row, (alpha: number) => accent(alpha, [0, 70, 150, 235][row]!)];
    const rail = brush.fading([0, 0.35]);
    rail.box([10, y - 7, 90, y + 7], 7, ink(0.09));
    rail.dot([82, y], 4, color(1));
    rail.ring([82, y], 5.5, color(0.5), 0.6);
    // The right edge of the next chip. Rows fill from right to left: the first chip, 16 wide,
    // covers 58 to 74, and the next one ends at 55.5.
    let right = 74;
    for (const width of widths) {
      const home: Place = [right - width / 2, y];
      // Scatters by remainders rather than by chance, so the scene looks the same each time. The
      // fourth chip, with thrown at 3, starts at x 20 + 51 and y 5 + 9.
      const start: Place = [20 + ((37 * thrown) % 60), 5 + ((23 * thrown) % 20)];
      const span = later([0.1, 0.55], 0.04 * thrown);
      // Chips are drawn at home, so the slide needs the way from there back to the start, not the
      // start itself.
      const flying = brush.sliding([start[0] - home[0], start[1] - home[1]], span);
      flying
        .swinging(home, thrown % 2 ? -34 : 34, span)
        .box([home[0] - width / 2, y - 3.5, home[0] + width / 2, y + 3.5], 3.5, color(0.9));
      right -= width + 2.5;
      thrown++;
    }
  });
};

/**
 * Three cards begin as a level stack and fan out; only the front one carries details.
 */
export const cards: Scene = (brush) => {
  const { ink, accent } = brush;
  const card = ([dx, dy]: Place, tilt: number, color: string) => {
    const middle: Place = [50 + dx, 50 + dy];
    // Taking back dy and the tilt puts each card level at height 50 in the beginning. The small
    // sideways offset is there from the start.
    const drawn = brush.sliding([0, -dy], [0, 0.7]).swinging(middle, -tilt, [0, 0.7]).turned(middle, tilt);
    const box: Box = [middle[0] - 34, middle[1] - 21, middle[0] + 34, middle[1] + 21];
    drawn.box(box, 5, color);
    drawn.frame(box, 5, ink(0.3), 0.6);
    // Handed back so that more can be drawn on the same moving, tilted group.
    return drawn;
  };
  card([-3, -14], -14, accent(0.55, 40));
  card([0, -4], -6, ink(0.3));
  // Must come last to lie on top. What follows is placed in the scene's own coordinates, where
  // this card covers 18 to 86 across and 39 to 81 down before its tilt.
  const front = card([2, 10], 4, accent(1));
  front.box([66, 48, 77, 57], 2, ink(0.7));
  // Four groups of three, counted from the right: the first dot lies at 72, the last at 72 - 39 -
  // 6 = 27.
  times(12, (digit) => front.dot([72 - 13 * Math.floor(digit / 3) - 3 * (digit % 3), 66], 0.9, ink(0.8)));
  front.bar([26, 46], 74, 2.8, ink(0.5));
  front.dot([27, 50], 4.5, ink(0.4));
  front.dot([32, 50], 4.5, ink(0.3));
};

/**
 * A calendar fills day by day up to a marked one, while a ring around a bell is drawn.
 */
export const calendarBell: Scene = (brush) => {
  const { ink, accent } = brush;
  brush.page([10, 22, 70, 88]);
  brush.bar([30, 50], 30, 3, ink(0.8));
  times(12, (day) => {
    // Days run from right to left, four to a row: day 0 is at 60.5, day 3 at 20, and the marked
    // day 5 at 47 in the second row.
    const at: Place = [60.5 - 13.5 * (day % 4), 49 + 13.5 * Math.floor(day / 4)];
    brush.dot(at, 3.8, ink(0.14));
    if (day < 5) brush.dot(at, 3.8, ink(0.6), later([0.1, 0.4], 0.07 * day));
    if (day !== 5) return;
    brush.dot(at, 4.2, accent(1), [0, 0.45]);
    brush.ring(at, 5.8, accent(1), 1.2, [0, 0.45]);
  });
  const center: Place = [78, 28];
  brush.dot(center, 15, ink(0.1));
  brush.ring(center, 15, ink(0.2), 2.2);
  brush.arc(center, 15, [-90, 115], accent(1), 2.2, [0.1, 0.9]);
  bell(brush, [78, 28.5], 9, ink(1), [0, 1], 0);
};

/** A cheque that is signed. */
export const chequeBook: Scene = (brush) => {
  const { ink, accent } = brush;
  // The two cheques start level and tip in opposite directions, since each swing cancels its fixed
  // turn at first.
  brush.swinging([50, 46], -7, [0, 0.5]).turned([50, 46], 7).box([10, 27, 90, 65], 3, accent(0.4));
  const paper = brush.swinging([50, 50], 7, [0, 0.5]).turned([50, 50], -7);
  const body = [7, 33, 93, 75] as const;
  paper.box(body, 3, ink(0.2));
  paper.frame(body, 3, ink(0.34), 0.6);
  // Only the left corners are rounded, to match the sheet; the straight right edge meets the
  // dashed line at 22.
  paper.box([7, 33, 22, 75], [3, 0, 0, 3], accent(0.85));
  paper.dashes('M22 35V74', ink(0.5), 0.6, [1.8, 1.7]);
  paper.dot([14.5, 44], 3, ink(0.6));
  bars(
    paper,
    [
      [10, 19, 56],
      [11, 18, 62],
    ],
    0.45,
  );
  times(3, (part) => {
    const x = 62 + 9.5 * part;
    paper.frame([x, 38, x + 7.5, 45], 1.5, accent(1));
    paper.bar([x + 1.8, x + 5.7], 41.5, 1.6, ink(0.7));
  });
  paper.bar([28, 52], 41, 3, ink(0.6));
  paper.bar([28, 62], 52, 2, ink(0.35));
  paper.box([68, 49, 89, 58], 2, accent(0.95));
  paper.bar([71, 86], 53.5, 2, ink(0.85));
  paper.bar([28, 56], 62, 2, ink(0.25));
  // Belongs to the paper's brush: the signature starts while the sheet still swings, and so stays
  // fixed to it.
  paper.line(signature(62, 68, 11), ink(0.95), 1, [0.35, 0.95]);
};

/**
 * A jar fills up to just below a dashed mark while a coin drops onto its lid.
 */
export const jar: Scene = (brush) => {
  const { ink, accent } = brush;
  const glass = [22, 28, 78, 88] as const;
  // The coin comes to rest with its lower edge at 13, the top of the lid.
  brush.sliding([0, -7], [0, 0.5], falling).coin([50, 9], 4, accent(0.95, 30), [0, 0.3]);
  brush.box(glass, 11, ink(0.1));
  // The glass clips and stays still while its contents rise. Pushed down by 38, the surface near
  // 51 lies at about 89, around the bottom edge at 88.
  const filled = brush.withinBox(glass, 11).sliding([0, 38], [0.1, 0.95]);
  // Points from x 22 to 78 in steps of 2.8, close enough for straight pieces to look like a wave.
  const wave = times(21, (step) => `${22 + 2.8 * step} ${(51 + 1.2 * Math.sin(0.8 * step + 6)).toFixed(2)}`);
  // Reaches below the glass on purpose of shape: the clip cuts it to the rounded bottom.
  filled.area(`M22 90L${wave.join('L')}L78 90Z`, accent(0.85));
  times(4, (bubble) => filled.dot([34 + 10 * bubble, bubble % 2 ? 74 : 80], 2.2, ink(0.16)));
  brush.frame(glass, 11, ink(0.4));
  brush.box([28, 38, 30.5, 66], 1.2, ink(0.2));
  brush.box([31, 20, 69, 29], 3, ink(0.2));
  brush.box([28, 13, 72, 21], 3.5, accent(1));
  brush.bar([43, 57], 17, 1.8, ink(0.7));
  brush.dashes('M16 44H84', ink(0.8), 0.9, [2.2, 2.3]);
  brush.area('M86 44L92 40.5V47.5Z', ink(0.85));
};

/**
 * A ring is drawn around the target, and an arrow speeds into its middle.
 */
export const arrowInTarget: Scene = (brush) => {
  const { ink, accent } = brush;
  const center: Place = [46, 56];
  brush.dot(center, 30, ink(0.07));
  brush.ring(center, 30, ink(0.28), 0.8);
  brush.ring(center, 21, ink(0.28), 0.8);
  brush.dot(center, 12, accent(0.5));
  brush.dot(center, 5, accent(1));
  brush.ring(center, 38, ink(0.12), 3);
  // Starts at the top and ends at -90 + 259 = 169 degrees, where the dot of the next step sits.
  brush.arc(center, 38, [-90, 259], accent(1), 3, [0.1, 0.9]);
  brush.dot(around(center, 38, 169), 3, ink(0.95), [0.7, 0.95]);
  // The easing gains speed to the end, so the arrow stops abruptly, as on a hit.
  const arrow = brush.sliding([22, -22], [0.3, 0.65], falling).fading([0.3, 0.45]);
  arrow.line([center, [72, 20]], ink(0.95), 1.6);
  arrow.area('M72 20Q82 17 90 26Q82 30 76 34Z', accent(1));
};

/**
 * Three growing piles are built coin by coin, under a rising line.
 */
export const coins: Scene = (brush) => {
  const { ink, accent } = brush;
  [3, 5, 7].forEach((count, pile) => {
    const x = 24 + 23 * pile;
    times(count, (coin) => {
      // The lowest coin is drawn first, so each later one covers the one beneath. The last coin of
      // the last pile starts at 0.49 and lands at 0.74.
      const [y, start] = [84 - 4.8 * coin, 0.05 + 0.1 * pile + 0.04 * coin];
      const fallen = brush.dropping(6, [start, start + 0.25]);
      // The rim: the front half of an ellipse, drawn again 2.6 lower. The face comes after it and
      // covers its upper part.
      const side = `M${x - 9.5} ${y}A9.5 3.2 0 0 0 ${x + 9.5} ${y}V${y + 2.6}A9.5 3.2 0 0 1 ${x - 9.5} ${y + 2.6}Z`;
      fallen.area(side, accent(1, -20));
      fallen.area(
        `M${x - 9.5} ${y}A9.5 3.2 0 1 1 ${x + 9.5} ${y}A9.5 3.2 0 1 1 ${x - 9.5} ${y}Z`,
        accent(1, coin % 2 ? 30 : 0),
      );
      fallen.line(`M${x - 7.5} ${y}A7.5 2 0 1 1 ${x + 7.5} ${y}A7.5 2 0 1 1 ${x - 7.5} ${y}Z`, ink(0.45), 0.5);
    });
  });
  const line: readonly Place[] = [
    [10, 50],
    [28, 40],
    [46, 35],
    [62, 22],
    [84, 11],
  ];
  brush.line(line, ink(0.9), 1.4, [0.35, 0.95]);
  // The last point gets no dot, because the arrowhead stands there.
  line.slice(0, 4).forEach((point, index) => {
    brush.dot(point, 1.8, ink(0.95), later([0.35, 0.5], 0.1 * index));
  });
  brush.area('M90 7L80 8.5L86 15.5Z', ink(0.95), [0.85, 1]);
};

/**
 * A panel with a small ring chart and six bars that grow from a common base line.
 */
export const barsPanel: Scene = (brush) => {
  const { ink, accent } = brush;
  brush.card([8, 14, 92, 86], 6, ink(0.11));
  brush.arc([22, 28], 6.5, [-90, 198], accent(1), 3, [0, 0.6]);
  // Runs from 130 to 248 degrees. The first arc ends at 108 and starts at 270, which leaves 22
  // degrees on both sides for the round ends.
  brush.arc([22, 28], 6.5, [130, 118], ink(0.5), 3, [0, 0.6]);
  brush.bar([52, 84], 25, 3.2, ink(0.6));
  brush.bar([62, 84], 31, 2.2, ink(0.35));
  brush.dashes('M14 46H86M14 61H86', ink(0.2), 0.6, [1.5, 1.5]);
  [36, 29, 33, 21, 28, 18].forEach((height, index) => {
    // Bars go from right to left, so index 0, the one in the accent, stands at the far right.
    const x = 78 - 12 * index;
    brush
      .rising(77, later([0.1, 0.55], 0.06 * index))
      .box([x - 4, 77 - height, x + 4, 77], [2, 2, 0, 0], index ? ink(0.34) : accent(1));
  });
  brush.line('M14 77H86', ink(0.45), 0.8);
};

/**
 * A book opens from its spine; text appears on the right page and a small chart on the left.
 */
export const book: Scene = (brush) => {
  const { ink, accent } = brush;
  // A side of -1 or 1 mirrors the page about the spine at 50, giving outer edges at 10 and 90.
  const page = (side: number) => {
    const x = (way: number) => 50 + side * way;
    return `M50 30Q${x(20)} 20 ${x(40)} 26V78Q${x(20)} 72 50 82Z`;
  };
  const open = brush.opening(50, [0, 0.5]);
  for (const side of [-1, 1]) {
    // A copy 3 lower shows beneath the page as the edge of a cover, so it has to be drawn first.
    open.placed([0, 3], 1).area(page(side), accent(0.6));
    open.area(page(side), ink(side < 0 ? 0.2 : 0.15));
    open.line(page(side), ink(0.32), 0.6);
  }
  open.line('M50 30V82', ink(0.4), 0.8);
  [72, 84, 66, 80, 70].forEach((right, row) => {
    open.bar([57, right], 38 + 7.5 * row, 2, ink(0.5), later([0.3, 0.6], 0.06 * row));
  });
  [14, 22, 12, 26].forEach((height, index) => {
    const x = 18 + 7.5 * index;
    // Uses the plain brush, so the bars are not squeezed sideways by the opening, which is still
    // going on at 0.35.
    brush
      .rising(70, later([0.35, 0.75], 0.07 * index))
      .box([x - 2.2, 70 - height, x + 2.2, 70], 1.2, index === 3 ? accent(1) : ink(0.45));
  });
  // The fixed height is near the ribbon's upper end here, so it grows downwards.
  brush.rising(24, [0, 0.5]).area('M76 23.5L82 24V40L79 37L76 40Z', accent(1));
  brush.sparkle([88, 12], 7, ink(0.9), [0.5, 1]);
};

/**
 * A question and its answer pop up in turn, each from the lower corner where its tail is.
 */
export const chat: Scene = (brush) => {
  const { ink, accent } = brush;
  const asked = brush.popping([90, 34], [0, 0.35]);
  asked.box([40, 12, 90, 34], 7, ink(0.2));
  asked.area('M78 33L91 40L86 33Z', ink(0.2));
  asked.bar([48, 84], 20, 2.4, ink(0.7));
  asked.bar([58, 84], 27, 2.4, ink(0.45));
  const answered = brush.popping([10, 76], [0.2, 0.55]);
  answered.box([10, 44, 70, 76], 7, accent(0.95));
  answered.area('M14 75L9 82L22 75Z', accent(0.95));
  [62, 56, 60].forEach((right, row) => {
    // Lines start before the bubble has finished growing at 0.55, and grow with it because they
    // are on its brush.
    answered.bar([18, right], 52 + 8 * row, 2.4, ink(0.85), later([0.4, 0.7], 0.08 * row));
  });
  const typing = brush.fading([0.35, 0.6]);
  typing.box([10, 84, 32, 94], 5, ink(0.14));
  times(3, (dot) => typing.dot([16 + 5 * dot, 89], 1.3, ink(0.7)));
  brush.sparkle([84, 60], 11, accent(1), [0.45, 0.95]);
  brush.sparkle([91, 46], 5, ink(0.85), [0.45, 0.95]);
};

/**
 * The hands of a clock turn to their places while a bell comes in at its edge.
 */
export const bellClock: Scene = (brush) => {
  const { ink, accent } = brush;
  const center: Place = [42, 58];
  brush.dot(center, 30, ink(0.11));
  brush.ring(center, 30, ink(0.4), 1.2);
  times(12, (hour) => {
    // Every third mark starts at 22 instead of 25 and is darker.
    const isQuarter = hour % 3 === 0;
    brush.line(
      [around(center, isQuarter ? 22 : 25, 30 * hour), around(center, 27, 30 * hour)],
      ink(isQuarter ? 0.7 : 0.35),
      0.8,
    );
  });
  // Both hands arrive together, this one after 300 degrees clockwise and the other after 29,
  // roughly a tenth of the way.
  brush.swinging(center, -300, [0, 0.9]).line([center, around(center, 20, 0)], ink(0.9), 1.4);
  brush.swinging(center, -29, [0, 0.9]).line([center, around(center, 13, 227)], accent(1), 2.2);
  brush.dot(center, 2.5, accent(1));
  brush.dot([74, 27], 15, accent(0.3));
  bell(brush, [74, 28], 12, accent(1), [0, 1]);
  times(2, (wave) => brush.arc([74, 27], 19 + 5 * wave, [-65, 40], ink(0.6 - 0.25 * wave), 1, [0.4, 1]));
};

/**
 * Two arrows chase each other around a bill.
 */
export const cycle: Scene = (brush) => {
  const { ink, accent } = brush;
  times(12, (dot) => brush.dot(around([50, 50], 43, 30 * dot), 1, ink(0.3)));
  const bill = tornSheet([38, 33, 62, 67], 4, 3);
  brush.area(bill, ink(0.2));
  brush.line(bill, ink(0.35), 0.6);
  brush.bar([44, 56], 41, 2.4, ink(0.7));
  brush.bar([42, 58], 49, 1.8, ink(0.4));
  brush.bar([42, 50], 56, 2.2, accent(0.95));
  // The starts lie half a turn apart. Each arc takes 130 degrees, which leaves 50 for its head and
  // a gap.
  for (const [start, color] of [
    [-153, accent(1)],
    [27, ink(0.9)],
  ] as const) {
    const end = start + 130;
    const turning = brush.swinging([50, 50], -108, [0, 0.8]);
    turning.arc([50, 50], 33, [start, 130], color, 3.4, [0, 0.8]);
    // The tip lies 7 ahead along the tangent, which is end + 90 for a clockwise arc; the other
    // corners lie 6 inside and outside the radius of 33.
    turning.area(
      [around(around([50, 50], 33, end), 7, end + 90), around([50, 50], 39, end), around([50, 50], 27, end)],
      color,
    );
  }
};

/**
 * A needle swings into the last zone of a half circle, and a bar below fills past its mark.
 */
export const gauge: Scene = (brush) => {
  const { ink, accent } = brush;
  const center: Place = [50, 58];
  // Each pair is a start and a sweep, not an end. The zones run 180 to 252, 262 to 304 and 314 to
  // 360, with gaps of 10 degrees.
  const zones: readonly (readonly [Span, string])[] = [
    [[180, 72], ink(0.18)],
    [[262, 42], ink(0.4)],
    [[314, 46], accent(1)],
  ];
  for (const [reach, color] of zones) brush.arc(center, 36, reach, color, 6.5);
  times(11, (mark) =>
    brush.line([around(center, 25, 180 + 18 * mark), around(center, 28, 180 + 18 * mark)], ink(0.45), 0.7),
  );
  const [needle, tip] = [335, around(center, 27, 335)];
  brush.ring(tip, 9, accent(0.4), 0.8, [0.7, 1]);
  // Starts at 335 - 140 = 195 degrees, inside the first zone.
  brush.swinging(center, -140, [0.1, 0.8]).line([center, around(center, 27, needle)], ink(0.95), 2);
  brush.dot(center, 5, accent(1));
  brush.dot(center, 2, ink(1));
  brush.box([22, 78, 78, 83], 2.5, ink(0.16));
  // The bar is 49 wide, so a slide of 50 hides it completely behind the clip at first.
  brush.withinBox([22, 78, 78, 83], 2.5).sliding([-50, 0], [0.1, 0.8]).box([22, 78, 71, 83], 2.5, accent(1));
  brush.line('M64 75V86', ink(0.9), 1);
};

/**
 * A whole pie comes apart into three equal pieces, one towards each person.
 */
export const split: Scene = (brush) => {
  const { ink, accent } = brush;
  const pie: Place = [50, 48];
  const people: readonly (readonly [number, string])[] = [
    [-150, accent(1)],
    [-30, accent(0.9, 40)],
    [90, ink(0.55)],
  ];
  people.forEach(([way, color], index) => {
    // Each wedge is drawn 4 away from the middle; sliding it back by that much makes the pieces
    // start as one closed pie.
    const tip = around(pie, 4, way);
    const wedge = brush.sliding([pie[0] - tip[0], pie[1] - tip[1]], [0.1, 0.6]);
    // Covers 60 degrees to either side of its direction. At 120 degrees in all it is less than a
    // half circle, hence the large-arc flag of 0.
    wedge.area(
      `M${tip.join(' ')}L${around(tip, 20, way - 60).join(' ')}A20 20 0 0 1 ${around(tip, 20, way + 60).join(' ')}Z`,
      color,
    );
    const [x, y] = around(pie, 38, way);
    const person = brush.popping([x, y], later([0.3, 0.7], 0.1 * index));
    person.dot([x, y], 9.5, ink(0.12));
    person.ring([x, y], 9.5, color, 1.2);
    person.dot([x, y - 2.5], 3, ink(0.95));
    person.area(`M${x - 5} ${y + 6}Q${x} ${y - 1} ${x + 5} ${y + 6}Z`, ink(0.95));
  });
};

export type { Brush };
