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

export function tick(kind: Haptic = 'selection') {
  if (!reducesMotion()) haptic(kind);
}
