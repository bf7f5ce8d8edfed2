// Values that move to their target instead of jumping there. Whoever asks for less motion sees the target at once.
import { useEffect, useEffectEvent, useState } from 'react';
import { glide, useReducesMotion } from '../theme/motion.ts';

export interface TweenOptions {
  /** In ms. */
  duration?: number;
  /** Where the value begins. */
  start?: number;
  /** A new value lets it begin again. */
  restart?: string | number;
}

export function useTween(target: number, { duration = 320, start = 0, restart = '' }: TweenOptions = {}): number {
  const calm = useReducesMotion();
  const [shown, setShown] = useState({ value: start, restart });
  const value = shown.restart === restart ? shown.value : start;

  const move = useEffectEvent(() => {
    if (calm || value === target) return;
    return glide(duration, (part) => setShown({ value: value + (target - value) * part, restart }));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: these begin a new movement
  useEffect(() => move(), [target, restart, calm]);

  return calm ? target : value;
}

/** From 0 to 1 when a chart is first shown, and again when `restart` changes. */
export const useDrawIn = (restart?: string | number) => useTween(1, { restart });
