// Swallows the second half of a double tap, so that nothing is saved or opened twice.
import { useRef } from 'react';
import type { Haptic } from '#core/platform/phone.ts';
import { tick } from '../theme/motion.ts';

/** Runs an action unless the last accepted tap is nearer than `pause` (in ms). */
export function useTapGuard(pause = 350, haptic: Haptic | 'none' = 'selection') {
  const lastTapAt = useRef(Number.NEGATIVE_INFINITY);
  return (action: () => void) => {
    const time = performance.now();
    if (time - lastTapAt.current < pause) return;
    lastTapAt.current = time;
    if (haptic !== 'none') tick(haptic);
    action();
  };
}
