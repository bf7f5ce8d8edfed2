// Money that is put aside, shared out or left over.
import { tr } from '#core/state/language.ts';
import { withAlpha } from '../theme/color.ts';
import { darkColors } from '../theme/palette.ts';
import { around, type Brush, falling, later, type Place, times } from './brush.ts';
import { type Scene, shareOr } from './scene.ts';
import { inReadingOrder, oval, percentOf, rays } from './things.ts';

/** What fills a jar, with a surface that is not quite still. */
const liquid = (left: number, right: number, level: number, bottom: number, height = 0.8) => {
  // The surface is 25 points in 24 equal steps, each up to the given height above or below the
  // level. From 20 to 86 a step is 2.75 wide. The sine runs through about three and a half waves.
  const surface = times(25, (step) => {
    const x = left + ((right - left) * step) / 24;
    return [x, level + height * Math.sin(0.9 * step)].join(' ');
  });
  // The sides go straight down to the bottom, so a jar with round walls has to clip this shape.
  return `M${left} ${bottom}L${surface.join('L')}L${right} ${bottom}Z`;
};

/**
 * A piggy bank whose liquid stands as high as the share. The level is worked out once, and the
 * liquid, the dashed mark and the pointer all use it.
 */
export const savingsJar: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  // The body is 48 high, from 33 to 81. A share of 0.64 fills 30.72 of it and puts the level at
  // 50.28. The clamp keeps a little liquid at 0 and a little air at 1.
  const filled = 48 * shareOr(share, 0.3, 0.06, 0.94);
  const level = 81 - filled;
  const body = oval([53, 57], 33, 24);
  for (const [x, top] of [
    [30, 74],
    [42, 79.5],
    [64, 79.5],
    [76, 74],
  ] as const) {
    // The legs are painted before the body, which then overlaps their upper ends.
    brush.box([x - 3.5, top, x + 3.5, 88], [0, 0, 2.5, 2.5], ink(0.22));
  }
  // The clip ends at 34.2, the height of the slot drawn further down, so the coin vanishes into
  // the slot as it falls.
  brush.withinBox([0, 0, 100, 34.2]).sliding([0, -20], [0.45, 0.95], falling).coin([55, 31], 6, accent(1));
  brush.area('M27 42L31 27L40 36Z', accent(0.75));
  brush.area(body, ink(0.12));
  // The clip is set before the slide, so the body stays still while the liquid moves up in it. It
  // starts lower by exactly what is filled, with its surface at 81, the bottom of the body.
  brush
    .within(body)
    .sliding([0, filled], [0.05, 0.8])
    .area(liquid(20, 86, level, 90), accent(0.7));
  brush.line(body, ink(0.45), 1);
  brush.arc([53, 57], 20, [-155, 46], ink(0.35), 1.4);
  brush.box([12, 50, 23, 64], 4.5, accent(0.95));
  brush.dot([15.5, 57], 1.2, ink(0.8));
  brush.dot([19.5, 57], 1.2, ink(0.8));
  brush.dot([31, 48], 2, ink(0.9));
  brush.line('M85.5 52C93 50 94 42 89 42C85 42 86 48 91 46', ink(0.5), 1.2, [0.3, 0.7]);
  brush.bar([47, 63], 34.2, 2.2, ink(0.7));
  // Without a share the level above is only a usual one, so it gets no mark.
  if (share === undefined) return;
  brush.dashes(
    [
      [24, level],
      [82, level],
    ],
    ink(0.7),
    0.7,
    [2, 2],
    [0.6, 0.95],
  );
  // The pointer's tip is at 87, just outside the right edge of the body at 86, and at the height
  // of the dashes.
  brush.area(
    [
      [87, level],
      [93, level - 3.2],
      [93, level + 3.2],
    ],
    highlight(0.9),
    [0.6, 0.95],
  );
};

