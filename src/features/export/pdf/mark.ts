// The app's mark in a PDF.
import type { Canvas } from './canvas.ts';

export function drawMark(canvas: Canvas, x: number, y: number, size: number) {
  // Coordinates are hundredths of the mark's size: at size 30, at(50) is 15.
  const at = (share: number) => (size * share) / 100;
  const dot = (centerX: number, centerY: number, radius: number, fill: string) =>
    canvas.box(
      { x: x + at(centerX - radius), y: y + at(centerY - radius), width: at(2 * radius), height: at(2 * radius) },
      { fill, radius: at(radius) },
    );
  // The disc comes first, because what is drawn later covers it: the tick and the small dot have
  // to lie on top.
  dot(50, 50, 50, '#0BA66B');
  const tick = [
    [25, 47],
    [43, 68],
    [66, 39],
  ] as const;
  canvas.stroke(
    tick.map(([left, top]) => [x + at(left), y + at(top)]),
    '#FFFFFF',
    at(13),
  );
  dot(75, 26, 8, '#F0B429');
}
