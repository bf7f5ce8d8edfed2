/*
 * Shows a milestone card with sample values, 40 percent reached and 25 verified, whose share
 * button hands a title, two texts and an invitation to the share sheet.
 */
import { useTexts } from '#core/state/language.ts';
import { HaloIcon } from './empty-action-card.tsx';
import { MilestoneCard } from './milestone-card.tsx';
import { showShareCardSheet } from './share-card-sheet.tsx';

export const OnTheWay = () => {
  const t = useTexts();
  // Both wordings go along at once: one names the 12 million, the other only the 40 percent.
  const share = () =>
    showShareCardSheet({
      fileName: 'varnu-milestone.png',
      title: t('وارنو', 'Varnu', 'وارنو'),
      textWithAmounts: t('۴۰٪ راه سفر شمال را رفتم: ۱۲ میلیون تومان', '40% of the way: 12M', '٤٠٪ من الطريق: ١٢ مليون'),
      textWithoutAmounts: t('۴۰٪ راه سفر شمال را رفتم', '40% of the way to the north', '٤٠٪ من الطريق إلى الشمال'),
      invite: { code: 'VRN42', link: 'https://example.com/invite/VRN42' },
    });
  return (
    <MilestoneCard
      milestone={{
        kind: 'milestone',
        title: t('سفر شمال', 'North trip', 'رحلة الشمال'),
        percent: 40,
        verifiedPercent: 25,
        weeks: 0,
      }}
      seedColor="#2e90fa"
      badge={<HaloIcon icon="flag" size={84} />}
      onShare={share}
    />
  );
};