/** One bar, split into parts that flow into columns of their own. */
export const planSplit: Scene = (brush, { series = [] }) => {
  const { ink, accent } = brush;
  // With fewer than four parts the whole series is replaced by the usual one, and beyond four the
  // rest is dropped. Negative parts count as 0, so they take no width from the others.
  const given = (series.length < 4 ? [34, 30, 22, 14] : series.slice(0, 4)).map((part) => Math.max(part, 0));
  const sum = given.reduce((total, part) => total + part, 0);
  // The parts are made to add up to 1. If all of them are 0 each gets a quarter, which also keeps
  // the largest share, a divisor below, above 0.
  const shares = given.map((part) => (sum > 0 ? part / sum : 0.25));
  const icons = ['lock', 'shopping_basket', 'flag', 'account_balance_wallet'] as const;
  let start = 10;
  shares.forEach((share, index) => {
    const color = (alpha: number) => accent(alpha, [-40, -14, 0, 36][index]!);
    const end = start + 80 * share;
    const middle = (start + end) / 2;
    const x = [19, 39, 61, 81][index]!;
    // Each column has a fixed 12, and the largest share gets 38 more. With 34, 30, 22 and 14 the
    // first top is at 40 and the last at about 62.3.
    const top = 90 - 12 - (38 * share) / Math.max(...shares);
    const delay = 0.07 * index;
    brush.popping([middle, 15], [0, 0.3]).bar([start + 0.6, end - 0.6], 15, 6, color(0.95));
    // The stream leaves its part of the bar at 18 and ends at top - 11, the upper edge of the
    // badge, whose centre is at top - 6 with a radius of 5.
    brush.line(`M${middle} 18C${middle} 30 ${x} ${top - 22} ${x} ${top - 11}`, color(0.55), 1.2, [
      0.25 + delay,
      0.6 + delay,
    ]);
    brush.card([x - 6.5, top, x + 6.5, 90], 3, ink(0.08));
    // The end is delayed by only half, so the last column is done at 0.955. The full delay of 0.21
    // would carry it past 1.
    brush.rising(90, [0.4 + delay, 0.85 + delay / 2]).box([x - 5.7, top + 1.2, x + 5.7, 89.2], 2.4, color(0.85));
    const badge = brush.popping([x, top - 6], [0.55 + delay, 0.85 + delay / 2]);
    badge.dot([x, top - 6], 5, color(1));
    badge.icon(icons[index]!, [x, top - 6], 6, ink(1));
    // The next part begins where this one ends, so the parts must be gone through in order. They
    // fill the bar from 10 to 90.
    start = end;
  });
  brush.bar([8, 92], 91.2, 0.8, ink(0.25));
};

/**
 * The order of painting gives the depth: the sun comes before the wallet and so rises from behind
 * it.
 */
export const safeWallet: Scene = (brush) => {
  const { ink, accent } = brush;
  brush.card([16, 36, 80, 62], 5, ink(0.12));
  times(5, (index) =>
    brush.dashes(oval([47 + 7 * index, index % 2 ? 42.5 : 45], 3.6, 3.6), ink(0.5), 0.8, [1.3, 1], [0, 0.4]),
  );
  const at: Place = [32, 20];
  // It starts 32 lower, around y 52, where the wallet painted later hides much of it.
  const sun = brush.sliding([0, 32], [0.2, 0.75]);
  sun.dot(at, 15, withAlpha(darkColors.gold, 0.14));
  rays(sun, at, [13.5, 17], 10, darkColors.gold, [0.55, 1]);
  sun.coin(at, 11, darkColors.gold);
  sun.icon('wb_sunny', at, 12, ink(0.95));
  const wallet = brush.sliding([0, 5], [0, 0.4]);
  wallet.box([12, 50, 84, 88], 7, accent(0.95));
  wallet.frame([12, 50, 84, 88], 7, ink(0.3), 0.6);
  wallet.dashes('M18 56H60M18 82H60', ink(0.5));
  wallet.box([62, 61, 90, 77], 6, accent(0.9, -14));
  // The clasp is painted twice in the same box: first in the accent, then with a thin layer of ink
  // that sets it off from the wallet.
  wallet.box([62, 61, 90, 77], 6, ink(0.24));
  wallet.frame([62, 61, 90, 77], 6, ink(0.4), 0.6);
  wallet.dot([69, 69], 2.4, ink(0.9));
};

