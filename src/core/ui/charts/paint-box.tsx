// A canvas that is sharp on every screen and repaints when its painter, its size or the typeface changes.
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { scaled } from '../theme/scaled.ts';
import type { Canvas, Size } from './canvas-kit.ts';

export interface PaintBoxProps {
  /** In px at normal text size, as all lengths that the painter sees. The width is that of the place. */
  height: number;
  /** Draws everything; runs for each frame of an animation. */
  paint: (canvas: Canvas, size: Size) => void;
  className?: string;
}

const exactPixels = typeof ResizeObserverEntry !== 'undefined' && 'devicePixelContentBoxSize' in ResizeObserverEntry.prototype;

export function PaintBox({ height, paint, className = '' }: PaintBoxProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const draw = useEffectEvent(() => {
    const element = canvas.current;
    const context = element?.getContext('2d');
    if (!element || !context || element.width === 0 || element.height === 0) return;
    const unit = element.height / height;
    context.reset();
    context.scale(unit, unit);
    paint(context, { width: element.width / unit, height });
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

  return (
    <canvas
      aria-hidden="true"
      className={`block w-full ${className}`}
      ref={canvas}
      style={{ height: scaled(height) }}
    />
  );
}
