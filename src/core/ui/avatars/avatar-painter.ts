// Draws a face from its preset, head and shoulders in a circle. All lengths are parts of the picture's side.
import { type Canvas, fill, roundedRect, stroke } from '../charts/canvas-kit.ts';
import { mixed, withAlpha } from '../theme/color.ts';
import type { AvatarPreset, HairStyle } from './avatar-presets.ts';

/** Towards black below 0, towards white above. */
const shade = (color: string, amount: number, alpha = 1) =>
  withAlpha(mixed(color, amount < 0 ? '#000000' : '#ffffff', Math.abs(amount)), alpha);

const turn = 2 * Math.PI;
const both = [-1, 1] as const;

interface Oval {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** The oval, or the part of its line between two places counted clockwise from the right, as parts of a turn. */
function oval({ x, y, width, height }: Oval, from = 0, to = 1): Path2D {
  const path = new Path2D();
  path.ellipse(x, y, width / 2, height / 2, 0, from * turn, to * turn);
  return path;
}

const disc = (x: number, y: number, radius: number) => oval({ x, y, width: 2 * radius, height: 2 * radius });

function discs(radius: number, places: readonly (readonly [x: number, y: number])[]): Path2D {
  const path = new Path2D();
  for (const [x, y] of places) path.addPath(disc(x, y, radius));
  return path;
}

const box = (left: number, top: number, right: number, bottom: number, radius: number) =>
  roundedRect({ x: left, y: top, width: right - left, height: bottom - top }, radius);

function gradient(
  canvas: Canvas,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
  from: string,
  to: string,
) {
  const blend = canvas.createLinearGradient(x0, y0, x1, y1);
  blend.addColorStop(0, from);
  blend.addColorStop(1, to);
  return blend;
}

function light(canvas: Canvas, [x, y, radius]: readonly [number, number, number], colors: readonly [number, string][]) {
  const glow = canvas.createRadialGradient(x, y, 0, x, y, radius);
  for (const [place, color] of colors) glow.addColorStop(place, color);
  return glow;
}

export function paintAvatar(canvas: Canvas, side: number, preset: AvatarPreset) {
  canvas.save();
  canvas.scale(side, side);
  canvas.clip(disc(0.5, 0.5, 0.5));
  paintBackground(canvas, preset);
  paintFigure(canvas, preset);
  fill(canvas, disc(0.5, 0.5, 0.5), gradient(canvas, [0, 0, 0, 1], '#00000000', '#0000001a'));
  stroke(canvas, disc(0.5, 0.5, 0.488), { color: '#ffffff1f', width: 0.02 });
  canvas.restore();
}

function paintBackground(canvas: Canvas, { background: [first, second] }: AvatarPreset) {
  const whole = disc(0.5, 0.5, 0.5);
  fill(canvas, whole, gradient(canvas, [0, 0, 1, 1], shade(first, 0.05), second));
  const glow = [
    [0, shade(second, 0.34, 0.6)],
    [1, shade(second, 0.34, 0)],
  ] as [number, string][];
  fill(canvas, disc(0.86, 0.12, 0.44), light(canvas, [0.86, 0.12, 0.44], glow));
  stroke(canvas, disc(0.13, 0.17, 0.12), { color: shade(second, -0.18, 0.22), width: 0.016 });
  for (const [x, y, size] of [
    [0.31, 0.085, 0.52],
    [0.73, 0.27, 0.42],
    [0.2, 0.41, 0.36],
    [0.88, 0.49, 0.46],
    [0.1, 0.62, 0.4],
  ] as const) {
    fill(canvas, disc(x, y, size * 0.03), shade(second, -0.18, 0.16));
  }
  const sheen: [number, string][] = [
    [0, '#ffffff3d'],
    [1, '#ffffff00'],
  ];
  fill(canvas, whole, light(canvas, [0.25, 0.175, 1.2], sheen));
}

function paintFigure(canvas: Canvas, preset: AvatarPreset) {
  const { skin, hair, shirt, hairStyle, faceExtra } = preset;
  fill(canvas, backHair[hairStyle](), hair);
  fill(canvas, new Path2D('M.43 .6 L.408 .8 Q.5 .835 .592 .8 L.57 .6 Z'), shade(skin, -0.04));
  fill(canvas, new Path2D('M.52 .62 L.592 .8 L.54 .815 L.512 .62 Z'), shade(skin, -0.16, 0.5));
  const shirtPath = 'M0 1.04 V.95 C.06 .84 .28 .785 .405 .775 Q.5 .82 .595 .775 C.72 .785 .94 .84 1 .95 V1.04 Z';
  fill(canvas, new Path2D(shirtPath), gradient(canvas, [0, 0.775, 0, 1.04], shade(shirt, 0.14), shirt));
  const collar = oval({ x: 0.5, y: 0.79, width: 0.26, height: 0.14 }, 0.06, 0.44);
  stroke(canvas, collar, { color: shade(shirt, -0.18), width: 0.026 });

  for (const way of both) {
    fill(canvas, oval({ x: 0.5 + way * 0.1968, y: 0.495, width: 0.065, height: 0.095 }), shade(skin, -0.06));
  }
  const round: [number, string][] = [
    [0, shade(skin, 0.13)],
    [0.55, skin],
    [1, shade(skin, -0.12)],
  ];
  fill(canvas, face(0.45, 1), light(canvas, [0.418, 0.331, 0.4715], round));
  const chin = oval({ x: 0.5, y: 0.685, width: 0.15, height: 0.09 }, 0, 0.5);
  stroke(canvas, chin, { color: shade(skin, -0.22, 0.45), width: 0.02 });

  if (hairStyle === 'hijab') paintScarf(canvas, preset);
  else paintFrontHair(canvas, preset);
  paintFeatures(canvas, skin);
  if (faceExtra === 'beard' || faceExtra === 'beardGlasses') paintBeard(canvas, hair);
  if (faceExtra !== 'none' && faceExtra !== 'glasses') {
    const path = 'M.5 .552 Q.445 .532 .405 .56 Q.45 .556 .5 .56 Q.55 .556 .595 .56 Q.555 .532 .5 .552 Z';
    fill(canvas, new Path2D(path), hair);
  }
  const mouth = oval({ x: 0.5, y: 0.56, width: 0.085, height: 0.07 }, 0.06, 0.44);
  stroke(canvas, mouth, { color: '#9a5750', width: 0.018 });
  if (faceExtra === 'glasses' || faceExtra === 'beardGlasses') paintGlasses(canvas);
}

/** The outline of a face whose middle lies at the given height. */
function face(middle: number, scale: number): Path2D {
  const [a, b] = [0.205 * scale, 0.24 * scale];
  const path = new Path2D();
  path.moveTo(0.5, middle - b);
  const half = (way: number) => {
    const x = (share: number) => 0.5 + way * share * a;
    const y = (share: number) => middle + share * b;
    return { x, y };
  };
  const right = half(1);
  path.bezierCurveTo(right.x(0.74), right.y(-1), right.x(1), right.y(-0.42), right.x(1), right.y(0.18));
  path.bezierCurveTo(right.x(1), right.y(0.64), right.x(0.54), right.y(0.97), 0.5, right.y(1.02));
  const left = half(-1);
  path.bezierCurveTo(left.x(0.54), left.y(0.97), left.x(1), left.y(0.64), left.x(1), left.y(0.18));
  path.bezierCurveTo(left.x(1), left.y(-0.42), left.x(0.74), left.y(-1), 0.5, left.y(-1));
  path.closePath();
  return path;
}

const standardHair = () => oval({ x: 0.5, y: 0.41, width: 0.47, height: 0.5 });

const backHair: Readonly<Record<HairStyle, () => Path2D>> = {
  short: standardHair,
  sidePart: standardHair,
  bun: standardHair,
  buzz: () => oval({ x: 0.5, y: 0.41, width: 0.43, height: 0.47 }),
  bald: () => new Path2D(),
  hijab: () => new Path2D(),
  long: () => box(0.23, 0.18, 0.77, 0.9, 0.22),
  bob: () => box(0.245, 0.18, 0.755, 0.66, 0.2),
  ponytail() {
    const hair = standardHair();
    const tail = oval({ x: 0, y: 0, width: 0.12, height: 0.34 });
    hair.addPath(tail, new DOMMatrix().translate(0.7, 0.42).rotate((0.5 * 360) / turn));
    return hair;
  },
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

function paintFrontHair(canvas: Canvas, { hair, hairStyle }: AvatarPreset) {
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
    fill(canvas, discs(0.062, curls), hair);
    fill(canvas, disc(0.4, 0.29, 0.022), shade(hair, 0.26, 0.5));
    fill(canvas, disc(0.5, 0.275, 0.022), shade(hair, 0.26, 0.5));
    return;
  }
  const cap = 'M.287 .44 Q.275 .17 .5 .16 Q.725 .17 .713 .44 Q.6 .4 .5 .385 Q.4 .4 .287 .44 Z';
  fill(canvas, new Path2D(cap), hair);
  const shine = new Path2D('M.375 .31 Q.44 .205 .57 .215');
  stroke(canvas, shine, { color: shade(hair, 0.3, 0.55), width: 0.026 });
  if (hairStyle === 'sidePart') {
    stroke(canvas, new Path2D('M.45 .215 L.472 .32'), { color: shade(hair, -0.18, 0.55), width: 0.009 });
  }
  if (hairStyle === 'bun') fill(canvas, disc(0.5, 0.175, 0.075), hair);
  if (hairStyle === 'ponytail') fill(canvas, disc(0.705, 0.405, 0.028), shade(hair, -0.25));
}

/** Covers the head and leaves a smaller face. */
function paintScarf(canvas: Canvas, { hair: scarf, skin }: AvatarPreset) {
  const cloth = gradient(canvas, [0.2, 0.16, 0.8, 0.98], shade(scarf, 0.14), shade(scarf, -0.06));
  fill(canvas, box(0.2, 0.16, 0.8, 0.98, 0.26), cloth);
  fill(canvas, face(0.47, 0.92), skin);
  const fold = oval({ x: 0.48, y: 0.3, width: 0.42, height: 0.34 }, 0.525, 0.775);
  stroke(canvas, fold, { color: shade(scarf, 0.28, 0.5), width: 0.022 });
  const edge = oval({ x: 0.5, y: 0.4, width: 0.34, height: 0.2 }, 0.5, 1);
  stroke(canvas, edge, { color: '#0000000f', width: 0.02 });
}

function paintFeatures(canvas: Canvas, skin: string) {
  for (const way of both) {
    const x = 0.5 + way * 0.085;
    const brow = new Path2D(`M${x - way * 0.032} .402 Q${x} .385 ${x + way * 0.032} .397`);
    stroke(canvas, brow, { color: '#3c2f28', width: 0.017 });
    fill(canvas, oval({ x, y: 0.455, width: 0.044, height: 0.06 }), '#2a2320');
    const lid = oval({ x, y: 0.455, width: 0.052, height: 0.064 }, 0.525, 0.975);
    stroke(canvas, lid, { color: '#3c2f28', width: 0.01 });
    fill(canvas, disc(x + 0.008, 0.441, 0.008), '#ffffffe6');
    fill(canvas, oval({ x: 0.5 + way * 0.135, y: 0.525, width: 0.06, height: 0.04 }), '#ff7a852e');
  }
  const nose = oval({ x: 0.5, y: 0.515, width: 0.05, height: 0.05 }, 0.075, 0.425);
  stroke(canvas, nose, { color: shade(skin, -0.22), width: 0.014 });
}

function paintBeard(canvas: Canvas, hair: string) {
  const beard = 'M.3032 .455 C.2991 .61 .3934 .695 .5 .7 C.6066 .695 .7009 .61 .6968 .455 Q.5 .6 .3032 .455 Z';
  fill(canvas, new Path2D(beard), hair);
  stroke(canvas, new Path2D('M.44 .64 Q.5 .665 .56 .64'), { color: shade(hair, 0.22, 0.4), width: 0.014 });
}

function paintGlasses(canvas: Canvas) {
  const frame = { color: '#2a2a2a', width: 0.016 };
  for (const way of both) {
    const x = 0.5 + way * 0.085;
    const glass = box(x - 0.05, 0.4125, x + 0.05, 0.4975, 0.03);
    fill(canvas, glass, '#ffffff24');
    stroke(canvas, glass, frame);
  }
  stroke(canvas, new Path2D('M.465 .45 H.535 M.365 .45 L.295 .448 M.635 .45 L.705 .448'), frame);
}
