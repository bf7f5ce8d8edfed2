// Rows that scroll sideways and bring what is chosen into their middle.
import { Children, type ReactNode } from 'react';
import { beforePicture } from '../pages/before-picture.ts';
import { scrollerOf } from '../pages/scrolled.ts';
import { glide, reducesMotion } from '../theme/motion.ts';

const travelTime = 220;

/** A ref for whatever is chosen in such a row. */
export function inMiddle(chosen: HTMLElement | null) {
  return chosen ? beforePicture(() => glideToMiddle(chosen)) : undefined;
}

function glideToMiddle(chosen: HTMLElement) {
  const row = scrollerOf(chosen);
  if (!row) return;
  const [place, room] = [chosen.getBoundingClientRect(), row.getBoundingClientRect()];
  const from = row.scrollLeft;
  row.scrollLeft += place.left + place.width / 2 - room.left - room.width / 2;
  const way = row.scrollLeft - from;
  if (Math.abs(way) < 1 || reducesMotion()) return;
  row.scrollLeft = from;
  return glide(travelTime, (part) => {
    row.scrollLeft = from + way * part;
  });
}

export interface TabStripProps {
  selectedIndex: number;
  /** One a tab. */
  children: ReactNode;
}

/** Tabs of one width that share the row, and scroll when each would get less than 54. */
export const TabStrip = ({ selectedIndex, children }: TabStripProps) => (
  <div className="no-scrollbar flex overflow-x-auto overscroll-x-contain">
    {Children.map(children, (tab, index) => (
      <div className="min-w-54 flex-1" ref={index === selectedIndex ? inMiddle : undefined}>
        {tab}
      </div>
    ))}
  </div>
);
