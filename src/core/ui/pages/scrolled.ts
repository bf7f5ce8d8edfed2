// What the scrolling of the page around an element means for headers and bars. Each hook gives a ref for any element of
// the page, and the answer.
import { useState } from 'react';
import { reducesMotion, tick } from '../theme/motion.ts';
import { beforePicture } from './before-picture.ts';

export function scrollerOf(element: Element): Element | undefined {
  for (let parent = element.parentElement; parent; parent = parent.parentElement) {
    if (/auto|scroll/.test(getComputedStyle(parent).overflowY)) return parent;
  }
}

const scrolledBy = (element: Element) => scrollerOf(element)?.scrollTop ?? scrollY;

/** @param begin is called before the first `follow` */
const followScroll = (element: Element, follow: () => void, begin?: () => void) =>
  beforePicture(() => {
    const source = scrollerOf(element) ?? window;
    begin?.();
    source.addEventListener('scroll', follow, { passive: true });
    return () => source.removeEventListener('scroll', follow);
  });

/** Whether the page is scrolled by more than so many px; the bounce at its end does not count. */
export function useScrolled(past = 4) {
  const [isScrolled, setScrolled] = useState(false);
  const watch = (element: HTMLElement | null) => {
    if (!element) return;
    const read = () => setScrolled(scrolledBy(element) > past);
    return followScroll(element, read, read);
  };
  return [watch, isScrolled] as const;
}

/** Whether the element itself, the heading of a chapter, has come up to the page's header; one feels it arrive. */
export function useArrivedAtTop() {
  const [hasArrived, setArrived] = useState(false);
  const watch = (heading: HTMLElement | null) => {
    if (!heading) return;
    heading.style.scrollMarginTop = 'calc(env(safe-area-inset-top) + 64px)';
    let arrived = false;
    return followScroll(heading, () => {
      if (reducesMotion()) return;
      const place = heading.getBoundingClientRect().top - Number.parseFloat(getComputedStyle(heading).scrollMarginTop);
      const arrives = arrived ? place <= 24 : place < 0;
      if (arrives && !arrived) tick();
      arrived = arrives;
      setArrived(arrives);
    });
  };
  return [watch, hasArrived] as const;
}
