// With the keyboard one goes round between the control and its card: a sheet that holds the focus would never let go of it.
import type { TourStep } from '#core/navigation/index.ts';
import { tabStopsIn } from '#core/ui/fields/tab-stops.ts';
import { findTourTarget } from '#core/ui/pages/tour-target.tsx';
import { useKeys } from './use-keys.ts';

export function useTabRound({ target, input, waitsFor }: TourStep) {
  useKeys(({ key, shiftKey }) => {
    const card = document.querySelector('[data-tour-card]');
    if (key !== 'Tab' || !card) return false;
    const control = target && (input || waitsFor) ? findTourTarget(target) : undefined;
    // Before the button of a form is pressed, something in it may still be missing.
    const form = input ? undefined : control?.closest('[role=dialog]');
    // The way on comes first, and the way out last.
    const stops = [...tabStopsIn(form ?? control), ...tabStopsIn(card).toReversed()];
    const place = stops.indexOf(document.activeElement as HTMLElement);
    const ahead = place < 0 ? Math.max(stops.indexOf(tabStopsIn(control)[0]!), 0) : (place + 1) % stops.length;
    stops.at(shiftKey ? Math.max(place, 0) - 1 : ahead)?.focus();
    return true;
  });
}
