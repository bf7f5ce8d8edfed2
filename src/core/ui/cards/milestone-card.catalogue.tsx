/*
 * Shows the milestone card with made-up figures, one kind at a time. The filter sets the kind, and
 * the card is built anew from it; its share button opens the share sheet with a text with amounts
 * and one without.
 */
import { useState } from 'react';
import type { GoalCelebrationKind } from '#core/model/enums.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '../fields/segmented-filter.tsx';
import { showShareCardSheet } from '../messages/share-card-sheet.tsx';
import { MilestoneCard } from './milestone-card.tsx';

/**
 * Serves as both the keys and the labels of the filter.
 */
const kinds: readonly GoalCelebrationKind[] = ['milestone', 'reached', 'streak', 'debtFree'];

export const Milestones = () => {
  const t = useTexts();
  // As the key of the card too, a change of kind mounts a new card, so confetti can start again
  // for each kind that celebrates.
  const [kind, setKind] = useState<GoalCelebrationKind>('milestone');
  const share = () =>
    showShareCardSheet({
      fileName: 'varnu-milestone.png',
      title: t('وارنو', 'Varnu', 'وارنو'),
      textWithAmounts: t('۴۰٪ راه سفر شمال را رفتم: ۱۲ میلیون تومان', '40% of the way: 12M', '٤٠٪ من الطريق: ١٢ مليون'),
      textWithoutAmounts: t('۴۰٪ راه سفر شمال را رفتم', '40% of the way to the north', '٤٠٪ من الطريق إلى الشمال'),
      invite: { code: 'VRN42', link: 'https://example.com/invite/VRN42' },
    });
  const trip = t('سفر شمال', 'North trip', 'رحلة الشمال');
  return (
    <div className="flex flex-col gap-12">
      <SegmentedFilter onChanged={setKind} segments={kinds.map((key) => ({ key, label: key }))} selectedKey={kind} />
      <MilestoneCard
        key={kind}
        milestone={{ kind, title: kind === 'streak' ? '' : trip, percent: 40, verifiedPercent: 25, weeks: 6 }}
        onShare={share}
        seedColor="#2e90fa"
      />
    </div>
  );
};
