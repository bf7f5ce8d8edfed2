// Pulling the page down at its top reads its content anew; by keyboard a button does the same.
import { type ReactNode, type TouchEvent, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { tick } from '../theme/motion.ts';

export interface PullToRefreshProps {
  /** Absent: the content cannot be refreshed. */
  onRefresh?: () => Promise<unknown>;
  children: ReactNode;
}

/** How far the mark comes down before letting go refreshes, in px. */
const farEnough = 40;

/**
 * Follows a touch from start to end: its start is noted when the page is at its top, each move
 * turns the way down into `pull`, and letting go refreshes once that is far enough. The mark then
 * rests at 40 px until the refresh has ended.
 */
export function PullToRefresh({ onRefresh, children }: PullToRefreshProps) {
  const t = useTexts();
  const startY = useRef<number>(undefined);
  const [pull, setPull] = useState(0);
  const [refreshing, setRefreshing] = useState(false);
  // Stands below the hooks, because they must run in the same order on each render, with or
  // without something to refresh.
  if (!onRefresh) return children;

  const refresh = async () => {
    setRefreshing(true);
    // A failed refresh must take the spinner away too.
    await onRefresh().finally(() => setRefreshing(false));
  };
  const move = (event: TouchEvent) => {
    if (startY.current === undefined) return;
    // The mark goes half as far as the finger and stops at 60 px: 80 px of finger give 40, 200
    // give 60, and moving up gives 0.
    const next = Math.min(farEnough * 1.5, Math.max(0, (event.touches[0]!.clientY - startY.current) / 2));
    // Ticks on crossing the threshold, not on each move beyond it.
    if (next >= farEnough && pull < farEnough) tick();
    setPull(next);
  };
  const release = () => {
    startY.current = undefined;
    if (pull >= farEnough && !refreshing) void refresh();
    setPull(0);
  };

  const shown = refreshing ? farEnough : pull;
  return (
    <div
      className="relative flex grow flex-col"
      onTouchCancel={release}
      onTouchEnd={release}
      onTouchMove={move}
      onTouchStart={(event) => {
        // A touch that starts while something is scrolled down does not become a pull, even if it
        // reaches the top on its way.
        startY.current = isAtTop(event.currentTarget) ? event.touches[0]!.clientY : undefined;
      }}
    >
      <Button
        className="absolute top-8 z-10 self-center rounded-full bg-surface px-16 py-8 text-label text-primary opacity-0 shadow-raised focus-visible:z-30 focus-visible:opacity-100 not-focus-visible:pointer-events-none"
        onPress={refresh}
      >
        {t('تازه‌سازی', 'Refresh', 'تحديث')}
      </Button>
      <div
        className={`pointer-events-none absolute top-0 z-10 grid size-40 place-items-center self-center rounded-full bg-surface text-primary shadow-raised ${pull > 0 ? '' : 'transition-[translate,opacity]'}`}
        style={{ translate: `0 ${shown - 40}px`, opacity: shown / farEnough }}
      >
        {refreshing ? <BusySpinner size={22} stroke={2.5} /> : <Icon name="refresh" size={22} />}
      </div>
      {children}
    </div>
  );
}

/** Nothing around the element is scrolled down. */
function isAtTop(element: Element) {
  // Begins with the element itself, then climbs to the root, as whichever ancestor scrolls is the
  // one that counts.
  for (let parent: Element | null = element; parent; parent = parent.parentElement) {
    if (parent.scrollTop > 0) return false;
  }
  return true;
}
