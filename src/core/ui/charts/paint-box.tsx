// The place of a picture that is drawn in code. It is drawn anew when its painter, its size or the typeface changes.
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { reducesMotion } from '../theme/motion.ts';
import { scaled } from '../theme/scaled.ts';
import type { Drawing, Size } from './drawing.ts';

export interface PaintBoxProps {
  /** In px at normal text size, as all lengths that the painter sees. The width is that of the place. */
  height: number;
  /** Draws everything; runs for each frame of an animation. */
  paint: (drawing: Drawing, size: Size) => void;
  /** Lies over what stands in the same place instead of taking room. */
  overlay?: boolean;
  /** Comes into sight from the left, without asking the painter again; and once more for each new value. */
  drawIn?: string | number;
  /** It is all there. */
  onDrawnIn?: () => void;
  /** Lies over the picture. */
  children?: ReactNode;
}

export function PaintBox({ height, paint, overlay = false, drawIn, onDrawnIn, children }: PaintBoxProps) {
  const picture = useRef<SVGSVGElement>(null);
  const measured = useRef<Size>(undefined);
  const draw = useEffectEvent(() => {
    // The observer may still tell of a picture that has just left.
    if (!measured.current || !picture.current) return;
    const width = (measured.current.width * height) / measured.current.height;
    picture.current.setAttribute('viewBox', `0 0 ${width} ${height}`);
    picture.current.replaceChildren();
    paint(picture.current, { width, height });
  });

  useEffect(() => {
    const observer = new ResizeObserver(([entry]) => {
      const { width, height } = entry!.contentRect;
      measured.current = width > 0 && height > 0 ? { width, height } : undefined;
      draw();
    });
    observer.observe(picture.current!);
    const fontCame = () => draw();
    document.fonts.addEventListener('loadingdone', fontCame);
    return () => {
      observer.disconnect();
      document.fonts.removeEventListener('loadingdone', fontCame);
    };
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new painter is the reason to draw
  useLayoutEffect(() => draw(), [paint, height]);

  const drawnFor = useRef<string | number>(undefined);
  const revealed = useEffectEvent(() => onDrawnIn?.());
  useLayoutEffect(() => {
    // A page that was covered and is shown again starts its effects anew.
    if (drawIn === undefined || drawnFor.current === drawIn) return;
    drawnFor.current = drawIn;
    // Dots and soft lights reach a little over the edge.
    const reveal = { clipPath: ['inset(-10px 100% -10px -10px)', 'inset(-10px)'] };
    const timing = { duration: reducesMotion() ? 0 : 320, easing: 'cubic-bezier(0.215, 0.61, 0.355, 1)' };
    picture.current!.animate(reveal, timing).onfinish = () => revealed();
  }, [drawIn]);

  return (
    <div
      aria-hidden="true"
      className={`pointer-events-none w-full ${overlay ? 'absolute inset-0' : 'relative'}`}
      style={{ height: scaled(height) }}
    >
      <svg className="block size-full overflow-visible" ref={picture} />
      {children}
    </div>
  );
}
