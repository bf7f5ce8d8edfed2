// What the painted scenes are drawn with. A scene is a field of 100 by 100, whatever its size on the screen. It is drawn
// once, as it stands in the end; how its parts come in is left to the browser.
import { tr } from '#core/state/language.ts';
import {
  arc,
  blend,
  circle,
  type Drawing,
  fill,
  group,
  letter,
  type Path,
  roundedRect,
  smoothCurve,
  stroke,
  within,
} from '../charts/drawing.ts';
import { type IconName, pathOf } from '../icons/icon.tsx';
import { sparkle } from '../rank/pieces.ts';
import { inkOn, turnedHue, withAlpha } from '../theme/color.ts';
import { playMs, type SceneColors } from './scene.ts';

export type Place = readonly [x: number, y: number];
export type Box = readonly [left: number, top: number, right: number, bottom: number];
/** Corners with straight lines between them, or a path. */
export type Shape = Path | readonly Place[];
/** When something comes in, the whole play being 1. */
export type Span = readonly [from: number, to: number];

const settling = 'cubic-bezier(0.215, 0.61, 0.355, 1)';
const bouncing = 'cubic-bezier(0.175, 0.885, 0.32, 1.275)';
export const falling = 'cubic-bezier(0.55, 0.055, 0.675, 0.19)';

const origin = ([x, y]: Place) => `${x}px ${y}px`;
const by = ([x, y]: Place) => `translate(${x}px, ${y}px)`;

const during = ([from, to]: Span, easing: string): KeyframeAnimationOptions => ({
  delay: from * playMs,
  duration: (to - from) * playMs,
  easing,
  fill: 'backwards',
});

/** Brings it from there to how it is drawn. */
function enter(element: Drawing, start: Keyframe, span: Span, easing: string, center?: Place) {
  if (center) element.style.transformOrigin = origin(center);
  element.animate([{ ...start, offset: 0 }], during(span, easing));
  return element;
}

const toPath = (shape: Shape): Path => (typeof shape === 'string' ? shape : `M${shape.join('L')}`);
const rounded = ([left, top, right, bottom]: Box, radius: number | readonly number[]) =>
  roundedRect({ x: left, y: top, width: right - left, height: bottom - top }, radius);
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** The place that lies so far from another; angles count clockwise from the right, in degrees. */
export const around = ([x, y]: Place, radius: number, degrees: number): Place => [
  x + radius * Math.cos(radians(degrees)),
  y + radius * Math.sin(radians(degrees)),
];

export const times = <Made>(count: number, make: (index: number) => Made): readonly Made[] =>
  Array.from({ length: count }, (_, index) => make(index));

/** Places on the way along a path, at parts of its length. */
export function placesOn(path: Path, parts: readonly number[]): readonly Place[] {
  const line = document.createElementNS('http://www.w3.org/2000/svg', 'path');
  line.setAttribute('d', path);
  const length = line.getTotalLength();
  return parts.map((part) => {
    const { x, y } = line.getPointAtLength(length * part);
    return [x, y];
  });
}

/** The same a little later, for what comes one after the other. */
export const later = ([from, to]: Span, by: number): Span => [from + by, to + by];

/** A piece of a path, from one part of its length to another. */
export const pieceOf = (path: Path, [from, to]: Span): Path =>
  smoothCurve(
    placesOn(
      path,
      times(13, (step) => from + ((to - from) * step) / 12),
    ).map(([x, y]) => ({ x, y })),
  );

/**
 * With a span, what it draws comes in during that part of the play: round things and signs grow, lines are drawn, areas
 * appear. The methods that give another brush let all that is drawn with that one come in together.
 */
export class Brush {
  readonly #drawing: Drawing;
  readonly #colors: SceneColors;

  constructor(drawing: Drawing, colors: SceneColors) {
    this.#drawing = drawing;
    this.#colors = colors;
  }