/** More than the jar holds. */
export const overflowJar: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const glass = 'M36 29H64Q67 29 67 32V36Q74 38 74 47V78Q74 88 64 88H36Q26 88 26 78V47Q26 38 33 36V32Q33 29 36 29Z';
  brush.area(glass, ink(0.12));
  // The box covers the full width and height of the glass, and the clip gives it the round shape.
  brush.within(glass).rising(88, [0, 0.5]).box([26, 29, 74, 88], 0, accent(0.8));
  brush.area('M33 29.5Q50 17.5 67 29.5Z', accent(0.8), [0.4, 0.7]);
  brush.line(glass, ink(0.4), 0.8);
  brush.box([30, 46, 32.5, 70], 1.2, ink(0.2));
  brush.card([38, 58, 62, 76], 3.5, ink(0.18));
  brush.icon('savings', [50, 67], 13, ink(0.9));
  // What is too much keeps to the glass on its way down.
  for (const [side, end] of [
    [-1, 60],
    [1, 51],
  ] as const) {
    // One description serves both sides, mirrored at x 50: a way of 25 is x 25 on the left and 75
    // on the right, just outside the glass walls at 26 and 74.
    const x = (way: number) => 50 + side * way;
    const run = `M${x(12)} 27Q${x(18.5)} 27.5 ${x(18.5)} 33Q${x(18.5)} 36.5 ${x(21)} 38Q${x(25)} 41 ${x(25)} 48V${end}`;
    brush.line(run, highlight(0.95), 3.4, [0.5, 0.9]);
  }
  for (const [x, y, size] of [
    [25, 69, 2.6],
    [75, 61, 2.2],
    [17, 76, 1.8],
  ] as const) {
    // The tip is 1.9 sizes above the middle, and the lower half is a half circle. A drop of 2.6 at
    // y 69 reaches from about 64.1 to 71.6.
    const drop = `M${x} ${y - 1.9 * size}Q${x + size} ${y - 0.3 * size} ${x + size} ${y}A${size} ${size} 0 0 1 ${x - size} ${y}Q${x - size} ${y - 0.3 * size} ${x} ${y - 1.9 * size}Z`;
    brush.sliding([0, -4], [0.7, 1]).area(drop, highlight(0.95), [0.7, 1]);
  }
  brush.sliding([8, 0], [0.6, 1]).coin([13, 86], 4.5, accent(0.95), [0.6, 0.8]);
  brush.sliding([-8, 0], [0.6, 1]).coin([87, 85], 5, accent(0.95, 16), [0.6, 0.8]);
  // The lid rests tilted by 29 around [72, 13]. The swing of -29 cancels this at the start, and
  // the slide begins at [50, 25], so it first lies level on the rim and is then thrown off.
  const lid = brush.sliding([-22, 12], [0.35, 0.8]).swinging([72, 13], -29, [0.35, 0.8]).turned([72, 13], 29);
  lid.box([53, 9.5, 91, 16.5], 3, accent(1));
  lid.bar([66, 78], 8, 2.2, ink(0.7));
};

/** What is kept for bad days, under an umbrella. */
export const emergencyJar: Scene = (brush, { share }) => {
  const { ink, accent } = brush;
  // The jar is 48 high, from 38 to 86, so a share of 0.45 fills 21.6 and the surface stands at
  // 64.4.
  const filled = 48 * shareOr(share, 0.45);
  const jar = [26, 38, 74, 86] as const;
  brush.box(jar, 8, ink(0.1));
  // The slide starts 1 lower than the filling needs, since the waves rise 0.5 above the level and
  // would otherwise show at the bottom before the liquid comes.
  brush
    .withinBox(jar, 8)
    .sliding([0, filled + 1], [0.1, 0.7])
    .area(liquid(26, 74, 86 - filled, 90, 0.5), accent(0.82));
  brush.frame(jar, 8, ink(0.4));
  // The marks divide the 48 of the jar into sixths: 78, 70, 62, 54 and 46.
  times(5, (mark) => brush.line(`M26 ${78 - 8 * mark}h5`, ink(0.55), 0.8, [0.05 + 0.02 * mark, 0.3]));
  const umbrella = brush.popping([50, 28], [0.35, 0.75]);
  // The arc spans 68, from 16 to 84, and the five scallops of 13.6 lead back over exactly that
  // width. Their number and width must change together.
  umbrella.area(`M16 28A34 23 0 0 1 84 28${'q-6.8 -6 -13.6 0'.repeat(5)}Z`, accent(1));
  umbrella.line('M50 7V50', ink(0.75), 1.4);
  umbrella.arc([47, 50], 3, [0, 180], ink(0.75), 1.4);
  if (share !== undefined) brush.label(percentOf(share), [50, 94], 10, ink(0.9), [0.7, 1]);
};

