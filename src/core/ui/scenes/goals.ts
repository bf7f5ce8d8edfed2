// What one saves for.
import { around, falling, later, type Place, pieceOf, placesOn, times } from './brush.ts';
import { type Scene, shareOr } from './scene.ts';
import { flag, oval, percent, star, target } from './things.ts';

/**
 * A flag drops into the middle of a target and confetti follows. The rings are drawn first and the
 * flag after them, and one shared centre holds target, rays and pole together.
 */
export const goalReached: Scene = (brush) => {
  const { ink, accent } = brush;
  const center: Place = [50, 60];
  brush.dot(center, 32, ink(0.09));
  brush.ring(center, 32, accent(0.55), 3);
  brush.dot(center, 23, accent(0.22));
  brush.ring(center, 23, ink(0.3), 1);
  brush.dot(center, 14, accent(0.5));
  brush.dot(center, 6.5, accent(1));
  // The rays run from 8.5 to 13.5, between the inner dot of 6.5 and the disc of 14. Starting at
  // 22.5 degrees keeps every ray off the vertical, where the pole stands.
  times(8, (ray) => {
    const angle = 22.5 + 45 * ray;
    brush.line([around(center, 8.5, angle), around(center, 13.5, angle)], ink(0.9), 1.2, [0.45, 0.8]);
  });
  const flying = brush.dropping(25, [0.1, 0.55]);
  flying.line('M50 60V10', ink(0.95), 1.8);
  flying.area('M50 10Q62 6 76 13Q64 20 50 26Z', accent(0.95));
  flying.area(star([60, 15.5], 3.8), ink(0.9));
  // Covers the foot of the pole, so it must come after the flag. It does not drop with it.
  brush.dot(center, 2.2, ink(0.95));
  brush.confetti(22, [50, 42], 46, [0.5, 1]);
};

/** Somebody on the way up a hill, behind the place where they wanted to be. */
export const goalBehind: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  const walked = shareOr(share, 0.4, 0.08, 0.85);
  // The goal mark stays at least 0.22 ahead and never before 0.6, but stops at 0.94, short of the
  // summit. Walked 0.3 gives 0.6, 0.4 gives 0.62, and 0.85 gives 0.94.
  const meant = Math.min(0.94, Math.max(walked + 0.22, 0.6));
  const trail = 'M8 84C42 84 46 34 76 30';
  const [here, there] = placesOn(trail, [walked, meant]) as [Place, Place];
  // The hill continues the trail's own path text down the far side and back along the ground. The
  // trail must therefore keep its end at 76, 30, or the slope no longer joins.
  brush.area(`${trail}C86 29 92 60 94 86H8Z`, ink(0.08), [0, 0.4]);
  brush.bar([6, 94], 87, 1.4, ink(0.3));
  brush.line(trail, ink(0.22), 3.4, [0, 0.4]);
  // Six dots fill the gap, from 0.05 past the walker to 0.03 before the mark. For 0.4 and 0.62
  // they run from 0.45 to 0.59. The gap has to stay wider than 0.08, or the dots would run
  // backwards.
  const missing = times(6, (step) => walked + 0.05 + ((meant - walked - 0.08) * step) / 5);
  placesOn(trail, missing).forEach((place) => {
    brush.dot(place, 0.9, highlight(0.9), [0.6, 1]);
  });
  brush.dashes(oval(there, 5, 5), ink(0.85), 1, [2, 2.2], [0.35, 0.7]);
  brush.dot(there, 1.6, ink(0.85), [0.35, 0.7]);
  // The walked line and the walker below use the same share and span, so that the walker stays at
  // the tip of the line while it grows.
  brush.line(pieceOf(trail, [0, walked]), accent(0.95), 3.4, [0.2, 0.8]);
  const walker = brush.riding(trail, walked, [0.2, 0.8]);
  walker.dot(here, 5, highlight(0.95));
  walker.ring(here, 5, ink(0.7), 1);
  brush.line('M78 31V10', ink(0.85), 1.4);
  brush.rising(31, [0.3, 0.75]).area('M78 10L92 14L78 19Z', accent(0.95));
  const clock: Place = [24, 28];
  const watch = brush.popping(clock, [0.4, 0.85]);
  watch.dot(clock, 11, ink(0.12));
  watch.ring(clock, 11, ink(0.75), 1.6);
  watch.bar([21.5, 26.5], 15, 2.4, ink(0.75));
  watch.line([clock, around(clock, 7, 36)], highlight(0.95), 1.6);
  watch.line([clock, [19.5, 28]], ink(0.85), 1.6);
  watch.dot(clock, 1.6, ink(0.9));
};

/**
 * Shows one share twice: as a ring around a target and as a flag carried along a dashed route
 * towards its centre. Both read `reached`, so they cannot disagree.
 */
