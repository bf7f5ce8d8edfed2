// Whether the page around an element is scrolled, for headers that change then. On above 24, off at 6 or less: with one
// threshold a header would flicker.
import { useState } from 'react';

function scrollerOf(element: Element): Element | undefined {
  for (let parent = element.parentElement; parent; parent = parent.parentElement) {
    if (/auto|scroll/.test(getComputedStyle(parent).overflowY)) return parent;
  }
}

/** Gives a ref for any element of the page, and the answer. */
export function useScrolled() {
  const [isScrolled, setScrolled] = useState(false);
  const watch = (element: HTMLElement | null) => {
    if (!element) return;
    const scroller = scrollerOf(element);
    const source = scroller ?? window;
    const read = () => {
      const top = scroller ? scroller.scrollTop : scrollY;
      setScrolled((was) => (was ? top > 6 : top > 24));
    };
    read();
    source.addEventListener('scroll', read, { passive: true });
    return () => source.removeEventListener('scroll', read);
  };
  return [watch, isScrolled] as const;
}
