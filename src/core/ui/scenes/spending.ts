// Where the money goes, day by day and kind by kind.
import { tr } from '#core/state/language.ts';
import { around, type Brush, later, type Place, placesOn, times } from './brush.ts';
import { type Scene, shareOr } from './scene.ts';
import { donut, inReadingOrder, percent, question, slice } from './things.ts';

/** Of a week from right to left. */
const dayAt = (day: number) => 90 - ((day + 0.5) * 80) / 7;

/**
 * Spans nearly the whole width at y 88, so that columns and piles with their foot at y 86 end just
 * above it.
 */
const ground = (brush: Brush) => brush.bar([8, 92], 88, 1.4, brush.ink(0.25));

/** Boxes pile up beyond what the last month needed. */
export const spendUp: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  // Just the last two values count, the older one first; with fewer than two the picture falls
  // back to 66 and 100.
  const [before, now] = series.length < 2 ? [66, 100] : (series.slice(-2) as [number, number]);
  // 59.5 is seven rows of 8.5, the full height of the pile, so the level shows how much of the
  // pile the earlier month would fill. A ratio of 0.66 gives 86 - 59.5 * 0.66 = 46.73. The test of
  // `now` comes first because a month of zero can't be divided by.
  const level = 86 - 59.5 * (now > 0 ? shareOr(before / now, 0.66, 0.3, 0.9) : 0.66);
  const past = brush.fading([0, 0.3]);
  past.box([60, level, 84, 86], 3, ink(0.1));
  past.frame([60, level, 84, 86], 3, ink(0.3));
  // Marks rows from the level downwards at the pitch of the boxes beside them; stopping before 84
  // keeps the last mark off the lower edge at 86.
  for (let y = level + 8.5; y < 84; y += 8.5) past.bar([64, 80], y, 1, ink(0.16));
  past.dashes(
    [
      [12, level],
      [60, level],
    ],
    ink(0.4),
  );
  ground(brush);
  // Builds upwards from y 86. A box is 7.8 high in a row of 8.5, which leaves a gap of 0.7, and
  // the seventh one ends at y 27.2. Odd rows lean 0.8 to the left and even ones to the right, and
  // each gets a delay 0.06 longer than the row beneath.
  times(7, (row) => {
    const [x, y] = [row % 2 ? -0.8 : 0.8, 86 - 8.5 * row];
    const span = later([0.06, 0.3], 0.06 * row);
    const box = brush.dropping(12, span);
    box.card([14 + x, y - 7.8, 44 + x, y], 2, ink(0.2));
    box.bar([32 + x, 40.5 + x], y - 4, 1.8, accent(0.95));
    box.bar([17.5 + x, 24 + x], y - 4, 1.8, ink(0.45));
  });
  // Rests just above the pile: centre 17 and radius 8 end at y 25, the top box begins at 27.2.
  // Another number of rows or another row height means moving the bag as well.
  const bag = brush.popping([29, 17], [0.55, 0.85]);
  bag.dot([29, 17], 8, ink(0.14));
  bag.ring([29, 17], 8, accent(0.95), 1.2);
  bag.icon('shopping_bag', [29, 17], 9.5, accent(1));
  // Begins 8 below the earlier level and ends at y 28, near the top of the pile, so that it
  // crosses the dashed line. At x 52 it has the lane between the boxes, which end at 44.8, and the
  // frame that begins at 60.
  brush.arrow([52, level + 8], [52, 28], accent(1), [0.5, 0.95], 2.4, 6);
  brush.dot([52, level], 1.8, highlight(1), [0, 0.3]);
};

/**
 * Takes no data: six ordinary days stay below a dashed line, and the one in the middle breaks
 * through it and carries a calendar page upwards.
 */
