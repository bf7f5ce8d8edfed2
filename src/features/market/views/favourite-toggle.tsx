// The heart with which somebody follows a price.
import { useAtomValue } from 'jotai';
import { useRef } from 'react';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import { reducesMotion, tick } from '#core/ui/theme/motion.ts';
import { isFavouriteProvider, toggleFavourite } from '../store/board.ts';

/**
 * The toggle is told which asset it stands for but not whether it is followed; that it reads from
 * the store.
 */
export interface FavouriteToggleProps {
  /** The id of what names the asset. */
  describedBy: string;
  typeId: string;
  /** Among favourites alone the colour would say nothing. */
  isQuiet: boolean;
}

/**
 * The heart is drawn from `isFavouriteProvider` and has no state of its own, so it changes when
 * the store does. `isQuiet` takes away only the colour; the filled shape and the spoken label
 * still tell the state.
 */
export function FavouriteToggle({ typeId, isQuiet, describedBy }: FavouriteToggleProps) {
  const t = useTexts();
  const heart = useRef<HTMLSpanElement>(null);
  const isFavourite = useAtomValue(isFavouriteProvider(typeId));
  const toggle = async () => {
    // `isFavourite` is still the state before the press, so removing gives the 'selection' tick
    // and adding the 'medium' one. Tick and animation come before the await, so the press is
    // answered without waiting for the store.
    tick(isFavourite ? 'selection' : 'medium');
    if (!reducesMotion()) {
      // Swells the heart to 1.35 times its size and back within 270 milliseconds. The animation is
      // started directly on the element and needs no new render.
      heart.current?.animate(
        { scale: [1, 1.35, 1] },
        { duration: 270, easing: 'cubic-bezier(0.175, 0.885, 0.32, 1.275)' },
      );
    }
    // A failure is only reported here; there is no local state to turn back.
    const { ok } = await toggleFavourite(typeId);
    if (!ok) showFailureToast();
  };
  return (
    <button
      aria-describedby={describedBy}
      aria-label={
        isFavourite
          ? t('حذف از علاقه‌مندی‌ها', 'Remove from favourites', 'إزالة من المفضلة')
          : t('افزودن به علاقه‌مندی‌ها', 'Add to favourites', 'إضافة إلى المفضلة')
      }
      className="relative -me-6 -mt-6 grid size-32 shrink-0 place-items-center before:absolute before:-inset-6"
      onClick={toggle}
      type="button"
    >
      <span className={isFavourite && !isQuiet ? 'text-danger' : 'text-icon-muted'} ref={heart}>
        <Icon name={isFavourite ? 'favorite' : 'favorite_border'} size={17} />
      </span>
    </button>
  );
}
