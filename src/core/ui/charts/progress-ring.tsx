// A ring that fills clockwise from the top to a share, with anything in its middle.
import type { ReactNode } from 'react';
import { formatPercent } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { layered, withAlpha } from '../theme/color.ts';
import { scaled } from '../theme/scaled.ts';
import { arc, clamp, stroke, turn } from './drawing.ts';
import { PaintBox } from './paint-box.tsx';
import { useTween } from './tween.ts';

const pieces = 60;

export interface ProgressRingProps {
  /** From 0 to 1. */
  progress: number;
  size?: number;
  strokeWidth?: number;
  /** "#rrggbb", here and below. */
  color?: string | null;
  trackColor?: string | null;
  gradient?: boolean;
  children?: ReactNode;
}

export function ProgressRing(props: ProgressRingProps) {
  const { progress, size = 96, strokeWidth = 9, gradient = false, children } = props;
  const colors = useColors();
  const language = useLanguage();
  // A share that is not a number becomes 0, so the ring stays empty and its label readable.
  const target = clamp(progress, 0, 1) || 0;
  // Only the painted ring follows the tween; the label reads target and so names the final share
  // at once.
  const fraction = useTween(target);
  const color = props.color ?? colors.primary;
  const trackColor = props.trackColor ?? colors.tagFill;
  return (
    <div
      aria-label={formatPercent(target * 100, language)}
      className="relative grid shrink-0 place-items-center"
      role="img"
      style={{ width: scaled(size), height: scaled(size) }}
    >
      <PaintBox
        height={size}
        overlay
        paint={(drawing, { width, height }) => {
          const middle = { x: width / 2, y: height / 2 };
          // The stroke lies half on each side of its radius. At size 96 and width 9 the radius is
          // 43.5, and the outer edge just reaches 48.
          const radius = (Math.min(width, height) - strokeWidth) / 2;
          // Takes shares of the whole ring. Angles on a canvas start at the right, so a quarter
          // turn is taken off to begin at the top.
          const ring = (from: number, to: number, shade: string) =>
            stroke(drawing, arc(middle, radius, (from - 0.25) * turn, (to - from) * turn), {
              color: shade,
              width: strokeWidth,
            });
          ring(0, 1, trackColor);
          if (fraction === 0) return;
          if (!gradient) return ring(0, fraction, color);
          // A colour that changes along the ring, in pieces too small to be seen.
          for (let piece = 0; piece < pieces; piece++) {
            // The strength grows with the share of the whole ring, not of the filled part: a half
            // full ring ends near 0.77, and only a full one comes close to 1.
            const shade = layered(withAlpha(color, 0.55 + (0.45 * fraction * piece) / pieces), trackColor);
            ring((fraction * piece) / pieces, (fraction * (piece + 1)) / pieces, shade);
          }
        }}
      />
      <div className="relative">{children}</div>
    </div>
  );
}
