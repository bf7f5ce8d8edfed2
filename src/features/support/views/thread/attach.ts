// Choosing what goes along with a message.
import type { Texts } from '#core/model/language.ts';
import { chooseFile } from '#core/platform/choose-file.ts';
import { tr } from '#core/state/language.ts';
import type { ChoiceOption } from '#core/ui/messages/action-sheet.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { type PhotoSource, pickPhoto } from '#core/ui/pictures/pick-photo.ts';
import { showUploadPreview } from '#core/ui/pictures/upload-preview.tsx';

export interface ChosenFile {
  readonly name: string;
  readonly file: Blob;
}

/**
 * Takes the text function as a parameter; the callers here pass `tr`, since they run outside
 * components, where hooks cannot be used.
 */
const photoSources = (t: Texts): readonly ChoiceOption<PhotoSource>[] => [
  { key: 'gallery', icon: 'image', label: t('انتخاب از گالری', 'Choose from gallery', 'اختيار من المعرض') },
  { key: 'camera', icon: 'photo_camera', label: t('دوربین', 'Camera', 'الكاميرا') },
];

export const chooseFileText = (t: Texts) => t('انتخاب فایل', 'Choose file', 'اختيار ملف');

const largestPhoto = { width: 2000 };
/**
 * In bytes: 15 × 1,048,576 = 15,728,640. The toast in `chooseAnyFile` spells out 15 MB by itself,
 * so the two must be changed together.
 */
const largestFile = 15 * 1024 * 1024;

/**
 * Resolves to undefined when a step yields nothing, be it the menu, the photo, the preview or the
 * file.
 */
export async function chooseAttachment(): Promise<ChosenFile | undefined> {
  const options = [...photoSources(tr), { key: 'file', icon: 'attach_file', label: chooseFileText(tr) } as const];
  const source = await showActionSheet<PhotoSource | 'file'>({ options });
  if (source === 'file') return chooseAnyFile();
  const photo = source && (await pickPhoto(source, largestPhoto));
  if (!photo) return;
  const file = await showUploadPreview({
    picture: photo.picture,
    title: tr('فرستادن عکس', 'Send photo', 'إرسال صورة'),
    confirmLabel: tr('فرستادن', 'Send', 'إرسال'),
  });
  // The blob is the one the preview returns, not the picture that was picked; only the name comes
  // from the pick.
  return file && { name: photo.name, file };
}

/**
 * Skips the preview: the picked picture is returned directly, and plain files are not offered.
 */
export async function choosePhoto(): Promise<ChosenFile | undefined> {
  const source = await showActionSheet({
    title: tr('افزودن عکس', 'Add photo', 'إضافة صورة'),
    options: photoSources(tr),
  });
  const photo = source && (await pickPhoto(source, largestPhoto));
  return photo && { name: photo.name, file: photo.picture };
}

export async function chooseAnyFile(): Promise<ChosenFile | undefined> {
  const file = await chooseFile();
  if (!file) return;
  // The limit itself still passes; one byte more shows the toast. The result is then undefined,
  // which a caller cannot tell from a cancelled choice.
  if (file.size <= largestFile) return { name: file.name, file };
  showToast({
    kind: 'danger',
    title: tr('این فایل بزرگ است', 'This file is too large', 'هذا الملف كبير جدًا'),
    subtitle: tr('فایلی تا ۱۵ مگابایت بفرست.', 'Send a file of up to 15 MB.', 'أرسل ملفًا بحجم يصل إلى 15 ميغابايت.'),
  });
}
