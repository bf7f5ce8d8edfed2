// One photo from the camera or from the phone's pictures.
import { tr } from '#core/state/language.ts';
import { showToast } from '../messages/toast.tsx';
import { type LargestSize, redrawn } from './redraw.ts';

export type PhotoSource = 'camera' | 'gallery';

export interface PickedPhoto {
  /** As the phone calls it. Many phones call every photo the same. */
  readonly name: string;
  readonly picture: Blob;
}

/** Must follow a tap at once: the browser opens its picker only then. */
function chooseFile(source: PhotoSource): Promise<File | undefined> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = 'image/*';
  if (source === 'camera') input.capture = 'environment';
  input.hidden = true;
  // Some browsers forget an input that is not on the page.
  document.body.append(input);
  const { promise, resolve } = Promise.withResolvers<File | undefined>();
  input.addEventListener('change', () => resolve(input.files?.[0]));
  input.addEventListener('cancel', () => resolve(undefined));
  input.click();
  return promise.finally(() => input.remove());
}

/** Undefined when the person turned back, and when the file was no picture, which they are told. */
export async function pickPhoto(source: PhotoSource, largest: LargestSize): Promise<PickedPhoto | undefined> {
  const file = await chooseFile(source);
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
