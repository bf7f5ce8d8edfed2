// The pictures that an article is to have.

import { fetchedFiles } from '#core/live/pictures.ts';
import { noteChange } from '#core/live/revisions.ts';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { ArticlePicture, type CoverLayout } from '#core/model/records/article-picture.ts';
import { apiPath, ask, post, type RequestOptions } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

/** As the office sees them: also those that readers do not get yet, or any more. */
export const { provider: officePicture } = fetchedFiles(async (client, id) => {
  // The answer is asked for as a blob, which the cast below relies on.
  const { body } = await client.get(apiPath`/admin/article/media/${id}`, undefined, { asBlob: true });
  return body as Blob;
});

const path = '/admin/article/ai/image';

/**
 * One snapshot for each article. Its table name is the one that changeSlot reports to noteChange,
 * so the two must stay the same.
 */
export const picturesOf = serverSnapshots<readonly ArticlePicture[]>((articleId) => ({
  load: () => ask((told) => listOf(told, ArticlePicture.read), path, { articleId }),
  freshFor: 0,
  table: 'article-picture',
}));

export const renewPictures = (articleId: string) => appStore().set(picturesOf(articleId), 'now');

const idIn = (told: unknown) => textOf(docOf(told).attachmentId);

export interface Wish {
  readonly prompt: string;
  readonly promptEn: string;
  readonly headline: string;
  readonly highlight: string;
  readonly subtitle: string;
  readonly textInImage: string;
}

/** Only what is filled goes along; the rest stays as it was planned. */
export const drawPicture = (slotId: string, wish: Partial<Wish>, options: RequestOptions) => {
  // Values are trimmed and blank ones dropped: a prompt of ' a tree ' with a headline of spaces
  // sends only the prompt 'a tree'. The pair is wrapped twice because flatMap takes one layer off.
  const filled = Object.entries(wish).flatMap(([name, text]) => (text.trim() ? [[name, text.trim()]] : []));
  return post(idIn, apiPath`/admin/article/ai/image/generate/${slotId}`, Object.fromEntries(filled), {
    ...options,
    timeoutMs: 180_000,
  });
};

/**
 * Gives the attachment id and, like drawPicture, notes no change in the slots. The time limit
 * stands after the options and so overrides one given by the caller.
 */
export function uploadPicture(articleId: string, slot: number, picture: Blob, options: RequestOptions) {
  const form = new FormData();
  form.set('slot', `${slot}`);
  form.set('file', picture, 'picture.jpg');
  return post(idIn, apiPath`/admin/article/ai/image/upload/${articleId}`, form, { ...options, timeoutMs: 60_000 });
}

/**
 * A template of null means that none is chosen.
 */
export interface CoverText extends Pick<Wish, 'headline' | 'highlight' | 'subtitle'> {
  readonly template: CoverLayout | null;
}

/**
 * Unlike in drawPicture, empty texts go along here, so a cleared headline reaches the server as
 * empty. Only a template of null is left out.
 */
export const recomposeCover = (slotId: string, { template, ...text }: CoverText, options: RequestOptions) =>
  post(idIn, apiPath`/admin/article/ai/image/recompose/${slotId}`, { ...text, ...(template && { template }) }, options);

/**
 * The change is noted after the answer has come, also when the answer is a refusal. Noted any
 * earlier, a reload could still read the old slot.
 */
async function changeSlot(slotPath: string, body: object) {
  const answer = await post((told) => ArticlePicture.read(docOf(told)), slotPath, body, { repeatable: true });
  noteChange('article-picture');
  return answer;
}

/** The picture stands in the text by now. */
export const attachPicture = (slotId: string, attachmentId: string) =>
  changeSlot(apiPath`/admin/article/ai/image/attach/${slotId}`, { attachmentId });
export const describePicture = (slotId: string, alt: string) =>
  changeSlot(apiPath`/admin/article/ai/image/edit/${slotId}`, { alt });
