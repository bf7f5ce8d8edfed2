// How far a flow of steps has come, in as many pieces as there are steps.
import { useTexts } from '#core/state/language.ts';
import { useAccentTone } from '../theme/accent-tone.tsx';
import { colorOf, tintOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';

export interface StepProgressBarProps {
  count: number;
  /** Counted from 0. */
  current: number;
  /** The part of the current step that has passed, from 0 to 1, where the step runs by itself. */
  progress?: number;
  color?: string;
  fillColor?: string;
  height?: number;
}

export function StepProgressBar({ count, current, progress, color, fillColor, height = 3 }: StepProgressBarProps) {
  const t = useTexts();
  const tone = useAccentTone();
  const base = color ?? tone?.content ?? colorOf('primary');
  const fillOf = (step: number) => (step === current ? (progress ?? 1) : step < current ? 1 : 0);
  return (
    <div
      role="progressbar"
      aria-label={t('گام', 'Step', 'خطوة')}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={current + 1}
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
            className={`block h-full ${progress === undefined ? 'transition-[width] duration-420 ease-out-cubic' : ''}`}
            style={{ width: `${Math.min(1, Math.max(0, fillOf(step))) * 100}%`, background: fillColor ?? base }}
          />
        </span>
      ))}
    </div>
  );
}
