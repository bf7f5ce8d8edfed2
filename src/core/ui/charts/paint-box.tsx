// A canvas that is sharp on every screen and repaints when its painter, its size or the typeface changes.
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { reducesMotion } from '../theme/motion.ts';
import { scaled } from '../theme/scaled.ts';
import type { Canvas, Size } from './canvas-kit.ts';

export interface PaintBoxProps {
  /** In px at normal text size, as all lengths that the painter sees. The width is that of the place. */
  height: number;
  /** Draws everything; runs for each frame of an animation. */
  paint: (canvas: Canvas, size: Size) => void;
  /** Lies over what stands in the same place instead of taking room. */
  overlay?: boolean;
  /** Comes into sight from the left, without asking the painter again; and once more for each new value. */
  drawIn?: string | number;
  /** It is all there. */
  onDrawnIn?: () => void;
  /** Lies over the canvas. */
  children?: ReactNode;
}

/** Dots and soft lights reach a little over the edge, where a canvas would cut them. */
const margin = 10;

const exactPixels =
  typeof ResizeObserverEntry !== 'undefined' && 'devicePixelContentBoxSize' in ResizeObserverEntry.prototype;

/** What the browser counted, unless it only imitates another screen and counts as its own has them. */
function devicePixels(length: number, counted = 0) {
  const pixels = length * devicePixelRatio;
  return Math.abs(counted - pixels) < 2 ? counted : Math.round(pixels);
}

/** Canvases whose place has a new size, with what paints them there. */
const waiting = new Map<HTMLCanvasElement, () => void>();
/** More pixels in one frame would hold up the page: of several large canvases each gets a frame of its own. */
const enoughForFrame = 250_000;

function paintSoon(canvas: HTMLCanvasElement, paint: () => void) {
  if (waiting.size === 0) requestAnimationFrame(paintWaiting);
  waiting.set(canvas, paint);
}

function paintWaiting() {
  let painted = 0;
  for (const [canvas, paint] of waiting) {
    if (painted >= enoughForFrame) break;
    waiting.delete(canvas);
    paint();
    painted += canvas.width * canvas.height;
  }
  if (waiting.size > 0) requestAnimationFrame(paintWaiting);
}

export function PaintBox({ height, paint, overlay = false, drawIn, onDrawnIn, children }: PaintBoxProps) {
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
      const { contentRect, devicePixelContentBoxSize: [exact] = [] } = entry!;
      paintSoon(element, () => {
        element.width = devicePixels(contentRect.width, exact?.inlineSize);
        element.height = devicePixels(contentRect.height, exact?.blockSize);
        draw();
      });
    });
    observer.observe(element, { box: exactPixels ? 'device-pixel-content-box' : 'content-box' });
    const fontCame = () => draw();
    document.fonts.addEventListener('loadingdone', fontCame);
    return () => {
      observer.disconnect();
      waiting.delete(element);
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
    const reveal = { clipPath: ['inset(0 100% 0 0)', 'inset(0)'] };
    const timing = { duration: reducesMotion() ? 0 : 320, easing: 'cubic-bezier(0.215, 0.61, 0.355, 1)' };
    canvas.current!.animate(reveal, timing).onfinish = () => revealed();
  }, [drawIn]);

  const surplus = `calc(100% + ${scaled(2 * margin)})`;
  return (
    <div
      aria-hidden="true"
      className={`pointer-events-none w-full ${overlay ? 'absolute inset-0' : 'relative'}`}
      style={{ height: scaled(height) }}
    >
      <canvas
        className="absolute max-w-none"
        // Empty until its place is measured; nothing is drawn before.
        height={0}
        width={0}
        ref={canvas}
        style={{ left: scaled(-margin), top: scaled(-margin), width: surplus, height: surplus }}
      />
      {children}
    </div>
  );
}
