// One photo from the camera or from the phone's pictures.
import { chooseFile } from '#core/platform/choose-file.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '../messages/toast.tsx';
import { type LargestSize, redrawn } from './redraw.ts';

export type PhotoSource = 'camera' | 'gallery';

export interface PickedPhoto {
  /** As the phone calls it. Many phones call every photo the same. */
  readonly name: string;
  readonly picture: Blob;
}

/** Undefined when the person turned back, and when the file was no picture, which they are told. */
export async function pickPhoto(source: PhotoSource, largest: LargestSize): Promise<PickedPhoto | undefined> {
  const file = await chooseFile({ accept: 'image/*', fromCamera: source === 'camera' });
  if (!file) return;
  try {
    return { name: file.name, picture: await redrawn(file, largest) };
  } catch {
    showToast({
      kind: 'danger',
      icon: 'broken_image',
      title: tr('این فایل به‌عنوان عکس باز نشد', 'This file can’t be opened as a photo', 'تعذّر فتح هذا الملف كصورة'),
      subtitle: tr('عکس دیگری انتخاب کن.', 'Choose another photo.', 'اختر صورة أخرى.'),
    });
  }
}
