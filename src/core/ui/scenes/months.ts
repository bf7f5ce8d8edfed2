// How a week, a month or a budget goes.
import { around, later, type Place, times } from './brush.ts';
import { type Scene, shareOr } from './scene.ts';
import { percentOf } from './things.ts';

/** What came in beside what went out. */
export const weekFlow: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  // Only a series of exactly two is taken; with any other length the sample pair stands in.
  // Negative amounts count as 0, since a bar cannot grow downwards here.
  const [income, spent] = (series.length === 2 ? series : [10, 7]).map((part) => Math.max(part, 0)) as [number, number];
  // The tiny floor keeps the division below from being 0 / 0 when both amounts are 0.
  const most = Math.max(income, spent, 1e-9);
  brush.bar([10, 90], 13, 9, ink(0.1), [0, 0.35]);
  times(7, (day) =>
    brush.dot([16 + 11.3 * day, 13], day ? 2.2 : 3.4, day ? ink(0.55) : accent(1), later([0, 0.3], 0.05 * day)),
  );
  brush.bar([10, 90], 87, 2, ink(0.35));
  // The larger amount is 44 high and the other in proportion, but no bar is lower than 4, so that
  // 0 can still be seen. For 10 and 7 the tops are at 42 and 55.2.
  const [inTop, outTop] = [income, spent].map((part) => 86 - Math.max(4, (44 * part) / most)) as [number, number];
  brush.rising(86, [0.2, 0.8]).box([16, inTop, 38, 86], 4, accent(1));
  brush.rising(86, [0.2, 0.8]).box([62, outTop, 84, 86], 4, ink(0.42));
  brush.arrow([27, inTop - 15], [27, inTop - 4], accent(1), [0.6, 1], 2.2);
  brush.arrow([73, outTop - 4], [73, outTop - 15], ink(0.85), [0.6, 1], 2.2);
  // Equal amounts still give the accent coin, but the second coin below needs a real surplus.
  brush.dropping(10, [0.55, 1]).coin([50, 80], 6, income >= spent ? accent(1, 30) : highlight(1));
  if (income > spent) brush.dropping(12, [0.65, 1]).coin([50, 68], 5, accent(0.9, 30));
};

/** A page that is turned. */
export const monthClose: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  brush.box([17, 14, 87, 92], 5, accent(0.3));
  brush.frame([17, 14, 87, 92], 5, ink(0.3), 0.6);
  // The page painted next goes over these lines and leaves them open only at its cut corner: at y
  // 84 from x 22 to 34.
  times(4, (row) => brush.bar([22, 40], 66 + 6 * row, 1.2, ink(0.3)));
  // The same outline fills the page, cuts what is printed on it and draws its edge, so the three
  // cannot drift apart.
  const page = 'M12 10H82V88H38L12 62Z';
  brush.area(page, ink(0.22));
  const front = brush.within(page);
  front.box([12, 10, 82, 25], 0, accent(0.95));
  times(24, (day) => {
    // Six columns filled from right to left, in four rows: day 0 is at [74, 34], day 7 at [64,
    // 44].
    const [x, y] = [74 - 10 * (day % 6), 34 + 10 * Math.floor(day / 6)];
    // Compares squared distances. The bound of 200 means about 14.1, close to the badge's radius
    // of 12 plus the dot's 2.2. Four dots around the middle drop out; one at [64, 54] gives 212
    // and stays. The centre must match that of the badge below.
    const isUnderBadge = (x - 50) ** 2 + (y - 58) ** 2 < 200;
    if (!isUnderBadge) front.dot([x, y], 2.2, accent(0.85), later([0, 0.25], 0.012 * day));
  });
  brush.line(page, ink(0.4), 0.8);
  for (const x of [30, 64]) brush.bar([x - 1, x + 1], 10, 6, ink(0.85));
  // The flap shares the cut edge of the page, from [38, 88] to [12, 62], and so looks folded over
  // from it.
  brush.area('M38 88L12 62L36 64Z', ink(0.5), [0.35, 0.85]);
  const done = brush.popping([50, 58], [0.55, 0.9]);
  done.dot([50, 58], 12, highlight(0.22));
  done.ring([50, 58], 12, highlight(1), 1.6);
  done.tick([50, 58.5], 6, highlight(1), [0.7, 1]);
  // Anchored at its upper edge, y 10, so the ribbon grows downwards.
  brush.rising(10, [0.2, 0.6]).area('M70 10H76V94L73 90L70 94Z', accent(1, -30));
};

