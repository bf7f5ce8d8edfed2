// List items that come in one after another.
import type { AnimationEvent, ReactNode } from 'react';

const step = 28;
const latest = 14;

/** Ends an entrance for good: the browser would play it again whenever the page is shown again. */
export function playOnce({ target, currentTarget }: AnimationEvent<HTMLElement>) {
  if (target === currentTarget) currentTarget.style.animationName = 'none';
}

export const StaggeredEntrance = ({ index, children }: { index: number; children: ReactNode }) => (
  <div
    className="animate-rise"
    style={{ animationDelay: `${Math.min(latest, Math.max(0, index)) * step}ms` }}
    onAnimationEnd={playOnce}
  >
    {children}
  </div>
);