export const bigDay: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  ground(brush);
  // The 0 at index 3 keeps a place free: `dayAt(3)` is 90 - 3.5 * 80 / 7 = 50, the middle of the
  // tall bar drawn below from 46 to 54.
  [12, 9, 14, 0, 10, 13, 8].forEach((height, day) => {
    if (height)
      brush
        .rising(86, later([0, 0.3], 0.04 * day))
        .box([dayAt(day) - 3.2, 86 - height, dayAt(day) + 3.2, 86], 2, ink(0.3));
  });
  // Lies 16 above the foot at 86: the highest ordinary day, 14, stays under it, while the big one
  // is 40 high.
  brush.dashes('M10 70H90', ink(0.35));
  brush.rising(86, [0.2, 0.7]).box([46, 46, 54, 86], [0, 0, 2, 2], accent(0.95));
  // The rays stand 22.5 degrees apart from 180 through 270, which is straight up, to 360, and so
  // fill the upper half circle. Even ones take the accent, among them both ends and the top.
  times(9, (ray) => {
    const angle = 180 + 22.5 * ray;
    brush.line(
      [around([50, 28], 24, angle), around([50, 28], 29, angle)],
      ray % 2 ? ink(0.8) : accent(0.9),
      1.4,
      [0.6, 1],
    );
  });
  // Shares the span 0.2 to 0.7 with the tall bar, so that the page goes up while the bar grows. At
  // rest its lower edge, 46, is the top of the bar; the two have to change together.
  const calendar = brush.sliding([0, 34], [0.2, 0.7]).fading([0.2, 0.4]);
  calendar.page([32, 11, 68, 46]);
  calendar.icon('local_fire_department', [50, 32.5], 19, highlight(1));
};

/**
 * One large slice is pulled out of a ring whose rest is split in a fixed way. Angles are in
 * degrees, clockwise, with -90 at the top.
 */
export const concentration: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  const center: Place = [50, 52];
  const sweep = 360 * shareOr(share, 0.46, 0.12, 0.9);
  // The 20 pays for five gaps of 4 degrees: one before the four small slices, three between them
  // and one after. A share of 0.46 sweeps 165.6 degrees and leaves 174.4. The share has to stay
  // below about 0.94, or nothing would be left to split.
  const left = 360 - sweep - 20;
  let start = sweep - 90 + 4;
  // The parts add up to 1, so the small slices use up `left` exactly. With 174.4 degrees the first
  // sweeps 66.3 from 79.6 on, and the last ends at 266, 4 short of where the large slice begins.
  [0.38, 0.28, 0.2, 0.14].forEach((part, index) => {
    slice(brush, center, [22.5, 35.5], [start, left * part], ink(0.34 - 0.05 * index), [
      0.1 + 0.08 * index,
      0.5 + 0.08 * index,
    ]);
    start += left * part + 4;
  });
  // The middle of the large slice, the direction in which it moves out: a sweep of 165.6 gives
  // -7.2, a little above due right.
  const way = sweep / 2 - 90;
  const out = around(center, 5, way);
  // The offset leads from the resting place back to the centre, so the slice first shows as part
  // of the ring and from 0.5 on moves its 5 units outwards.
  const largest = brush.sliding([center[0] - out[0], center[1] - out[1]], [0.5, 0.9]);
  slice(largest, out, [22, 37], [-90, sweep], accent(1), [0, 0.55]);
  // The moved slice reaches 5 + 37 = 42 from the centre, so the sparkles at 45 and 46 stay clear
  // of its edge.
  brush.sparkle(around(center, 45, way), 4, highlight(0.95), [0.5, 0.9]);
  brush.sparkle(around(center, 46, way + 14), 2.2, ink(0.8), [0.5, 0.9]);
  brush.dot(center, 13, ink(0.08), [0.35, 0.75]);
  brush.coin(center, 8, accent(0.95), [0.35, 0.75]);
};

/**
 * An empty series, or one without a positive part, makes `donut` draw 48, 22, 18 and 12. The icon
 * sits in the hole, whose radius is at least 20.
 */
