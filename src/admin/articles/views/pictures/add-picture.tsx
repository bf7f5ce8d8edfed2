// A photo from this device for the text of an article: looked at, described and sent.
import { useState } from 'react';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { pickPhoto } from '#core/ui/pictures/pick-photo.ts';
import { useBlobUrl } from '#core/ui/pictures/use-blob-url.ts';
import { pictureAddress, sendArticlePicture } from '../../store/articles.ts';
import { type Desk, savedOnce } from '../desk.ts';
import { altHelp } from '../texts.ts';

/**
 * What the caller needs to write the picture into the text; the upload is over by the time it
 * exists.
 */
export interface AddedPicture {
  readonly alt: string;
  readonly address: string;
}

/**
 * Limits the width only. The picture cards use the same limit for chosen, pasted and clipboard
 * pictures.
 */
export const largestPhoto = { width: 2400 };
const longestAlt = 400;

/**
 * The save comes first because the upload needs the id of an article, and so nobody picks a photo
 * for one that can't be saved. Each step that ends without a result ends the whole with undefined.
 */
export async function addPicture(desk: Desk): Promise<AddedPicture | undefined> {
  const articleId = await savedOnce(desk);
  if (!articleId) return;
  const photo = await pickPhoto('gallery', largestPhoto);
  return photo && showAppSheet<AddedPicture>(() => <AddSheet articleId={articleId} picture={photo.picture} />);
}

/**
 * Nothing is sent until "Insert" is pressed; until then the picture is shown from the device. The
 * description is cut at 400 code points while typing.
 */
function AddSheet({ articleId, picture }: { articleId: string; picture: Blob }) {
  const t = useTexts();
  const [alt, setAlt] = useState('');
  const url = useBlobUrl(picture);
  return (
    <FormSheet<AddedPicture>
      failed={t('عکس فرستاده نشد', 'Image upload failed', 'فشل رفع الصورة')}
      save={async (signal) => {
        // A failed answer has to become an exception, or the next line would build an address
        // without an id. The description isn't part of the upload: it goes back to the caller,
        // trimmed, for the markup.
        const id = dataOrThrow(await sendArticlePicture(articleId, 'media', picture, { signal }));
        return { alt: alt.trim(), address: pictureAddress(id) };
      }}
      saveLabel={t('درج', 'Insert', 'إدراج')}
      title={t('افزودن تصویر', 'Add image', 'إضافة صورة')}
    >
      <img alt="" className="max-h-260 w-full rounded-16 object-contain" src={url} />
      <AppTextField
        helperText={t(...altHelp)}
        label={t('متن جایگزین', 'Alt text', 'النص البديل')}
        onChanged={(next) => setAlt(Array.from(next).slice(0, longestAlt).join(''))}
        value={alt}
      />
    </FormSheet>
  );
}
