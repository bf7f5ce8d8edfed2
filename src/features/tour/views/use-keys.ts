// The keys that belong to the tour, whatever has the focus.
import { useEffectEvent, useLayoutEffect } from 'react';

/**
 * Takes them from the moment when a step can be seen: one pressed a little sooner would reach the form below.
 * @param take says whether the key was meant for the tour
 */
export function useKeys(take: (event: KeyboardEvent) => boolean) {
  const isTaken = useEffectEvent(take);
  useLayoutEffect(() => {
    const listen = (event: KeyboardEvent) => {
      if (!isTaken(event)) return;
      event.stopPropagation();
      event.preventDefault();
    };
    addEventListener('keydown', listen, { capture: true });
    return () => removeEventListener('keydown', listen, { capture: true });
  }, []);
}