/** How much of a budget is used, and how much of the month has passed. */
export const budgetPace: Scene = (brush, { share, elapsed = 0.55 }) => {
  const { ink, accent, highlight } = brush;
  const center: Place = [50, 47];
  const [used, passed] = [shareOr(share, 0.7), shareOr(elapsed, 0.55)];
  // Turns a part of the whole into degrees: 0 is at 135, lower left, and 1 at 405, lower right,
  // with a gap of 90 at the bottom. A part of 0.7 gives 324.
  const angle = (part: number) => 135 + 270 * part;
  brush.arc(center, 35, [135, 270], ink(0.14), 7);
  times(13, (mark) =>
    brush.line([around(center, 25, 135 + 22.5 * mark), around(center, 27.5, 135 + 22.5 * mark)], ink(0.4), 0.8),
  );
  brush.arc(center, 35, [135, 270 * used], accent(1), 7, [0.05, 0.8]);
  // Drawn only when more is used than time has passed, so the sweep is never negative. With 0.7
  // and 0.55 it starts at 283.5 and sweeps 40.5, outside the main arc.
  if (used > passed) brush.arc(center, 42, [angle(passed), 270 * (used - passed)], highlight(1), 2.4, [0.6, 0.9]);
  brush.line([around(center, 29, angle(passed)), around(center, 44, angle(passed))], ink(0.95), 1.6);
  brush.dot(around(center, 46, angle(passed)), 2.2, ink(0.95));
  const tip = brush.fading([0.7, 0.85]);
  tip.dot(around(center, 35, angle(used)), 4, ink(0.95));
  tip.dot(around(center, 35, angle(used)), 1.8, accent(1));
  brush.dot(center, 15, ink(0.12));
  brush.ring(center, 15, ink(0.45), 1.2);
  times(12, (hour) => brush.dot(around(center, 12, 30 * hour), 0.7, ink(0.6)));
  // Both hands start straight up at -90: 108 - 198 here and 198 - 288 for the longer one. Changing
  // where a hand ends means changing its swing by as much.
  brush.swinging(center, -198, [0, 0.9]).line([center, around(center, 7, 108)], ink(0.95), 1.8);
  brush.swinging(center, -288, [0, 0.9]).line([center, around(center, 10.5, 198)], accent(1), 1.2);
  brush.dot(center, 1.8, ink(1));
  // A part of 0.55 gives 3, the fourth box. When the whole month has passed the product is 7, and
  // the bound keeps the last box marked as today.
  const today = Math.min(Math.floor(passed * 7), 6);
  times(7, (day) => {
    const [x, color] = [26 + 8 * day, day < today ? accent(0.8) : day === today ? ink(0.95) : ink(0.16)];
    brush.box([x - 2.8, 88, x + 2.8, 94], 1.8, color, later([0.3, 0.6], 0.05 * day));
  });
};

