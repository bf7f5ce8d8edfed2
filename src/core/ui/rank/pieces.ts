// The pieces of chess that stand for the ranks, on a field of 100 by 100, and the metal of each.
import type { VarnuRank } from '#core/model/enums.ts';
import { arc, type Path, polyline, roundedRect } from '../charts/drawing.ts';
import { colorFromHsl, hslOf } from '../theme/color.ts';

type Places = readonly (readonly [x: number, y: number])[];

/**
 * The closing Z draws the last side, so the first corner is not repeated at the end.
 */
const polygon = (...places: Places): Path => `${polyline(places.map(([x, y]) => ({ x, y })))}Z`;
const ball = (x: number, y: number, radius: number): Path => `${arc({ x, y }, radius)}Z`;
/**
 * Takes the four edges, not a size: band(20, 78.5, 80, 87, 3) is 60 wide and 8.5 high.
 */
const band = (left: number, top: number, right: number, bottom: number, radius: number): Path =>
  roundedRect({ x: left, y: top, width: right - left, height: bottom - top }, radius);

/** Narrow above, and wide where it meets the foot. */
const stem = (top: number, y: number, bottom: number): Path =>
  `M${50 - top} ${y}Q${52 - top} 63 ${50 - bottom} 72H${50 + bottom}Q${48 + top} 63 ${50 + top} ${y}Z`;

/**
 * Shared by all ranks. It begins at 71.5 while the bodies reach down to 72, and the small overlap
 * keeps a gap from showing between them.
 */
const foot = [polygon([28, 71.5], [72, 71.5], [75.5, 79], [24.5, 79]), band(20, 78.5, 80, 87, 3)];

/**
 * Mirrored about x = 50. The balls of vazir sit on its five tips, 1.5 above each: the tip at (40,
 * 16) has its ball at (40, 14.5). Moving a tip means moving its ball.
 */
const coronet: Places = [
  [33, 45],
  [26.5, 21.5],
  [37, 32.5],
  [40, 16],
  [46, 31],
  [50, 12],
  [54, 31],
  [60, 16],
  [63, 32.5],
  [73.5, 21.5],
  [67, 45],
];
const battlement: Places = [
  [29, 19],
  [38, 19],
  [38, 26.5],
  [45.5, 26.5],
  [45.5, 19],
  [54.5, 19],
  [54.5, 26.5],
  [62, 26.5],
  [62, 19],
  [71, 19],
  [71, 38],
  [29, 38],
];
/**
 * One outline in two strings: the second carries on from (20.5, 43), where the first ends, so
 * their order matters.
 */
const horse = [
  'M32 72H69C70 58 69 44 64 32C61 25 56 20 49 18L47 8.5L40.5 16.5C33 19.5 27 27 24 35L20.5 43',
  'C20.5 47.5 24 49.5 28 48.5L37 45.5C41.5 48.5 41.5 53.5 38 57.5C34 62 32 67 32 72Z',
].join('');

/**
 * Listed from top to bottom, with neighbours overlapping a little. The Record type makes a new
 * rank fail to compile until it has a body. RankBadge uses the path strings as React keys, so no
 * two parts of a piece may be identical.
 */
const bodies: Readonly<Record<VarnuRank, readonly Path[]>> = {
  sarbaz: [ball(50, 29, 12), band(35.5, 42, 64.5, 48, 2.6), stem(9.5, 48, 19)],
  asb: [horse],
  fil: [
    ball(50, 12.5, 4.6),
    'M50 16C62 24 65 36 59.5 45.5H40.5C35 36 38 24 50 16Z',
    band(36.5, 45, 63.5, 50.5, 2.6),
    stem(8.5, 50.5, 19),
  ],
  rokh: [
    polygon(...battlement),
    band(31.5, 37.5, 68.5, 43.5, 2.2),
    polygon([36.5, 43], [63.5, 43], [66, 72], [34, 72]),
  ],
  vazir: [
    polygon(...coronet),
    ...[26.5, 40, 50, 60, 73.5].map((x, index) => ball(x, [20, 14.5, 10.5, 14.5, 20][index]!, 3.4)),
    band(33.5, 44.5, 66.5, 50.5, 2.6),
    stem(10, 50.5, 20),
  ],
  shah: ['M35 45C34 31 66 31 65 45Z', band(33.5, 44, 66.5, 50, 2.6), stem(10, 50, 20)],
};

/** Its parts, which may lie over one another. */
export const pieceOf = (rank: VarnuRank): readonly Path[] => [...bodies[rank], ...foot];

/** What is cut out of it: the knight's eye, the bishop's slit. */
export const cutOf: Readonly<Partial<Record<VarnuRank, Path>>> = {
  asb: ball(37, 27.5, 2.8),
  fil: polygon([56.5, 24], [59, 26.5], [49.5, 36.5], [47, 34]),
};

/** Only the king wears it. */
export const crown: readonly Path[] = [
  polygon([34.5, 35.5], [32, 15.5], [42, 24.5], [50, 9.5], [58, 24.5], [68, 15.5], [65.5, 35.5]),
  ball(32, 14.5, 2.9),
  ball(50, 8.5, 2.9),
  ball(68, 14.5, 2.9),
];

/** Four points, with the sides drawn in to the middle. */
export const sparkle = (x: number, y: number, radius: number): Path =>
  `M${x} ${y - radius}Q${x} ${y} ${x + radius} ${y}Q${x} ${y} ${x} ${y + radius}Q${x} ${y} ${x - radius} ${y}Q${x} ${y} ${x} ${y - radius}Z`;

/**
 * Tones of one metal, from lightest down to dark. The last, pale, stands outside that order: it is
 * lighter than lightest and has half the colour strength.
 */
export interface RankColors {
  readonly lightest: string;
  readonly light: string;
  readonly mid: string;
  readonly dark: string;
  readonly pale: string;
}

/** Bronze, then silver, then gold. */
export function rankColors(rank: VarnuRank, gold: string): RankColors {
  // The lightness of the given gold plays no part; the tones below bring their own.
  const { hue, saturation } = hslOf(gold);
  // Adding 342 turns the hue back by 18 degrees without going below zero, where % would give a
  // negative result: 45 becomes 387 % 360 = 27. The three middle ranks have fixed values and do
  // not follow the gold, while shah keeps a strength of at least 0.78 even when the gold is dull.
  const metals: Readonly<Record<VarnuRank, readonly [hue: number, saturation: number]>> = {
    sarbaz: [(hue + 342) % 360, saturation * 0.62],
    asb: [(hue + 346) % 360, saturation * 0.74],
    fil: [212, 0.07],
    rokh: [212, 0.11],
    vazir: [200, 0.2],
    shah: [hue, Math.max(saturation, 0.78)],
  };
  const [own, strength] = metals[rank];
  // Bronze takes a darker step than the other metals in every tone but pale.
  const isBronze = rank === 'sarbaz' || rank === 'asb';
  // The cap matters for dark, which asks for a tenth more strength: 0.95 * 1.1 would be 1.045,
  // above the full 1.
  const shade = (lightness: number, part = 1) =>
    colorFromHsl({ hue: own, saturation: Math.min(strength * part, 1), lightness });
  return {
    lightest: shade(isBronze ? 0.74 : 0.86),
    light: shade(isBronze ? 0.52 : 0.66),
    mid: shade(isBronze ? 0.3 : 0.4),
    dark: shade(isBronze ? 0.17 : 0.2, 1.1),
    pale: shade(0.96, 0.5),
  };
}
