// Lays out the website anew: all published articles in one go, so that readers have either the old site or the new one.
import { mediaIn, mediaPath, openPictureIn, readingMinutesOf } from '#core/model/articles.ts';
import { textOf } from '#core/model/json.ts';
import type { Article } from '#core/model/records/article.ts';
import type { ArticlePicture } from '#core/model/records/article-picture.ts';
import type { Server } from '#server/api/server.ts';
import type { Database } from '#server/store/database.ts';
import { allArticles } from '../articles.ts';
import { beginningOf, coverOf } from '../pictures/files.ts';
import { allSlots } from '../pictures/slots.ts';
import { escaped, htmlOf, safeHtml } from './markup.ts';
import { articlePage, type Card } from './page.ts';
import { sizeOfPicture } from './picture-size.ts';

/** A change waits so long for those that come with it, in ms. */
const pause = 10_000;

/**
 * A row of siteBuild. While finishedAt is null the build is still to come; once it is set, error
 * tells a failure from a success, where it is null.
 */
interface Build {
  readonly id: number;
  /**
   * Milliseconds since the epoch; isBuildDue says no before this time.
   */
  readonly plannedFor: number;
  readonly finishedAt: string | null;
  readonly error: string | null;
}

/**
 * Two rows are enough: a new one is inserted only when none is open, so only the newest can be
 * open and the one before it is finished.
 */
const lastBuilds = ({ sql }: Database): readonly Build[] =>
  sql.all`SELECT * FROM siteBuild ORDER BY id DESC LIMIT 2` as unknown as readonly Build[];

/** The build that is to come, and the one that was last. */
export function builds(db: Database): { readonly planned?: Build; readonly last?: Build } {
  // With row 7 open and row 6 finished, planned is 7 and last is 6; once 7 is finished, last is 7
  // and planned is left out. Without rows both are left out, since undefined is not null.
  const [newest, earlier] = lastBuilds(db);
  const isOpen = newest?.finishedAt === null;
  const last = isOpen ? earlier : newest;
  return { ...(isOpen && { planned: newest }), ...(last && { last }) };
}

export function planBuild(db: Database) {
  // A planned build keeps its time, so later changes join it and cannot push it back: changes at 0
  // s and at 8 s are both in the build that is due at 10 s.
  if (!builds(db).planned) db.sql.run`INSERT INTO siteBuild (plannedFor) VALUES (${Date.now() + pause})`;
}

/** Their phones keep a list of it. */
export const tellReaders = ({ realtime }: Pick<Server, 'realtime'>) =>
  realtime.tellAll('notification.table', { tableName: 'blog' });

/** What readers must not see any more goes at once. Runs inside a transaction. */
export const takeOffSite = ({ sql }: Database, articleId: string) =>
  sql.run`DELETE FROM sitePage WHERE articleId = ${articleId}`;

export function isBuildDue(db: Database): boolean {
  const { planned } = builds(db);
  return planned !== undefined && planned.plannedFor <= Date.now();
}

/** A failure leaves the site as it was, and says why. */
export function buildSite(db: Database): Build {
  // A build may be asked for when none is planned. The row gives the update below something to
  // close.
  if (!builds(db).planned) db.sql.run`INSERT INTO siteBuild (plannedFor) VALUES (${Date.now()})`;
  const { planned } = builds(db);
  let error: string | null = null;
  try {
    // layOut begins by deleting all pages, and the rollback brings them back when it throws. The
    // outcome is written after this transaction, so the error is kept.
    db.transaction(() => layOut(db));
  } catch (thrown) {
    error = String(thrown);
    console.error('The website could not be built:', thrown);
  }
  const finishedAt = new Date().toISOString();
  // A failed build is closed too, so it is not due again; the next attempt needs a new row.
  db.sql.run`UPDATE siteBuild SET finishedAt = ${finishedAt}, error = ${error} WHERE id = ${planned!.id}`;
  return { ...planned!, finishedAt, error };
}

/** Runs inside a transaction. */
function layOut(db: Database) {
  const { sql } = db;
  // Grouped once for the whole site, as slotsOf would read all the records again for each article.
  const slots = Map.groupBy(allSlots(db), ({ articleId }) => articleId);
  sql.run`DELETE FROM sitePage`;
  for (const article of allArticles(db)) {
    // findPage looks pages up by slug, so there is no page without one.
    if (article.status !== 'published' || !article.slug) continue;
    const card = cardOf(db, article);
    const html = pageOf(db, article, card, slots.get(article.id) ?? []);
    sql.run`
      INSERT INTO sitePage (slug, articleId, card, html)
      VALUES (${article.slug}, ${article.id}, ${JSON.stringify(card)}, ${html})`;
  }
}

