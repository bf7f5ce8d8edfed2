// Whether the person wants less motion, read live, and the small vibration that answers a tap.
import { useSyncExternalStore } from 'react';
import { type Haptic, haptic } from '#core/platform/phone.ts';

const query = typeof matchMedia === 'undefined' ? undefined : matchMedia('(prefers-reduced-motion: reduce)');

export const reducesMotion = () => query?.matches ?? false;

function follow(changed: () => void) {
  query?.addEventListener('change', changed);
  return () => query?.removeEventListener('change', changed);
}

/** For canvases and timers; style sheets obey by themselves. */
export const useReducesMotion = () => useSyncExternalStore(follow, reducesMotion);

/** Calls `show` in each frame with how far to be on the way, from 0 to 1: quick at first, then slower. Gives what stops it. */
export function glide(duration: number, show: (part: number) => void): () => void {
  const start = performance.now();
  const step = (time: number) => {
    const elapsed = Math.min(1, Math.max(0, time - start) / duration);
    if (elapsed < 1) frame = requestAnimationFrame(step);
    show(1 - (1 - elapsed) ** 3);
  };
  let frame = requestAnimationFrame(step);
  return () => cancelAnimationFrame(frame);
}

export function tick(kind: Haptic = 'selection') {
  if (!reducesMotion()) haptic(kind);
}
