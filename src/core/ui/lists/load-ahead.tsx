// The end of a list that is still growing: asks for more rows when it comes near the screen.
import { useEffect, useEffectEvent, useRef } from 'react';

export interface LoadAheadProps {
  /** How far below the screen the end may be, in px. */
  distance: number;
  /** The rows so far; new ones may still not fill the screen. */
  count: number;
  /** False waits for the person to scroll. */
  fillsScreen?: boolean;
  onReach: () => void;
}

export function LoadAhead({ distance, count, fillsScreen = true, onReach }: LoadAheadProps) {
  const end = useRef<HTMLDivElement>(null);
  const check = useEffectEvent(() => {
    const element = end.current;
    if (element?.checkVisibility() && element.getBoundingClientRect().top < innerHeight + distance) onReach();
  });
  useEffect(() => {
    const scrolled = () => check();
    // Scrolling does not bubble, and whatever scrolls lies somewhere above.
    document.addEventListener('scroll', scrolled, { capture: true, passive: true });
    return () => document.removeEventListener('scroll', scrolled, { capture: true });
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: new rows are the reason to look again
  useEffect(() => {
    if (fillsScreen) check();
  }, [count, fillsScreen]);
  return <div ref={end} />;
}
