// A quarter, half or three quarters of the way are done.
import { useAtomValue } from 'jotai';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { useTexts } from '#core/state/language.ts';
import { MilestoneCard } from '#core/ui/cards/milestone-card.tsx';
import { showShareCardSheet } from '#core/ui/messages/share-card-sheet.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { goalValueOf } from '../../store/goals.ts';

/**
 * Turns a goal's progress into the highest mark it has passed and shows a shareable card for it,
 * or nothing at all. The marks must stand from high to low, because the search below takes the
 * first one that fits; in rising order a goal at 80% would stop at 25.
 */
const steps = [75, 50, 25];

export function MilestoneBanner({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const { isPriced, progress } = useAtomValue(goalValueOf(goal.id));
  // Half of the way is half of it, whatever binary fractions say.
  const percent = Math.floor(progress * 100 + 1e-6);
  // At 60 percent the 75 fails and 50 fits. Below 25 no mark fits, step is undefined and the
  // banner stays away.
  const step = steps.find((mark) => percent >= mark);
  if (!isPriced || !step || percent >= 100) return null;
  const { onvan } = goal;
  const share = () => {
    const text = t(
      `${step}٪ راه هدف «${onvan}» رو با وارنو رفتم`,
      `I’m ${step}% of the way to “${onvan}” with Varnu`,
      `قطعت ${step}٪ من طريق «${onvan}» مع وارنو`,
    );
    // Both texts are the same because the sentence holds a percentage and the title, but no sum to
    // hide.
    void showShareCardSheet({
      fileName: 'varnu-milestone.png',
      title: onvan || t('جشن وارنو', 'Varnu milestone', 'إنجاز وارنو'),
      textWithAmounts: text,
      textWithoutAmounts: text,
    });
  };
  return (
    <MilestoneCard
      milestone={{ kind: 'milestone', title: onvan, percent: step, weeks: 0 }}
      onShare={share}
      seedColor={lightColors.success}
    />
  );
}
