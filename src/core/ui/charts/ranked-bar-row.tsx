// A row of a ranked list with a bar that shows its share.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { colorOf } from '../theme/palette.ts';
import { ProgressTrack } from './progress-track.tsx';

export interface RankedBarRowProps {
  title: string;
  valueText: string;
  /** From 0 to 1. */
  fraction: number;
  leading?: ReactNode;
  subtitle?: string | null;
  trailing?: ReactNode;
  barColor?: string;
  valueColor?: string;
  /**
   * Sets the direction of the title alone; without it the title follows its surroundings.
   */
  titleDirection?: 'ltr' | 'rtl';
  onPress?: () => void;
}

/**
 * Both forms show the same RowContent. Only a row with onPress becomes a button, so a plain one is
 * no stop for the keyboard.
 */
export function RankedBarRow({ onPress, ...row }: RankedBarRowProps) {
  if (!onPress) return <RowContent {...row} />;
  return (
    <Button
      className="block w-full rounded-8 py-2 text-start transition-colors data-pressed:bg-surface-muted"
      onPress={onPress}
    >
      <RowContent {...row} />
    </Button>
  );
}

/**
 * Built of spans throughout, because it may stand inside a button, where block elements such as
 * div are not allowed. The bar is hidden from screen readers, so valueText has to say what it
 * shows. ProgressTrack limits the fraction to 0 to 1, and an empty title becomes a dash.
 */
function RowContent(row: Omit<RankedBarRowProps, 'onPress'>) {
  const { title, valueText, fraction, leading, subtitle, trailing, valueColor, titleDirection } = row;
  const { barColor = colorOf('primary') } = row;
  return (
    <span className="flex flex-wrap items-center gap-x-10 gap-y-4 text-caption">
      {leading}
      <span className="whole-words basis-[5rem]">
        <span className="flex flex-wrap items-center gap-x-6 gap-y-2">
          <span className="line-clamp-2 min-w-0 font-bold" dir={titleDirection}>
            {title || '—'}
          </span>
          {trailing}
        </span>
        {subtitle && <span className="block pt-2 text-text-muted">{subtitle}</span>}
        <span className="block pt-5">
          <ProgressTrack color={barColor} height={6} value={fraction} />
        </span>
      </span>
      <span className="ms-auto min-w-32 text-end font-black" style={{ color: valueColor }}>
        {valueText}
      </span>
    </span>
  );
}
