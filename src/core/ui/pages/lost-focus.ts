// The keyboard and a screen reader keep their place on each page and in each sheet: who comes back to it goes on there, and
// who presses a button that goes away goes on with the next one.
import { isTabStop, takesFocus } from '../fields/tab-stops.ts';

const places = 'main, [data-page-top], [role=dialog], [role=alertdialog]';

/** What had the focus last in each place, and where to go on without it: what follows first, then what stood before. */
const ways = new WeakMap<Element, readonly Element[]>();

/** For the focus events of the window. */
export function rememberFocus({ target }: FocusEvent) {
  const place = target instanceof Element && target.parentElement?.closest(places);
  if (!place) return;
  const before = ways.get(place);
  // A sheet gives the focus of what has gone to its first button, which would throw away what was entered.
  if (target.matches('[data-way-out]') && before?.[0]?.isConnected === false) {
    const next = before.find(isPressed);
    if (next !== undefined && next !== target) return (next as HTMLElement).focus({ preventScroll: true });
  }
  const stops = [...place.querySelectorAll(takesFocus)];
  const index = stops.indexOf(target);
  if (index >= 0) ways.set(place, [...stops.slice(index), ...stops.slice(0, index).reverse()]);
}

/** A field to write in would bring up the keyboard of a phone. */
const isPressed = (stop: Element) =>
  isTabStop(stop) && !stop.matches('input:not([type=checkbox],[type=radio]), textarea');

/**
 * When nothing in sight has the focus, what is on top now takes it.
 * @param openers the buttons that led to what has gone, the last one first
 */
export function takeLostFocus(openers: readonly (Element | null)[] = []): undefined {
  const { activeElement } = document;
  if (activeElement !== document.body && activeElement?.checkVisibility()) return;
  const opener = openers.find((button) => button && isPressed(button) && !button.closest('[inert]'));
  if (opener) return void (opener as HTMLElement).focus({ preventScroll: true });
  const place = [...document.querySelectorAll<HTMLElement>(places)].findLast(
    (open) => open.checkVisibility() && !open.closest('[inert]'),
  );
  const stop = place && ways.get(place)?.find(isPressed);
  ((stop as HTMLElement | undefined) ?? place)?.focus({ preventScroll: true });
}