export const assetDonut: Scene = (brush, { series = [] }) => {
  donut(brush, series, [48, 22, 18, 12]);
  brush.icon('savings', [50, 50], 17, brush.ink(0.95), [0.7, 1]);
};

/** A purse pours into as many glasses as there are shares, the largest first. */
export const whereWent: Scene = (brush, { series = [], icons = ['home', 'restaurant', 'directions_car'] }) => {
  const { ink, accent } = brush;
  // Takes the first three as they come and sorts nothing, so the order is up to the caller.
  const shares = series.length > 0 ? series.slice(0, 3) : [0.85, 0.6, 0.36];
  // The tiny lower limit keeps the division below from being 0 / 0 when all shares are zero.
  const most = Math.max(...shares, 1e-9);
  // Works out place, filling, colour turn and icon once, as the two loops below both need them.
  // Three glasses stand at 21, 50 and 79, two at 35.5 and 64.5, one at 50; right to left, 21
  // becomes 79. The factor 0.85 leaves room under the rim: the largest share fills 25.5 of the 30
  // units.
  const jars = shares.map((share, index) => {
    const x = inReadingOrder(50 - 29 * ((shares.length - 1) / 2 - index));
    return [x, 0.85 * shareOr(share / most, 1, 0.1), [0, 28, -28][index]!, icons[index]] as const;
  });
  // The filling is a box wider than the glass, cut to its slanted outline, and so needs no shape
  // of its own.
  jars.forEach(([x, filled, turn, icon], index) => {
    const flow = `M50 30C50 46 ${x} 40 ${x} 57`;
    const span = later([0.1, 0.6], 0.08 * index);
    brush.line(flow, ink(0.25), 1.2, span);
    const glass = `M${x - 12} 60H${x + 12}L${x + 9} 90H${x - 9}Z`;
    brush.area(glass, ink(0.1));
    brush
      .within(glass)
      .rising(90, [0.3 + 0.1 * index, 0.85 + 0.05 * index])
      .box([x - 13, 90 - 30 * filled, x + 13, 90], 0, accent(0.9, turn));
    brush.line(glass, ink(0.45), 0.8);
    brush.bar([x - 13.5, x + 13.5], 60, 2, ink(0.5));
    // `icons` may be shorter than the shares; a glass without one stays plain.
    if (icon) brush.icon(icon, [x, 77], 11, ink(0.95));
  });
  // A second pass, so that the coins are drawn after every glass and stream. The path has to be
  // the same as in the first loop, or the coins would leave their stream.
  jars.forEach(([x, , turn], index) => {
    const flow = `M50 30C50 46 ${x} 40 ${x} 57`;
    for (const part of [0.4, 0.78]) {
      const span = later([0.1, 0.6], 0.08 * index);
      // A coin is drawn at its resting place, and `riding` brings it there along the path. Both
      // must get the same `part`.
      const [rest] = placesOn(flow, [part]) as [Place];
      brush.riding(flow, part, span).coin(rest, 3, accent(1, turn), [span[0], span[0] + 0.1]);
    }
  });
  // Coins before purse: the box drawn next begins at y 10 and overlaps their lower halves, so they
  // seem to stick out of it.
  brush.coin([44, 9.5], 4.5, accent(0.95, 28));
  brush.coin([56, 8.5], 4.5, accent(0.95, -28));
  brush.box([32, 10, 68, 31], 5, accent(1));
  brush.frame([32, 10, 68, 31], 5, ink(0.4));
  brush.box([51, 16, 71, 25], 3.5, ink(0.35));
  brush.dot([58, 20.5], 1.7, ink(0.95));
};

