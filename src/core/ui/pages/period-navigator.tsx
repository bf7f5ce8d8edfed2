// The period in view (mostly a month) between a button to the earlier and one to the later.
import { useId } from 'react';
import { Button } from 'react-aria-components/Button';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';

/**
 * The period itself belongs to the caller: the two callbacks ask for a step, and the new `label`
 * shows that it was taken.
 */
export interface PeriodNavigatorProps {
  label: string;
  onPrevious: () => void;
  onNext: () => void;
  /**
   * Set to false at the last period that may be shown; left out, both directions stay open.
   */
  canGoNext?: boolean;
  canGoPrevious?: boolean;
  /** The smaller form for tight places. */
  compact?: boolean;
}

export function PeriodNavigator({
  label,
  onPrevious,
  onNext,
  canGoNext = true,
  canGoPrevious = true,
  compact = false,
}: PeriodNavigatorProps) {
  const t = useTexts();
  // Links both buttons to the label, so a screen reader can tell from which period "Previous" and
  // "Next" lead away. `useId` keeps several navigators on one page apart. The label is also a
  // polite live region, so a new period is read out while the focus stays on the button.
  const periodId = useId();
  return (
    <div className="flex w-full items-center gap-8">
      <StepIconButton
        compact={compact}
        enabled={canGoPrevious}
        from={periodId}
        icon="chevron_left"
        label={t('قبلی', 'Previous', 'السابق')}
        onPress={onPrevious}
      />
      <span
        aria-live="polite"
        id={periodId}
        className={`min-w-0 grow text-center font-bold ${compact ? 'text-body' : 'text-title-medium'}`}
      >
        {label}
      </span>
      <StepIconButton
        compact={compact}
        enabled={canGoNext}
        from={periodId}
        icon="chevron_right"
        label={t(...words.next)}
        onPress={onNext}
      />
    </div>
  );
}

interface StepIconButtonProps {
  /** The id of the period from which it leads away. */
  from: string;
  icon: IconName;
  label: string;
  enabled: boolean;
  compact: boolean;
  onPress: () => void;
}

/**
 * The invisible `after` layer widens the area that can be pressed by 6 on each side: 34 becomes
 * 46, and the compact 30 becomes 42. It is placed against the button, which is why that is
 * `relative`.
 */
const StepIconButton = ({ from, icon, label, enabled, compact, onPress }: StepIconButtonProps) => (
  <Button
    aria-describedby={from}
    aria-label={label}
    className={`relative grid shrink-0 place-items-center rounded-8 bg-surface-muted text-icon transition-opacity after:absolute after:-inset-6 data-disabled:opacity-35 data-pressed:opacity-60 ${compact ? 'size-30' : 'size-34'}`}
    data-repeatable=""
    isDisabled={!enabled}
    onPress={onPress}
  >
    <Icon name={icon} size={compact ? 20 : 22} />
  </Button>
);
