// Where money comes from, and what it is worth.
import { later, type Place, times } from './brush.ts';
import { type Scene, shareOr } from './scene.ts';
import { bars, donut, oval, percent, question, rays } from './things.ts';

/** How much it goes up and down. */
export const incomeWave: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  // Even a share of 0 keeps a wave of 6, and a share of 1 reaches 30, which stays inside the card.
  // A share of 0.4 gives 15.6.
  const height = 6 + 24 * shareOr(share, 0.4);
  brush.card([8, 14, 92, 86], 6, ink(0.1));
  brush.dashes('M12 50H88', ink(0.5));
  // 41 points make 40 steps of 1.9, from 12 to 88, over 1.2 full swings. The sine is subtracted
  // because heights grow downwards, so the wave sets out upwards.
  const wave = times(41, (step): Place => [12 + 1.9 * step, 50 - height * Math.sin((2.4 * Math.PI * step) / 40)]);
  brush.area([...wave, [88, 86], [12, 86]], accent(0.14), [0.3, 0.8]);
  brush.line(wave, accent(1), 2.6, [0.15, 0.8]);
  // Point 8 lies almost on the crest and point 25 exactly in the trough. Both indices depend on
  // the 40 steps and the 1.2 swings and must be chosen anew if those change.
  brush.dot(wave[8]!, 3, highlight(1), [0.5, 0.8]);
  brush.dot(wave[25]!, 3, highlight(1), [0.7, 1]);
};

/** A present that was not reckoned with. */
export const windfall: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  for (const [x, y, size, delay] of [
    [34, 26, 6, 0],
    [66, 22, 5.5, 0.06],
    [50, 12, 5, 0.12],
  ] as const) {
    // Each offset leads back to 50, 56, the middle of the box's upper edge, so all three coins
    // spring from one point and spread to their own places.
    brush
      .sliding([50 - x, 56 - y], later([0.4, 0.85], delay))
      .coin([x, y], size, accent(1, 24), later([0.4, 0.5], delay));
  }
  brush.box([24, 56, 76, 90], 3.5, accent(0.45));
  brush.frame([24, 56, 76, 90], 3.5, ink(0.35));
  brush.box([46, 56, 54, 90], 0, accent(1));
  // Hinged near the lid's left end. The swing and the turn cancel at the full offset, where the
  // lid lies shut, and leave it raised by 12 degrees.
  const lid = brush.swinging([22, 52], 12, [0.1, 0.45]).turned([22, 52], -12);
  lid.box([20, 45, 80, 56], 3, accent(1));
  lid.frame([20, 45, 80, 56], 3, ink(0.35));
  lid.box([46, 45, 54, 56], 0, ink(0.35));
  lid.line('M50 45C40 32 32 40 50 45C60 32 68 40 50 45', highlight(1), 2.4);
  brush.sparkle([82, 30], 5, highlight(1), [0.6, 1]);
  brush.sparkle([16, 34], 4, ink(0.9), [0.7, 1]);
};

/** More money, held against what everything costs. */
export const realRaise: Scene = (brush, { share, tone }) => {
  const { ink, accent, highlight } = brush;
  // The tone picks only the sign and its colour; the height of the arrow comes from the share
  // alone.
  const isWorse = tone === 'danger' || tone === 'warning';
  // The tip moves between 65 for a share of 0 and 26.5 for a share of 1; 0.6 gives 41.9. The other
  // arrow always ends at 50.
  const top = 86 - 70 * (0.3 + 0.55 * shareOr(share, 0.6));
  // Takes the higher of the two tips, so that the dashes and the sign clear both arrows. A tip at
  // 41.9 puts the dashes at 32.9 and the sign at 24.9.
  const level = Math.min(top, 50);
  brush.bar([12, 88], 88, 1.4, ink(0.3));
  brush.arrow([32, 84], [32, top], accent(1), [0.1, 0.65], 6, 11);
  brush.arrow([68, 84], [68, 50], ink(0.5), [0.22, 0.78], 4.5, 9);
  brush.dashes(`M32 ${level - 9}H68`, ink(0.5), 0.8, [2, 2], [0.75, 1]);
  brush.label(isWorse ? question() : percent(), [50, level - 17], 13, isWorse ? highlight(1) : accent(1), [0.75, 1]);
};

/** Money that somebody else still has. */
export const receivables: Scene = (brush) => {
  const { ink, accent, highlight } = brush;
  brush.card([8, 34, 48, 74], 4, ink(0.16));
  bars(brush, [
    [14, 40, 44],
    [14, 34, 52],
  ]);
  brush.label(question(), [28, 64], 12, ink(0.95), [0, 0.4]);
  const clock = brush.popping([50, 20], [0.2, 0.5]);
  clock.dot([50, 20], 11, highlight(0.2));
  clock.ring([50, 20], 11, highlight(1), 2.2);
  clock.line('M50 20V13M50 20H55', highlight(1), 1.8);
  brush.box([56, 56, 94, 86], 5, accent(1));
  brush.frame([56, 56, 94, 86], 5, ink(0.35));
  brush.box([78, 66, 98, 76], 4, accent(1, -14));
  brush.dot([84, 71], 1.8, ink(0.95));
  const way = 'M30 48C40 30 66 30 70 50';
  brush.dashes(way, ink(0.35), 0.8, [2, 2], [0.4, 0.7]);
  // The coin is placed at 70, 50, which is also the end of the path. The two must agree for it to
  // land at the purse.
  brush.riding(way, 1, [0.55, 1]).coin([70, 50], 5, accent(1, 30), [0.55, 0.65]);
};

