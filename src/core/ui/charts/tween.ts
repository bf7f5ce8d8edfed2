// Values that move to their target instead of jumping there. Whoever asks for less motion sees the target at once.
import { useEffect, useEffectEvent, useState } from 'react';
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
  const [shown, setShown] = useState({ value: start, restart });
  const value = shown.restart === restart ? shown.value : start;

  const move = useEffectEvent(() => {
    if (calm || value === target) return;
    const begun = performance.now();
    const step = (time: number) => {
      const share = Math.min(1, Math.max(0, time - begun) / duration);
      setShown({ value: value + (target - value) * easeOut(share), restart });
      if (share < 1) frame = requestAnimationFrame(step);
    };
    let frame = requestAnimationFrame(step);
    return () => cancelAnimationFrame(frame);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: these begin a new movement
  useEffect(() => move(), [target, restart, calm]);

  return calm ? target : value;
}

/** From 0 to 1 when a chart is first shown, and again when `restart` changes. */
export const useDrawIn = (restart?: string | number) => useTween(1, { restart });
