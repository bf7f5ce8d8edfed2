// Where a picture stands in its box while somebody looks at it closely. Lengths are px from the box's top left corner.
import { clamp, type Point, type Size } from '../charts/drawing.ts';

/** The picture is `scale` times as large as the box and moved by x and y. */
export interface Zoom extends Point {
  readonly scale: number;
}

export const unzoomed: Zoom = { scale: 1, x: 0, y: 0 };
const largest = 5;
const closeUp = 2.5;

/** A trembling finger is no zoom. */
export const isZoomed = ({ scale }: Zoom) => scale > 1.01;

/** Nobody loses the picture beyond the edge of its box. */
export const within = ({ scale, x, y }: Zoom, { width, height }: Size): Zoom => ({
  scale,
  x: clamp(x, width * (1 - scale), 0),
  y: clamp(y, height * (1 - scale), 0),
});

/** What is at the point stays there. */
export function zoomedBy(zoom: Zoom, factor: number, { x, y }: Point): Zoom {
  const scale = clamp(zoom.scale * factor, 1, largest);
  if (scale === 1) return unzoomed;
  const growth = scale / zoom.scale;
  return { scale, x: x - (x - zoom.x) * growth, y: y - (y - zoom.y) * growth };
}

/** In to the point, or out again. */
export const toggledAt = (zoom: Zoom, point: Point): Zoom =>
  isZoomed(zoom) ? unzoomed : zoomedBy(unzoomed, closeUp, point);
