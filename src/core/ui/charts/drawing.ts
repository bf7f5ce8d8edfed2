// What charts and faces are drawn with: SVG, which the browser paints outside of the page's own thread, so that a long
// line holds nothing up. Lengths are px at normal text size: a box grows as a whole with large text.

import { withSign } from '#core/model/format.ts';
import { withAlpha } from '../theme/color.ts';

/** The picture, or a group within it. */
export type Drawing = SVGElement;

/** A shape in the words of an SVG path. */
export type Path = string;

export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

export interface Rect extends Point, Size {}

export const finiteOrZero = (value: number) => (Number.isFinite(value) ? value : 0);
export const clamp = (value: number, low: number, high: number) => Math.min(Math.max(value, low), high);

/** The distance from the smallest to the largest, 1 for a flat series. */
export function rangeOf(given: readonly number[]): { min: number; max: number; range: number } {
  const values = given.filter(Number.isFinite);
  const min = values.reduce((least, value) => Math.min(least, value), Number.POSITIVE_INFINITY);
  const max = values.reduce((most, value) => Math.max(most, value), Number.NEGATIVE_INFINITY);
  return { min, max, range: max - min < 1e-9 ? 1 : max - min };
}

export interface LineStyle {
  color: string;
  width?: number;
  /** Lengths of dash and gap. */
  dash?: readonly [number, number];
  roundDashes?: boolean;
}

function add(drawing: Drawing, name: string, attributes: Readonly<Record<string, string | number>>): Drawing {
  const element = document.createElementNS('http://www.w3.org/2000/svg', name);
  for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, String(value));
  drawing.append(element);
  return element;
}

export function stroke(drawing: Drawing, d: Path, { color, width = 1, dash, roundDashes }: LineStyle): Drawing {
  const edge = { 'stroke-linejoin': 'round', 'stroke-linecap': dash && !roundDashes ? 'butt' : 'round' };
  const gaps = { 'stroke-dasharray': dash?.join(' ') ?? 'none' };
  return add(drawing, 'path', { d, fill: 'none', stroke: color, 'stroke-width': width, ...edge, ...gaps });
}

export const line = (drawing: Drawing, from: Point, to: Point, style: LineStyle) =>
  stroke(drawing, polyline([from, to]), style);

export const fill = (drawing: Drawing, d: Path, color: string) => add(drawing, 'path', { d, fill: color });

export const circle = (drawing: Drawing, { x, y }: Point, radius: number, color: string) =>
  add(drawing, 'circle', { cx: x, cy: y, r: radius, fill: color });

/** Finer than any screen shows, and short. */
const short = (length: number) => Math.round(length * 1000) / 1000;
const at = ({ x, y }: Point) => `${short(x)} ${short(y)}`;

/** @param radii one for all corners, or top left, top right, bottom right, bottom left */
export function roundedRect({ x, y, width, height }: Rect, radii: number | readonly number[]): Path {
  const most = Math.min(width, height) / 2;
  const wanted = typeof radii === 'number' ? [radii, radii, radii, radii] : radii;
  const [a, b, c, d] = wanted.map((radius) => clamp(radius, 0, most)) as [number, number, number, number];
  const corner = (radius: number, right: number, down: number) => `a${radius} ${radius} 0 0 1 ${right} ${down}`;
  return [
    `M${at({ x: x + a, y })}h${width - a - b}${corner(b, b, b)}`,
    `v${height - b - c}${corner(c, -c, c)}h${c + d - width}${corner(d, -d, -d)}v${d + a - height}${corner(a, a, -a)}z`,
  ].join('');
}

export const polyline = (points: readonly Point[]): Path => `M${points.map(at).join('L')}`;

export const turn = 2 * Math.PI;

/** A part of the line of a circle, or of an oval with two radii; angles count clockwise from the right. */
export function arc({ x, y }: Point, radii: number | readonly [number, number], from = 0, sweep = turn): Path {
  const [across, down] = typeof radii === 'number' ? [radii, radii] : radii;
  const on = (angle: number) => at({ x: x + across * Math.cos(angle), y: y + down * Math.sin(angle) });
  // Of a whole turn both ends are one point, which would say nothing of the way between.
  const to = (angle: number) => `A${across} ${down} 0 0 1 ${on(angle)}`;
  return `M${on(from)}${[1, 2, 3].map((third) => to(from + (sweep * third) / 3)).join('')}`;
}

/** Of points that crowd one px, only the highest and the lowest: the line looks the same and costs less. */
export function thinned(points: readonly Point[]): readonly Point[] {
  const kept: Point[] = [];
  for (let start = 0, end = 0; start < points.length; start = end) {
    const column = Math.floor(points[start]!.x);
    let [low, high] = [start, start];
    for (end = start; end < points.length && Math.floor(points[end]!.x) === column; end++) {
      if (points[end]!.y < points[low]!.y) low = end;
      if (points[end]!.y > points[high]!.y) high = end;
    }
    kept.push(points[Math.min(low, high)]!);
    if (low !== high) kept.push(points[Math.max(low, high)]!);
  }
  return kept;
}

/** A curve through every point; with `bottom` it stays between 0 and there. */
export function smoothCurve(points: readonly Point[], bottom?: number): Path {
  const inside = (y: number) => (bottom === undefined ? y : clamp(y, 0, bottom));
  const bends = points.slice(1).map((to, index) => {
    const from = points[index]!;
    const [before, after] = [points[index - 1] ?? from, points[index + 2] ?? to];
    const leaving = { x: from.x + (to.x - before.x) / 6, y: inside(from.y + (to.y - before.y) / 6) };
    const arriving = { x: to.x - (after.x - from.x) / 6, y: inside(to.y - (after.y - from.y) / 6) };
    return `C${at(leaving)} ${at(arriving)} ${at(to)}`;
  });
  return polyline(points.slice(0, 1)) + bends.join('');
}

