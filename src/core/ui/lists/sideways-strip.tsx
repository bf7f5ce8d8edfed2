// Rows that scroll sideways and bring what is chosen into their middle.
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