/** How far the money reaches. */
export const runway: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  const center: Place = [50, 60];
  const reach = shareOr(share, 0.62);
  brush.arc(center, 38, [180, 180], ink(0.2), 7);
  brush.arc(center, 38, [180, 180 * reach], accent(1), 7, [0.15, 0.75]);
  for (const part of [0.25, 0.5, 0.75]) {
    brush.line([around(center, 28, 180 + 180 * part), around(center, 31, 180 + 180 * part)], ink(0.5), 1);
  }
  // Starts at the left end of the dial and comes to rest where the filled arc ends; with 0.62 both
  // stop at 291.6 degrees.
  brush
    .swinging(center, -180 * reach, [0.3, 0.85])
    .line([center, around(center, 31, 180 + 180 * reach)], highlight(1), 2.4);
  brush.dot(center, 4, highlight(1));
  brush.dot(center, 1.6, ink(0.95));
  const flag = brush.rising(60, [0.7, 1]);
  flag.line('M94 60V36', ink(0.9), 1.2);
  flag.area('M94 36L81 40.5L94 45Z', highlight(1));
  // Without a share the dial shows a sample, and no percentage is written that nobody has
  // supplied.
  if (share !== undefined) brush.label(percentOf(reach), [50, 78], 13, ink(0.95), [0.5, 0.8]);
};

/** What is there falls below what is needed. */
export const cashShort: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const points = [14, 20, 25, 33, 44, 58, 66].map((y, day): Place => [14 + 12 * day, y]);
  // Where the line meets y 52, between [62, 44] and [74, 58]: 62 + 12 * 8 / 14 = 68.9. It is not
  // computed from the points, so it has to change with them, as do the slice from day 5 and the
  // marked day.
  const crossing = 68.9;
  brush.card([8, 72, 92, 90], 4, ink(0.12));
  brush.box([8, 72, 92, 76.5], [4, 4, 0, 0], accent(0.8));
  brush.box([69.2, 78, 78.8, 88.5], 2.5, highlight(0.8), [0.6, 0.95]);
  times(7, (day) => brush.dot([14 + 12 * day, 83], 1.7, ink(day === 5 ? 0.95 : 0.45), later([0, 0.3], 0.05 * day)));
  brush.dashes('M8 52H92', ink(0.6), 1, [2.4, 2.1]);
  brush.area([[crossing, 52], ...points.slice(5), [86, 52]], highlight(0.35), [0.55, 0.9]);
  brush.line(points, accent(1), 2.4, [0.05, 0.7]);
  points.forEach((point, day) => {
    brush.dot(point, 1.6, ink(0.9), later([0, 0.15], 0.1 * day));
  });
  brush.dashes(`M${crossing} 55V71`, highlight(0.7), 0.8, [1.8, 1.7], [0.6, 0.9]);
  const pin = brush.dropping(10, [0.6, 0.95]);
  pin.area(
    [
      [crossing, 51],
      [crossing - 4.4, 41],
      [crossing + 4.4, 41],
    ],
    highlight(1),
  );
  pin.dot([crossing, 38.5], 5.7, highlight(1));
  pin.dot([crossing, 38.5], 2.3, ink(0.95));
};

/** The day on which least will be there. */
export const criticalDay: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  const values = series.length > 0 ? series.slice(0, 7) : [0.55, 0.62, 0.58, 0.2, 0.5, 0.65, 0.6];
  const mean = values.reduce((sum, value) => sum + value, 0) / values.length;
  // The largest distance from the mean, and at least 0.05: equal values then lie on the middle
  // line instead of being divided by 0, and tiny differences are not blown up.
  const reach = Math.max(...values.map((value) => Math.abs(value - mean)), 0.05);
  // The mean lies at y 42 and the farthest value 26 above or below it. In the sample the mean is
  // about 0.53, so 0.2 on day 3 lands at [50, 68].
  const points = values.map((value, day): Place => [14 + 12 * day, 42 - ((value - mean) / reach) * 26]);
  // When several days share the lowest value, the first of them is marked.
  const lowest = values.indexOf(Math.min(...values));
  const [x, y] = points[lowest]!;
  brush.card([8, 76, 92, 92], 4, ink(0.12));
  brush.box([x - 5, 78, x + 5, 90], 2.5, highlight(1), [0.6, 0.9]);
  points.forEach(([at], day) => {
    if (day === lowest) brush.dot([at, 84], 1.8, brush.on(highlight(1)), [0.7, 0.95]);
    else brush.dot([at, 84], 1.8, ink(0.45), later([0, 0.25], 0.04 * day));
  });
  brush.dashes('M8 42H92', ink(0.5));
  brush.line(points, accent(1), 2.4, [0.1, 0.75]);
  for (const point of points) brush.dot(point, 1.8, ink(0.95), [0.5, 0.75]);
  // A point lies at y 68 or higher up, so this line starts at 73 at the latest and still runs
  // downwards to 74.
  brush.dashes(
    [
      [x, y + 5],
      [x, 74],
    ],
    highlight(0.8),
    0.9,
    [2, 2],
    [0.6, 0.9],
  );
  brush.dot([x, y], 4, highlight(1), [0.7, 1]);
};

