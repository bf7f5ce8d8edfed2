// A canvas that is sharp on every screen and repaints when its painter, its size or the typeface changes.
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { playOnce } from '../staggered-entrance.tsx';
import { scaled } from '../theme/scaled.ts';
import type { Canvas, Size } from './canvas-kit.ts';

export interface PaintBoxProps {
  /** In px at normal text size, as all lengths that the painter sees. The width is that of the place. */
  height: number;
  /** Draws everything; runs for each frame of an animation. */
  paint: (canvas: Canvas, size: Size) => void;
  /** Lies over what stands in the same place instead of taking room. */
  overlay?: boolean;
  /** Comes into sight from the left; runs when it is all there. The painter is not asked again for that. */
  onDrawnIn?: () => void;
  /** Lies over the canvas. */
  children?: ReactNode;
}

/** Dots and soft lights reach a little over the edge, where a canvas would cut them. */
const margin = 10;

const exactPixels =
  typeof ResizeObserverEntry !== 'undefined' && 'devicePixelContentBoxSize' in ResizeObserverEntry.prototype;

export function PaintBox({ height, paint, overlay = false, onDrawnIn, children }: PaintBoxProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const draw = useEffectEvent(() => {
    const element = canvas.current;
    const context = element?.getContext('2d');
    if (!element || !context || element.width === 0 || element.height === 0) return;
    const unit = element.height / (height + 2 * margin);
    context.reset();
    context.scale(unit, unit);
    context.translate(margin, margin);
    paint(context, { width: element.width / unit - 2 * margin, height });
  });

  useEffect(() => {
    const element = canvas.current!;
    const observer = new ResizeObserver(([entry]) => {
      const pixels = entry!.devicePixelContentBoxSize?.[0];
      element.width = pixels?.inlineSize ?? Math.round(entry!.contentRect.width * devicePixelRatio);
      element.height = pixels?.blockSize ?? Math.round(entry!.contentRect.height * devicePixelRatio);
      draw();
    });
    observer.observe(element, { box: exactPixels ? 'device-pixel-content-box' : 'content-box' });
    const fontCame = () => draw();
    document.fonts.addEventListener('loadingdone', fontCame);
    return () => {
      observer.disconnect();
      document.fonts.removeEventListener('loadingdone', fontCame);
    };
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new painter is the reason to draw
  useLayoutEffect(() => draw(), [paint, height]);

  const surplus = `calc(100% + ${scaled(2 * margin)})`;
  return (
    <div
      aria-hidden="true"
      className={`pointer-events-none w-full ${overlay ? 'absolute inset-0' : 'relative'}`}
      style={{ height: scaled(height) }}
    >
      <canvas
        className={`absolute max-w-none ${onDrawnIn ? 'animate-draw-in' : ''}`}
        onAnimationEnd={(event) => {
          playOnce(event);
          onDrawnIn?.();
        }}
        ref={canvas}
        style={{ left: scaled(-margin), top: scaled(-margin), width: surplus, height: surplus }}
      />
      {children}
    </div>
  );
}
