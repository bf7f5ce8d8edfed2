// A second set of actions on one element: by a long touch, the right mouse button or the keyboard's menu key.
import { type MouseEvent, type PointerEvent, useEffectEvent, useRef } from 'react';

const longEnough = 500;
const slack = 10;

/** The finger still lies there. Whatever the screen shows below it by now, its release is no tap on that. */
function ignoreRelease() {
  const swallow = (event: Event) => {
    event.stopPropagation();
    event.preventDefault();
  };
  addEventListener('click', swallow, { capture: true, once: true });
  addEventListener('pointerdown', () => removeEventListener('click', swallow, true), { capture: true, once: true });
}

/**
 * Calls back when the finger has rested long enough. The window tells what becomes of it: a button lets a touch go, so that
 * the element hears nothing more of a finger that is already above the next one, as in a quick flick.
 * @returns ends the waiting
 */
function whenRested({ clientX, clientY }: PointerEvent, then: () => void) {
  const waiting = new AbortController();
  const end = () => waiting.abort();
  const timer = setTimeout(() => {
    end();
    then();
  }, longEnough);
  const { signal } = waiting;
  signal.addEventListener('abort', () => clearTimeout(timer));
  const move = (event: globalThis.PointerEvent) => {
    if (Math.hypot(event.clientX - clientX, event.clientY - clientY) > slack) end();
  };
  addEventListener('pointermove', move, { capture: true, signal });
  for (const name of ['pointerup', 'pointercancel']) addEventListener(name, end, { capture: true, signal });
  return end;
}

interface LongPressHandlers {
  onPointerDown(event: PointerEvent): void;
  onContextMenu(event: MouseEvent): void;
}

/** Handlers for the element; none without an action. */
export function useLongPress(onLongPress: (() => void) | undefined): Partial<LongPressHandlers> {
  const touch = useRef<{ end: () => void; done: boolean }>(undefined);
  const run = useEffectEvent((target: EventTarget) => {
    // The touch is used up: no button takes its end for a tap.
    target.dispatchEvent(new window.PointerEvent('pointercancel', { bubbles: true }));
    onLongPress?.();
  });
  if (!onLongPress) return {};

  return {
    onPointerDown(event: PointerEvent) {
      touch.current?.end();
      touch.current = undefined;
      if (event.pointerType === 'mouse') return;
      const { target } = event;
      const end = whenRested(event, () => {
        touch.current!.done = true;
        ignoreRelease();
        run(target);
      });
      touch.current = { end, done: false };
    },
    onContextMenu(event: MouseEvent) {
      event.preventDefault();
      touch.current?.end();
      if (touch.current?.done) return;
      if (touch.current) touch.current.done = true;
      run(event.target);
    },
  };
}

/** The same for a frame around buttons, which keep a touch to themselves. */
export function useLongPressAround(onLongPress: (() => void) | undefined) {
  const { onPointerDown, onContextMenu } = useLongPress(onLongPress);
  return { onPointerDownCapture: onPointerDown, onContextMenu };
}
