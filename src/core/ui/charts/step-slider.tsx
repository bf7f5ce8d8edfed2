// A card for going back through a short history: a track with one step a point, and a way back to the present.
import { type PointerEvent, useEffect, useRef } from 'react';
import { Button } from 'react-aria-components/Button';
import { Icon } from '../icons/icon.tsx';
import { useColors } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import { glide, reducesMotion, tick } from '../theme/motion.ts';
import type { AppColors } from '../theme/palette.ts';
import { ChartArea } from './chart-area.tsx';
import {
  areaTo,
  blend,
  circle,
  clamp,
  type Drawing,
  fill,
  finiteOrZero,
  line,
  type Point,
  polyline,
  rangeOf,
  type Size,
  stroke,
} from './drawing.ts';
import { PaintBox } from './paint-box.tsx';
import { useTween } from './tween.ts';

export interface StepSliderProps {
  stepCount: number;
  /**
   * Counted from 0 at the left end, and clamped to the track before use.
   */
  selectedIndex: number;
  onChanged: (index: number) => void;
  /** Names the chosen point. */
  title: string;
  startLabel: string;
  endLabel: string;
  /** Shows the pill that leads back to the present. */
  onReset?: () => void;
  resetLabel?: string;
  /** Steps that deserve a stronger vibration. */
  isNotableStep?: (from: number, to: number) => boolean;
  /** Drawn as a small line above the track, one a point. */
  values?: readonly number[];
}

/** The track ends this far from its edges, so that the thumb stays inside. */
const inset = 9;

/**
 * The parent owns the chosen step. Touches and the run after a swipe both end in `select`, which
 * reports through `onChanged`; the thumb then moves once the parent passes the new index back.
 */
export function StepSlider(props: StepSliderProps) {
  const { stepCount, onChanged, title, startLabel, endLabel, onReset, resetLabel, isNotableStep, values } = props;
  const colors = useColors();
  const last = stepCount - 1;
  const current = clamp(props.selectedIndex, 0, last);
  // Share of the track from 0 to 1: step 14 of 20 is 14 / 19, about 0.74. A single step has
  // nothing to divide by and stands at the right end.
  const place = stepCount > 1 ? current / last : 1;
  // Starting at its own target keeps the thumb from sweeping in from the left at first sight.
  // Later changes glide from where it stands.
  const position = useTween(place, { duration: 160, start: place });
  const height = values ? 40 : 30;

  // The step last reported or received. Several moves can arrive before the next render, and
  // `current` would still be the old one for them, so the comparison needs a ref.
  const shown = useRef(current);
  // Takes over a step that the parent set by itself, as after a reset.
  useEffect(() => {
    shown.current = current;
  }, [current]);
  // Called for many positions that round to the same step. Dropping repeats gives one vibration
  // and one report a step.
  const select = (index: number) => {
    if (index === shown.current) return;
    // Must come before the ref is overwritten, since `isNotableStep` needs the step being left.
    tick(isNotableStep?.(shown.current, index) ? 'light' : 'selection');
    shown.current = index;
    onChanged(index);
  };
  // Runs on for a quarter of a second's worth of the finger's speed. At 2 widths a second over 20
  // steps that is 2 × 19 × 0.25 = 9.5, rounded to 10: from step 5 to 15, while from step 14 the
  // clamp ends it at 19.
  const throwing = useThrow((share) => {
    const target = clamp(shown.current + Math.round(share * last * 0.25), 0, last);
    return { from: shown.current, to: target, select };
  });

  // Nearest step to a touch, or null where there is nothing to choose between or no width yet.
  // With 20 steps, x = 100 of 300 gives 6.33 and so step 6.
  const indexAt = ({ x }: Point, { width }: Size) =>
    stepCount < 2 || width <= 0 ? null : clamp(Math.round((x / width) * last), 0, last);
  return (
    <div className="flex flex-col gap-4 rounded-16 border border-border bg-surface px-14 pt-10 pb-8 shadow-raised">
      <div className="flex items-center gap-6">
        <Icon className="text-primary" name="history" size={15} />
        <span className="min-w-0 grow truncate text-[0.8125rem] font-bold">{title}</span>
        {onReset && (
          <Button
            className="flex items-center gap-3 rounded-full border border-primary/35 bg-primary-soft px-10 py-4 text-label-small font-bold text-primary"
            onPress={() => {
              // First of all, or the next frame of a running throw would choose a step again and
              // undo the reset.
              throwing.stop();
              tick();
              onReset();
            }}
          >
            <Icon name="restart_alt" size={13} />
            {resetLabel}
          </Button>
        )}
      </div>
      <div dir="ltr">
        <div
          onPointerCancel={throwing.stop}
          onPointerDownCapture={throwing.begin}
          onPointerMoveCapture={throwing.follow}
          onPointerUpCapture={throwing.release}
        >
          <ChartArea
            choice={{ count: stepCount, selectedIndex: current, indexAt, describe: () => title, onSelect: select }}
            height={height}
            label={`${startLabel} – ${endLabel}`}
          >
            <PaintBox
              height={height}
              paint={(drawing, size) => paintTrack(drawing, size, { position, stepCount, values, colors })}
            />
          </ChartArea>
        </div>
        <div className="flex justify-between text-[0.625rem] text-text-muted">
          <span>{startLabel}</span>
          <span>{endLabel}</span>
        </div>
      </div>
    </div>
  );
}

