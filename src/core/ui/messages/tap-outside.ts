// A tap on the ground around a sheet or a menu. One that began inside, with a text being marked, does not count, nor does
// one while the ground still darkens: it was meant for what is about to come there, or for what was there before.
import { type MouseEvent, type PointerEvent, useRef } from 'react';

/** Handlers for the ground. */
export function useTapOutside(onTap: () => void) {
  const beganOutside = useRef(false);
  return {
    onPointerDown({ target, currentTarget }: PointerEvent) {
      beganOutside.current = target === currentTarget && currentTarget.getAnimations().length === 0;
    },
    /** The field in hand keeps the focus: the answer may be that all stays open. */
    onMouseDown(event: MouseEvent) {
      if (event.target === event.currentTarget) event.preventDefault();
    },
    onClick({ target, currentTarget }: MouseEvent) {
      if (beganOutside.current && target === currentTarget) onTap();
    },
  };
}