export const goalRing: Scene = (brush, { share }) => {
  const { ink, accent } = brush;
  const reached = shareOr(share, 0.6);
  const center: Place = [52, 54];
  target(brush, center, 26);
  brush.ring(center, 36, ink(0.12), 5.5);
  brush.arc(center, 36, [-90, 360 * reached], accent(0.95), 5.5, [0.05, 0.8]);
  // A share of 0.6 sweeps 216 degrees from the top and ends at 126. The knob fades in at that end
  // and does not travel with the arc.
  const end = around(center, 36, 360 * reached - 90);
  const knob = brush.fading([0.6, 0.8]);
  knob.dot(end, 3.6, ink(0.95));
  knob.dot(end, 1.6, accent(1));
  const route = 'M6 14Q14 50 50 55';
  brush.dashes(route, ink(0.4), 1.4, [3, 3]);
  const [flagAt] = placesOn(route, [reached]) as [Place];
  // At a share of 0 there is no piece of the route to draw, so the line is left out; the flag then
  // stands at the start.
  if (reached > 0) brush.line(pieceOf(route, [0, reached]), ink(0.9), 1.6, [0.2, 0.9]);
  flag(brush.riding(route, reached, [0.2, 0.9]), flagAt, 20, accent(1), [0.15, 0.4]);
  const calendar = brush.popping([84, 14], [0.35, 0.75]);
  calendar.page([75, 5, 93, 23]);
  calendar.tick([84, 16], 4, ink(0.95), [0.6, 1]);
};

/** A pig with a flag on its back, the day on a tag and a coin on its way in. */
export const hadafDue: Scene = (brush, { date }) => {
  const { ink, accent } = brush;
  const pig = brush.popping([48, 62], [0, 0.45]);
  // The outer legs begin at 79 and the inner ones at 83, close to the belly's curve at those
  // places. The body is translucent, so longer legs would show through it.
  for (const [x, top] of [
    [30, 79],
    [40, 83],
    [56, 83],
    [66, 79],
  ] as const) {
    pig.box([x - 3, top, x + 3, 90], [0, 0, 2.5, 2.5], accent(0.85, 10));
  }
  pig.area('M26 46L30 34L36 44Z', accent(0.9, 10));
  pig.area(oval([48, 62], 31, 22), accent(0.72));
  pig.line(oval([48, 62], 31, 22), ink(0.3), 0.6);
  pig.area(oval([17, 62], 5, 6.5), accent(0.95, 10));
  pig.dot([15.5, 60], 1.1, ink(0.7));
  pig.dot([18.5, 64.5], 1.1, ink(0.7));
  pig.dot([28, 56], 1.8, ink(0.85));
  pig.line('M79 60Q88 54 85 62Q82 68 90 66', accent(0.85), 1.4, [0.3, 0.6]);
  pig.arc([48, 62], 17, [-143, 52], ink(0.35), 1.4);
  // The coin would reach down to 44.5, but it is cut at 42, the height of the slot drawn next, so
  // it seems to sink into the pig.
  brush.withinBox([0, 0, 100, 42]).sliding([0, -33], [0.35, 1], falling).coin([49, 39], 5.5, accent(0.95, -14));
  brush.bar([42, 56], 42, 2, ink(0.75));
  const raised = brush.rising(46, [0.25, 0.7]);
  raised.line('M66 46V12', ink(0.8), 1.2);
  raised.area('M66 12L86 17.5L66 23Z', accent(0.95, 24));
  // The tag exists only to carry the day; without a date the scene ends here.
  if (!date) return;
  const tag = brush.popping([82, 30], [0.45, 0.9]).turned([82, 30], 8);
  tag.line('M66 24L80 30', ink(0.5), 0.6);
  tag.page([72, 30, 94, 50]);
  tag.label(date.day, [83, 43], 9.5, ink(0.95));
};

/** A winding road with four flags; the one reached last waves. */
export const milestone: Scene = (brush, { share }) => {
  const { ink, accent } = brush;
  const reached = shareOr(share, 0.5);
  const road = 'M8 90C55 98 18 58 50 58C84 58 50 30 84 34';
  const quarters = [0.25, 0.5, 0.75, 1];
  // Finds the furthest quarter reached: 0.5 gives index 1. The small tolerance lets a share that
  // rounding left a hair under a quarter still count. Below the first quarter the result is -1, so
  // no flag is ringed and all stay pale.
  const last = quarters.findLastIndex((quarter) => reached + 1e-6 >= quarter);
  brush.line(road, ink(0.1), 9);
  brush.dashes(road, ink(0.4), 1.2, [3, 3]);
  if (reached > 0) brush.line(pieceOf(road, [0, reached]), accent(0.95), 2.4, [0.05, 0.6]);
  brush.dot([8, 90], 2.4, accent(0.95));
  placesOn(road, quarters).forEach((place, index) => {
    const span = later([0.15, 0.45], 0.12 * index);
    if (index === last) brush.ring(place, 8, accent(0.3), 1, [0.6, 1]);
    // The last flag reached is tallest and brightest, earlier ones are shorter and darker, and
    // those ahead are lowest and faint.
    const [height, color] = index === last ? [26, accent(1)] : index < last ? [20, accent(0.8, -18)] : [18, ink(0.25)];
    flag(brush, place, height, color, span);
  });
  brush.sparkle([88, 10], 4, ink(0.8), [0.7, 1]);
};

