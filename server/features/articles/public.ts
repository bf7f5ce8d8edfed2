// What everybody reads: the list for stories, the pictures, and the pages of the website.
import type { FastifyReply } from 'fastify';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound } from '#server/http/refusal.ts';
import { coverOf, findPicture, type Picture } from './pictures/files.ts';
import { sharedCover } from './pictures/shared-cover.ts';
import { countView, findPage, isOnSite, isShownOnSite, siteCards } from './site/build.ts';
import { listPage, missingPage, pageHeaders } from './site/page.ts';

/** The pages around them are sandboxed, so that their origin is a strange one. */
const pictureHeaders = {
  'x-content-type-options': 'nosniff',
  'content-security-policy': "default-src 'none'; img-src data:; style-src 'unsafe-inline'; sandbox",
  'cross-origin-resource-policy': 'cross-origin',
};
/** What is taken back has to be gone soon. */
const forMinutes = 'public, max-age=300';

export function sendPicture(reply: FastifyReply, picture: Picture | false | '' | undefined, age: string) {
  if (!picture) throw notFound;
  const headers = { ...pictureHeaders, 'cache-control': age };
  return reply.headers(headers).type(picture.mime).send(Buffer.from(picture.bytes));
}

export const readerRoutes: Routes = (app, { db }) => {
  /** Only what the site has, or its stories lead nowhere. */
  app.get('/article', ({ query }) => {
    const { page, limit } = docOf(query);
    const size = wholeOrZero(limit) || 20;
    const from = (Math.max(wholeOrZero(page), 1) - 1) * size;
    const cards = siteCards(db).toSorted((a, b) => Date.parse(b.publishedAt) - Date.parse(a.publishedAt));
    return { data: cards.slice(from, from + size) };
  });

  app.get<ById>('/article/media/:id', ({ params }, reply) => {
    return sendPicture(reply, isShownOnSite(db, params.id) && findPicture(db, params.id), forMinutes);
  });
  app.get<ById>('/article/cover/:id', ({ params }, reply) => {
    const id = isOnSite(db, params.id) && coverOf(db, params.id);
    return sendPicture(reply, id && findPicture(db, id), forMinutes);
  });
  /** For whoever shows a link to the article with its picture. */
  app.get<ById>('/article/share/:id', ({ params }, reply) =>
    sendPicture(reply, isOnSite(db, params.id) && sharedCover(db, params.id), forMinutes),
  );
};

/** Outside the API, as any page of the web. */
export const siteRoutes: Routes = (app, { db }) => {
  app.get('/blog', (_request, reply) => reply.headers(pageHeaders).send(listPage(siteCards(db))));
  app.get<{ Params: { slug: string } }>('/blog/:slug', ({ params, protocol, host }, reply) => {
    const page = findPage(db, params.slug);
    if (!page) return reply.code(404).headers(pageHeaders).send(missingPage);
    // The reader does not wait for the count.
    reply.raw.once('finish', () => countView(db, page.articleId));
    // Whoever shares the page needs the whole address of its picture.
    const html = page.html.replace('"og:image" content="', (found) => `${found}${protocol}://${host}`);
    return reply.headers(pageHeaders).send(html);
  });
};
