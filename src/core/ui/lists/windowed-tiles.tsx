// Thousands of tiles of one height, side by side, of which only those in sight exist.
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { scrollerOf } from '../pages/scrolled.ts';

export interface WindowedTilesProps {
  count: number;
  columns: number;
  /** Of a tile, in px at normal text size; it grows with the text. */
  height: number;
  /** Between tiles, likewise. */
  gap: number;
  children: (index: number) => ReactNode;
}

/** The next rows are there before they come into sight, also for the keyboard. */
const ahead = 1;
const firstLook = Array.from({ length: 8 }, (_, index) => index);

export function WindowedTiles({ count, columns, height, gap, children }: WindowedTilesProps) {
  const place = useRef<HTMLUListElement>(null);
  const [drawn, setDrawn] = useState<readonly number[]>(firstLook);
  const rows = Math.ceil(count / columns);

  useEffect(() => {
    const list = place.current!;
    const scroller = scrollerOf(list) ?? document.documentElement;
    let frame = 0;
    const later = () => {
      frame ||= requestAnimationFrame(draw);
    };
    /** One tile a frame: however fast somebody scrolls, no frame takes long. */
    const draw = () => {
      frame = 0;
      const box = list.getBoundingClientRect();
      if (box.height === 0) return;
      const rowAt = (y: number) => Math.floor(((y - box.top) / box.height) * rows);
      const first = Math.max(rowAt(0) - ahead, 0) * columns;
      const end = Math.min((rowAt(scroller.clientHeight) + ahead + 1) * columns, count);
      const middle = (first + end - 1) / 2;
      setDrawn((present) => {
        const kept = present.filter((index) => index >= first && index < end);
        const missing = Array.from({ length: Math.max(end - first, 0) }, (_, index) => first + index)
          .filter((index) => !kept.includes(index))
          .sort((one, other) => Math.abs(one - middle) - Math.abs(other - middle));
        if (missing.length > 1) later();
        if (missing.length === 0) return kept.length === present.length ? present : kept;
        return [...kept, missing[0]!].sort((one, other) => one - other);
      });
    };
    draw();
    scroller.addEventListener('scroll', later, { passive: true });
    const observer = new ResizeObserver(later);
    observer.observe(scroller);
    observer.observe(list);
    return () => {
      cancelAnimationFrame(frame);
      scroller.removeEventListener('scroll', later);
      observer.disconnect();
    };
  }, [count, columns, rows]);

  const rem = (px: number) => `${px / 16}rem`;
  const width = `(100% - ${rem(gap * (columns - 1))}) / ${columns}`;
  return (
    <ul className="relative" ref={place} style={{ height: rem(rows * (height + gap)) }}>
      {drawn
        .filter((index) => index < count)
        .map((index) => (
          <li
            className="@container absolute contain-strict"
            key={index}
            style={{
              top: rem(Math.floor(index / columns) * (height + gap)),
              insetInlineStart: `calc((${width} + ${rem(gap)}) * ${index % columns})`,
              width: `calc(${width})`,
              height: rem(height),
            }}
          >
            {children(index)}
          </li>
        ))}
    </ul>
  );
}
