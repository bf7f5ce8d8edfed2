// Moving between neighbouring contents: by a swipe, with a short slide in the direction of travel, or page by page.
import { Children, type ReactNode, useState } from 'react';
import { useIsRtl, useTexts } from '#core/state/language.ts';
import { leaving, leavingTime } from '../pages/leaving.ts';
import { tick } from '../theme/motion.ts';
import { useDrag } from './drag.ts';
import { playOnce } from './staggered-entrance.tsx';

export interface DirectionalSwitcherProps {
  index: number;
  /** False lets the next content come from the right in every language. */
  mirrors?: boolean;
  children: ReactNode;
}

const entrances = { left: 'animate-from-left', right: 'animate-from-right' } as const;
const driftingAway = leaving(
  (place, { height }) => {
    const heights = [`${height}px`, `${place.offsetHeight}px`];
    place.animate({ height: heights }, { duration: leavingTime, easing: 'ease-out' });
    return { opacity: 0, translate: place.dataset.side === 'right' ? '6%' : '-6%' };
  },
  { easing: 'cubic-bezier(0.55, 0.055, 0.675, 0.19)' },
);

/** Slides new content in from the side on which it lies. */
export function DirectionalSwitcher({ index, mirrors = true, children }: DirectionalSwitcherProps) {
  const isRtl = useIsRtl();
  const [travel, setTravel] = useState<{ index: number; side?: 'left' | 'right' }>({ index });
  if (index !== travel.index) {
    const forwards = index > travel.index;
    setTravel({ index, side: forwards === (mirrors && isRtl) ? 'left' : 'right' });
  }
  const { side } = travel;
  return (
    <div className="relative overflow-clip [overflow-clip-margin:0.5rem]" data-side={side}>
      <div key={index} ref={driftingAway} className={side && entrances[side]} onAnimationEnd={playOnce}>
        {children}
      </div>
    </div>
  );
}

export interface SwipeSwitcherProps {
  onSwipeLeft: () => void;
  onSwipeRight: () => void;
  enabled?: boolean;
  /** As tall as what it stands in, and so is its content. */
  fills?: boolean;
  children: ReactNode;
}

const farEnough = 56;
const fastEnough = 240;

/** Lets a sideways swipe over the content move to the neighbouring tab. */
export function SwipeSwitcher(props: SwipeSwitcherProps) {
  const { onSwipeLeft, onSwipeRight, enabled = true, fills = false, children } = props;
  const drag = useDrag({
    axes: 'x',
    ignores: (target) => !enabled || !!target.closest('[data-touchable], input, canvas'),
    onEnd(end) {
      if (!end || (Math.abs(end.x) < farEnough && Math.abs(end.speedX) < fastEnough)) return;
      tick();
      if ((end.x || end.speedX) > 0) onSwipeRight();
      else onSwipeLeft();
    },
  });
  return (
    <div className={`touch-pan-y ${fills ? 'grid min-h-full grid-cols-[minmax(0,1fr)]' : ''}`} {...drag}>
      {children}
    </div>
  );
}

/** Shows its children one at a time, as tall as the tallest of them. */
export function PageCarousel({ children }: { children: ReactNode }) {
  const t = useTexts();
  const [current, setCurrent] = useState(0);
  const pages = Children.toArray(children);
  if (pages.length < 2) return pages;
  return (
    <div className="flex flex-col gap-8">
      {/* No landmark: a page may hold several of them. */}
      <fieldset
        aria-label={t('صفحه‌ها', 'Pages', 'الصفحات')}
        data-touchable=""
        className="no-scrollbar grid min-w-0 snap-x snap-mandatory auto-cols-[100%] grid-flow-col overflow-x-auto"
        onScroll={({ currentTarget: { scrollLeft, clientWidth } }) =>
          setCurrent(Math.round(Math.abs(scrollLeft) / clientWidth))
        }
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys turn the pages
        tabIndex={0}
      >
        {pages.map((page, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a page is its place
          <div key={index} className="snap-start">
            {page}
          </div>
        ))}
      </fieldset>
      <div aria-hidden="true" className="flex justify-center gap-6">
        {pages.map((_, index) => (
          <span
            // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place
            key={index}
            className={`h-6 rounded-full transition-[width,background] ${index === current ? 'w-18 bg-primary' : 'w-6 bg-text-muted/30'}`}
          />
        ))}
      </div>
    </div>
  );
}

const rowsOnPage = 3;

/** The rows of a card, three at a time. */
export function PagedRows({ gap = 'gap-12', children }: { gap?: string; children: ReactNode }) {
  const rows = Children.toArray(children);
  const pages = Array.from({ length: Math.ceil(rows.length / rowsOnPage) }, (_, page) =>
    rows.slice(page * rowsOnPage, (page + 1) * rowsOnPage),
  );
  return (
    <PageCarousel>
      {pages.map((page, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a page is its place
        <div className={`flex flex-col ${gap}`} key={index}>
          {page}
        </div>
      ))}
    </PageCarousel>
  );
}
