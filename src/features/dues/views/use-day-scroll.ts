// Brings the dues below the calendar into view: once the next ones, later those of the day that was chosen.
import { useEffect, useRef } from 'react';
import { reducesMotion } from '#core/ui/theme/motion.ts';

const show = (element: HTMLElement | null) =>
  element?.scrollIntoView({ behavior: reducesMotion() ? 'instant' : 'smooth' });

/** @param nextDay the next day with dues, as far as there is one in view */
export function useDayScroll(isKnown: boolean, nextDay: number | undefined) {
  const list = useRef<HTMLElement>(null);
  const nextDayHeader = useRef<HTMLElement>(null);
  const isDecided = useRef(false);
  useEffect(() => {
    if (!isKnown || isDecided.current) return;
    isDecided.current = true;
    if (nextDay !== undefined) show(nextDayHeader.current);
  }, [isKnown, nextDay]);
  return {
    list,
    nextDay: nextDayHeader,
    /** After the next picture, which may hold other dues. */
    toList: () => requestAnimationFrame(() => show(list.current)),
  };
}
