// Draws a face from its preset, head and shoulders in a circle. All lengths are parts of the picture's side.
import {
  arc,
  blend,
  type Drawing,
  enlarged,
  fill,
  glow,
  type Path,
  type Point,
  roundedRect,
  type Size,
  type Stops,
  stroke,
  turn,
  within,
} from '../charts/drawing.ts';
import { mixed, withAlpha } from '../theme/color.ts';
import type { AvatarPreset, HairStyle } from './avatar-presets.ts';

/** Towards black below 0, towards white above. */
const shade = (color: string, amount: number, alpha = 1) =>
  withAlpha(mixed(color, amount < 0 ? '#000000' : '#ffffff', Math.abs(amount)), alpha);

/**
 * The left and the right side, as factors for a distance from the middle line at 0.5.
 */
const both = [-1, 1] as const;

/**
 * The point is the middle of the oval, not its corner; width and height are whole, and oval halves
 * them into radii.
 */
interface Oval extends Point, Size {}

/** The oval, or the part of its line between two places counted clockwise from the right, as parts of a turn. */
const oval = ({ x, y, width, height }: Oval, from = 0, to = 1) =>
  arc({ x, y }, [width / 2, height / 2], from * turn, (to - from) * turn);

const disc = (x: number, y: number, radius: number) => arc({ x, y }, radius);

/**
 * Joins the circles into one path, so that a single fill paints them all.
 */
const discs = (radius: number, places: readonly (readonly [x: number, y: number])[]) =>
  places.map(([x, y]) => disc(x, y, radius)).join('');

/**
 * Takes the four edges instead of a size: 0.23, 0.18, 0.77, 0.9 gives a box 0.54 wide and 0.72
 * high.
 */
const box = (left: number, top: number, right: number, bottom: number, radius: number) =>
  roundedRect({ x: left, y: top, width: right - left, height: bottom - top }, radius);

const gradient = (
  drawing: Drawing,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
  from: string,
  to: string,
) =>
  blend(
    drawing,
    [
      { x: x0, y: y0 },
      { x: x1, y: y1 },
    ],
    [
      [0, from],
      [1, to],
    ],
  );

/**
 * Paints from back to front: background, figure, then a shadow and a rim over both. The caller's
 * drawing is enlarged by the side first, so every number below is a part of that side and the same
 * code serves any size.
 */
export function paintAvatar(whole: Drawing, side: number, preset: AvatarPreset) {
  // The shoulders reach the edges of the square and beyond its foot; this circle cuts them off.
  const drawing = within(enlarged(whole, side), disc(0.5, 0.5, 0.5));
  paintBackground(drawing, preset);
  paintFigure(drawing, preset);
  // Darkens downwards, from nothing at the top to about a tenth of black at the foot.
  fill(drawing, disc(0.5, 0.5, 0.5), gradient(drawing, [0, 0, 0, 1], '#00000000', '#0000001a'));
  // The line covers radii from 0.478 to 0.498 and so stays just inside the cut at 0.5.
  stroke(drawing, disc(0.5, 0.5, 0.488), { color: '#ffffff1f', width: 0.02 });
}

function paintBackground(drawing: Drawing, { background: [first, second] }: AvatarPreset) {
  const whole = disc(0.5, 0.5, 0.5);
  fill(drawing, whole, gradient(drawing, [0, 0, 1, 1], shade(first, 0.05), second));
  // Both stops have the same colour and differ only in alpha, so the light fades out without
  // changing its hue.
  const light: Stops = [
    [0, shade(second, 0.34, 0.6)],
    [1, shade(second, 0.34, 0)],
  ];
  // The disc and its glow share the radius 0.44; the light has faded to nothing where the disc
  // ends, and no edge shows.
  fill(drawing, disc(0.86, 0.12, 0.44), glow(drawing, { x: 0.86, y: 0.12 }, 0.44, light));
  stroke(drawing, disc(0.13, 0.17, 0.12), { color: shade(second, -0.18, 0.22), width: 0.016 });
  // The third number is a size that is multiplied by 0.03 below: 0.52 gives a dot of radius
  // 0.0156.
  for (const [x, y, size] of [
    [0.31, 0.085, 0.52],
    [0.73, 0.27, 0.42],
    [0.2, 0.41, 0.36],
    [0.88, 0.49, 0.46],
    [0.1, 0.62, 0.4],
  ] as const) {
    fill(drawing, disc(x, y, size * 0.03), shade(second, -0.18, 0.16));
  }
  const sheen: Stops = [
    [0, '#ffffff3d'],
    [1, '#ffffff00'],
  ];
  // The glow reaches 1.2, but the farthest point of the circle is only about 0.91 from its middle,
  // so a trace of the sheen remains everywhere.
  fill(drawing, whole, glow(drawing, { x: 0.25, y: 0.175 }, 1.2, sheen));
}

