// What was replaced leaves the screen gently: when React has let go of an element, it plays its way out where it stood.
import { reducesMotion } from '../theme/motion.ts';

export const leavingTime = 220;

/**
 * A ref for such an element; `wayOut` is told the element around it and where it stood, and gives its last look.
 * `timing` is for what leaves at another pace.
 */
export const leaving =
  (wayOut: (place: HTMLElement, stood: DOMRect) => Keyframe, timing: KeyframeAnimationOptions = {}) =>
  (element: HTMLElement | null) => {
    const place = element?.parentElement;
    if (!element || !place) return;
    return () => {
      const stood = element.getBoundingClientRect();
      queueMicrotask(() => {
        // A page that is only covered keeps its elements.
        if (element.isConnected || !place.isConnected || reducesMotion()) return;
        const { style } = element;
        element.inert = true;
        Object.assign(style, {
          position: 'absolute',
          inset: '0 auto auto 0',
          width: `${stood.width}px`,
          animation: 'none',
        });
        place.prepend(element);
        const stands = element.getBoundingClientRect();
        Object.assign(style, { left: `${stood.left - stands.left}px`, top: `${stood.top - stands.top}px` });
        const usual = { duration: leavingTime, easing: 'ease-in', fill: 'forwards' } as const;
        element.animate([wayOut(place, stood)], { ...usual, ...timing }).onfinish = () => element.remove();
      });
    };
  };
