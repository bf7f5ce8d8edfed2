// With the keyboard one goes round between the control and its card: a sheet that holds the focus would never let go of it.
import { useEffect } from 'react';
import type { TourKey } from '#core/navigation/tour-keys.ts';
import { tabStopsIn } from '#core/ui/fields/tab-stops.ts';
import { findTourTarget } from '#core/ui/pages/tour-target.tsx';

/** @param control may be used during the step */
export function useTabRound(control: TourKey | undefined) {
  useEffect(() => {
    const goOn = (event: KeyboardEvent) => {
      const card = document.querySelector('[data-tour-card]');
      if (event.key !== 'Tab' || !card) return;
      const stops = [...tabStopsIn(control && findTourTarget(control)), ...tabStopsIn(card)];
      const place = stops.indexOf(document.activeElement as HTMLElement);
      const next = event.shiftKey ? Math.max(place, 0) - 1 : (place + 1) % stops.length;
      event.stopPropagation();
      event.preventDefault();
      stops.at(next)?.focus();
    };
    addEventListener('keydown', goOn, { capture: true });
    return () => removeEventListener('keydown', goOn, { capture: true });
  }, [control]);
}