/**
 * The order of the steps is the depth of the picture: each one covers part of what was painted
 * before it, so moving a step changes what stays visible.
 */
function paintFigure(drawing: Drawing, preset: AvatarPreset) {
  const { skin, hair, shirt, hairStyle, faceExtra } = preset;
  fill(drawing, backHair[hairStyle](), hair);
  // The neck starts at 0.6, above the chin at about 0.695, and ends under the shirt. Face and
  // shirt are painted later and hide both ends.
  fill(drawing, 'M.43 .6 L.408 .8 Q.5 .835 .592 .8 L.57 .6 Z', shade(skin, -0.04));
  fill(drawing, 'M.52 .62 L.592 .8 L.54 .815 L.512 .62 Z', shade(skin, -0.16, 0.5));
  const shirtPath = 'M0 1.04 V.95 C.06 .84 .28 .785 .405 .775 Q.5 .82 .595 .775 C.72 .785 .94 .84 1 .95 V1.04 Z';
  fill(drawing, shirtPath, gradient(drawing, [0, 0.775, 0, 1.04], shade(shirt, 0.14), shirt));
  // Places run clockwise from the right, so 0.25 is the lowest point and 0.06 to 0.44 is a curve
  // open at the top. Mouth and nose are made the same way.
  const collar = oval({ x: 0.5, y: 0.79, width: 0.26, height: 0.14 }, 0.06, 0.44);
  stroke(drawing, collar, { color: shade(shirt, -0.18), width: 0.026 });

  // The ears come before the face, which hides their inner part: the left one spans 0.271 to
  // 0.336, and the face begins at 0.295.
  for (const way of both) {
    fill(drawing, oval({ x: 0.5 + way * 0.1968, y: 0.495, width: 0.065, height: 0.095 }), shade(skin, -0.06));
  }
  const round: Stops = [
    [0, shade(skin, 0.13)],
    [0.55, skin],
    [1, shade(skin, -0.12)],
  ];
  fill(drawing, face(0.45, 1), glow(drawing, { x: 0.418, y: 0.331 }, 0.4715, round));
  // The lower half of an oval, just under the face: its lowest point is at 0.73, so it falls on
  // the neck as the shadow of the chin.
  const chin = oval({ x: 0.5, y: 0.685, width: 0.15, height: 0.09 }, 0, 0.5);
  stroke(drawing, chin, { color: shade(skin, -0.22, 0.45), width: 0.02 });

  // Must come before the features. The scarf lays cloth and a new face over everything so far, and
  // the cap of hair reaches down to the brows.
  if (hairStyle === 'hijab') paintScarf(drawing, preset);
  else paintFrontHair(drawing, preset);
  paintFeatures(drawing, skin);
  if (faceExtra === 'beard' || faceExtra === 'beardGlasses') paintBeard(drawing, hair);
  // Every extra but these two brings a mustache, so a beard has one as well.
  if (faceExtra !== 'none' && faceExtra !== 'glasses') {
    const path = 'M.5 .552 Q.445 .532 .405 .56 Q.45 .556 .5 .56 Q.55 .556 .595 .56 Q.555 .532 .5 .552 Z';
    fill(drawing, path, hair);
  }
  // Painted after beard and mustache, which would otherwise cover it.
  const mouth = oval({ x: 0.5, y: 0.56, width: 0.085, height: 0.07 }, 0.06, 0.44);
  stroke(drawing, mouth, { color: '#9a5750', width: 0.018 });
  if (faceExtra === 'glasses' || faceExtra === 'beardGlasses') paintGlasses(drawing);
}

