// Values that move to their target instead of jumping there. Whoever asks for less motion sees the target at once.
import { useEffect, useRef, useState } from 'react';
import { useReducesMotion } from '../theme/motion.ts';

export interface TweenOptions {
  /** In ms. */
  duration?: number;
  /** Where the value begins. */
  start?: number;
  /** A new value lets it begin again. */
  restart?: string | number;
}

const easeOut = (share: number) => 1 - (1 - share) ** 3;

export function useTween(target: number, { duration = 320, start = 0, restart = '' }: TweenOptions = {}): number {
  const calm = useReducesMotion();
  const [value, setValue] = useState(start);
  const place = useRef({ value: start, restart });

  useEffect(() => {
    if (place.current.restart !== restart) place.current = { value: start, restart };
    const from = place.current.value;
    if (calm || from === target) return;
    const begun = performance.now();
    let frame = requestAnimationFrame(move);
    function move(time: number) {
      const share = Math.min(1, Math.max(0, time - begun) / duration);
      place.current.value = from + (target - from) * easeOut(share);
      setValue(place.current.value);
      if (share < 1) frame = requestAnimationFrame(move);
    }
    return () => cancelAnimationFrame(frame);
  }, [target, duration, start, restart, calm]);

  return calm ? target : value;
}

/** From 0 to 1 when a chart is first shown, and again when `restart` changes. */
export const useDrawIn = (restart?: string | number) => useTween(1, { restart });
