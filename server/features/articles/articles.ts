// The articles that the office keeps.
import { readingMinutesOf, slugOf } from '#core/model/articles.ts';
import { Article } from '#core/model/records/article.ts';
import { notFound } from '#server/http/refusal.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, listRecords, type StoredRecord } from '#server/store/records.ts';
import { coverOf } from './pictures/files.ts';

export const articleKind = 'article';

const read = (found: StoredRecord) => Article.read(entityOf(found));

export const allArticles = (db: Database): readonly Article[] => listRecords(db, everybody, articleKind).map(read);

export function findArticle(db: Database, id: string): Article {
  const found = findRecord(db, everybody, articleKind, id);
  if (!found) throw notFound;
  return read(found);
}

/** With what is known beside it. */
export function shownArticle(db: Database, article: Article): Article {
  const row = db.sql.get`SELECT views FROM articleView WHERE articleId = ${article.id}`;
  return { ...article, coverId: coverOf(db, article.id) ?? null, viewCount: Number(row?.views ?? 0) };
}

/** Changes what only the server sets. Runs inside a transaction. */
export function setArticle(db: Database, id: string, changes: Partial<Article>): Article {
  const next = { ...findArticle(db, id), ...changes };
  const { id: _, ...doc } = Article.toJson({
    ...next,
    slug: freeSlug(db, next),
    wantedSlug: slugOf(next),
    readingMinutes: readingMinutesOf(next.content),
    updatedAt: new Date().toISOString(),
  });
  changeRecords(db, everybody, [{ kind: articleKind, id, doc, derived: true }]);
  return findArticle(db, id);
}

/** Two articles never share an address: the later one has a number. */
function freeSlug(db: Database, article: Article): string {
  const wanted = slugOf(article);
  if (!wanted) return '';
  // People may have its address, with the number that it was given once.
  const before = article.wantedSlug || article.slug.replace(/-\d+$/, '');
  if (article.publishedAt && before === wanted) return article.slug;
  const taken = new Set(allArticles(db).flatMap(({ id, slug }) => (id === article.id ? [] : slug)));
  let slug = wanted;
  for (let number = 2; taken.has(slug); number++) slug = `${wanted}-${number}`;
  return slug;
}
