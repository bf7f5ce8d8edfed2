// A finger that taps twice means one tap. The second half would open the same sheet again, or press what has come under
// the finger since: a button of the page that just opened, the next row, the ground around a sheet.

/** In ms, from the moment in which the change is to be seen: nobody answers sooner to what is new. */
const reaction = 300;
/** In px. */
const samePlace = 24;

const touched = ({ target }: Event) =>
  target instanceof Element ? (target.closest('a, button, [data-repeatable]') ?? target) : null;

/** Such as a text, where two taps mark a word, and whatever counts up and down. */
const takesTwo = (element: Element | null) => !element?.matches('a, button') || element.matches('[data-repeatable]');

/** Only a finger is held back; a mouse and the keyboard are as quick as they like. */
export function ignoreStrayTaps() {
  let last = { element: null as Element | null, x: 0, y: 0, until: 0 };
  let isStray = false;

  const follows = (event: PointerEvent) =>
    event.pointerType === 'touch' &&
    event.timeStamp < last.until &&
    Math.hypot(event.clientX - last.x, event.clientY - last.y) < samePlace;

  addEventListener(
    'click',
    (event) => {
      const tap = { element: touched(event), x: event.clientX, y: event.clientY, until: Number.POSITIVE_INFINITY };
      last = tap;
      // On a slow phone the next tap waits already while the new page is still being built.
      setTimeout(() => {
        tap.until = performance.now() + reaction;
      });
    },
    true,
  );
  addEventListener(
    'pointerdown',
    (event) => {
      const element = touched(event);
      isStray = follows(event) && !(element === last.element && takesTwo(element));
      if (isStray) event.stopImmediatePropagation();
    },
    true,
  );
  // Then no click follows.
  addEventListener('touchend', (event) => isStray && event.cancelable && event.preventDefault(), true);
}
