// Fingers on a picture: two bring it nearer, one moves it then. One finger on a picture that fills its box, and a single
// tap, are handed on to whoever shows it.
import { type MouseEvent, type PointerEvent, useRef, useState } from 'react';
import type { Point } from '../charts/drawing.ts';
import { isZoomed, toggledAt, unzoomed, within, type Zoom, zoomedBy } from './zoom.ts';

export interface ZoomOptions {
  /** How far one finger has come from where it went down. */
  onDrag?: (way: Point) => void;
  /** Without a way the finger was lost, or a second one joined it. Speeds are px per second. */
  onDragEnd?: (way?: Point, speed?: Point) => void;
  onTap?: () => void;
}

const slack = 8;
/** Time enough, in ms, for the second tap of two. */
const doubleTapTime = 280;
const speedSpan = 100;

interface Touch {
  readonly start: Point;
  /** Where the finger was in the last moments. */
  readonly latest: (Point & { readonly time: number })[];
}

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);
const middleOf = (points: readonly Point[]): Point => ({
  x: points.reduce((sum, { x }) => sum + x, 0) / points.length,
  y: points.reduce((sum, { y }) => sum + y, 0) / points.length,
});

/** In px from the top left corner of the picture's box. */
function placeIn(box: Element, { clientX, clientY }: { clientX: number; clientY: number }): Point {
  const { left, top } = box.getBoundingClientRect();
  return { x: clientX - left, y: clientY - top };
}

export function useZoom({ onDrag, onDragEnd, onTap }: ZoomOptions = {}) {
  const [zoom, setZoom] = useState(unzoomed);
  const [isHeld, setHeld] = useState(false);
  const fingers = useRef(new Map<number, Point>());
  /** Of the first finger, as long as it is alone. */
  const touch = useRef<Touch>(undefined);
  const isDragging = useRef(false);
  const waitingTap = useRef<ReturnType<typeof setTimeout>>(undefined);

  const endDrag = (...how: Parameters<NonNullable<ZoomOptions['onDragEnd']>>) => {
    if (isDragging.current) onDragEnd?.(...how);
    isDragging.current = false;
  };

  const tapped = (point: Point) => {
    if (waitingTap.current !== undefined) {
      clearTimeout(waitingTap.current);
      waitingTap.current = undefined;
      setZoom((held) => toggledAt(held, point));
      return;
    }
    waitingTap.current = setTimeout(() => {
      waitingTap.current = undefined;
      onTap?.();
    }, doubleTapTime);
  };

  const lift = (event: PointerEvent, isLost: boolean) => {
    if (!fingers.current.delete(event.pointerId)) return;
    const { start, latest } = touch.current ?? {};
    touch.current = undefined;
    if (fingers.current.size > 0) return;
    setHeld(false);
    if (!start || !latest || isLost) return endDrag();
    const end = placeIn(event.currentTarget, event);
    const from = latest.find(({ time }) => event.timeStamp - time < speedSpan) ?? latest.at(-1)!;
    const seconds = Math.max(1, event.timeStamp - from.time) / 1000;
    if (!isDragging.current && distance(start, end) < slack) tapped(end);
    endDrag(
      { x: end.x - start.x, y: end.y - start.y },
      { x: (end.x - from.x) / seconds, y: (end.y - from.y) / seconds },
    );
  };

  return {
    zoom,
    /** While fingers move it, the picture follows them without delay. */
    isHeld,
    isZoomed: isZoomed(zoom),
    reset: () => setZoom(unzoomed),
    /** About the middle of the box. */
    zoomBy: (factor: number, box: Element) =>
      setZoom((held) => within(zoomedBy(held, factor, middleOfBox(box)), sizeOf(box))),
    toggle: (box: Element) => setZoom((held) => toggledAt(held, middleOfBox(box))),
    handlers: {
      onPointerDown(event: PointerEvent) {
        if (event.button !== 0 || (event.target as Element).closest('button')) return;
        const point = placeIn(event.currentTarget, event);
        fingers.current.set(event.pointerId, point);
        const isAlone = fingers.current.size === 1;
        touch.current = isAlone ? { start: point, latest: [{ ...point, time: event.timeStamp }] } : undefined;
        if (!isAlone) endDrag();
        setHeld(true);
      },
      onPointerMove(event: PointerEvent) {
        const before = [...fingers.current.values()];
        if (!fingers.current.has(event.pointerId)) return;
        const box = event.currentTarget;
        const point = placeIn(box, event);
        fingers.current.set(event.pointerId, point);
        const after = [...fingers.current.values()];
        const current = touch.current;
        current?.latest.push({ ...point, time: event.timeStamp });
        if (current && !isDragging.current && distance(current.start, point) < slack) return;
        if (!isDragging.current) box.setPointerCapture(event.pointerId);
        if (current && !isZoomed(zoom)) {
          isDragging.current = true;
          onDrag?.({ x: point.x - current.start.x, y: point.y - current.start.y });
          return;
        }
        setZoom((held) => within(followed(held, before, after), sizeOf(box)));
      },
      onPointerUp: (event: PointerEvent) => lift(event, false),
      onPointerCancel: (event: PointerEvent) => lift(event, true),
      /** A long touch is for the picture, not for the browser's menu. */
      onContextMenu: (event: MouseEvent) => event.preventDefault(),
    },
  };
}

const sizeOf = (box: Element) => ({ width: box.clientWidth, height: box.clientHeight });
const middleOfBox = ({ clientWidth, clientHeight }: Element): Point => ({ x: clientWidth / 2, y: clientHeight / 2 });

/** The picture after the fingers went from the one places to the others. */
function followed(zoom: Zoom, before: readonly Point[], after: readonly Point[]): Zoom {
  const [from, to] = [middleOf(before), middleOf(after)];
  const moved = { ...zoom, x: zoom.x + to.x - from.x, y: zoom.y + to.y - from.y };
  const [a, b] = [before, after].map(([first, second]) => (first && second ? distance(first, second) : 1));
  return zoomedBy(moved, b! / Math.max(1, a!), to);
}
