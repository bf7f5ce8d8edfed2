// Small things around other widgets: a bottom area that slides away, a coloured edge on a card.
import type { ReactNode } from 'react';
import { FadingStrip } from './feedback-controls.tsx';

export const SlideAwayOnHide = ({ hidden, children }: { hidden: boolean; children: ReactNode }) => (
  <div
    inert={hidden}
    className={`transition-[opacity,translate] duration-220 ease-out ${hidden ? 'translate-y-[140%] opacity-0' : ''}`}
  >
    {children}
  </div>
);

export interface AccentEdgeOverlayProps {
  /** Without a colour there is no edge. */
  color?: string;
  width?: number;
  children: ReactNode;
}

/** A line along the start edge of a rounded card, fading towards the corners. */
export const AccentEdgeOverlay = ({ color, width = 4, children }: AccentEdgeOverlayProps) => (
  <div className="relative">
    {children}
    {color && (
      <span className="pointer-events-none absolute inset-y-16 start-0" style={{ width }}>
        <FadingStrip color={color} fadeLength={16} />
      </span>
    )}
  </div>
);
