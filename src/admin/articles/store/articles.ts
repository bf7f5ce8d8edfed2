// Articles on their way to the server and back, for those who write them.
import type { Written } from '#admin/editor/index.ts';
import { noteChange } from '#core/live/revisions.ts';
import { mediaPath } from '#core/model/articles.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { Article } from '#core/model/records/article.ts';
import { apiPath, ask, post, type RequestOptions, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';

export const table = 'article';

const read = (told: unknown) => Article.read(docOf(told));

async function changeArticle(path: string, body: object = {}) {
  const answer = await post(read, path, body);
  noteChange(table);
  return answer;
}

export const publish = (id: string) => changeArticle(apiPath`/admin/article/publish/${id}`);
export const takeBack = (id: string) => changeArticle(apiPath`/admin/article/unpublish/${id}`);
export const schedule = (id: string, scheduledAt: string) =>
  changeArticle(apiPath`/admin/article/schedule/${id}`, { scheduledAt });
export const load = (id: string) => ask(read, apiPath`/admin/article/${id}`);

export const writtenArticles: Written<Article> = {
  record: Article,
  hasContent: ({ title, content }) => title.trim() !== '' && content.trim() !== '',
  // Half a sentence must not come out with the clock, either.
  isOut: ({ status }) => status !== 'draft',
  stage: ({ status }) => status,
  table,
  load,
  save(saved, draft) {
    const body = Article.body(draft);
    if (!saved) return changeArticle('/admin/article', { id: draft.id, ...body });
    return sendEdit(saved, Article.body(saved), body, (edit) =>
      // With what the writer takes it for: nothing reaches readers by a save that did not mean to.
      changeArticle(apiPath`/admin/article/edit/${saved.id}`, { ...edit, status: saved.status }),
    );
  },
  backups: 'article.editor.backup',
};

const apiBase = () => appStore().get(appEnvironmentProvider).apiBaseUrl;

/** Where everybody can see the picture, from wherever the app runs now. */
export const pictureAddress = (id: string): string => apiBase() + mediaPath(id);

export const siteAddress = (slug: string): string => new URL(`/blog/${encodeURIComponent(slug)}`, apiBase()).href;

/** Gives the id of the picture. */
export function sendArticlePicture(articleId: string, use: 'media' | 'cover', picture: Blob, options: RequestOptions) {
  const form = new FormData();
  const place = { objectType: 'article', objectColumn: use, objectId: articleId, main: String(use === 'cover') };
  for (const [name, value] of Object.entries(place)) form.set(name, value);
  form.set('file', picture, 'picture.jpg');
  return post((told) => textOf(docOf(told).id), '/attachment', form, { ...options, timeoutMs: 60_000 });
}

export const removeCover = (coverId: string) => post(() => true, apiPath`/attachment/delete/${coverId}`);
