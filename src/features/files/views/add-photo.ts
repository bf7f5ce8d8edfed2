// From the button to a photo that is ready to be attached: camera or gallery, then a look at it.

import { ApiException } from '#core/model/api-error.ts';
import { fileSizeText } from '#core/model/file-size.ts';
import { newId } from '#core/model/ids.ts';
import type { PhotoSubject } from '#core/model/photo-subjects.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { type PhotoSource, pickPhoto } from '#core/ui/pictures/pick-photo.ts';
import { receiptTextsOf } from '../logic/texts.ts';
import type { HeldPhoto } from '../store/receipts.ts';

const largest = { width: 2000 };

/** @param isHeld the record is still being entered */
export async function addPhoto(subject: PhotoSubject, isHeld: boolean): Promise<HeldPhoto | undefined> {
  const { add, attach } = receiptTextsOf(subject);
  const source = await showActionSheet<PhotoSource>({
    title: tr(...add),
    options: [
      { key: 'camera', label: tr('دوربین', 'Camera', 'الكاميرا'), icon: 'photo_camera', tone: 'primary' },
      {
        key: 'gallery',
        label: tr('انتخاب از گالری', 'Choose from gallery', 'اختيار من المعرض'),
        icon: 'photo_library',
      },
    ],
  });
  const picked = source && (await pickPhoto(source, largest));
  if (!picked) return;
  const { showUploadPreview } = await import('#core/ui/pictures/upload-preview.tsx').catch(() => {
    // The phone does not hold the whole app yet.
    throw new ApiException({ kind: 'network' });
  });
  const picture = await showUploadPreview({
    picture: picked.picture,
    title: tr(...add),
    description: fileSizeText(picked.picture.size, appStore().get(localeControllerProvider)),
    ...(isHeld && { confirmLabel: tr(...attach) }),
  });
  return picture && { id: newId(), name: picked.name, picture };
}
