// Files in conversations: on their way to the server, and back from it.
import { atom } from 'jotai';
import { fetchedFiles } from '#core/live/pictures.ts';
import { docOf } from '#core/model/json.ts';
import { type MessageAttachment, UploadedFile } from '#core/model/records/conversation.ts';
import { type ApiResult, apiPath, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

export const { provider: sentFileProvider, load: loadSentFile } = fetchedFiles(async (client, id) => {
  const { body } = await client.get(apiPath`/chat/attachment/${id}`, undefined, { asBlob: true });
  return body as Blob;
});

/** The last photos that went up from here are shown without fetching them, by their storage key. */
const ownPhotosProvider = atom(() => new Map<string, Blob>());
const photosKept = 24;

export const ownPhoto = (storageKey: string): Blob | undefined => appStore().get(ownPhotosProvider).get(storageKey);

export async function upload(file: Blob, name: string): Promise<ApiResult<UploadedFile>> {
  const form = new FormData();
  form.append('file', file, name);
  const answer = await post((told) => UploadedFile.read(docOf(told)), '/chat/attachment', form);
  if (answer.ok && isPicture(answer.value)) {
    const ownPhotos = appStore().get(ownPhotosProvider);
    ownPhotos.set(answer.value.storageKey, file);
    if (ownPhotos.size > photosKept) ownPhotos.delete(ownPhotos.keys().next().value!);
  }
  return answer;
}

export const isPicture = ({ mimeType }: Pick<UploadedFile, 'mimeType'>): boolean => mimeType.startsWith('image/');

/**
 * The name by which the server gives out a photo that stands inside a text. Undefined for one that does not belong to the
 * message.
 * @param attachments undefined while the text is still being written: then the server knows the photo by its key alone
 */
export const inlineFileId = (storageKey: string, attachments: readonly MessageAttachment[] | undefined) =>
  attachments ? attachments.find((attachment) => attachment.storageKey === storageKey)?.id : storageKey;

/** The same photo, wherever it lies. */
export function loadInline(storageKey: string, attachments: readonly MessageAttachment[] | undefined) {
  const own = ownPhoto(storageKey);
  if (own) return async () => own;
  const id = inlineFileId(storageKey, attachments);
  return id === undefined ? undefined : () => loadSentFile(id);
}
