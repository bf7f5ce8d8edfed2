// Articles as the office writes them, brings them out and takes them back.

import { slugOf } from '#core/model/articles.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { isoText } from '#core/model/record.ts';
import { Article } from '#core/model/records/article.ts';
import { checkPublished } from '#server/api/published.ts';
import { addResource } from '#server/api/resources.ts';
import type { ById, Routes, Server } from '#server/api/server.ts';
import { Refusal } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { articleKind, findArticle, setArticle, shownArticle } from './articles.ts';
import { planBuild, takeOffSite, tellReaders } from './site/build.ts';

/**
 * Registers the office's routes for articles and keeps the rules for moving them between draft,
 * scheduled and published. Plain edits go through addResource, whose callbacks check the right to
 * publish, refuse a faulty article and call follow after a change. Publishing sets the status and
 * plans a build, so the page appears only once that build has run. Taking an article back deletes
 * its page at once, and readers are told after the transaction.
 */
const permission = 'article';

/** What readers see, or will see by itself, changes only by somebody who may publish. */
export const mayChange = (person: Person, { status }: Pick<Article, 'status'>, sent?: Doc) =>
  checkPublished(person, 'article_publish', status, sent);

/** Why it cannot be read by anybody. */
function faultOf(article: Article): TextTriple | undefined {
  // Spaces alone count as empty.
  if (!article.title.trim() || !article.content.trim()) {
    return ['برای انتشار، عنوان و متن لازم است.', 'A title and body are required to publish.', 'يلزم عنوان ونص للنشر.'];
  }
  // layOut in site/build.ts passes over an article without a slug, so it would be published and
  // yet have no page.
  if (slugOf(article)) return;
  return [
    'از این عنوان نشانی ساخته نمی‌شود؛ در تنظیمات مقاله یک نشانی بنویس.',
    'This title gives no address; write one in the article’s settings.',
    'لا ينتج عن هذا العنوان عنوان رابط؛ اكتب واحدًا في إعدادات المقالة.',
  ];
}

export const articleRoutes: Routes = (app, server) => {
  const { db } = server;
  const shown = (article: Article) => ({ data: shownArticle(db, article) });

  addResource(app, db, {
    path: '/admin/article',
    kind: articleKind,
    record: Article,
    permission,
    owner: everybody,
    shown: (entity) => shownArticle(db, Article.read(entity)) as unknown as Doc,
    check: (person, _id, before, _after, sent) => mayChange(person, Article.read(before), sent),
    // A draft may be incomplete. A scheduled article may not, because publishArticle would throw
    // when its time comes.
    problem: (_id, after) => (after.status !== 'draft' ? faultOf(Article.read(after)) : undefined),
    changed: (id) => follow(server, id),
  });

  app.get<ById>('/admin/article/:id', ({ person, params }) => {
    requirePermission(person, `${permission}_list`);
    return shown(findArticle(db, params.id));
  });

  app.post<ById>('/admin/article/publish/:id', ({ person, params }) => {
    requirePermission(person, 'article_publish');
    return shown(db.transaction(() => publishArticle(db, params.id)));
  });
  app.post<ById>('/admin/article/unpublish/:id', ({ person, params }) => {
    requirePermission(person, 'article_publish');
    // Page and status change together: if either step fails, the article stays published and its
    // page stays up.
    const article = db.transaction(() => {
      takeOffSite(db, params.id);
      return setArticle(db, params.id, { status: 'draft', scheduledAt: null });
    });
    // Only after the transaction, so that whoever asks again at once no longer finds the page.
    tellReaders(server);
    return shown(article);
  });
  app.post<ById>('/admin/article/schedule/:id', ({ person, params, body }) => {
    requirePermission(person, 'article_publish');
    const article = findArticle(db, params.id);
    const fault = faultOf(article);
    if (fault) throw new Refusal(422, (t) => t(...fault));
    if (article.status === 'published') throw isOut;
    const scheduledAt = isoText(textOf(docOf(body).scheduledAt));
    // A time that isoText cannot give is refused in the same way as one in the past, and the
    // present moment counts as past.
    if (!scheduledAt || Date.parse(scheduledAt) <= Date.now()) throw hasPassed;
    return shown(db.transaction(() => setArticle(db, params.id, { status: 'scheduled', scheduledAt })));
  });
};

/** Address, length and time follow from what was written. */
function follow(server: Server, id: string) {
  const { db } = server;
  const isGone = db.transaction(() => {
    // A deleted article has no row here, and then its page must go now rather than with the next
    // build.
    const found = db.sql.get`
      SELECT 1 FROM record WHERE owner = ${everybody} AND kind = ${articleKind} AND id = ${id} AND deletedAt IS NULL`;
    if (!found) {
      takeOffSite(db, id);
      return true;
    }
    // No field is given, but the call returns the article, whose status decides whether the site
    // needs a build.
    const { status } = setArticle(db, id, {});
    if (status === 'published') planBuild(db);
    return false;
  });
  // The flag is carried out of the transaction so that the message is sent after it.
  if (isGone) tellReaders(server);
}

/** Runs inside a transaction. */
export function publishArticle(db: Database, id: string): Article {
  // The fault is looked for again here because scheduled articles arrive without passing the
  // checks of a route.
  const article = findArticle(db, id);
  const fault = faultOf(article);
  if (fault) throw new Refusal(422, (t) => t(...fault));
  planBuild(db);
  // Who takes one back for a moment makes no news of it.
  const publishedAt = article.publishedAt ?? new Date().toISOString();
  return setArticle(db, id, { status: 'published', publishedAt, scheduledAt: null });
}

/**
 * This and the next one stand below the handlers that throw them, which works because handlers run
 * after the module has loaded.
 */
const isOut = new Refusal(409, (t) =>
  t('این مقاله منتشر شده است.', 'This article is published already.', 'هذه المقالة منشورة بالفعل.'),
);
const hasPassed = new Refusal(422, (t) =>
  t('این زمان گذشته است.', 'That time has already passed.', 'لقد مضى هذا الوقت.'),
);
