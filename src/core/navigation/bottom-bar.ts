// Whether the bottom bar is out of the way while the person reads on.
import { atom } from 'jotai';

/** Pages with a floating button of their own hide it together with the bar. */
export const bottomBarHiddenProvider = atom(false);

/** Near the end of a page the bar stays where it is; at either end it is always there. */
const restAtEnd = 100;

/** @param max how far the page can scroll */
export function isBarHiddenAfter(wasHidden: boolean, from: number, to: number, max: number): boolean {
  if (max <= 0 || to === from) return wasHidden;
  if (to <= 0 || to >= max - 1 || to < from) return false;
  return wasHidden || max - to > restAtEnd;
}
