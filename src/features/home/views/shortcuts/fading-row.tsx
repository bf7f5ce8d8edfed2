// Tiles in a row that scrolls sideways; its far edge fades while more of them lie behind it.
import { type ReactNode, useEffect, useRef, useState } from 'react';

/** So much may be left over without saying that there is more. */
const slack = 4;

export function FadingRow({ children }: { children: ReactNode }) {
  const row = useRef<HTMLUListElement>(null);
  const [hasMore, setMore] = useState(false);
  const look = ({ scrollLeft, scrollWidth, clientWidth }: Element) =>
    setMore(scrollWidth - clientWidth - Math.abs(scrollLeft) > slack);
  useEffect(() => {
    const tiles = row.current!;
    const observer = new ResizeObserver(() => look(tiles));
    for (const part of [tiles, ...tiles.children]) observer.observe(part);
    return () => observer.disconnect();
  });
  return (
    <ul
      className={`no-scrollbar -mx-16 -my-6 flex scroll-px-16 justify-between gap-4 px-16 py-6 overflow-x-auto overscroll-x-contain ${
        hasMore
          ? 'mask-[linear-gradient(to_left,black_calc(100%-1.5rem),transparent)] ltr:mask-[linear-gradient(to_right,black_calc(100%-1.5rem),transparent)]'
          : ''
      }`}
      data-touchable=""
      onScroll={({ currentTarget }) => look(currentTarget)}
      ref={row}
    >
      {children}
    </ul>
  );
}
