// A bar that slides in over the top of a page once its own controls have scrolled away; the page shines through it.
import type { ReactNode } from 'react';

export const FrostedStickyBar = ({ shown, children }: { shown: boolean; children: ReactNode }) => (
  <div className="sticky top-0 z-10 h-0">
    <div
      className={`absolute inset-x-0 top-0 border-b border-divider bg-background/82 px-16 pt-safe-6 pb-8 shadow-raised backdrop-blur-[18px] transition-[translate,opacity] duration-160 ease-out ${shown ? '' : '-translate-y-full opacity-0'}`}
      inert={!shown}
    >
      {children}
    </div>
  </div>
);
