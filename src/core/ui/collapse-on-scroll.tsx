// Folds a title line or a row of tabs away while the page below it is scrolled, and back when it is at its top again.
import type { ReactNode } from 'react';

export const CollapseOnScroll = ({ collapsed, children }: { collapsed: boolean; children: ReactNode }) => (
  <div
    className={`grid transition-[grid-template-rows] duration-220 ease-out-cubic ${collapsed ? 'grid-rows-[0fr]' : 'grid-rows-[1fr]'}`}
    inert={collapsed}
  >
    <div className={`min-h-0 overflow-clip transition-opacity duration-220 ${collapsed ? 'opacity-0' : ''}`}>
      {children}
    </div>
  </div>
);
