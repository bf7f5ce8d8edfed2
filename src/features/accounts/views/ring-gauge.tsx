// A ring that is filled as far as a share goes, with room in its middle.
import type { ReactNode } from 'react';

export interface RingGaugeProps {
  /** From 0 to 1. */
  share: number;
  /** In px at normal text size, as is the stroke. */
  size: number;
  stroke: number;
  children: ReactNode;
}

export function RingGauge({ share, size, stroke, children }: RingGaugeProps) {
  const length = `${size / 16}rem`;
  const circle = { cx: size / 2, cy: size / 2, r: (size - stroke) / 2, fill: 'none', stroke: 'currentColor' };
  return (
    <div className="relative grid shrink-0 place-items-center text-center" style={{ width: length, height: length }}>
      <svg aria-hidden="true" className="absolute inset-0 size-full -rotate-90" viewBox={`0 0 ${size} ${size}`}>
        <circle {...circle} opacity="0.18" strokeWidth={stroke} />
        {share > 0 && (
          <circle
            {...circle}
            className="transition-[stroke-dasharray] duration-420"
            pathLength="1"
            strokeDasharray={`${share} 1`}
            strokeLinecap="round"
            strokeWidth={stroke}
          />
        )}
      </svg>
      {children}
    </div>
  );
}