/** Kinds of spending flow into one bar: life, assets, debts and what only passes through. */
export const natureMix: Scene = (brush, { series = [] }) => {
  const { ink, accent } = brush;
  // Takes exactly four values, in this order; any other number brings up the sample.
  const [life, assets, debts, passing] = series.length === 4 ? series : [50, 25, 15, 10];
  const kinds = [
    { part: life!, color: accent(0.95), icon: 'home' },
    { part: assets!, color: accent(0.9, 35), icon: 'savings' },
    { part: debts!, color: accent(0.9, -35), icon: 'credit_card' },
    { part: passing!, color: ink(0.55), icon: 'swap_horiz' },
  ] as const;
  const sumOf = (some: readonly { readonly part: number }[]) => some.reduce((sum, { part }) => sum + part, 0);
  // Of what is hardly there nothing is said either.
  const flowing = kinds.filter(({ part }) => part >= 0.05 * sumOf(kinds));
  // Summed again without the kinds dropped above, so that the remaining ones fill the whole bar.
  // Of 90, 4, 4 and 2 just the 90 is kept, and it takes all 80 units.
  const whole = sumOf(flowing);
  const bar = [10, 74, 90, 88] as const;
  brush.box(bar, 5, ink(0.1));
  const filling = brush.withinBox(bar, 5);
  // Where the next section begins, counted from the bar's left edge as if reading went left to
  // right. 50, 25, 15 and 10 give sections from 10 to 50, 70, 82 and 90.
  let passed = 10;
  flowing.forEach(({ part, color, icon }, index) => {
    // Mirroring swaps the ends: 10 and 50 become 90 and 50 when read from right to left. Sorting
    // them keeps the box from turning inside out.
    const ends = [passed, passed + (80 * part) / whole].map(inReadingOrder);
    const [left, right] = [Math.min(...ends), Math.max(...ends)];
    const middle = (left + right) / 2;
    // Signs are spread evenly, 20 apart and centred, whatever the size of their sections; the
    // stream bends from the sign to the middle of its section. Four stand at 20, 40, 60 and 80.
    const x = inReadingOrder(50 - 20 * ((flowing.length - 1) / 2 - index));
    const width = 1.8 + (10 * part) / whole;
    const flow = `M${x} 23C${x} 48 ${middle} 46 ${middle} 73`;
    brush.line(flow, ink(0.1), width + 1.8);
    brush.line(flow, color, width, later([0.15, 0.65], 0.07 * index));
    const sign = brush.popping([x, 14], later([0, 0.3], 0.06 * index));
    sign.dot([x, 14], 8, ink(0.14));
    sign.ring([x, 14], 8, color, 1.2);
    sign.icon(icon, [x, 14], 9, ink(0.95));
    // Trimming 0.4 at each end leaves a gap of 0.8 between neighbours; the rounded corners come
    // from the clipping of `filling`.
    filling.box([left + 0.4, 74, right - 0.4, 88], 0, color, [0.45 + 0.07 * index, 0.8 + 0.05 * index]);
    passed += (80 * part) / whole;
  });
  brush.frame(bar, 5, ink(0.35));
};

/**
 * `y` is the bottom of the cup: the body reaches 12 above it, and the saucer lies 1.2 below.
 */
function cup(brush: Brush, x: number, y: number, span: readonly [number, number]) {
  const { ink, accent } = brush;
  const served = brush.sliding([0, 4], span).fading(span);
  const body = `M${x - 7.5} ${y - 12}H${x + 7.5}L${x + 6} ${y - 2.1}Q${x + 5.5} ${y} ${x + 3.6} ${y}H${x - 3.6}Q${x - 5.5} ${y} ${x - 6} ${y - 2.1}Z`;
  // Half a circle from the top clockwise, so it opens towards the cup and forms the handle.
  served.arc([x + 6.9, y - 6.9], 2.8, [-90, 180], ink(0.5), 1.4);
  served.area(body, ink(0.2));
  served.line(body, ink(0.5), 0.8);
  served.bar([x - 6.3, x + 6.3], y - 10.6, 2, accent(1));
  served.bar([x - 9.3, x + 9.3], y + 1.2, 1.6, ink(0.4));
}

