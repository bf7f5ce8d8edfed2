// How far a flow of steps has come, in as many pieces as there are steps.
import type { Ref } from 'react';
import { useTexts } from '#core/state/language.ts';
import { useAccentTone } from '../theme/accent-tone.tsx';
import { colorOf, tintOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';

export interface StepProgressBarProps {
  count: number;
  /** Counted from 0. */
  current: number;
  /** What fills the piece of the current step, for one that runs by itself. */
  filling?: Ref<HTMLSpanElement>;
  color?: string;
  fillColor?: string;
  height?: number;
}

export function StepProgressBar({ count, current, filling, color, fillColor, height = 3 }: StepProgressBarProps) {
  const t = useTexts();
  const tone = useAccentTone();
  const base = color ?? tone?.content ?? colorOf('primary');
  return (
    <div
      role="progressbar"
      aria-label={t('گام', 'Step', 'خطوة')}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={current + 1}
      aria-valuetext={t(`${current + 1} از ${count}`, `${current + 1} of ${count}`, `${current + 1} من ${count}`)}
      className="flex w-full gap-4"
    >
      {Array.from({ length: count }, (_, step) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: a step is its place
          key={step}
          className="grow overflow-hidden rounded-full"
          style={{ height: scaled(height), background: tintOf(base, 25) }}
        >
          <span
            className={`block h-full origin-left rtl:origin-right ${filling ? '' : 'transition-[width] duration-420 ease-out-cubic'}`}
            ref={step === current ? filling : undefined}
            style={{ width: step <= current ? '100%' : 0, background: fillColor ?? base }}
          />
        </span>
      ))}
    </div>
  );
}