  readonly ink = (alpha: number) => withAlpha(this.#colors.ink, alpha);
  readonly accent = (alpha: number, turn = 0) => withAlpha(turnedHue(this.#colors.accent, turn), alpha);
  readonly highlight = (alpha: number) => withAlpha(this.#colors.highlight, alpha);

  /** For what is written on a colour. */
  readonly on = inkOn;
  /** Colours one after the other on the way from one place to another. */
  readonly blend = ([fromX, fromY]: Place, [toX, toY]: Place, colors: readonly string[]) =>
    blend(
      this.#drawing,
      [
        { x: fromX, y: fromY },
        { x: toX, y: toY },
      ],
      colors.map((color, index) => [index / (colors.length - 1), color]),
    );

  #on = (drawing: Drawing) => new Brush(drawing, this.#colors);
  #from(start: Keyframe, span: Span, easing: string, center?: Place) {
    return this.#on(enter(group(this.#drawing), start, span, easing, center));
  }
  #popsIn(element: Drawing, center: Place, span: Span | undefined) {
    if (span) enter(element, { transform: 'scale(0)' }, span, bouncing, center);
  }
  #appears(element: Drawing, span: Span | undefined) {
    if (span) enter(element, { opacity: 0 }, span, settling);
  }

  fading = (span: Span) => this.#from({ opacity: 0 }, span, settling);
  popping = (center: Place, span: Span, size = 0) =>
    this.#from({ transform: `scale(${size})` }, span, bouncing, center);
  /** @param way how far from its place it begins */
  sliding = (way: Place, span: Span, easing = settling) => this.#from({ transform: by(way) }, span, easing);
  /** Appears on its way down. One movement for each thing: the browser works for every one of them in every frame. */
  dropping = (height: number, span: Span) => this.#from({ transform: by([0, -height]), opacity: 0 }, span, bouncing);
  /** @param degrees how far it is turned in the beginning */
  swinging = (center: Place, degrees: number, span: Span) =>
    this.#from({ transform: `rotate(${degrees}deg)` }, span, bouncing, center);
  /** Swings to and fro, less each time. */
  ringing(hook: Place, span: Span) {
    const rung = group(this.#drawing);
    rung.style.transformOrigin = origin(hook);
    const frames = [0, 24, -18, 12, -7, 3, 0].map((degrees) => ({ transform: `rotate(${degrees}deg)` }));
    rung.animate(frames, during(span, 'linear'));
    return this.#on(rung);
  }
  /** Grows out of the ground at that height. */
  rising = (bottom: number, span: Span) => this.#from({ transform: 'scaleY(0)' }, span, settling, [0, bottom]);
  /** Opens to both sides of a line from top to bottom, as a book does. */
  opening = (middle: number, span: Span) => this.#from({ transform: 'scaleX(0.15)' }, span, bouncing, [middle, 0]);

  turned = ([x, y]: Place, degrees: number) => this.#on(group(this.#drawing, `rotate(${degrees} ${x} ${y})`));
  /** Draws on a field of its own, whose corner lies there. */
  placed = ([x, y]: Place, size: number) => this.#on(group(this.#drawing, `translate(${x} ${y}) scale(${size})`));
  within = (shape: Shape) => this.#on(within(this.#drawing, toPath(shape)));
  withinBox = (box: Box, radius = 0) => this.within(rounded(box, radius));
  /** Is carried along a path up to a part of it, and stands there in the end. */
  riding(path: Path, part: number, span: Span) {
    const steps = placesOn(
      path,
      times(9, (step) => (part * step) / 8),
    );
    const [endX, endY] = steps.at(-1)!;
    const carried = group(this.#drawing);
    const frames = steps.map(([x, y]) => ({ transform: by([x - endX, y - endY]) }));
    carried.animate(frames, during(span, settling));
    return this.#on(carried);
  }

  area(shape: Shape, color: string, span?: Span) {
    this.#appears(fill(this.#drawing, toPath(shape), color), span);
  }
  line(shape: Shape, color: string, width: number, span?: Span) {
    const line = stroke(this.#drawing, toPath(shape), { color, width });
    if (!span) return;
    line.setAttribute('pathLength', '1');
    // A little more than its length away: the round cap of a dash that has just left is a dot.
    const dash = { strokeDasharray: '1 2' };
    const frames = [1.01, 0].map((strokeDashoffset) => ({ ...dash, strokeDashoffset }));
    line.animate(frames, during(span, settling));
  }
  dashes(shape: Shape, color: string, width = 0.8, dash: readonly [number, number] = [2, 2], span?: Span) {
    this.#appears(stroke(this.#drawing, toPath(shape), { color, width, dash, roundDashes: true }), span);
  }
  box(box: Box, radius: number | readonly number[], color: string, span?: Span) {
    this.area(rounded(box, radius), color, span);
  }
  frame(box: Box, radius: number, color: string, width = 0.8, span?: Span) {
    this.line(rounded(box, radius), color, width, span);
  }
  /** A pill from one side to the other: a word, a line of text, a ledge. */
  bar([left, right]: Span, y: number, thickness: number, color: string, span?: Span) {
    if (left < right) this.box([left, y - thickness / 2, right, y + thickness / 2], thickness / 2, color, span);
  }
  dot(center: Place, radius: number, color: string, span?: Span) {
    const [x, y] = center;
    this.#popsIn(circle(this.#drawing, { x, y }, radius, color), center, span);
  }
  ring(center: Place, radius: number, color: string, width: number, span?: Span) {
    const [x, y] = center;
    this.#popsIn(stroke(this.#drawing, `${arc({ x, y }, radius)}Z`, { color, width }), center, span);
  }
  /** @param from in degrees, clockwise from the right; so is the sweep */
  arc([x, y]: Place, radius: number, [from, sweep]: Span, color: string, width: number, span?: Span) {
    // Its round ends would still be a dot.
    if (sweep !== 0) this.line(arc({ x, y }, radius, radians(from), radians(sweep)), color, width, span);
  }
  /** A few letters, in the digits of the language. */
  label(text: string | number, center: Place, size: number, color: string, span?: Span) {
    const [x, y] = center;
    const words = tr(`${text}`, `${text}`, `${text}`);
    this.#popsIn(letter(this.#drawing, words, { x, y }, { size, weight: 800, color }), center, span);
  }
  icon(name: IconName, center: Place, size: number, color: string, span?: Span) {
    const [x, y] = center;
    const place = group(this.#drawing);
    const scaled = group(place, `translate(${x - size / 2} ${y - size / 2}) scale(${size / 24})`);
    fill(scaled, pathOf(name) ?? '', color);
    this.#popsIn(place, center, span);
  }

  /** A sheet or a card, in the faint ground and outline that most have. */
  card(box: Box, radius = 5, color = this.ink(0.14)) {
    this.box(box, radius, color);
    this.frame(box, radius, this.ink(0.28), 0.6);
  }
  /** The page of a calendar, with its coloured head and two pegs. */
  page(box: Box, span?: Span) {
    const [left, top, right, bottom] = box;
    const drawn = span ? this.fading(span) : this;
    drawn.card(box);
    drawn.withinBox(box, 5).box([left, top, right, top + 0.22 * (bottom - top)], 0, this.accent(0.85));
    for (const part of [0.3, 0.7]) {
      const x = left + part * (right - left);
      drawn.box([x - 0.8, top - 2.5, x + 0.8, top + 2.5], 0.8, this.ink(0.8));
    }
  }
  coin(center: Place, radius: number, color: string, span?: Span) {
    const drawn = span ? this.popping(center, span) : this;
    drawn.dot(center, radius, color);
    drawn.ring(center, 0.7 * radius, this.ink(0.35), 0.6);
    drawn.arc(center, 0.82 * radius, [-149, 63], this.ink(0.55), 0.8);
  }
  sparkle([x, y]: Place, radius: number, color: string, span: Span) {
    this.popping([x, y], span).area(sparkle(x, y, radius), color);
  }
  tick([x, y]: Place, size: number, color: string, span?: Span) {
    const corners: readonly Place[] = [
      [x - size, y],
      [x - 0.3 * size, y + 0.7 * size],
      [x + size, y - 0.7 * size],
    ];
    this.line(corners, color, 0.32 * size, span);
  }
  arrow(from: Place, to: Place, color: string, span: Span, width = 1.8, head = 5) {
    const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
    const way = (Math.atan2(dy, dx) * 180) / Math.PI;
    this.sliding([-dx, -dy], span).area(
      [0, 137, -137].map((turn) => around(to, head * (turn ? 1 : 0.6), way + turn)),
      color,
      [span[0], span[0] + 0.1],
    );
    this.line([from, to], color, width, span);
  }
  /** Flies apart as a whole. */
  confetti(count: number, center: Place, reach: number, span: Span) {
    const { ink, accent } = this;
    const colors = [ink(0.8), accent(0.85, -40), accent(0.85), accent(0.85, 40)];
    const flying = this.#from({ transform: 'scale(0.1)' }, span, settling, center).fading([span[0], span[0] + 0.1]);
    times(count, (piece) => {
      // Two steps that never fall together leave no holes and no heaps.
      const angle = piece * 137.5;
      const [x, y] = around(center, reach * (0.45 + 0.55 * ((piece * 0.755) % 1)), angle);
      flying.turned([x, y + 4], angle + 172).box([x - 1.7, y + 3.1, x + 1.7, y + 4.9], 0.5, colors[piece % 4]!);
    });
  }
}
