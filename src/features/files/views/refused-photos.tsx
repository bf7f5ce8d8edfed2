// Photos that could not be saved: the person has the only copy, and says what becomes of it.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { words } from '#core/model/words.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { forgetRefusedPhotos, type RefusedPhoto, refusedPhotosProvider, waitingPicture } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { saveFile } from '#core/ui/messages/sharing.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { SmallPicture } from '#core/ui/pictures/small-picture.tsx';
import { fileOf } from './view-receipts.ts';

/**
 * One shared list for as long as the provider has nothing to give, so that no new array is made
 * with each render.
 */
const none: readonly RefusedPhoto[] = [];

/** Closed without an answer it comes back with the next start. */
export const showRefusedPhotos = () => showAppSheet<void>((close) => <RefusedPhotosSheet onDone={close} />);

function RefusedPhotosSheet({ onDone }: { onDone: () => void }) {
  const t = useTexts();
  // Others may be refused while the sheet is open.
  const photos = useAtomValue(refusedPhotosProvider) ?? none;
  const count = photos.length;
  // Takes the ids from the same render as the save or remove that calls it. A photo refused while
  // one of these is still running is in neither the loop nor this list, so it is not forgotten
  // unseen.
  const forget = () => forgetRefusedPhotos(photos.map(({ id }) => id));
  const save = async () => {
    // One after the other: the next picture is read only when the file of the one before has been
    // handed over.
    for (const { id, fileName } of photos) {
      const picture = await waitingPicture(id);
      if (picture) saveFile(await fileOf(picture, fileName));
    }
    // Comes after the whole loop on purpose. If reading a picture or making its file throws, this
    // is not reached and the photos stay kept, so the person can try again.
    await forget();
    onDone();
  };
  const remove = async () => {
    // A no leaves the sheet open and the photos untouched. The count in the question matches the
    // ids that are then forgotten, as both come from one render.
    if (!(await isSureToDelete(count))) return;
    await forget();
    onDone();
  };
  return (
    <AppSheetFrame
      footer={
        <ButtonPair
          first={
            <AppButton
              fullWidth
              icon="download"
              label={t('ذخیره در گوشی', 'Save to this phone', 'الحفظ على الهاتف')}
              onPress={save}
            />
          }
          second={<AppButton fullWidth label={t(...words.delete)} onPress={remove} variant="ghost" />}
        />
      }
      title={t(
        `${count} عکس ثبت نشد`,
        count === 1 ? 'A photo wasn’t saved' : `${count} photos weren’t saved`,
        `لم تُحفظ ${count} صور`,
      )}
    >
      <p className="pb-12 text-body">{reasonText(photos)}</p>
      <ul className="flex flex-wrap gap-8">
        {photos.map((photo) => (
          <li className="size-80 overflow-clip rounded-12 bg-surface-muted" key={photo.id}>
            <KeptPicture id={photo.id} />
          </li>
        ))}
      </ul>
    </AppSheetFrame>
  );
}

function KeptPicture({ id }: { id: string }) {
  const [picture, setPicture] = useState<Blob>();
  // The void matters: an effect may return only a cleanup function or nothing, and the promise is
  // neither.
  useEffect(() => void waitingPicture(id).then(setPicture), [id]);
  // Nothing is drawn until the picture has been read; the list item around it has a fixed size, so
  // the row does not jump.
  return picture && <SmallPicture picture={picture} size={80} />;
}

function reasonText(photos: readonly RefusedPhoto[]): string {
  // The first reason that is not empty stands for all photos. With reasons of null, 'Too large'
  // and 'No access', the sheet says 'Too large'.
  const [reason] = photos.map((photo) => photo.reason).filter(Boolean);
  // One photo whose record is gone is enough to give this explanation, and it goes before a reason
  // that came with the photos.
  const why = photos.some(({ isGone }) => isGone)
    ? tr(
        'آنچه به آن تعلق داشت جای دیگری حذف شده است.',
        'What it belongs to was deleted elsewhere.',
        'حُذف ما تنتمي إليه من جهاز آخر.',
      )
    : reason;
  const onlyCopy = tr(
    'شاید نسخه‌ی دیگری نداشته باشی؛ در گوشی ذخیره کن تا از دست نرود.',
    'You may have no other copy: save it to this phone to keep it.',
    'قد لا تملك نسخة أخرى؛ احفظها على الهاتف كي لا تضيع.',
  );
  // Without an explanation the advice to save stands alone, so the sheet has a text in either
  // case.
  return why ? `${why} ${onlyCopy}` : onlyCopy;
}

const isSureToDelete = (count: number) =>
  showConfirmSheet({
    title: tr(
      `${count} عکس حذف شود؟`,
      count === 1 ? 'Delete the photo?' : `Delete ${count} photos?`,
      `حذف ${count} صور؟`,
    ),
    message: tr('دیگر برنمی‌گردد.', 'This cannot be undone.', 'لا يمكن التراجع عن ذلك.'),
    confirmLabel: tr(...words.delete),
    destructive: true,
  });