/** What one saves for has become dearer. */
export const targetJump: Scene = (brush) => {
  const { ink, accent } = brush;
  brush.box([8, 72, 52, 94], 3, ink(0.1));
  brush.box([48, 50, 92, 94], 3, ink(0.16));
  brush.line('M10 72H48', ink(0.4), 1.2);
  brush.line('M50 50H90', ink(0.55), 1.2);
  // The faint disc, its dashed rim and its short stand mark where the target used to be, on the
  // lower step.
  brush.dot([28, 55.5], 15, ink(0.05));
  brush.dashes(oval([28, 55.5], 15, 15), ink(0.35), 1, [3, 2.4]);
  brush.ring([28, 55.5], 8.2, ink(0.18), 0.8);
  brush.line('M28 70.5V72', ink(0.25), 1.2);
  brush.line('M26 36Q28 12 48 14', accent(0.95), 2.2, [0.2, 0.65]);
  brush.area('M46 9.5L54 14.5L45.5 18.5Z', accent(0.95), [0.55, 0.7]);
  // The offset leads back to the old place: 71 less 43 is 28, and 30 plus 25.5 is 55.5, the centre
  // of the faint disc. Moving either target means working this out again.
  const moved = brush.sliding([-43, 25.5], [0.25, 0.85]).fading([0.2, 0.4]);
  moved.line('M71 47V50', ink(0.6), 1.4);
  target(moved, [71, 30], 17);
  brush.sparkle([91, 9], 4, ink(0.85), [0.7, 1]);
};

/** The line of a price with its lowest point marked, beside a tag. */
export const priceDip: Scene = (brush, { series = [] }) => {
  const { ink, accent, highlight } = brush;
  // An empty series gives Infinity and -Infinity here, which does no harm, because fewer than
  // three prices take the fixed curve below and never use them.
  const [low, high] = [Math.min(...series), Math.max(...series)];
  // The lowest price lies at 84 and the highest at 52, since heights grow downwards: prices 10, 15
  // and 20 become 84, 68 and 52. When all prices are equal the divisor falls back to 1 and the
  // line runs flat at 84.
  const heights =
    series.length < 3
      ? [54, 58, 55, 64, 70, 84, 78, 74]
      : series.map((price) => 84 - ((price - low) / (high - low || 1)) * 32);
  // Spreads the points evenly from 8 to 92. There are at least three of them, so the divisor is
  // never 0.
  const points = heights.map((y, index): Place => [8 + (84 * index) / (heights.length - 1), y]);
  // The largest height is the lowest price. With equal lows the first one gets the pin; on the
  // fixed curve it is index 5, at 68, 84.
  const [x, y] = points[heights.indexOf(Math.max(...heights))]!;
  // The level of the first price, drawn across so that the dip can be measured against it.
  brush.dashes(
    [
      [8, heights[0]!],
      [92, heights[0]!],
    ],
    ink(0.35),
  );
  // The two added corners close the shape along the bottom; the line after it uses the bare points
  // and so has no edges at the sides.
  brush.area([...points, [92, 94], [8, 94]], accent(0.2), [0.1, 0.75]);
  brush.line(points, accent(0.95), 1.8, [0.1, 0.75]);
  const pin = brush.dropping(12, [0.55, 0.9]);
  pin.area(
    [
      [x - 4, y - 11],
      [x, y - 1.2],
      [x + 4, y - 11],
    ],
    ink(0.95),
  );
  pin.dot([x, y - 13], 5.2, ink(0.95));
  pin.dot([x, y - 13], 2.2, highlight(1));
  brush.dot([x, y], 1.4, ink(0.9));
  const tag = brush.popping([10, 26], [0, 0.5]).turned([34, 26], -13);
  tag.area('M10 26L19 13H56V39H19Z', accent(0.9));
  tag.line('M10 26L19 13H56V39H19Z', accent(0.9), 3);
  tag.ring([19, 26], 2.2, ink(0.9), 1);
  tag.label(percent(), [39, 26], 15, ink(0.95));
  brush.arrow([80, 10], [80, 36], highlight(0.95), [0.3, 0.7], 2.4, 6);
};
