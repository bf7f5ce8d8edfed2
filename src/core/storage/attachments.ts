// Photos of records. Each is on the device at once, also when its record has never left it, and goes to the server after
// everything else.

import { textOf } from '#core/model/json.ts';
import { type PhotoSubject, photoSubjects } from '#core/model/photo-subjects.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { type ApiClient, type ApiResult, apiPath, guardApiCall } from '#core/network/index.ts';
import { askStore, askWithinPeriod } from './connection.ts';
import { type LaterDeletion, laterDeletion } from './later-deletions.ts';
import { liveList } from './live-lists.ts';
import { readRefusedPhoto, refusedPhotos } from './refused-photos.ts';
import type { JointChange } from './store-calls.ts';

const collection = 'attachment';

export interface Attachment {
  readonly id: string;
  readonly fileName: string;
  /** The server's name for what it shows, and its id. */
  readonly objectType: string;
  readonly objectId: string;
}

/** Those of the records whose photos were looked at, and all that wait; undefined until read. */
export const attachmentsProvider = liveList<Attachment>(collection).listProvider;

const placeOf = (subject: PhotoSubject, objectId: string) => {
  const { code, file } = photoSubjects[subject];
  return { objectType: code, objectColumn: file, objectId };
};

export interface NewPhoto {
  /** However often its record is saved, it is one photo. */
  readonly id: string;
  readonly name: string;
  readonly picture: Blob;
}

/** For `changeTogether`, alone or with the record that the photo belongs to. */
export async function attaching(subject: PhotoSubject, objectId: string, photo: NewPhoto): Promise<JointChange> {
  const { id, name, picture } = photo;
  const place = placeOf(subject, objectId);
  const bytes = new Uint8Array(await picture.arrayBuffer());
  return [
    'change',
    collection,
    id,
    { id, fileName: name, ...place },
    {
      collection,
      entityId: id,
      kind: 'create',
      path: '/attachment',
      body: { id, ...place, main: false },
      file: { name, bytes },
      replacesUnsent: true,
      follows: { collection: photoSubjects[subject].queuedAs, id: objectId },
    },
  ];
}

export const detaching = ({ id, objectId }: Attachment): LaterDeletion => {
  const path = apiPath`/attachment/delete/${id}`;
  const request = { collection, entityId: id, kind: 'delete', path, body: { objectId } } as const;
  return laterDeletion(['change', collection, id, null, request]);
};

/** Asks the server for the photos of one record; those that wait here stay. */
export async function refreshAttachments(
  client: ApiClient,
  subject: PhotoSubject,
  objectId: string,
): Promise<ApiResult<readonly Doc[]>> {
  const ask = askWithinPeriod();
  const place = placeOf(subject, objectId);
  const path = apiPath`/attachment/${place.objectType}/${place.objectColumn}/${objectId}`;
  const answer = await guardApiCall(readPhotos, () => client.get(path));
  // The server does not know the record (yet).
  const isUnknown = !answer.ok && answer.error.kind === 'notFound';
  const photos = answer.ok ? answer.value : isUnknown ? [] : undefined;
  if (!photos) return answer;
  await ask(
    'mirror',
    collection,
    photos.map((photo) => ({ ...photo, ...place })),
    place,
  );
  return { ok: true, value: photos };
}

function readPhotos(value: unknown): readonly Doc[] {
  if (!Array.isArray(value)) throw new TypeError('the answer holds no list');
  return value
    .filter(isDoc)
    .map(({ id, fileName, name }) => ({ id: textOf(id), fileName: textOf(fileName ?? name) }))
    .filter(({ id }) => id !== '');
}

/** Those that the server refused; they wait for the person's decision. */
export const refusedPhotosProvider = liveList(refusedPhotos, undefined, readRefusedPhoto).listProvider;

export const forgetRefusedPhotos = (ids: readonly string[]) => askStore('letGoOfPhotos', ids);

/** A photo that the server does not have. */
export async function waitingPicture(id: string): Promise<Blob | undefined> {
  const bytes = await askStore('file', id);
  return bytes && new Blob([new Uint8Array(bytes)]);
}