/** The same thing, again and again. */
export const habitRow: Scene = (brush) => {
  // Fills three rows from right to left, at x 76, 49 and 22 and y 31, 58 and 85, so the last cup
  // stands at the lower left.
  times(9, (index) =>
    cup(brush, 76 - 27 * (index % 3), 31 + 27 * Math.floor(index / 3), later([0, 0.3], 0.06 * index)),
  );
  // Rises from y 72 to 63, just above the rim of the last cup at 85 - 12 = 73. Moving the cups
  // means moving the steam.
  const steam = (x: number) => `M${x} 72Q${x - 2} 69.5 ${x} 67.5Q${x + 2} 65.5 ${x} 63`;
  brush.line(steam(20) + steam(24.5), brush.ink(0.5), 1, [0.6, 1]);
};

/** A coin for each month of a year: what does it add up to? */
export const yearlyHabit: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  times(12, (month) => {
    // Four columns and three rows; the lowest coins end at 57 + 8 = 65, clear of the dashed line
    // at 72.
    const at: Place = [17 + 22 * (month % 4), 15 + 21 * Math.floor(month / 4)];
    brush.coin(at, 8, accent(1), later([0, 0.25], 0.05 * month));
  });
  brush.dashes('M8 72H92', ink(0.4), 0.8, [2, 2], [0.75, 1]);
  brush.dot([50, 86], 9.5, highlight(0.25), [0.8, 1]);
  brush.label(question(), [50, 86], 14, highlight(1), [0.8, 1]);
};

export const needWant: Scene = (brush, { series = [] }) => {
  const { ink, accent } = brush;
  const [need = 0, want = 0] = series.length < 2 ? [68, 32] : series;
  // Two zeros can't be divided, so they give 0.6. The sample 68 and 32 gives 0.68, and the second
  // row gets the remaining 0.32.
  const share = need + want > 0 ? need / (need + want) : 0.6;
  const rows = [
    [30, share, accent(1), 'home', tr('نیاز', 'Needs', 'احتياجات')],
    [72, 1 - share, accent(1, 50), 'auto_awesome', tr('خواسته', 'Wants', 'رغبات')],
  ] as const;
  rows.forEach(([y, part, color, icon, word], index) => {
    const span = later([0.1, 0.55], 0.2 * index);
    const bar = [8, y - 12, 92, y + 12] as const;
    // The limits 0.28 and 0.85 apply to each row by itself, so the two widths need not add up to
    // 84. The lower one, 23.5 units, leaves room for the icon at x 20.
    const width = 84 * shareOr(part, 0.5, 0.28, 0.85);
    brush.box(bar, 7, ink(0.1));
    // Starts a full width to the left and is cut off at the track, so the bar seems to grow out of
    // its left end.
    brush
      .withinBox(bar, 7)
      .sliding([-width, 0], span)
      .box([8, y - 12, 8 + width, y + 12], 7, color);
    brush.icon(icon, [20, y], 14, ink(1), span);
    brush.label(word, [50, y - 19], 9, ink(0.9), [0.6, 0.9]);
  });
};

