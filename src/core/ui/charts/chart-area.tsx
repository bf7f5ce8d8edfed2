// The place of a chart: a picture with one sentence for those who cannot see it, or, when its points can be chosen, a
// control that takes taps, drags and the arrow keys and reads out the chosen point. Charts run from left to right.
import { type KeyboardEvent, type PointerEvent, type ReactNode, useRef } from 'react';
import { tick } from '../theme/motion.ts';
import { clamp, type Point, type Size } from './drawing.ts';

export interface ChartChoice {
  count: number;
  selectedIndex: number | null;
  /** The point under a finger; null is outside of all. */
  indexAt: (point: Point, size: Size) => number | null;
  onSelect: (index: number, by: 'press' | 'drag' | 'key') => void;
  /** Reads out a point: its name and its value. */
  describe: (index: number) => string;
  /** For charts on which a touch that scrolls the page shall not choose anything. */
  tapsOnRelease?: boolean;
  /** For charts that scroll sideways under the finger. */
  tapsOnly?: boolean;
}

export interface ChartAreaProps {
  /** What the chart shows, in one sentence. */
  label: string;
  /** The height that `indexAt` counts in; see PaintBox. */
  height: number;
  choice?: ChartChoice;
  className?: string;
  children: ReactNode;
}

export function ChartArea({ label, height, choice, className = '', children }: ChartAreaProps) {
  const touch = useRef<{ x: number; dragging: boolean; index?: number | null }>(undefined);
  if (!choice) {
    return (
      <div aria-label={label} className={`relative ${className}`} role="img">
        {children}
      </div>
    );
  }
  const { count, selectedIndex, indexAt, onSelect, describe, tapsOnRelease = false, tapsOnly = false } = choice;

  const selectUnder = (event: PointerEvent, by: 'press' | 'drag') => {
    const box = event.currentTarget.getBoundingClientRect();
    const unit = box.height / height;
    const point = { x: (event.clientX - box.left) / unit, y: (event.clientY - box.top) / unit };
    const index = indexAt(point, { width: box.width / unit, height });
    // Moves come faster than the screen answers, and each point is reported once.
    if (by === 'drag' && index === (touch.current?.index ?? selectedIndex)) return;
    if (touch.current) touch.current.index = index;
    if (index !== null) onSelect(index, by);
  };
  const selectByKey = (event: KeyboardEvent) => {
    if (selectedIndex !== null && (event.key === 'Enter' || event.key === ' ')) {
      event.preventDefault();
      return onSelect(selectedIndex, 'press');
    }
    const current = selectedIndex ?? -1;
    const targets: Record<string, number> = {
      ArrowRight: current + 1,
      ArrowLeft: current - 1,
      Home: 0,
      End: count - 1,
    };
    const target = targets[event.key];
    if (target === undefined) return;
    event.preventDefault();
    const index = clamp(target, 0, count - 1);
    if (index !== selectedIndex) onSelect(index, 'key');
  };
  return (
    <div
      aria-label={label}
      aria-valuemax={count - 1}
      aria-valuemin={0}
      aria-valuenow={selectedIndex ?? 0}
      aria-valuetext={selectedIndex === null ? label : describe(selectedIndex)}
      className={`relative rounded-8 select-none ${tapsOnly ? '' : 'touch-pan-y'} ${className}`}
      data-touchable=""
      onKeyDown={selectByKey}
      onPointerCancel={() => {
        touch.current = undefined;
      }}
      onPointerDown={(event) => {
        touch.current = { x: event.clientX, dragging: false };
        if (!tapsOnly) event.currentTarget.setPointerCapture(event.pointerId);
        if (!tapsOnRelease) selectUnder(event, 'press');
      }}
      onPointerMove={(event) => {
        if (!touch.current) return;
        touch.current.dragging ||= Math.abs(event.clientX - touch.current.x) > 4;
        if (touch.current.dragging && !tapsOnly) selectUnder(event, 'drag');
      }}
      onPointerUp={(event) => {
        if (tapsOnRelease && touch.current?.dragging === false) selectUnder(event, 'press');
        touch.current = undefined;
      }}
      role="slider"
      tabIndex={0}
    >
      {children}
    </div>
  );
}

/** The bar under a finger where all share the width equally. */
export const slotAt =
  (count: number) =>
  ({ x }: Point, { width }: Size) =>
    width > 0 ? clamp(Math.floor((x / width) * count), 0, count - 1) : null;

/** The nearest point where the first lies at the left edge and the last at the right. */
export const pointAt =
  (count: number) =>
  ({ x }: Point, { width }: Size) =>
    width > 0 ? clamp(Math.round((x / width) * (count - 1)), 0, count - 1) : null;

/** Answers each new choice with a small vibration. */
export const ticking =
  (onSelect: (index: number) => void) =>
  (index: number): void => {
    tick();
    onSelect(index);
  };

/** The same, without a word for the point that is chosen already. */
export const whenChanged =
  (selectedIndex: number | null, onSelect: (index: number) => void) =>
  (index: number): void => {
    if (index !== selectedIndex) ticking(onSelect)(index);
  };
