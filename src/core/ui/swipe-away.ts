// Pushes a card or a sheet off the screen: it follows the hand and leaves once it has gone far or fast enough.
import { type CSSProperties, type PointerEvent, useRef, useState } from 'react';

export interface SwipeAwayOptions {
  /** Which ways lead off the screen. */
  sideways?: boolean;
  down?: boolean;
  onAway: () => void;
  /** A touch that did not move and hit no button. */
  onTap?: () => void;
  /** Leaves the touch to whatever lies there, such as a scrolling list. */
  ignores?: (target: Element) => boolean;
}

interface Offset {
  readonly x: number;
  readonly y: number;
  /** The part of the way off the screen, from 0 to 1. */
  readonly progress: number;
}

const slack = 8;
const farEnough = 0.4;
/** In px per ms. */
const fastEnough = 0.7;
const atRest: Offset = { x: 0, y: 0, progress: 0 };

export function useSwipeAway({ sideways = false, down = false, onAway, onTap, ignores }: SwipeAwayOptions) {
  const start = useRef<{ x: number; y: number; time: number; axis?: 'x' | 'y' }>(undefined);
  const [offset, setOffset] = useState(atRest);

  const follow = (event: PointerEvent<HTMLElement>) => {
    const from = start.current;
    if (!from) return;
    const [x, y] = [event.clientX - from.x, event.clientY - from.y];
    const card = event.currentTarget;
    if (!from.axis) {
      if (Math.hypot(x, y) < slack) return;
      from.axis = Math.abs(x) > Math.abs(y) ? 'x' : 'y';
      // The touch is a swipe now: no button takes its end for a tap.
      event.target.dispatchEvent(new window.PointerEvent('pointercancel', { bubbles: true }));
      card.setPointerCapture(event.pointerId);
    }
    if (from.axis === 'x' && sideways) setOffset({ x, y: 0, progress: Math.min(1, Math.abs(x) / card.offsetWidth) });
    if (from.axis === 'y' && down) {
      setOffset({ x: 0, y: Math.max(0, y), progress: Math.min(1, Math.max(0, y) / card.offsetHeight) });
    }
  };

  const release = (event: PointerEvent<HTMLElement>) => {
    const from = start.current;
    start.current = undefined;
    if (!from) return;
    if (!from.axis) {
      if (!(event.target as Element).closest('button')) onTap?.();
      return;
    }
    const speed = Math.max(Math.abs(offset.x), offset.y) / Math.max(1, event.timeStamp - from.time);
    if (offset.progress > farEnough || (offset.progress > 0 && speed > fastEnough)) onAway();
    else setOffset(atRest);
  };

  return {
    offset,
    handlers: {
      onPointerDown(event: PointerEvent) {
        if (ignores?.(event.target as Element)) return;
        start.current = { x: event.clientX, y: event.clientY, time: event.timeStamp };
      },
      onPointerMove: follow,
      onPointerUp: release,
      onPointerCancel({ isTrusted }: PointerEvent) {
        if (!isTrusted) return;
        start.current = undefined;
        setOffset(atRest);
      },
    },
  };
}

/** How a small card looks on its way off the screen. */
export const swipedCard = ({ x, y, progress }: Offset): CSSProperties => ({
  translate: `${x}px ${y}px`,
  scale: 1 - 0.04 * progress,
  opacity: 1 - 0.7 * progress,
});
