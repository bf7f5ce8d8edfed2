// The photos of a record's receipts and documents, in its form or on its page.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { pictureProvider } from '#core/live/pictures.ts';
import type { PhotoSubject } from '#core/model/photo-subjects.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { receiptTextsOf } from '../logic/texts.ts';
import { usePhotoCount } from '../store/photo-count.ts';
import { attachPhotos, fetchReceiptsAgain, type HeldPhoto, type Receipt, receiptsOf } from '../store/receipts.ts';
import { addPhoto } from './add-photo.ts';
import { ReceiptThumbnail } from './receipt-thumbnail.tsx';
import { deleteReceipt, viewReceipts } from './view-receipts.ts';

export interface ReceiptsSectionProps {
  subject: PhotoSubject;
  objectId: string;
  /** How many photos the record says it has, where it does. */
  counted?: number;
  showTitle?: boolean;
}

/** Of a record that is there: a photo is put to it at once. */
export function ReceiptsSection({ subject, objectId, counted, showTitle }: ReceiptsSectionProps) {
  const t = useTexts();
  const { photos, state } = useAtomValue(receiptsOf(subject, objectId));
  const count = usePhotoCount(objectId, counted ?? 0);
  // A record that counts no photos has none to miss.
  const isMissingSome = state === 'failed' && (counted === undefined || count > photos.length);
  return (
    <Photos
      hint={
        photos.length > 0 &&
        t('برای دیدنِ دقیقِ رسید، رویش بزن.', 'Tap a receipt to see it up close.', 'اضغط على الإيصال لرؤيته عن قرب.')
      }
      onAdd={(photo) => attachPhotos(subject, objectId, [photo])}
      receipts={photos}
      showTitle={showTitle}
      subject={subject}
    >
      {isMissingSome && (
        <div className="flex items-center gap-8 pb-8 text-caption text-text-muted">
          <span className="whole-words">
            {t('عکس‌ها خوانده نشد.', 'The photos couldn’t be loaded.', 'تعذّر تحميل الصور.')}
          </span>
          <AppButton
            icon="refresh"
            label={t(...words.retry)}
            onPress={() => fetchReceiptsAgain(subject, objectId)}
            size="xs"
            variant="outline"
          />
        </div>
      )}
    </Photos>
  );
}

export interface ReceiptsFieldProps extends Omit<ReceiptsSectionProps, 'objectId'> {
  /** Left out for a record that is still being entered: its form holds the photos and saves them with it. */
  objectId?: string | undefined;
  photos: readonly HeldPhoto[];
  /** Gets what is to become of the list: the viewer may take out several photos in one go. */
  onChanged: (change: (photos: readonly HeldPhoto[]) => readonly HeldPhoto[]) => void;
}

/** In a form. */
export function ReceiptsField({ objectId, photos, onChanged, ...rest }: ReceiptsFieldProps) {
  const t = useTexts();
  const { subject, showTitle } = rest;
  if (objectId) return <ReceiptsSection {...rest} objectId={objectId} />;
  return (
    <Photos
      held={photos}
      hint={t(...receiptTextsOf(subject).beforeSaving)}
      letGo={(id) => onChanged((left) => left.filter((photo) => photo.id !== id))}
      onAdd={async (photo) => onChanged((others) => [...others, photo])}
      showTitle={showTitle}
      subject={subject}
    />
  );
}

interface PhotosProps {
  subject: PhotoSubject;
  receipts?: readonly Receipt[];
  held?: readonly HeldPhoto[];
  /** Takes one out of the form that holds them; without it the record is there already. */
  letGo?: (id: string) => void;
  onAdd: (photo: HeldPhoto) => Promise<void>;
  hint: string | false;
  showTitle?: boolean | undefined;
  children?: ReactNode;
}

function Photos({ subject, receipts = [], held = [], letGo, onAdd, hint, showTitle, children }: PhotosProps) {
  const t = useTexts();
  const [isBusy, setBusy] = useState(false);
  const texts = receiptTextsOf(subject);
  const view = (place: number) => void viewReceipts({ subject, receipts, held, letGo }, place);
  const add = async () => {
    setBusy(true);
    try {
      const photo = await addPhoto(subject, letGo !== undefined);
      if (photo) await onAdd(photo);
    } catch (error) {
      showSaveFailure(error);
    } finally {
      setBusy(false);
    }
  };
  return (
    <section aria-label={t(...texts.title)}>
      {showTitle && (
        <div className="pb-8">
          <PartHeading level={2}>{t(...texts.title)}</PartHeading>
        </div>
      )}
      {receipts.length + held.length > 0 && (
        <div className="flex flex-wrap gap-8 pb-8">
          {receipts.map((receipt, place) => (
            <StoredPhoto key={receipt.id} onView={() => view(place)} receipt={receipt} subject={subject} />
          ))}
          {held.map(({ id, picture }, place) => (
            <ReceiptThumbnail
              isWaiting
              key={id}
              onDelete={() => letGo?.(id)}
              onView={() => view(receipts.length + place)}
              picture={picture}
            />
          ))}
        </div>
      )}
      {children}
      <AppButton
        icon="add_photo_alternate"
        label={t(...texts.add)}
        loading={isBusy}
        onPress={() => void add()}
        size="sm"
        variant="outline"
      />
      {hint && <p className="pt-6 text-caption text-text-muted">{hint}</p>}
    </section>
  );
}

interface StoredPhotoProps {
  subject: PhotoSubject;
  receipt: Receipt;
  onView: () => void;
}

const StoredPhoto = ({ subject, receipt, onView }: StoredPhotoProps) => (
  <ReceiptThumbnail
    isWaiting={receipt.isWaiting}
    onDelete={() => void deleteReceipt(subject, receipt)}
    onView={onView}
    picture={useAtomValue(pictureProvider(receipt.id))}
  />
);