/** The outline of a face whose middle lies at the given height. */
function face(middle: number, scale: number): Path {
  // Turns places from -1 to 1 around the middle of the face into parts of the side. With middle
  // 0.45 and scale 1 the face spans 0.295 to 0.705 across and 0.21 to about 0.695 down.
  const at = (across: number, down: number) => `${0.5 + across * 0.205 * scale} ${middle + down * 0.24 * scale}`;
  return [
    `M${at(0, -1)}C${at(0.74, -1)} ${at(1, -0.42)} ${at(1, 0.18)}`,
    `C${at(1, 0.64)} ${at(0.54, 0.97)} ${at(0, 1.02)}C${at(-0.54, 0.97)} ${at(-1, 0.64)} ${at(-1, 0.18)}`,
    `C${at(-1, -0.42)} ${at(-0.74, -1)} ${at(0, -1)}Z`,
  ].join('');
}

/**
 * Spans 0.265 to 0.735, wider than the face, so a rim of hair is left at both sides once the face
 * is painted.
 */
const standardHair = () => oval({ x: 0.5, y: 0.41, width: 0.47, height: 0.5 });

/**
 * What lies behind neck, ears and face. The Record type asks for an entry for each style;
 * paintFrontHair adds what falls over the forehead.
 */
const backHair: Readonly<Record<HairStyle, () => Path>> = {
  short: standardHair,
  sidePart: standardHair,
  bun: standardHair,
  buzz: () => oval({ x: 0.5, y: 0.41, width: 0.43, height: 0.47 }),
  bald: () => '',
  hijab: () => '',
  long: () => box(0.23, 0.18, 0.77, 0.9, 0.22),
  bob: () => box(0.245, 0.18, 0.755, 0.66, 0.2),
  // Two half arcs between ends 0.34 apart, twice the long radius of 0.17, close to a tilted oval
  // around 0.7, 0.42. The tie in paintFrontHair sits near that middle, so move them together.
  ponytail: () => `${standardHair()}M.618 .569A.06 .17 28.6 1 0 .782 .271A.06 .17 28.6 1 0 .618 .569Z`,
  curly: () =>
    discs(0.085, [
      [0.3, 0.3],
      [0.4, 0.22],
      [0.5, 0.2],
      [0.6, 0.22],
      [0.7, 0.3],
      [0.26, 0.42],
      [0.74, 0.42],
      [0.3, 0.52],
      [0.7, 0.52],
    ]),
};

function paintFrontHair(drawing: Drawing, { hair, hairStyle }: AvatarPreset) {
  if (hairStyle === 'bald') return;
  if (hairStyle === 'curly') {
    const curls = [
      [0.37, 0.3],
      [0.45, 0.275],
      [0.55, 0.275],
      [0.63, 0.3],
      [0.32, 0.37],
      [0.68, 0.37],
      [0.4, 0.385],
      [0.5, 0.375],
      [0.6, 0.385],
    ] as const;
    fill(drawing, discs(0.062, curls), hair);
    fill(drawing, disc(0.4, 0.29, 0.022), shade(hair, 0.26, 0.5));
    fill(drawing, disc(0.5, 0.275, 0.022), shade(hair, 0.26, 0.5));
    return;
  }
  // One cap for all the styles that get this far; its lower edge is the hairline. Side part, bun
  // and ponytail only add a detail to it.
  const cap = 'M.287 .44 Q.275 .17 .5 .16 Q.725 .17 .713 .44 Q.6 .4 .5 .385 Q.4 .4 .287 .44 Z';
  fill(drawing, cap, hair);
  const shine = 'M.375 .31 Q.44 .205 .57 .215';
  stroke(drawing, shine, { color: shade(hair, 0.3, 0.55), width: 0.026 });
  if (hairStyle === 'sidePart') {
    stroke(drawing, 'M.45 .215 L.472 .32', { color: shade(hair, -0.18, 0.55), width: 0.009 });
  }
  if (hairStyle === 'bun') fill(drawing, disc(0.5, 0.175, 0.075), hair);
  if (hairStyle === 'ponytail') fill(drawing, disc(0.705, 0.405, 0.028), shade(hair, -0.25));
}