/** One purchase stands far above the others. */
export const outlier: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  // The mean below needs other purchases to compare with, hence at least three values; of a longer
  // series the last seven count.
  const values = series.length < 3 ? [30, 38, 28, 34, 100, 32, 36] : series.slice(-7);
  const most = Math.max(...values, 1e-9);
  const heights = values.map((value) => 56 * shareOr(value / most, 0, 0.08));
  // Of equal heights the first one is marked.
  const tallest = heights.indexOf(Math.max(...heights));
  const width = 72 / heights.length;
  const others = heights.filter((_, index) => index !== tallest);
  // The mean height of the others, turned into a y. The sample's others average 33 of 100, which
  // is 18.48 high and puts the line at 65.52. Counting the outlier in would lift the line towards
  // it.
  const usual = 84 - others.reduce((sum, height) => sum + height, 0) / others.length;
  brush.card([8, 30, 92, 92], 6, ink(0.08));
  brush.dashes(
    [
      [12, usual],
      [88, usual],
    ],
    ink(0.5),
  );
  heights.forEach((height, index) => {
    const x = 14 + width * (index + 0.5);
    const isTallest = index === tallest;
    // The tallest gets its own, later span, so that the usual ones are seen first.
    const grown = brush.rising(84, isTallest ? [0.35, 0.8] : later([0, 0.4], 0.03 * index));
    grown.box([x - 0.3 * width, 84 - height, x + 0.3 * width, 84], 2.5, isTallest ? highlight(1) : accent(0.65));
  });
  brush.line('M12 84H88', ink(0.35), 0.8);
  // Everything said hangs on the top of the tallest bar: the tip of the pointer 2 above it, the
  // disc centred 13 above. A full bar ends at 28, so the disc reaches up to y 7.
  const [x, top] = [14 + width * (tallest + 0.5), 84 - heights[tallest]!];
  const said = brush.popping([x, top], [0.65, 1]);
  said.area(
    [
      [x - 3, top - 7],
      [x, top - 2],
      [x + 3, top - 7],
    ],
    ink(0.95),
  );
  said.dot([x, top - 13], 8, ink(0.95));
  said.label(question(), [x, top - 13], 11, brush.on(ink(1)));
};

/** A bank, and what drops off for it. */
export const bankFees: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const bank = brush.popping([50, 38], [0, 0.4]);
  bank.dot([50, 38], 30, ink(0.08));
  bank.dot([50, 38], 24, accent(0.25));
  bank.icon('account_balance', [50, 37], 36, ink(0.95));
  times(3, (coin) => {
    // The middle coin rests 5 lower than its neighbours.
    const [x, y] = [32 + 18 * coin, 80 + 5 * (coin % 2)];
    const span = later([0.4, 0.7], 0.15 * coin);
    brush.dropping(18, span).coin([x, y], 5.5, highlight(1));
    // A short trail above the coin; it ends at y - 9, before the coin's upper edge at y - 5.5.
    brush.line(
      [
        [x, y - 15],
        [x, y - 9],
      ],
      ink(0.3),
      1,
      span,
    );
  });
};

/** Money comes, and is off again. */
export const paydayBurst: Scene = (brush) => {
  const { ink, accent } = brush;
  brush.page([8, 26, 58, 76], [0, 0.3]);
  brush.dot([33, 55], 12, accent(1), [0.25, 0.5]);
  brush.icon('payments', [33, 55], 15, ink(1), [0.3, 0.55]);
  // Resting place and size of each coin.
  const flown: readonly (readonly [number, number, number])[] = [
    [67, 50, 4.5],
    [74, 36, 5],
    [78, 62, 5.5],
    [86, 47, 4],
    [70, 22, 3.6],
    [90, 28, 4.4],
    [89, 74, 3.6],
  ];
  flown.forEach(([x, y, size], index) => {
    const span = later([0.5, 0.85], 0.02 * index);
    // The offset is taken from the coin's own place, so they all set out from [40, 55], on the
    // disc of the payday page: a coin resting at [67, 50] starts 27 to the left and 5 lower.
    brush
      .sliding([40 - x, 55 - y], span)
      .coin([x, y], size, accent(1, 12 * (index % 3)), later([0.5, 0.6], 0.02 * index));
  });
};

/** Always a little more, step by step. */
export const creeping: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  times(5, (step) => {
    // Steps are 16 apart but 15.2 wide, which leaves a thin gap; the last one's top is at y 42.
    const [x, y] = [10 + 16 * step, 86 - 11 * step];
    brush.rising(90, later([0, 0.3], 0.1 * step)).box([x, y, x + 15.2, 90], [2, 2, 0, 0], ink(0.14 + 0.06 * step));
    brush.bar([x, x + 15.2], y + 0.6, 1.4, ink(0.5), later([0.1, 0.4], 0.1 * step));
  });
  // Ends at [82, 32], where the coin is drawn below; the two must agree. With radius 6.5 it floats
  // 3.5 above the last step.
  const way = 'M14 76C30 68 50 52 82 32';
  brush.dashes('M14 70L84 22', accent(0.9), 1.6, [3, 2.6], [0.5, 0.85]);
  brush.area('M90 18L81 19.5L86.5 27Z', accent(1), [0.75, 0.9]);
  brush.riding(way, 1, [0.2, 0.95]).coin([82, 32], 6.5, highlight(1));
};

