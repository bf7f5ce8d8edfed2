// Follows a finger or the mouse along one or both axes. A drag takes the touch away from the buttons below it; a touch
// that goes the other way stays with the page, which scrolls.
import { type PointerEvent, useRef } from 'react';

/** How far the drag has come from its start, in px, and how fast it moves, in px per second. */
export interface Drag {
  readonly x: number;
  readonly y: number;
  readonly speedX: number;
  readonly speedY: number;
}

export interface DragOptions {
  axes: 'x' | 'y' | 'both';
  onMove?: (drag: Drag, element: HTMLElement) => void;
  /** Without a drag the finger was lost, to a call or to the page's own scrolling. */
  onEnd: (drag: Drag | undefined) => void;
  /** A touch that did not move and hit no button. */
  onTap?: () => void;
  /** Leaves the touch to whatever lies there, such as a scrolling list. */
  ignores?: (target: Element) => boolean;
}

interface Point {
  readonly x: number;
  readonly y: number;
  readonly time: number;
}

const slack = 8;
/** Only the last moments (in ms) tell how fast the hand was when it let go. */
const speedSpan = 100;

export function useDrag({ axes, onMove, onEnd, onTap, ignores }: DragOptions) {
  const touch = useRef<{ readonly start: Point; axis?: 'x' | 'y'; latest: Point[] }>(undefined);

  const dragAt = (event: PointerEvent): Drag => {
    const { start, axis, latest } = touch.current!;
    const point = { x: event.clientX, y: event.clientY, time: event.timeStamp };
    latest.push(point);
    while (point.time - latest[0]!.time > speedSpan) latest.shift();
    const from = latest[0]!;
    const seconds = Math.max(1, point.time - from.time) / 1000;
    return {
      x: axis === 'x' ? point.x - start.x : 0,
      y: axis === 'y' ? point.y - start.y : 0,
      speedX: axis === 'x' ? (point.x - from.x) / seconds : 0,
      speedY: axis === 'y' ? (point.y - from.y) / seconds : 0,
    };
  };

  return {
    // Buttons keep the start of a touch to themselves.
    onPointerDownCapture(event: PointerEvent) {
      if (event.button !== 0 || ignores?.(event.target as Element)) return;
      const start = { x: event.clientX, y: event.clientY, time: event.timeStamp };
      touch.current = { start, latest: [start] };
    },
    onPointerMove(event: PointerEvent<HTMLElement>) {
      const current = touch.current;
      if (!current) return;
      if (!current.axis) {
        const [x, y] = [Math.abs(event.clientX - current.start.x), Math.abs(event.clientY - current.start.y)];
        if (Math.max(x, y) < slack) return;
        current.axis = x > y ? 'x' : 'y';
        if (axes !== 'both' && axes !== current.axis) {
          touch.current = undefined;
          return;
        }
        event.target.dispatchEvent(new window.PointerEvent('pointercancel', { bubbles: true }));
        event.currentTarget.setPointerCapture(event.pointerId);
      }
      onMove?.(dragAt(event), event.currentTarget);
    },
    onPointerUp(event: PointerEvent) {
      const current = touch.current;
      if (!current) return;
      if (current.axis) onEnd(dragAt(event));
      else if (!(event.target as Element).closest('button')) onTap?.();
      touch.current = undefined;
    },
    onPointerCancel({ isTrusted }: PointerEvent) {
      if (!isTrusted || !touch.current) return;
      touch.current = undefined;
      onEnd(undefined);
    },
  };
}
