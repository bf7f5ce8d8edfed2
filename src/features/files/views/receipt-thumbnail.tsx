// One photo as a tile: a tap shows it on the whole screen, the small cross removes it.
import { Button } from 'react-aria-components/Button';
import type { FetchedPicture } from '#core/live/pictures.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { SmallPicture } from '#core/ui/pictures/small-picture.tsx';

export interface ReceiptThumbnailProps {
  /**
   * A Blob is drawn as the picture, 'failed' as a broken image, and whatever else comes as a
   * spinner. Both buttons work in each of these states, so a photo can be opened or removed before
   * it has loaded.
   */
  picture: FetchedPicture;
  /** Marks a photo that is on this device alone. */
  isWaiting: boolean;
  onView: () => void;
  /**
   * Called straight from the press. Asking first is up to the caller: a stored photo goes through
   * deleteReceipt, while one held by a form leaves it at once.
   */
  onDelete: () => void;
}

/**
 * The two buttons are siblings, since a button must not contain another. The 72 wide picture sits
 * at the bottom start of a 76 wide box, which lets the cross stand out by 4 at the opposite
 * corner.
 */
export function ReceiptThumbnail({ picture, isWaiting, onView, onDelete }: ReceiptThumbnailProps) {
  const t = useTexts();
  return (
    <div className="relative size-76">
      <Button
        aria-label={t('نمایش رسید', 'View receipt', 'عرض الإيصال')}
        className="absolute start-0 bottom-0 grid size-72 place-items-center overflow-clip rounded-12 border border-border bg-surface text-icon-muted"
        onPress={onView}
      >
        {picture instanceof Blob ? (
          <SmallPicture picture={picture} size={72} />
        ) : picture === 'failed' ? (
          <Icon name="broken_image" size={22} />
        ) : (
          <BusySpinner size={16} />
        )}
      </Button>
      {isWaiting && (
        <span
          aria-label={t('هنوز آپلود نشده', 'Not uploaded yet', 'لم يُرفع بعد')}
          className="pointer-events-none absolute start-4 bottom-4 grid size-19 place-items-center rounded-full bg-surface text-text-secondary"
          role="img"
        >
          <Icon name="cloud_upload" size={13} />
        </span>
      )}
      <Button
        aria-label={t(...words.delete)}
        className="absolute end-0 top-0 flex size-28 justify-end"
        onPress={onDelete}
      >
        <span className="grid size-20 place-items-center rounded-full border-2 border-surface bg-danger-strong text-on-primary">
          <Icon name="close" size={13} />
        </span>
      </Button>
    </div>
  );
}
