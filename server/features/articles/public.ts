// What everybody reads: the list for stories, the pictures, and the pages of the website.
import { docOf, wholeOrZero } from '#core/model/json.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound } from '#server/http/refusal.ts';
import { coverOf, findPicture } from './pictures/files.ts';
import { countView, findPage, isOnSite, siteCards } from './site/build.ts';
import { listPage, missingPage, pageHeaders } from './site/page.ts';

/** The pages around them are sandboxed, so that their origin is a strange one. */
const pictureHeaders = {
  'x-content-type-options': 'nosniff',
  'content-security-policy': "default-src 'none'; img-src data:; style-src 'unsafe-inline'; sandbox",
  'cross-origin-resource-policy': 'cross-origin',
};
const forGood = 'public, max-age=31536000, immutable';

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
    const picture = findPicture(db, params.id);
    if (!picture) throw notFound;
    return reply
      .headers({ ...pictureHeaders, 'cache-control': forGood })
      .type(picture.mime)
      .send(Buffer.from(picture.bytes));
  });
  app.get<ById>('/article/cover/:id', ({ params, query }, reply) => {
    // Of what is not out, the office asks for the picture itself.
    const id = isOnSite(db, params.id) && coverOf(db, params.id);
    const picture = id && findPicture(db, id);
    if (!picture) throw notFound;
    // Pages name the cover that they mean.
    const age = docOf(query).v === id ? forGood : 'public, max-age=300';
    return reply
      .headers({ ...pictureHeaders, 'cache-control': age })
      .type(picture.mime)
      .send(Buffer.from(picture.bytes));
  });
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
