// The photo that came with a claim; a tap shows it on the whole screen.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { notOffered } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { openImageViewer } from '#core/ui/pictures/open-image-viewer.tsx';
import { useBlobUrl } from '#core/ui/pictures/use-blob-url.ts';
import { photoOf } from '../../store/claims.ts';

/**
 * The order of the cases matters. A picture already held is shown even if there is an error as
 * well, a claim without a photo is told apart from a failed load, and the spinner is left for when
 * there is neither a value nor an error.
 */
export function ClaimPhoto({ id }: { id: string }) {
  const t = useTexts();
  const { value, error } = useAtomValue(photoOf(id));
  // value is undefined until something has come, notOffered when the claim has no photo, and
  // otherwise the blob. Folding the first two together gives the hook below one kind of absence;
  // it has to run on each render, photo or not.
  const picture = value === notOffered ? undefined : value;
  const url = useBlobUrl(picture);
  return (
    <div className="grid h-200 place-items-center overflow-clip rounded-12 bg-surface-muted">
      {picture ? (
        <Button
          aria-label={t('بزرگ‌نمایی', 'Zoom in', 'تكبير')}
          className="size-full"
          onPress={() => void openImageViewer({ items: [{ id, load: async () => picture }] })}
        >
          <img alt="" className="size-full object-contain" src={url} />
        </Button>
      ) : value === notOffered ? (
        <Nothing icon="image" text={t('بدون عکس', 'No screenshot', 'بلا صورة')} />
      ) : error ? (
        <Nothing
          icon="broken_image"
          text={t('عکس دریافت نشد.', 'Failed to load the screenshot.', 'تعذّر تحميل الصورة.')}
        />
      ) : (
        <BusySpinner size={22} />
      )}
    </div>
  );
}

const Nothing = ({ icon, text }: { icon: IconName; text: string }) => (
  <p className="flex flex-col items-center gap-6 text-caption text-text-muted">
    <Icon name={icon} size={24} />
    {text}
  </p>
);
