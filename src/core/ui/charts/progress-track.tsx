// A bar that fills to a share, with a mark for where it should stand by now. What it says stands beside it as a text.
import { colorOf, tintOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { clamp, finiteOrZero } from './drawing.ts';

export interface ProgressTrackProps {
  /** From 0 to 1. */
  value: number;
  /** From 0 to 1; no mark without it. */
  marker?: number | null;
  height?: number;
  color?: string;
  trackColor?: string;
  markerColor?: string;
}

const percent = (share: number) => `${clamp(finiteOrZero(share), 0, 1) * 100}%`;

export function ProgressTrack({
  value,
  marker,
  height = 8,
  color = colorOf('primary'),
  // Seen on every ground, also on a muted one.
  trackColor = tintOf(colorOf('textMuted'), 16),
  markerColor = colorOf('textMuted'),
}: ProgressTrackProps) {
  return (
    <span aria-hidden="true" className="relative block w-full" style={{ height: scaled(height) }}>
      <span className="block size-full overflow-hidden rounded-full" style={{ background: trackColor }}>
        <span
          className="block h-full origin-left rounded-full transition-[width,scale,background] duration-320 ease-out-cubic rtl:origin-right starting:scale-x-0"
          style={{ width: percent(value), background: color }}
        />
      </span>
      {marker != null && (
        <span
          className="absolute -inset-y-3 -ms-1 w-2.5 rounded-full"
          style={{ insetInlineStart: percent(marker), background: markerColor }}
        />
      )}
    </span>
  );
}
