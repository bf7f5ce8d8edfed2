// The photos of one record: those that the server has, and those that wait here.
import { atom } from 'jotai';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { type PhotoSubject, photoSubjects } from '#core/model/photo-subjects.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import {
  type Attachment,
  attaching,
  attachmentsProvider,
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
  subject: PhotoSubject,
  objectId: string,
  photos: readonly NewPhoto[],
): Promise<JointChange[]> => Promise.all(photos.map((photo) => attaching(subject, objectId, photo)));

/** Puts photos to a record that is there already. */
export const attachPhotos = async (subject: PhotoSubject, objectId: string, photos: readonly NewPhoto[]) =>
  changeTogether(...(await photosOf(subject, objectId, photos)));

export interface Receipt extends Attachment {
  /** The server does not have it yet. */
  readonly isWaiting: boolean;
}

export interface Receipts {
  readonly photos: readonly Receipt[];
  /** Known: there are no others. */
  readonly state: 'loading' | 'failed' | 'known';
}

const fetched = serverSnapshots((subject: PhotoSubject, objectId: string) => ({
  load: (client) => refreshAttachments(client, subject, objectId),
  freshFor: 30_000,
  basis: atom((get) => get(collectionChangeCountsProvider).get(photoSubjects[subject].countedBy)),
}));

export const receiptsOf = perKey((subject: PhotoSubject, objectId: string) =>
  atom((get): Receipts => {
    const { value, error } = get(fetched(subject, objectId));
    const waiting = get(recordSyncStatesProvider('attachment'));
    const deleted = get(pendingDeletionIdsProvider);
    const photos = (get(attachmentsProvider) ?? [])
      .filter((photo) => photo.objectId === objectId && photo.objectType === photoSubjects[subject].code)
      .filter(({ id }) => !deleted.has(id))
      .map((photo) => ({ ...photo, isWaiting: waiting.has(photo.id) }));
    return { photos, state: value ? 'known' : error ? 'failed' : 'loading' };
  }),
);

export const fetchReceiptsAgain = (subject: PhotoSubject, objectId: string) =>
  void appStore().set(fetched(subject, objectId), 'now');
