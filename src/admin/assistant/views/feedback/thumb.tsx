/*
 * Shows a rating as a coloured thumb, with the same verdict as hidden text for screen readers,
 * which get no words from the icon.
 */
import { VisuallyHidden } from 'react-aria-components/VisuallyHidden';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';

export function Thumb({ rating }: { rating: number }) {
  const t = useTexts();
  // 1 counts as liked; 0 and -1 both count as disliked.
  const isLiked = rating > 0;
  return (
    <>
      <IconTile color={colorOf(isLiked ? 'success' : 'danger')} icon={isLiked ? 'thumb_up' : 'thumb_down'} size={36} />
      <VisuallyHidden>{isLiked ? t('پسندید', 'Liked', 'أعجبه') : t('نپسندید', 'Disliked', 'لم يعجبه')}</VisuallyHidden>
    </>
  );
}
