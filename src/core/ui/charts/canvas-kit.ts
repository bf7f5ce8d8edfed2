// What all painted charts draw with. Lengths are px at normal text size: a box grows as a whole with large text.
import { withAlpha } from '../theme/color.ts';

export type Canvas = CanvasRenderingContext2D;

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
  color: string | CanvasGradient;
  width?: number;
  /** Lengths of dash and gap. */
  dash?: readonly [number, number];
}

export function stroke(canvas: Canvas, path: Path2D, { color, width = 1, dash }: LineStyle) {
  canvas.save();
  canvas.strokeStyle = color;
  canvas.lineWidth = width;
  canvas.lineJoin = 'round';
  canvas.lineCap = dash ? 'butt' : 'round';
  canvas.setLineDash(dash ? [...dash] : []);
  canvas.stroke(path);
  canvas.restore();
}

export const line = (canvas: Canvas, from: Point, to: Point, style: LineStyle) =>
  stroke(canvas, polyline([from, to]), style);

export function fill(canvas: Canvas, path: Path2D, color: string | CanvasGradient) {
  canvas.fillStyle = color;
  canvas.fill(path);
}

export function circle(canvas: Canvas, { x, y }: Point, radius: number, color: string) {
  const path = new Path2D();
  path.arc(x, y, radius, 0, 2 * Math.PI);
  fill(canvas, path, color);
}

/** @param radii one for all corners, or top left, top right, bottom right, bottom left */
export function roundedRect({ x, y, width, height }: Rect, radii: number | readonly number[]): Path2D {
  const path = new Path2D();
  path.roundRect(x, y, width, height, typeof radii === 'number' ? radii : [...radii]);
  return path;
}

export function polyline(points: readonly Point[]): Path2D {
  const path = new Path2D();
  for (const { x, y } of points) path.lineTo(x, y);
  return path;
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
export function smoothCurve(points: readonly Point[], bottom?: number): Path2D {
  const path = polyline(points.slice(0, 1));
  const inside = (y: number) => (bottom === undefined ? y : clamp(y, 0, bottom));
  if (points.length === 1) path.lineTo(points[0]!.x, points[0]!.y);
  for (let index = 1; index < points.length; index++) {
    const [from, to] = [points[index - 1]!, points[index]!];
    const [before, after] = [points[index - 2] ?? from, points[index + 1] ?? to];
    path.bezierCurveTo(
      from.x + (to.x - before.x) / 6,
      inside(from.y + (to.y - before.y) / 6),
      to.x - (after.x - from.x) / 6,
      inside(to.y - (after.y - from.y) / 6),
      to.x,
      to.y,
    );
  }
  return path;
}

/** What lies between a curve and a level below (or above) it. */
export function areaTo(level: number, curve: Path2D, points: readonly Point[]): Path2D {
  const path = new Path2D(curve);
  path.lineTo(points.at(-1)!.x, level);
  path.lineTo(points[0]!.x, level);
  path.closePath();
  return path;
}

/** The colour, thinning out from one height to another through the given alphas. */
export function fading(
  canvas: Canvas,
  color: string,
  from: number,
  to: number,
  stops: readonly (readonly [place: number, alpha: number])[],
): CanvasGradient {
  const gradient = canvas.createLinearGradient(0, from, 0, to);
  for (const [place, alpha] of stops) gradient.addColorStop(place, withAlpha(color, alpha));
  return gradient;
}

/** Draws only what lies left of an edge: how a line is drawn in. */
export function upTo(canvas: Canvas, right: number, { height }: Size, draw: () => void) {
  canvas.save();
  canvas.beginPath();
  canvas.rect(0, 0, right, height);
  canvas.clip();
  draw();
  canvas.restore();
}

/**
 * Draws only the blurred shadow of what is drawn, in its colour: the shape itself lies far outside of the canvas.
 * For small shapes; a long line takes too much time.
 */
export function softly(canvas: Canvas, blur: number, color: string, draw: () => void) {
  const unit = canvas.getTransform().a;
  const away = 10_000;
  canvas.save();
  canvas.shadowBlur = 2 * blur * unit;
  canvas.shadowColor = color;
  canvas.shadowOffsetX = away * unit;
  canvas.translate(-away, 0);
  draw();
  canvas.restore();
}

export interface TextStyle {
  size: number;
  weight?: number;
  color: string;
}

export interface LaidText extends Size {
  /** Paints it with its top left corner at the point. */
  paint(canvas: Canvas, at: Point, color?: string): void;
}

const family = '"IRANSansX", "VarnuSymbols", system-ui, sans-serif';
const lineHeight = 1.2;
let ruler: Canvas | undefined;

/** One line of text, measured. */
export function layText(text: string, { size, weight = 500, color }: TextStyle): LaidText {
  ruler ??= document.createElement('canvas').getContext('2d')!;
  const font = `${weight} ${size}px ${family}`;
  ruler.font = font;
  const height = size * lineHeight;
  return {
    width: ruler.measureText(text).width,
    height,
    paint(canvas, { x, y }, paintColor = color) {
      canvas.font = font;
      canvas.direction = 'rtl';
      canvas.textAlign = 'left';
      canvas.textBaseline = 'middle';
      canvas.fillStyle = paintColor;
      canvas.fillText(text, x, y + height / 2 + size * 0.06);
    },
  };
}
