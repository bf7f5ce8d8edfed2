// A form's place for one photo: of a receipt, or of a screen.
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { showActionSheet } from '../messages/action-sheet.tsx';
import { type PhotoSource, type PickedPhoto, pickPhoto } from './pick-photo.ts';
import { useBlobUrl } from './use-blob-url.ts';

/**
 * Undefined when no source was chosen, and also when `pickPhoto` gives nothing. The texts come
 * from `tr`, since this runs on a press and not in a render, where hooks would be allowed.
 */
async function choosePhoto(title: string) {
  const source = await showActionSheet<PhotoSource>({
    title,
    options: [
      { key: 'camera', label: tr('دوربین', 'Camera', 'الكاميرا'), icon: 'photo_camera', tone: 'primary' },
      { key: 'gallery', label: tr('گالری', 'Gallery', 'المعرض'), icon: 'photo_library' },
    ],
  });
  // Both sides are bounded: 4000 × 3000 becomes 1600 × 1200.
  return source && pickPhoto(source, { width: 1600, height: 1600 });
}

export interface PhotoFieldProps {
  /**
   * Held by the caller; the field shows it and reports changes, but keeps no photo itself.
   */
  value: PickedPhoto | undefined;
  onChanged: (photo: PickedPhoto | undefined) => void;
  /** "Add receipt (optional)" */
  addLabel: string;
  /** What it shows, for who cannot see it. */
  name: string;
}

export function PhotoField({ value, onChanged, addLabel, name }: PhotoFieldProps) {
  const t = useTexts();
  const url = useBlobUrl(value?.picture);
  const choose = async () => {
    const picked = await choosePhoto(addLabel);
    // Turning back leaves the photo that was there; only the remove button reports undefined.
    if (picked) onChanged(picked);
  };
  // Goes by the address and not by `value`, because the image below cannot be drawn without one.
  if (!url) {
    return <AppButton fullWidth icon="add_a_photo" label={addLabel} onPress={() => void choose()} variant="outline" />;
  }
  return (
    <div className="flex flex-col gap-8">
      <img alt={name} className="max-h-200 w-full rounded-12 object-cover" src={url} />
      <div className="flex gap-8">
        <AppButton
          fullWidth
          icon="refresh"
          label={t('تغییر', 'Change', 'تغيير')}
          onPress={() => void choose()}
          size="sm"
          variant="ghost"
        />
        <AppButton
          fullWidth
          icon="delete_outline"
          label={t('حذف', 'Remove', 'إزالة')}
          onPress={() => onChanged(undefined)}
          size="sm"
          variant="ghost"
        />
      </div>
    </div>
  );
}