/** Covers the head and leaves a smaller face. */
function paintScarf(drawing: Drawing, { hair: scarf, skin }: AvatarPreset) {
  const cloth = gradient(drawing, [0.2, 0.16, 0.8, 0.98], shade(scarf, 0.14), shade(scarf, -0.06));
  fill(drawing, box(0.2, 0.16, 0.8, 0.98, 0.26), cloth);
  // Smaller but set lower than the first face, so that the chin stays at about 0.695 and the
  // features and the chin's shadow still fit.
  fill(drawing, face(0.47, 0.92), skin);
  const fold = oval({ x: 0.48, y: 0.3, width: 0.42, height: 0.34 }, 0.525, 0.775);
  stroke(drawing, fold, { color: shade(scarf, 0.28, 0.5), width: 0.022 });
  const edge = oval({ x: 0.5, y: 0.4, width: 0.34, height: 0.2 }, 0.5, 1);
  stroke(drawing, edge, { color: '#0000000f', width: 0.02 });
}

function paintFeatures(drawing: Drawing, skin: string) {
  for (const way of both) {
    // The eyes lie at 0.415 and 0.585. paintGlasses uses the same distance, so change both or the
    // glasses slip off the eyes.
    const x = 0.5 + way * 0.085;
    const brow = `M${x - way * 0.032} .402 Q${x} .385 ${x + way * 0.032} .397`;
    stroke(drawing, brow, { color: '#3c2f28', width: 0.017 });
    fill(drawing, oval({ x, y: 0.455, width: 0.044, height: 0.06 }), '#2a2320');
    const lid = oval({ x, y: 0.455, width: 0.052, height: 0.064 }, 0.525, 0.975);
    stroke(drawing, lid, { color: '#3c2f28', width: 0.01 });
    // Moved to the right in both eyes, not mirrored, as if one light shone on them.
    fill(drawing, disc(x + 0.008, 0.441, 0.008), '#ffffffe6');
    fill(drawing, oval({ x: 0.5 + way * 0.135, y: 0.525, width: 0.06, height: 0.04 }), '#ff7a852e');
  }
  const nose = oval({ x: 0.5, y: 0.515, width: 0.05, height: 0.05 }, 0.075, 0.425);
  stroke(drawing, nose, { color: shade(skin, -0.22), width: 0.014 });
}

function paintBeard(drawing: Drawing, hair: string) {
  // Its upper ends meet the middles of the ears, at 0.3032 and 0.6968, and its foot at 0.7 just
  // covers the chin.
  const beard = 'M.3032 .455 C.2991 .61 .3934 .695 .5 .7 C.6066 .695 .7009 .61 .6968 .455 Q.5 .6 .3032 .455 Z';
  fill(drawing, beard, hair);
  stroke(drawing, 'M.44 .64 Q.5 .665 .56 .64', { color: shade(hair, 0.22, 0.4), width: 0.014 });
}

function paintGlasses(drawing: Drawing) {
  const frame = { color: '#2a2a2a', width: 0.016 };
  for (const way of both) {
    const x = 0.5 + way * 0.085;
    const glass = box(x - 0.05, 0.4125, x + 0.05, 0.4975, 0.03);
    fill(drawing, glass, '#ffffff24');
    stroke(drawing, glass, frame);
  }
  // The bridge and the two arms start at the edges of the glasses, 0.365, 0.465, 0.535 and 0.635;
  // the arms end at the sides of the face.
  stroke(drawing, 'M.465 .45 H.535 M.365 .45 L.295 .448 M.635 .45 L.705 .448', frame);
}
