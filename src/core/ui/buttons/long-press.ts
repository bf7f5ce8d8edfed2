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

interface LongPressHandlers {
  onPointerDown(event: PointerEvent): void;
  onPointerMove(event: PointerEvent): void;
  onPointerUp(): void;
  onPointerCancel(): void;
  onContextMenu(event: MouseEvent): void;
}

/** Handlers for the element; none without an action. */
export function useLongPress(onLongPress: (() => void) | undefined): Partial<LongPressHandlers> {
  const touch = useRef<{ x: number; y: number; timer: number; done: boolean }>(undefined);
  const run = useEffectEvent((target: EventTarget) => {
    // The touch is used up: no button takes its end for a tap.
    target.dispatchEvent(new window.PointerEvent('pointercancel', { bubbles: true }));
    onLongPress?.();
  });
  if (!onLongPress) return {};

  const stop = () => clearTimeout(touch.current?.timer);
  return {
    onPointerDown({ pointerType, clientX: x, clientY: y, target }: PointerEvent) {
      touch.current = undefined;
      if (pointerType === 'mouse') return;
      const timer = window.setTimeout(() => {
        touch.current!.done = true;
        ignoreRelease();
        run(target);
      }, longEnough);
      touch.current = { x, y, timer, done: false };
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      const from = touch.current;
      if (from && Math.hypot(clientX - from.x, clientY - from.y) > slack) stop();
    },
    onPointerUp: stop,
    onPointerCancel: stop,
    onContextMenu(event: MouseEvent) {
      event.preventDefault();
      stop();
      if (touch.current?.done) return;
      if (touch.current) touch.current.done = true;
      run(event.target);
    },
  };
}

/** The same for a frame around buttons, which keep a touch to themselves. */
export function useLongPressAround(onLongPress: (() => void) | undefined) {
  const { onPointerDown, onPointerMove, onPointerUp, onPointerCancel, onContextMenu } = useLongPress(onLongPress);
  return {
    onPointerDownCapture: onPointerDown,
    onPointerMoveCapture: onPointerMove,
    onPointerUpCapture: onPointerUp,
    onPointerCancelCapture: onPointerCancel,
    onContextMenu,
  };
}