/** Something comes once a year, and not long from now. */
export const annualUpcoming: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  // Spreads the share over the indices 0 to 11: 0.75 gives 8.25, rounded to 8, the first cell of
  // the third row.
  const now = Math.round(11 * shareOr(share, 0.75));
  times(12, (month) => {
    const [x, y] = [18.5 + 21 * (month % 4), 30 + 25 * Math.floor(month / 4)];
    const isNow = month === now;
    const cell = brush.popping([x, y], later([0, 0.25], 0.03 * month));
    cell.box([x - 9, y - 10.5, x + 9, y + 10.5], 3, isNow ? accent(1) : ink(0.14));
    cell.box([x - 9, y - 10.5, x + 9, y - 5.5], [3, 3, 0, 0], ink(isNow ? 0.35 : 0.14));
  });
  // The coins wait until the whole grid is painted, so no later cell can lie over them. Each lands
  // 6 higher than the one before.
  const [x, y] = [18.5 + 21 * (now % 4), 30 + 25 * Math.floor(now / 4)];
  times(3, (coin) => {
    const span = later([0.55, 0.85], 0.06 * coin);
    brush.dropping(14, span).coin([x, y + 4 - 6 * coin], 5.4 - 0.3 * coin, coin === 2 ? highlight(1) : accent(1, 24));
  });
};

/** What this time of the year usually costs. */
export const seasonUpcoming: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  const values = series.length > 0 ? series.slice(0, 5) : [0.3, 0.42, 0.55, 0.8];
  // The floor keeps the division below from failing when all values are 0.
  const most = Math.max(...values, 1e-4);
  const width = 42 / values.length;
  brush.bar([6, 94], 90, 1.2, ink(0.3));
  values.forEach((value, index) => {
    // Up to five bars share the width from x 52 to 94. With the sample each gets 10.5; the first
    // stands at 57.25 and is 66 * 0.3 / 0.8 = 24.75 high.
    const [x, height] = [52 + width * (index + 0.5), 66 * shareOr(value / most, 0, 0.05)];
    // The last value is the one highlighted, whether or not it is the largest.
    const color = index === values.length - 1 ? highlight(1) : accent(0.65);
    brush
      .rising(90, later([0.15, 0.55], 0.08 * index))
      .box([x - 0.34 * width, 90 - height, x + 0.34 * width, 90], [2, 2, 0, 0], color);
  });
  brush.line('M14 90C22 74 20 52 34 24', ink(0.6), 1.6, [0, 0.4]);
  const flowers: readonly (readonly [number, number, number])[] = [
    [12, 66, 0.3],
    [30, 50, 0.38],
    [34, 22, 0.5],
  ];
  for (const [x, y, start] of flowers) {
    const flower = brush.popping([x, y], [start, start + 0.35]);
    // Five petals 72 degrees apart, the first straight up. The heart goes on afterwards and covers
    // where they overlap.
    times(5, (petal) => flower.dot(around([x, y], 5, 72 * petal - 90), 4.2, accent(1, -20)));
    flower.dot([x, y], 3.2, highlight(1));
  }
};
