// The photos of one record: those that the server has, and those that wait here.
import { atom } from 'jotai';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { type ReceiptSubject, receiptSubjects } from '#core/model/enums/dues.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import {
  type Attachment,
  attaching,
  attachmentsProvider,
  type CollectionKind,
  changeTogether,
  collectionChangeCountsProvider,
  type JointChange,
  type NewPhoto,
  recordSyncStatesProvider,
  refreshAttachments,
} from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';

/** A photo that its form holds until the record is saved. */
export type HeldPhoto = NewPhoto;

/** For `changeTogether`, beside the new record to which they belong. */
export const photosOf = (
  subject: ReceiptSubject,
  objectId: string,
  photos: readonly NewPhoto[],
): Promise<JointChange[]> => Promise.all(photos.map((photo) => attaching(subject, objectId, photo)));

/** Puts photos to a record that is there already. */
export const attachPhotos = async (subject: ReceiptSubject, objectId: string, photos: readonly NewPhoto[]) =>
  changeTogether(...(await photosOf(subject, objectId, photos)));

/** The kind of record that counts the photos, and so tells of a change made elsewhere. */
const counters: Readonly<Record<ReceiptSubject, CollectionKind>> = {
  transaction: 'transaction',
  talab: 'talab',
  aghsat: 'aghsat',
  talabPardakht: 'talab-pardakht',
  aghsatPardakht: 'aghsat',
};

export interface Receipt extends Attachment {
  /** The server does not have it yet. */
  readonly isWaiting: boolean;
}

export interface Receipts {
  readonly photos: readonly Receipt[];
  /** Known: there are no others. */
  readonly state: 'loading' | 'failed' | 'known';
}

const fetched = serverSnapshots((subject: ReceiptSubject, objectId: string) => ({
  load: (client) => refreshAttachments(client, subject, objectId),
  freshFor: 30_000,
  basis: atom((get) => get(collectionChangeCountsProvider).get(counters[subject])),
}));

export const receiptsOf = perKey((subject: ReceiptSubject, objectId: string) =>
  atom((get): Receipts => {
    const { value, error } = get(fetched(subject, objectId));
    const waiting = get(recordSyncStatesProvider('attachment'));
    const deleted = get(pendingDeletionIdsProvider);
    const photos = (get(attachmentsProvider) ?? [])
      .filter((photo) => photo.objectId === objectId && photo.objectType === receiptSubjects[subject].code)
      .filter(({ id }) => !deleted.has(id))
      .map((photo) => ({ ...photo, isWaiting: waiting.has(photo.id) }));
    return { photos, state: value ? 'known' : error ? 'failed' : 'loading' };
  }),
);

export const fetchReceiptsAgain = (subject: ReceiptSubject, objectId: string) =>
  void appStore().set(fetched(subject, objectId), 'now');