interface Throw {
  from: number;
  to: number;
  select: (index: number) => void;
}

/** Lets the thumb run on after a quick swipe; `plan` is told how many widths a second the finger did. */
function useThrow(plan: (widthsPerSecond: number) => Throw) {
  // Latest sample of the finger, with its speed in px a second. Nothing drawn depends on it, so it
  // is a ref and causes no render.
  const finger = useRef({ x: 0, time: 0, speed: 0 });
  // Ends the running glide; does nothing until there has been one.
  const halt = useRef(() => {});
  const stop = () => halt.current();
  // Ends a glide when the card goes away, so that it reports no more steps to the parent.
  useEffect(() => () => halt.current(), []);
  // Walks through the steps between, not straight to the target: from 5 to 15, the half-way part
  // 0.5 selects step 10.
  const run = ({ from, to, select }: Throw) => {
    if (to === from) return;
    if (reducesMotion()) return select(to);
    halt.current = glide(300, (part) => select(Math.round(from + (to - from) * part)));
  };
  return {
    stop,
    // Listens in the capture phase, so an old run has ended before the chart inside handles the
    // touch. Speed 0 keeps a plain tap from throwing.
    begin(event: PointerEvent) {
      stop();
      finger.current = { x: event.clientX, time: event.timeStamp, speed: 0 };
    },
    // Speed comes from the last two samples alone: 12 px in 16 ms are 750 px a second.
    follow(event: PointerEvent) {
      const { x, time } = finger.current;
      const seconds = (event.timeStamp - time) / 1000;
      // Leaves out a mouse that merely hovers, and two events with the same time, which would
      // divide by 0.
      if (event.buttons === 0 || seconds <= 0) return;
      finger.current = { x: event.clientX, time: event.timeStamp, speed: (event.clientX - x) / seconds };
    },
    release(event: PointerEvent) {
      const { speed, time } = finger.current;
      // A finger that rested for more than 80 ms before lifting meant to stay there, however fast
      // it came.
      const held = event.timeStamp - time > 80;
      // The sign of the speed gives the direction. 750 px a second on a card 375 px wide make 2
      // widths a second for `plan`.
      if (!held && Math.abs(speed) >= 300) run(plan(speed / event.currentTarget.clientWidth));
    },
  };
}

/**
 * `position` is the moving share from 0 to 1, not a step, so the thumb can stand between two dots.
 */
interface Track extends Pick<StepSliderProps, 'stepCount' | 'values'> {
  position: number;
  colors: AppColors;
}

/**
 * Paints from back to front: history line, track, travelled part, dots, thumb. Changing the order
 * would hide the dots or cut into the thumb.
 */
function paintTrack(drawing: Drawing, { width, height }: Size, { position, stepCount, values, colors }: Track) {
  const y = values ? height - 9 : height / 2;
  const length = width - 2 * inset;
  const accent = colors.primary;
  if (length <= 0) return;
  const along = (share: number) => ({ x: inset + length * share, y });

  if (values && values.length > 1) {
    const numbers = values.map(finiteOrZero);
    const { min, range } = rangeOf(numbers);
    // At a height of 40 the track lies at 31, which gives 20 here: the largest value is at 3, the
    // smallest at 23, which is also where the filled area ends.
    const room = Math.max(1, y - 11);
    const points = numbers.map((value, index) => ({
      x: along(index / (numbers.length - 1)).x,
      y: 3 + room * (1 - (value - min) / range),
    }));
    const curve = polyline(points);
    fill(drawing, areaTo(y - 8, curve, points), withAlpha(accent, 0.08));
    stroke(drawing, curve, { color: withAlpha(accent, 0.38), width: 1.5 });
  }
  line(drawing, along(0), along(1), { color: colors.surfaceMuted, width: 5 });
  if (position > 0) {
    const color = blend(
      drawing,
      [along(0), along(position)],
      [
        [0, withAlpha(accent, 0.45)],
        [1, accent],
      ],
    );
    line(drawing, along(0), along(position), { color, width: 5 });
  }
  // Beyond 24 steps the dots are left out. A single step is excluded because the spacing divides
  // by the number of steps less one.
  if (stepCount > 1 && stepCount <= 24) {
    for (let step = 0; step < stepCount; step++) circle(drawing, along(step / (stepCount - 1)), 2, colors.divider);
  }
  // A radius of 8 within the inset of 9 leaves 1 px free at both ends.
  circle(drawing, along(position), 8, accent);
  circle(drawing, along(position), 3.5, colors.surface);
}
