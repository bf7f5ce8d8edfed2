// In which lower corner of the page a floating button lies on no words: of an amount that is half covered, one reads
// another amount.
import { type RefObject, useEffect, useEffectEvent, useState } from 'react';

export type Corner = 'start' | 'end';

/** So long nothing moves before the page is at rest. */
const restMs = 120;

const meets = (one: DOMRect, other: DOMRect) =>
  one.left < other.right && one.right > other.left && one.top < other.bottom && one.bottom > other.top;

function coversWords(place: DOMRect, page: Element, button: Element): boolean {
  const range = document.createRange();
  const texts = document.createTreeWalker(page, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const text = texts.currentNode;
    range.selectNodeContents(text);
    const isMet = !button.contains(text) && meets(range.getBoundingClientRect(), place);
    // A card that can be turned has its back there, too.
    if (isMet && !text.parentElement!.closest('[inert]')) return true;
  }
  return false;
}

/** @param foot the row in which the button lies; its page is around it */
export function useFreeCorner(foot: RefObject<HTMLElement | null>, isAway: boolean): Corner {
  const [corner, setCorner] = useState<Corner>('start');
  const look = useEffectEvent(() => {
    const row = foot.current;
    const button = row?.firstElementChild;
    if (!button || isAway || !row.checkVisibility()) return;
    const own = button.getBoundingClientRect();
    const { left, right } = row.getBoundingClientRect();
    const other = new DOMRect(left + right - own.right, own.top, own.width, own.height);
    const page = row.parentElement!;
    if (!coversWords(own, page, row) || coversWords(other, page, row)) return;
    setCorner(corner === 'start' ? 'end' : 'start');
    button.animate({ opacity: [0, 1] }, 220);
  });
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(look, restMs);
    };
    const news = new MutationObserver(wait);
    news.observe(foot.current!.parentElement!, { characterData: true, childList: true, subtree: true });
    wait();
    document.addEventListener('scroll', wait, { capture: true, passive: true });
    return () => {
      clearTimeout(timer);
      news.disconnect();
      document.removeEventListener('scroll', wait, { capture: true });
    };
  }, [foot]);
  return corner;
}