/** Is it dearer, or is it more? */
export const priceVolume: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const basket = 'M10 46H90L82 86H18Z';
  brush.area(basket, ink(0.14), [0, 0.3]);
  brush.line(basket, ink(0.45), 1.2);
  // Parts the basket: on the left an arrow with a percent sign for the price, on the right four
  // things for the amount.
  brush.line('M50 46V86', ink(0.45), 1);
  brush.line('M26 46L36 26M74 46L64 26', ink(0.6), 1.8);
  brush.arrow([34, 80], [34, 62], highlight(1), [0.35, 0.75], 2.6, 6);
  brush.label(percent(), [34, 53], 9, highlight(1), [0.6, 0.9]);
  times(4, (thing) => {
    const [x, y] = [61 + 13 * (thing % 2), 57 + 16 * Math.floor(thing / 2)];
    brush.box([x - 4.6, y - 5, x + 4.6, y + 5], 2, accent(1, 16 * thing), later([0.4, 0.7], 0.08 * thing));
  });
};

/** A week from Saturday on, its end marked. */
export const weekend: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  // Any length but seven brings up the sample. The values are used as parts of the full height,
  // not measured against the largest as in `outlier`.
  const given = series.length === 7 ? series : [0.3, 0.28, 0.32, 0.3, 0.34, 0.78, 0.9];
  given.forEach((part, day) => {
    // The pitch is that of `dayAt`, 80 / 7, but runs from left to right.
    const x = 15.7 + 11.43 * day;
    const height = 58 * shareOr(part, 0, 0.08);
    const isFree = day > 4;
    const grown = brush.rising(82, later([0, 0.3], 0.08 * day));
    grown.box([x - 4, 82 - height, x + 4, 82], [2, 2, 0, 0], isFree ? highlight(1) : accent(0.6));
  });
  brush.line('M8 82H92', ink(0.4), 0.8);
  // The letters belong to the two highlighted columns, indexes 5 and 6, at x 72.85 and 84.28, so
  // they move with the pitch above.
  brush.label(tr('پ', 'T', 'خ'), [72.9, 90], 8, ink(0.95), [0.7, 1]);
  brush.label(tr('ج', 'F', 'ج'), [84.3, 90], 8, ink(0.95), [0.7, 1]);
};

/** Two of the same kind. */
export const dupSubs: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  // Takes the upper left corner of a card 54 by 36, which pops up from its own middle.
  const screen = (x: number, y: number, color: string, span: readonly [number, number]) => {
    const shown = brush.popping([x + 27, y + 18], span);
    shown.box([x, y, x + 54, y + 36], 4.5, color);
    shown.frame([x, y, x + 54, y + 36], 4.5, ink(0.35), 0.7);
    shown.icon('play_circle', [x + 14, y + 18], 17, ink(0.95));
    shown.bar([x + 27, x + 48], y + 14, 2.6, ink(0.7));
    shown.bar([x + 27, x + 40], y + 21, 2, ink(0.5));
  };
  screen(8, 16, ink(0.24), [0, 0.35]);
  // Overlaps the first card's lower right corner, from 38 to 62 across and 46 to 52 down.
  screen(38, 46, accent(1), [0.3, 0.65]);
  brush.dot([38, 49], 9, highlight(1), [0.7, 1]);
  // Two strokes on the disc make an equals sign.
  brush.line('M34 47.2H42M34 51H42', brush.on(highlight(1)), 1.8, [0.8, 1]);
};