/** Passes the points at some distance, turning in the middle between two of them, which calms the line. */
export function calmCurve(points: readonly Point[]): Path {
  const bends = points.slice(1).map((to, index) => {
    const from = points[index]!;
    return `Q${at(from)} ${at({ x: (from.x + to.x) / 2, y: (from.y + to.y) / 2 })}`;
  });
  return `${polyline(points.slice(0, 1))}${bends.join('')}L${at(points.at(-1)!)}`;
}

/** What lies between a curve and a level below (or above) it. */
export const areaTo = (level: number, curve: Path, points: readonly Point[]): Path =>
  `${curve}L${at({ x: points.at(-1)!.x, y: level })}L${at({ x: points[0]!.x, y: level })}Z`;

export type Stops = readonly (readonly [place: number, color: string])[];

let ids = 0;
/** Names a part of a drawing to which another one refers. */
const nextId = () => `drawing-${++ids}`;

function gradient(drawing: Drawing, name: string, way: Readonly<Record<string, number>>, stops: Stops): string {
  const id = nextId();
  const colors = add(drawing, name, { id, gradientUnits: 'userSpaceOnUse', ...way });
  for (const [offset, color] of stops) add(colors, 'stop', { offset, 'stop-color': color });
  return `url(#${id})`;
}

/** The colours one after the other on the way from one point to another. */
export const blend = (drawing: Drawing, [from, to]: readonly [Point, Point], stops: Stops) =>
  gradient(drawing, 'linearGradient', { x1: from.x, y1: from.y, x2: to.x, y2: to.y }, stops);

/** The colours one after the other from a point outwards. */
export const glow = (drawing: Drawing, { x, y }: Point, radius: number, stops: Stops) =>
  gradient(drawing, 'radialGradient', { cx: x, cy: y, r: radius }, stops);

/**
 * Fills a shape with a colour that thins out from one height to another. Of three alphas the second counts a little past
 * the middle.
 */
export function fillFading(
  drawing: Drawing,
  shape: Path,
  color: string,
  [from, to]: readonly [from: number, to: number],
  alphas: readonly [number, number] | readonly [number, number, number],
) {
  const places = alphas.length === 2 ? [0, 1] : [0, 0.55, 1];
  const way = [
    { x: 0, y: from },
    { x: 0, y: to },
  ] as const;
  const stops = alphas.map((alpha, index) => [places[index]!, withAlpha(color, alpha)] as const);
  fill(drawing, shape, blend(drawing, way, stops));
}

/** Shows what is drawn in it only within a shape. */
export function within(drawing: Drawing, shape: Path): Drawing {
  const id = nextId();
  add(add(drawing, 'clipPath', { id }), 'path', { d: shape });
  return add(drawing, 'g', { 'clip-path': `url(#${id})` });
}

/** Shows only what lies left of an edge: how a line is drawn in. Dots reach a little over the picture. */
export const upTo = (drawing: Drawing, right: number, { height }: Size) =>
  within(drawing, `M-10 -10H${short(right)}V${height + 10}H-10Z`);

/** Blurs what is drawn in it: for shadows and soft lights. */
export function soft(drawing: Drawing, blur: number): Drawing {
  const group = add(drawing, 'g', {});
  group.style.filter = `blur(${blur}px)`;
  return group;
}

/** Moves, turns or scales what is drawn in it as one, in the words of SVG. */
export const group = (drawing: Drawing, transform = '') => add(drawing, 'g', { transform });

/** Draws in lengths of its own: one of them is that many px. */
export const enlarged = (drawing: Drawing, scale: number) => group(drawing, `scale(${scale})`);

export interface TextStyle {
  size: number;
  weight?: number;
  color: string;
}

export interface LaidText extends Size {
  /** Paints it with its top left corner at the point. */
  paint(drawing: Drawing, at: Point, color?: string): void;
}

const family = '"Vazirmatn", "VarnuSymbols", system-ui, sans-serif';
const lineHeight = 1.2;

/** A few letters around a point, not measured: for pictures that are drawn only once. */
export function letter(drawing: Drawing, text: string, { x, y }: Point, { size, weight = 500, color }: TextStyle) {
  const look = { fill: color, 'font-family': family, 'font-size': size, 'font-weight': weight };
  const written = add(drawing, 'text', { ...look, x, y, 'text-anchor': 'middle', 'dominant-baseline': 'central' });
  written.textContent = `\u2068${text}\u2069`;
  return written;
}

let ruler: CanvasRenderingContext2D | undefined;

/** One line of text, measured. */
export function layText(text: string, { size, weight = 500, color }: TextStyle): LaidText {
  ruler ??= document.createElement('canvas').getContext('2d')!;
  ruler.font = `${weight} ${size}px ${family}`;
  const height = size * lineHeight;
  return {
    width: ruler.measureText(text).width,
    height,
    paint(drawing, { x, y }, paintColor = color) {
      const middle = y + height / 2 + size * 0.06;
      const look = { fill: paintColor, 'font-family': family, 'font-size': size, 'font-weight': weight };
      // Of a text from right to left, the end is at the left.
      const place = { x, y: middle, direction: 'rtl', 'text-anchor': 'end', 'dominant-baseline': 'central' };
      // On its own, so that a text from left to right keeps its order.
      add(drawing, 'text', { ...look, ...place }).textContent = `\u2068${withSign(text)}\u2069`;
    },
  };
}
