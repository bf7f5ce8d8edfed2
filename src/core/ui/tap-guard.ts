// Swallows the second half of a double tap, so that nothing is saved twice.
import { useRef } from 'react';
import { tick } from './theme/motion.ts';

/** Runs an action unless the last accepted tap is nearer than `pause` (in ms). */
export function useTapGuard(pause = 350) {
  const lastTapAt = useRef(Number.NEGATIVE_INFINITY);
  return (action: () => void) => {
    const time = performance.now();
    if (time - lastTapAt.current < pause) return;
    lastTapAt.current = time;
    tick();
    action();
  };
}
