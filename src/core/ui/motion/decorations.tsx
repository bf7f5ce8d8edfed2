// Small things around other widgets: a bottom area that slides away, a coloured edge on a card.
import type { ReactNode } from 'react';
import { scaled } from '../theme/scaled.ts';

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

/** A strip of colour as high as its place, fading out at both ends over a length of at most a third. */
function FadingStrip({ color, fadeLength }: { color: string; fadeLength: number }) {
  const fade = `min(${scaled(fadeLength)}, 100% / 3)`;
  return (
    <span
      className="block size-full"
      style={{
        background: `linear-gradient(transparent, ${color} ${fade}, ${color} calc(100% - ${fade}), transparent)`,
      }}
    />
  );
}