/** Coin on coin; the last plate of a broken pile is drawn whole. */
function plates(
  brush: Brush,
  x: number,
  bottom: number,
  width: number,
  count: number,
  color: (plate: number) => string,
  height = 5,
) {
  // A higher pile takes longer: three plates are done at 0.45 and eleven at 0.85. More than
  // fourteen would end after 1.
  const pile = brush.rising(bottom, [0, 0.3 + 0.05 * count]);
  times(count, (plate) => {
    // Plate 0 stands on the bottom, and each further one lies a height above it.
    const y = bottom - height * plate;
    pile.box([x - width / 2, y - height, x + width / 2, y], height / 2, color(plate));
    pile.frame([x - width / 2, y - height, x + width / 2, y], height / 2, brush.ink(0.35), 0.5);
    pile.bar([x - 0.32 * width, x - 0.14 * width], y - height / 2, 0.8, brush.ink(0.45));
  });
}

export const netWorth: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  brush.bar([8, 92], 88, 1.4, ink(0.25));
  // The piles have 3, 5, 7 and 9 plates of height 5, so their tops are at 71, 61, 51 and 41.
  times(4, (pile) =>
    plates(brush, inReadingOrder(20 + 20 * pile), 86, 15, 3 + 2 * pile, () => accent(0.6 + 0.12 * pile)),
  );
  // The piles place their x through the same function, so the line, the arrow and the flag stay
  // over the right piles.
  const at = (x: number, y: number): Place => [inReadingOrder(x), y];
  // The points hover 9 above the first three piles. The fourth carries the flag, whose pole begins
  // at its top, 41.
  const line = [at(20, 62), at(40, 52), at(60, 42)];
  brush.line(line, ink(0.75), 1.2, [0.4, 0.85]);
  line.forEach((point, index) => {
    brush.dot(point, 1.8, ink(0.9), later([0.4, 0.6], 0.15 * index));
  });
  brush.arrow(at(60, 42), at(71, 30), ink(0.75), [0.75, 0.95], 1.2, 4.5);
  const flag = brush.rising(41, [0.7, 1]);
  flag.line([at(80, 41), at(80, 15)], ink(0.8), 1);
  flag.area([at(80, 15), at(93, 19.5), at(80, 24)], highlight(0.95));
  flag.dot(at(80, 15), 1.4, ink(0.9));
};

/** Less is spent than before; what is left over is kept. */
export const spendDown: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  brush.bar([6, 94], 88, 1.4, ink(0.25));
  plates(brush, 72, 86, 20, 11, () => ink(0.14));
  plates(brush, 44, 86, 20, 6, () => accent(0.85));
  // The outline has the width of the small pile and reaches up to 31, the top of the large one:
  // eleven plates of 5 against six. It shows what is no longer spent, and its last piece leads to
  // the large pile at x 62.
  brush.dashes('M34 55V33.5Q34 31 36.5 31H51.5Q54 31 54 33.5V55M54 31H62', ink(0.4), 0.8, [2, 2], [0.2, 0.6]);
  for (const [tilt, size, color] of [
    [-31, 5.5, highlight(0.95)],
    [34, 4.5, accent(0.95, 40)],
  ] as const) {
    // Both leaves grow from [44, 56], the top of the small pile, and are turned around that point.
    const leaf = brush.popping([44, 56], [0.55, 0.9]).turned([44, 56], tilt);
    leaf.area(`M44 56Q${44 + size} ${56 - size} 44 ${56 - 2 * size}Q${44 - size} ${56 - size} 44 56Z`, color);
    leaf.line(`M44 ${56 - 0.2 * size}V${56 - 1.6 * size}`, ink(0.4), 0.6);
  }
  brush.arrow([90, 30], [90, 62], accent(0.95), [0.3, 0.7], 2, 5);
  brush.box([7, 64, 27, 86], 5, ink(0.1));
  brush.coin([12.5, 81.5], 3.4, accent(0.8));
  brush.coin([21.5, 81.5], 3.4, accent(0.8));
  const way = 'M44 40C40 20 18 20 16.5 74';
  // The path ends at 16.5 74, which is also the coin's place; both have to stay equal. The box's
  // frame is painted afterwards and lies over the coin.
  brush.riding(way, 1, [0.45, 0.95]).coin([16.5, 74], 3.8, accent(1), [0.45, 0.5]);
  brush.frame([7, 64, 27, 86], 5, ink(0.45));
  brush.bar([6, 28], 64, 2.2, ink(0.4));
};

