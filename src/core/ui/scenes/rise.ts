// Somebody has reached a new rank: its piece rises out of a podium.
import { VarnuRank } from '#core/model/enums.ts';
import { crown, cutOf, pieceOf, rankColors } from '../rank/pieces.ts';
import { withAlpha } from '../theme/color.ts';
import { darkColors } from '../theme/palette.ts';
import { around, times } from './brush.ts';
import type { Scene } from './scene.ts';

/**
 * The first number of the series is the index of the rank. A missing or an empty series counts as
 * 0.
 */
export const rankUp: Scene = (brush, { series: [place = 0] = [] }) => {
  const { ink, accent } = brush;
  // An index that the list does not have gives undefined, and the lowest-risk fallback is a fixed
  // rank name.
  const rank = VarnuRank[place] ?? 'sarbaz';
  const [own, king] = [rankColors(rank, darkColors.gold), rankColors('shah', darkColors.gold)];
  const light = brush.swinging([50, 42], -14, [0, 1]).fading([0.15, 0.7]);
  times(12, (ray) => {
    // Twelve rays stand 30 degrees apart, each 9.8 wide. Ray 1 lies around 44 and spans 39.1 to
    // 48.9.
    const sides = [-4.9, 4.9].map((side) => around([50, 42], 46, 30 * ray + 14 + side));
    light.area([[50, 42], ...sides], withAlpha(own.light, 0.14));
  });
  // The discs lie on one another, so the light grows towards the middle, where three layers of
  // 0.12 add up to about 0.32.
  for (const radius of [27, 21, 15]) light.dot([50, 42], radius, withAlpha(own.light, 0.12));
  const podium = brush.fading([0, 0.35]);
  podium.box([15, 76.5, 35.5, 90], 1.4, accent(0.4));
  podium.box([64.5, 79, 85, 90], 1.4, accent(0.3));
  podium.box([34.5, 68, 65.5, 90], [1.6, 1.6, 0, 0], podium.blend([50, 68], [50, 90], [accent(1), accent(0.55)]));
  podium.line('M36 68H64', ink(0.55), 0.6);
  podium.line('M8 90H92', ink(0.22), 0.4);
  brush.sparkle([50, 79], 4, ink(0.7), [0.2, 0.5]);
  // The clip ends at 68.4, just below the podium's top at 68. It is set before the slide and so
  // stays put while the piece comes up, which hides the part still below the edge.
  const figure = brush.withinBox([0, 0, 100, 68.4]).sliding([0, 36], [0.12, 0.7]).placed([20.5, 17], 0.59);
  const metal = figure.blend([0, 50], [100, 50], [own.pale, own.lightest, own.light, own.mid]);
  const gold = figure.blend([0, 0], [100, 100], [king.pale, king.light, king.mid]);
  const cut = cutOf[rank];
  // All outlines come before all fillings. Done part by part, the outline of a later part would
  // cut across the filling of an earlier one.
  for (const part of pieceOf(rank)) figure.line(part, own.dark, 3.4);
  for (const part of pieceOf(rank)) figure.area(part, metal);
  if (cut) figure.area(cut, own.dark);
  // This rank alone gets a crown, in its own gold and over the finished piece, again with outlines
  // first.
  if (rank === 'shah') {
    for (const part of crown) figure.line(part, king.dark, 3.4);
    for (const part of crown) figure.area(part, gold);
    figure.dot([50, 29.5], 3, accent(1, -45));
    brush.sparkle([67, 20], 4.5, king.pale, [0.6, 1]);
    brush.sparkle([33, 28], 3, king.pale, [0.6, 1]);
  }
  brush.confetti(22, [50, 40], 46, [0.55, 1]);
};
