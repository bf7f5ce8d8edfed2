// Pushes a card or a sheet off the screen: it follows the hand and leaves once it has gone far or fast enough.
import { type CSSProperties, useState } from 'react';
import { type DragOptions, useDrag } from '../motion/drag.ts';

export interface SwipeAwayOptions extends Pick<DragOptions, 'onTap' | 'ignores'> {
  /** Which ways lead off the screen. */
  sideways?: boolean;
  down?: boolean;
  onAway: () => void;
}

interface Offset {
  readonly x: number;
  readonly y: number;
  /** The part of the way off the screen, from 0 to 1. */
  readonly progress: number;
}

const farEnough = 0.4;
const fastEnough = 700;
const atRest: Offset = { x: 0, y: 0, progress: 0 };

export function useSwipeAway({ sideways = false, down = false, onAway, onTap, ignores }: SwipeAwayOptions) {
  const [offset, setOffset] = useState(atRest);
  const handlers = useDrag({
    axes: sideways && down ? 'both' : down ? 'y' : 'x',
    onTap,
    ignores,
    onMove({ x, y }, { offsetWidth, offsetHeight }) {
      const fall = Math.max(0, y);
      setOffset({ x, y: fall, progress: Math.min(1, Math.abs(x) / offsetWidth + fall / offsetHeight) });
    },
    onEnd(drag) {
      const isFast = !!drag && Math.max(Math.abs(drag.speedX), drag.speedY) > fastEnough;
      // What may not leave yet comes back.
      setOffset(atRest);
      if (drag && (offset.progress > farEnough || (offset.progress > 0 && isFast))) onAway();
    },
  });
  return { offset, handlers };
}

/** How a small card looks on its way off the screen. */
export const swipedCard = ({ x, y, progress }: Offset): CSSProperties => ({
  translate: `${x}px ${y}px`,
  scale: 1 - 0.04 * progress,
  opacity: 1 - 0.7 * progress,
});
