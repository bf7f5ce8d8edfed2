// A ring that fills clockwise from the top to a share, with anything in its middle.
import type { ReactNode } from 'react';
import { formatPercent } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';
import { useColors } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import { scaled } from '../theme/scaled.ts';
import { type Canvas, clamp, type Size, stroke } from './canvas-kit.ts';
import { PaintBox } from './paint-box.tsx';
import { useTween } from './tween.ts';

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
  const target = clamp(progress, 0, 1) || 0;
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
        paint={(canvas, box) => {
          ring(canvas, box, strokeWidth, 1, trackColor);
          if (fraction > 0)
            ring(canvas, box, strokeWidth, fraction, gradient ? sweep(canvas, box, strokeWidth, color) : color);
        }}
      />
      <div className="relative">{children}</div>
    </div>
  );
}

const top = -Math.PI / 2;

function ring(
  canvas: Canvas,
  { width, height }: Size,
  thickness: number,
  share: number,
  color: string | CanvasGradient,
) {
  const path = new Path2D();
  path.arc(width / 2, height / 2, (Math.min(width, height) - thickness) / 2, top, top + share * 2 * Math.PI);
  stroke(canvas, path, { color, width: thickness });
}

function sweep(canvas: Canvas, { width, height }: Size, thickness: number, color: string) {
  // Begins with the round end of the arc, which would otherwise show the colour of the other end.
  const roundEnd = thickness / (Math.min(width, height) - thickness);
  const gradient = canvas.createConicGradient(top - roundEnd, width / 2, height / 2);
  gradient.addColorStop(0, withAlpha(color, 0.55));
  gradient.addColorStop(1, color);
  return gradient;
}
