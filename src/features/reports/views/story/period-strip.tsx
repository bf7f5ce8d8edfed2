// Steps from week to week or from month to month; longer periods always end now.
import { useAtomValue } from 'jotai';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { canMove, movedPeriod, periodCaption, periodOf } from '../../logic/period.ts';
import type { StoryTabProps } from './story-tab.tsx';

/**
 * Lets the reader step through periods of one kind and return to the current one. It holds no
 * state: each press works out a new choice from the one in its props and reports it through
 * onChoose.
 */
export function PeriodStrip({ choice, onChoose }: StoryTabProps) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  if (!canMove(choice)) return null;
  // Steps are signed: 1 comes from the next button and -1 from the previous one.
  const move = (steps: number) => {
    tick();
    onChoose(movedPeriod(choice, steps));
  };
  // Offset 0 is the current period and negative offsets lie before it. At 0 the way forward is
  // closed and the return button is gone; at -3 both are there, and returning resets the offset
  // but keeps the rest of the choice.
  return (
    <div className="flex flex-wrap items-center justify-center gap-8">
      <PeriodNavigator
        canGoNext={choice.offset < 0}
        compact
        label={periodCaption(periodOf(choice, today), language)}
        onNext={() => move(1)}
        onPrevious={() => move(-1)}
      />
      {choice.offset < 0 && (
        <AppButton
          label={t('برگرد به الان', 'Back to now', 'العودة إلى الآن')}
          onPress={() => onChoose({ ...choice, offset: 0 })}
          size="sm"
          variant="tertiary"
        />
      )}
    </div>
  );
}