/** More goes out than comes in. */
export const deficit: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  const pivot: Place = [50, 28];
  brush.box([34, 85, 66, 90], 2.5, ink(0.3));
  brush.line('M50 28V86', ink(0.4), 2);
  // The angles differ by 180, so the beam passes through the pivot. The light end is at y 21.6 and
  // the heavy one at 34.4.
  const [light, heavy] = [around(pivot, 32, 191.5), around(pivot, 32, 11.5)];
  brush.swinging(pivot, -11.5, [0.25, 0.8]).line([light, heavy], ink(0.6), 1.8);
  // The last argument is how far from its resting place the pan starts. The 6.4 used below is 32
  // times the sine of 11.5 degrees, so both pans begin at the pivot's height, as the level beam
  // does. Other angles or lengths need another number.
  const pan = (x: number, y: number, way: number) => {
    const hung = brush.sliding([0, way], [0.25, 0.8]);
    hung.line(`M${x - 13} ${y + 20}L${x} ${y}L${x + 13} ${y + 20}`, ink(0.3), 0.6);
    const bowl = `M${x - 13} ${y + 20}Q${x} ${y + 31} ${x + 13} ${y + 20}Z`;
    hung.area(bowl, ink(0.18));
    hung.line(bowl, ink(0.45), 0.8);
    hung.dot([x, y], 1.6, ink(0.7));
    return hung;
  };
  const sign = (drawn: Brush, center: Place, color: (alpha: number) => string, isPlus: boolean) => {
    const [x, y] = center;
    drawn.dot(center, 4.5, color(0.2));
    drawn.ring(center, 4.5, color(0.9), 0.8);
    drawn.line(`M${x - 2.2} ${y}h4.4${isPlus ? `M${x} ${y - 2.2}v4.4` : ''}`, color(0.95), 1.2);
  };
  const income = pan(...light, 6.4);
  income.coin([light[0], light[1] + 16], 4, accent(0.95));
  sign(income, [light[0], light[1] + 35], accent, true);
  const spending = pan(...heavy, -6.4);
  // The plates are drawn through the pan's brush and sink with it. Four of 4.5 are 18 high and fit
  // below the hook, which is 20 above.
  plates(spending, heavy[0], heavy[1] + 20, 15, 4, () => accent(0.9), 4.5);
  sign(spending, [heavy[0], heavy[1] + 35], highlight, false);
  brush.dot(pivot, 3.2, accent(1));
  brush.dot(pivot, 1.2, ink(0.9));
};

/** Installments against income: the heavier side hangs lower. */
export const dsrScale: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  const pivot: Place = [50, 34];
  // Half the distance from an even share, in radians, is turned into degrees. A share of 0.64
  // gives about -4, which lowers the left end, where the installments hang. The clamp keeps the
  // tilt within about 14.3 either way.
  const tilt = ((0.5 - shareOr(share, 0.6)) * 0.5 * 180) / Math.PI;
  brush.area('M39 86H61L50 70Z', ink(0.2), [0, 0.25]);
  brush.line('M50 34V84', ink(0.55), 2.2, [0, 0.25]);
  // The beam is drawn in its final position and swung back by the same angle, so it starts level.
  brush
    .swinging(pivot, -tilt, [0.25, 0.65])
    .line([around(pivot, 32, tilt + 180), around(pivot, 32, tilt)], ink(0.85), 2);
  for (const [side, color, icon, word] of [
    [180, highlight, 'credit_card', tr('قسط', 'Installments', 'الأقساط')],
    [0, accent, 'payments', tr('درآمد', 'Income', 'الدخل')],
  ] as const) {
    const [x, y] = around(pivot, 32, tilt + side);
    // The pan starts at the pivot's height and moves over the same span as the beam, so that it
    // stays at the beam's end.
    const hung = brush.sliding([0, pivot[1] - y], [0.25, 0.65]);
    hung.line(`M${x - 13} ${y + 22}L${x} ${y}L${x + 13} ${y + 22}`, ink(0.4), 0.7);
    hung.dot([x, y + 15], 8, color(0.95), [0.45, 0.75]);
    hung.icon(icon, [x, y + 15], 9, ink(1), [0.5, 0.8]);
    hung.area(`M${x - 14} ${y + 22}Q${x} ${y + 35} ${x + 14} ${y + 22}Z`, ink(0.35));
    hung.line(`M${x - 14} ${y + 22}H${x + 14}`, ink(0.7), 1.2);
    // The word is drawn with the plain brush and keeps its line at 94, whatever the tilt.
    brush.label(word, [x, 94], 6.5, ink(0.85), [0.75, 1]);
  }
  brush.dot(pivot, 2.6, ink(0.95));
};
