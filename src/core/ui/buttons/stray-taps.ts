// Who taps twice means one tap. The second half would open the same sheet again, save a second time, or press what has come
// under the finger since: a button of the page that just opened, the next row, the ground around a sheet.

/** In ms, from the moment in which the change is to be seen: nobody answers sooner to what is new. */
const reaction = 300;
/** In px. */
const samePlace = 24;

const touched = ({ target }: Event) =>
  target instanceof Element ? (target.closest('a, button, [data-repeatable]') ?? target) : null;

/** Such as a text, where two taps mark a word, and whatever counts up and down. */
const takesTwo = (element: Element | null) => !element?.matches('a, button') || element.matches('[data-repeatable]');

let last = { element: null as Element | null, x: 0, y: 0, until: 0, heldUntil: 0 };

/**
 * Something closes, perhaps long after the tap that asked for it: who taps "Save" twice does not press what lies below.
 * @param ms for so long nothing happens in the place of the last tap
 */
export function holdPlace(ms: number) {
  last.heldUntil = performance.now() + ms;
}

/** No click follows on a button that is switched off: without a word its press would go on, and swallow the next one. */
function endPressOnDisabled({ target }: Event) {
  if (target instanceof Element && target.closest('button:disabled')) endPress(target);
}

const endPress = (target: EventTarget | null) =>
  target?.dispatchEvent(new PointerEvent('pointercancel', { bubbles: true }));

let isPressing = false;

/** Whether a finger lies on the screen, or a button of the mouse is held: nothing may move away from under it. */
export const isPointerDown = () => isPressing;

/** The keyboard is as quick as it likes, and so are clicks that the mouse itself does not take for a double one. */
export function ignoreStrayTaps() {
  let isStray = false;

  const follows = (event: MouseEvent) => {
    const element = touched(event);
    return (
      event.timeStamp < Math.max(last.until, last.heldUntil) &&
      Math.hypot(event.clientX - last.x, event.clientY - last.y) < samePlace &&
      !(element === last.element && takesTwo(element))
    );
  };

  addEventListener(
    'pointerdown',
    (event) => {
      isPressing = true;
      isStray = event.pointerType === 'touch' && follows(event);
      if (isStray) event.stopImmediatePropagation();
    },
    true,
  );
  for (const end of ['pointerup', 'pointercancel']) {
    addEventListener(
      end,
      () => {
        isPressing = false;
      },
      true,
    );
  }
  addEventListener('pointerup', endPressOnDisabled, true);
  // Then no click follows.
  addEventListener('touchend', (event) => isStray && event.cancelable && event.preventDefault(), true);
  addEventListener(
    'mousedown',
    (event) => {
      if (event.detail < 2 || !follows(event)) return;
      isStray = true;
      // The press has begun already.
      endPress(event.target);
    },
    true,
  );
  addEventListener(
    'click',
    (event) => {
      if (isStray && event.detail > 0) {
        event.stopImmediatePropagation();
        event.preventDefault();
        return;
      }
      const { clientX: x, clientY: y } = event;
      const tap = { element: touched(event), x, y, until: Number.POSITIVE_INFINITY, heldUntil: 0 };
      last = tap;
      // On a slow phone the next tap waits already while the new page is still being built.
      setTimeout(() => {
        tap.until = performance.now() + reaction;
      });
    },
    true,
  );
}
