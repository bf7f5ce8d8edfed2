// The small turning ring that stands where something is at work.
import { ProgressBar } from 'react-aria-components/ProgressBar';
import { useTexts } from '#core/state/language.ts';
import { colorOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';

export interface BusySpinnerProps {
  size?: number;
  color?: string;
  /** The thickness of the ring. */
  stroke?: number;
}

/**
 * Defaults are worked out from left to right, so `stroke` sees the final `size`: 20 gives 2.4, and
 * 24 or more gives 3. `color` reaches the ring through `currentColor`.
 */
export function BusySpinner({ size = 20, color = colorOf('primary'), stroke = size < 24 ? 2.4 : 3 }: BusySpinnerProps) {
  const t = useTexts();
  // The box follows the text size, while the viewBox stays in plain units. With 20 and 2.4 the
  // radius is 8.8, so the outer edge lies at 8.8 + 1.2 = 10, just touching the box.
  const length = scaled(size);
  return (
    <ProgressBar
      isIndeterminate
      aria-label={t('در حال انجام', 'In progress', 'قيد التنفيذ')}
      className="inline-flex shrink-0"
      style={{ width: length, height: length, color }}
    >
      <svg aria-hidden="true" className="size-full animate-spin" viewBox={`0 0 ${size} ${size}`} fill="none">
        <circle
          cx={size / 2}
          cy={size / 2}
          r={(size - stroke) / 2}
          stroke="currentColor"
          strokeWidth={stroke}
          strokeLinecap="round"
          pathLength={100}
          strokeDasharray="70 30"
        />
      </svg>
    </ProgressBar>
  );
}
