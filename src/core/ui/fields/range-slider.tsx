// A bar along which a value is chosen, with a finger, the mouse or the keyboard, in the direction of reading. It stops at
// whole steps and at its very end; a value that lies between two steps stays where it is until it is moved.
import type { KeyboardEvent } from 'react';
import { useIsRtl } from '#core/state/language.ts';
import { ProgressTrack } from '../charts/progress-track.tsx';
import { tick } from '../theme/motion.ts';
import { colorOf } from '../theme/palette.ts';
import { snapped } from './snapped.ts';

export interface RangeSliderProps {
  /** What is chosen; read out. */
  label: string;
  /** From 0 to `max`. */
  value: number;
  /** The value in words; read out. */
  valueText: string;
  max: number;
  step?: number;
  color?: string;
  onChanged: (value: number) => void;
  /** Names the slider for the tour and for tests. */
  id?: string;
}

const thumb =
  '[&::-webkit-slider-thumb]:size-24 [&::-webkit-slider-thumb]:appearance-none [&::-webkit-slider-thumb]:rounded-full [&::-webkit-slider-thumb]:border-4 [&::-webkit-slider-thumb]:border-surface [&::-webkit-slider-thumb]:bg-current [&::-webkit-slider-thumb]:shadow-raised [&::-moz-range-thumb]:size-18 [&::-moz-range-thumb]:rounded-full [&::-moz-range-thumb]:border-4 [&::-moz-range-thumb]:border-surface [&::-moz-range-thumb]:bg-current';

const directions: Readonly<Record<string, number>> = { ArrowUp: 1, PageUp: 1, ArrowDown: -1, PageDown: -1 };

export function RangeSlider(props: RangeSliderProps) {
  const { label, value, valueText, max, step = 1, color = colorOf('primary'), onChanged, id } = props;
  const forwards = useIsRtl() ? -1 : 1;
  const change = (next: number) => {
    if (next === value) return;
    tick();
    onChanged(next);
  };
  const moveByKey = (event: KeyboardEvent) => {
    const direction = { ...directions, ArrowRight: forwards, ArrowLeft: -forwards }[event.key];
    if (!direction) return;
    event.preventDefault();
    change(Math.min(Math.max(value + direction * step, 0), max));
  };
  return (
    <div className="relative flex h-44 min-w-0 grow items-center">
      <ProgressTrack color={color} value={value / max} />
      <input
        aria-label={label}
        aria-valuetext={valueText}
        className={`absolute inset-0 w-full cursor-pointer appearance-none rounded-8 bg-transparent ${thumb}`}
        id={id}
        max={max}
        onChange={({ target }) => change(snapped(target.valueAsNumber, step, max))}
        onKeyDown={moveByKey}
        step="any"
        style={{ color }}
        type="range"
        value={value}
      />
    </div>
  );
}