/**
 * Hands the series to the ring together with four parts that add up to 100, and sets a percent
 * sign in its middle near the end. A missing series is passed on as an empty list.
 */
export const incomeSources: Scene = (brush, { series = [] }) => {
  donut(brush, series, [55, 25, 12, 8]);
  brush.label(percent(), [50, 50.3], 15, brush.ink(0.95), [0.75, 1]);
};

/** Money that lies about becomes less. */
export const meltingCoin: Scene = (brush) => {
  const { ink, accent } = brush;
  const center: Place = [50, 36];
  const coin = brush.popping(center, [0.1, 0.7], 1.4);
  coin.coin(center, 21, accent(1));
  coin.icon('payments', center, 20, ink(0.9));
  for (const [x, length, size, delay] of [
    [38, 22, 3.2, 0],
    [53, 32, 3.6, 0.08],
    [63, 14, 2.6, 0.15],
  ] as const) {
    // Finds the coin's lower edge at this x, with 441 as the square of its radius 21, and starts 2
    // higher so that no gap shows. For 38 that is about 51.2. An x more than 21 from the middle
    // would give no number.
    const start = 36 + Math.sqrt(441 - (x - 50) ** 2) - 2;
    brush.line(`M${x} ${start}V${start + length}`, accent(1), 2.4, later([0.4, 0.8], delay));
    brush.dot([x, start + length + 1], size, accent(1), later([0.55, 0.85], delay));
  }
  brush.area(oval([50, 91], 26, 4), accent(0.4), [0.7, 1]);
};

/** A tower, brick by brick. */
export const buildRate: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  // Counts rows, not bricks: 0.5 gives 2.5, and rounding up fills three whole rows, the topmost
  // highlighted. A share of 0 leaves all five rows as outlines.
  const built = 5 * shareOr(share, 0.5);
  brush.line('M12 88H88', ink(0.4), 1);
  times(15, (brick) => {
    const row = Math.floor(brick / 3);
    // Row 0 stands on the ground and higher rows have smaller heights, so the bricks are laid from
    // the bottom up and from left to right.
    const [x, y] = [18 + 21.6 * (brick % 3), 87 - 14.5 * row];
    const box = [x, y - 13, x + 20.4, y] as const;
    if (row >= Math.ceil(built)) brush.frame(box, 1.6, ink(0.16), 0.6);
    else {
      const color = row === Math.ceil(built) - 1 ? highlight(1) : accent(1, 8 * (brick % 3));
      const span = later([0, 0.3], 0.045 * brick);
      brush.dropping(10, span).box(box, 1.6, color);
    }
  });
};

/** What is owned beside what it would buy. */
export const realNetWorth: Scene = (brush, { share }) => {
  const { ink, accent, highlight } = brush;
  // 68 is the full height of the first bar, from 19 to 87. A share of 0.68 leaves 46.24, and the
  // dashed outline shows what is lacking.
  const left = 68 * shareOr(share, 0.68, 0.25);
  brush.bar([16, 84], 88, 1.2, ink(0.4));
  brush.rising(87, [0.05, 0.55]).box([22, 19, 46, 87], [3, 3, 0, 0], ink(0.4));
  brush.dashes('M54 86V19H78V86', ink(0.5), 0.8, [2, 2], [0.5, 0.9]);
  brush.rising(87, [0.25, 0.75]).box([54, 87 - left, 78, 87], [3, 3, 0, 0], accent(1));
  brush.label(percent(), [50, 9], 11, highlight(1), [0.8, 1]);
};

/** What came of something that was advised. */
export const adviceOutcome: Scene = (brush, { tone }) => {
  const { ink, accent, highlight } = brush;
  // Every tone but danger counts as good, a warning or a missing tone included.
  const isGood = tone !== 'danger';
  // The earlier bar begins at 56, so 30 makes the new one taller and 70 makes it shorter. Arrow
  // and verdict follow from this one number.
  const top = isGood ? 30 : 70;
  brush.rising(88, [0.05, 0.4]).box([14, 56, 36, 88], [3, 3, 0, 0], ink(0.4));
  brush.rising(88, [0.35, 0.75]).box([64, top, 86, 88], [3, 3, 0, 0], isGood ? accent(1) : highlight(1));
  brush.line('M8 88H92', ink(0.5), 0.8);
  brush.arrow([38, 52], [59, top + 4], ink(0.85), [0.5, 0.9], 2);
  const verdict: Place = [75, top - 14];
  if (isGood) rays(brush, verdict, [11, 13.5], 8, highlight(0.8), [0.85, 1]);
  brush.dot(verdict, 8, highlight(1), [0.8, 1]);
  if (isGood) brush.tick(verdict, 4, brush.on(highlight(1)), [0.85, 1]);
  else brush.label(question(), verdict, 11, brush.on(highlight(1)), [0.85, 1]);
};