const cardOf = (db: Database, article: Article): Card => ({
  id: article.id,
  slug: article.slug,
  title: article.title,
  summary: article.summary,
  tags: article.tags,
  readingMinutes: readingMinutesOf(article.content),
  featured: article.featured,
  hasCover: coverOf(db, article.id) !== undefined,
  publishedAt: article.publishedAt ?? new Date().toISOString(),
});

/**
 * Written into the stored pages, so a change here reaches readers only with the next build.
 */
const api = '/api/v1';

function pageOf(db: Database, article: Article, card: Card, slots: readonly ArticlePicture[]): string {
  const { id, content, contentFormat, coverAlt, seoTitle, seoDescription } = article;
  // The text that the slot holds for this attachment, used where the article gives none of its
  // own.
  const altOf = (attachmentId: string) => slots.find((slot) => slot.attachmentId === attachmentId)?.alt ?? '';
  const draw = (path: string, pictureId: string, alt: string, isFirst = false) => {
    const beginning = beginningOf(db, pictureId);
    // Without a stored picture the whole element is left out, so that no broken image shows.
    if (!beginning) return '';
    const size = sizeOfPicture(beginning);
    // With both sizes the browser keeps the room free and the text does not jump when the picture
    // arrives.
    const room = size ? ` width="${size.width}" height="${size.height}"` : '';
    return `<img src="${api}${path}" alt="${escaped(alt)}"${room}${isFirst ? '' : ' loading="lazy"'}>`;
  };
  const picture = (address: string, alt: string) => {
    const own = mediaIn(address);
    if (own) return draw(mediaPath(own), own, alt || altOf(own));
    // One that is still to be made, or no address at all.
    if (openPictureIn(address) !== undefined || !/^https?:\/\//.test(address)) return '';
    return `<img src="${escaped(address)}" alt="${escaped(alt)}" loading="lazy">`;
  };
  const coverId = coverOf(db, id);
  // The cover's id in the query gives another cover another address, so a cached one is not shown
  // in its place. It also puts the id into the page, where isShownOnSite looks for it. Without a
  // cover this path is built but not used.
  const coverPath = `/article/cover/${encodeURIComponent(id)}?v=${coverId}`;
  return articlePage({
    card,
    seoTitle: textOf(seoTitle),
    seoDescription: textOf(seoDescription),
    cover: coverId ? draw(coverPath, coverId, coverAlt || (slots.find(({ slot }) => slot === 0)?.alt ?? ''), true) : '',
    shareAddress: coverId ? `${api}/article/share/${encodeURIComponent(id)}?v=${coverId}` : '',
    content: contentFormat === 'html' ? safeHtml(content, picture) : htmlOf(content, picture),
  });
}

/**
 * The cards are as the last successful build left them, without later edits, and in no set order;
 * callers sort them.
 */
export const siteCards = ({ sql }: Database): readonly Card[] =>
  sql.all`SELECT card FROM sitePage`.map(({ card }) => JSON.parse(String(card)) as Card);

export const isOnSite = ({ sql }: Database, articleId: string): boolean =>
  sql.get`SELECT 1 FROM sitePage WHERE articleId = ${articleId}` !== undefined;

/** Whether readers get it with some page. */
export const isShownOnSite = ({ sql }: Database, pictureId: string): boolean =>
  sql.get`SELECT 1 FROM sitePage WHERE instr(html, ${pictureId}) > 0` !== undefined;

export function findPage(
  { sql }: Database,
  slug: string,
): { readonly articleId: string; readonly html: string } | undefined {
  // No row gives undefined, which the route answers with the page for a missing article.
  const row = sql.get`SELECT articleId, html FROM sitePage WHERE slug = ${slug}`;
  return row && { articleId: String(row.articleId), html: String(row.html) };
}

/**
 * The first view inserts 1 and later ones run into the conflict and add to it: 1, 2, 3. This needs
 * articleId to be unique in articleView.
 */
export const countView = ({ sql }: Database, articleId: string) =>
  sql.run`
    INSERT INTO articleView (articleId, views) VALUES (${articleId}, 1)
    ON CONFLICT DO UPDATE SET views = views + 1`;
