// How many photos a payment has; a tap shows them.
import { Button } from 'react-aria-components/Button';
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { photoCountText } from '../logic/photo-count-text.ts';

export interface PhotoCountChipProps {
  count: number;
  onPress?: () => void;
}

/**
 * With `onPress` the pill becomes a button, without it a labelled picture. Both carry the same
 * label, as the bare number would not say what it counts.
 */
export function PhotoCountChip({ count, onPress }: PhotoCountChipProps) {
  const t = useTexts();
  const language = useLanguage();
  // Also covers numbers below zero, which `usePhotoCount` gives when a deletion waits and the
  // server counts none: 0 - 1 = -1. The hooks stand above this return because they must run in
  // every render.
  if (count < 1) return null;
  const label = photoCountText(t, count);
  const pill = (
    <span className="flex items-center gap-2 rounded-full border border-border bg-surface-muted px-6 py-2 text-label-small font-bold text-text">
      <Icon name="attach_file" size={12} />
      {formatNumber(count, { language })}
    </span>
  );
  return onPress ? (
    <Button aria-label={label} className="-my-6 grid min-h-32 shrink-0 place-items-center px-2" onPress={onPress}>
      {pill}
    </Button>
  ) : (
    <span aria-label={label} className="shrink-0" role="img" title={label}>
      {pill}
    </span>
  );
}
