// The pictures that an article is to have: made, sent, composed anew and described.

import { mediaPath } from '#core/model/articles.ts';
import { imageTypeOf } from '#core/model/image-type.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { type ArticlePicture, coverLayouts } from '#core/model/records/article-picture.ts';
import { whileWaited } from '#server/ai/asker.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { largestFile, longestFileName, readForms } from '#server/http/files.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { findAttachment } from '#server/store/attachments.ts';
import { findArticle } from '../articles.ts';
import { sendPicture } from '../public.ts';
import { mayChange } from '../routes.ts';
import { findPicture, keepPicture, setCover } from './files.ts';
import { composeFor, makePicture, noteCover } from './make.ts';
import { findSlot, slotsOf, writeSlot } from './slots.ts';

const path = '/admin/article/ai/image';

export const pictureRoutes: Routes = (app, server) => {
  const { db } = server;

  /** A picture in the text is seen with the text; a cover is seen at once. */
  const changeable = (person: Person, slot: ArticlePicture) => {
    // Whoever may update articles may change the pictures in a text; for a cover, slot 0,
    // mayChange has to agree for the article as well. Gives the slot back, so that a route can
    // check and read in one step.
    requirePermission(person, 'article_update');
    if (slot.slot === 0) mayChange(person, findArticle(db, slot.articleId));
    return slot;
  };
  const made = (attachmentId: string) => ({ data: { attachmentId, mediaUrl: mediaPath(attachmentId) } });
  // Leaves out what is empty. makePicture lays these over the slot, so a field that was not sent
  // keeps its earlier value instead of losing it.
  const filled = (sent: Doc, ...names: readonly string[]) =>
    Object.fromEntries(names.flatMap((name) => (textOf(sent[name]) ? [[name, textOf(sent[name])]] : [])));

  /** Also of what readers do not see yet, or any more. */
  app.get<ById>('/admin/article/media/:id', ({ person, params }, reply) => {
    requirePermission(person, 'article_list');
    // Private, as the picture was given to someone with a permission: the browser may keep it for
    // an hour, a shared cache may not.
    return sendPicture(reply, findPicture(db, params.id), 'private, max-age=3600');
  });

  app.get(path, ({ person, query }) => {
    requirePermission(person, 'article_update');
    return { data: slotsOf(db, textOf(docOf(query).articleId)) };
  });

  app.post<ById>(`${path}/generate/:id`, async ({ person, params, body }, reply) => {
    // Comes before findSlot, so that someone without the permission does not learn which slots
    // exist.
    requirePermission(person, 'article_update');
    // Reads the slot and the article anew each time. makePicture calls it again after the drawing,
    // which can take long enough for the article to change.
    const check = () => changeable(person, findSlot(db, params.id));
    const slot = check();
    const wish = filled(docOf(body), 'prompt', 'promptEn', 'headline', 'highlight', 'subtitle', 'textInImage');
    // A picture for the text is only kept here, as isInArticle is not set. Whoever writes puts it
    // into the text and then reports it by "attach".
    return made(await makePicture(server, slot, { ...wish, check, signal: whileWaited(reply) }));
  });

  // Lays new words over the ground that the slot already has, without asking a service. Unlike
  // "generate", it takes empty words as they are, so a subtitle can be removed.
  app.post<ById>(`${path}/recompose/:id`, ({ person, params, body }) => {
    requirePermission(person, 'article_update');
    const slot = changeable(person, findSlot(db, params.id));
    if (slot.slot !== 0) throw notFound;
    const sent = docOf(body);
    // An unknown layout leaves that of the slot; if it has none, composeFor takes the usual one.
    const template = coverLayouts.find((layout) => layout === sent.template) ?? slot.template;
    const [headline, highlight, subtitle] = ['headline', 'highlight', 'subtitle'].map((name) => textOf(sent[name])) as [
      string,
      string,
      string,
    ];
    // An empty highlight passes, as every string includes the empty one.
    if (!headline.includes(highlight)) throw notInside;
    return made(db.transaction(() => composeFor(db, { ...slot, template, headline, highlight, subtitle })));
  });

  /** What stands in the text by now. Sent again, it changes nothing. */
  app.post<ById>(`${path}/attach/:id`, ({ person, params, body }) => {
    requirePermission(person, 'article_update');
    const slot = changeable(person, findSlot(db, params.id));
    const attachmentId = textOf(docOf(body).attachmentId);
    // The picture has to belong to the same article. One that does not exist gives undefined here
    // and is refused in the same way.
    if (findAttachment(db, attachmentId)?.objectId !== slot.articleId) throw notFound;
    return { data: db.transaction(() => writeSlot(db, { ...slot, status: 'done', attachmentId })) };
  });

  app.post<ById>(`${path}/edit/:id`, ({ person, params, body }) => {
    requirePermission(person, 'article_update');
    const slot = findSlot(db, params.id);
    // Readers get it where the text has none of its own.
    mayChange(person, findArticle(db, slot.articleId));
    const alt = textOf(docOf(body).alt);
    return {
      data: db.transaction(() => {
        // Not only for covers: it touches the article and, if that is published, plans a build,
        // which brings the new description to the readers. In one transaction with the slot, so
        // neither is kept without the other.
        noteCover(db, slot.articleId);
        return writeSlot(db, { ...slot, alt });
      }),
    };
  });

  // In a scope of its own, so that reading forms applies to the upload alone and the other routes
  // go on as before.
  app.register(async (uploads) => {
    readForms(uploads);
    // Here the id is that of the article, not of a slot as in the other routes; which slot is
    // meant stands in the form.
    uploads.post<ById>(`${path}/upload/:id`, { bodyLimit: largestFile }, async ({ person, params, body }) => {
      requirePermission(person, 'article_update');
      if (!(body instanceof FormData)) throw unreadable(422);
      const number = wholeOrZero(body.get('slot'));
      const slot = slotsOf(db, params.id).find((one) => one.slot === number);
      if (!slot) throw notFound;
      changeable(person, slot);
      const file = body.get('file');
      // A missing file, or a text in its place, becomes empty bytes and is refused by the next
      // line. So what follows can rely on a File. The bytes are read before the transaction, whose
      // function cannot wait.
      const bytes = file instanceof File ? new Uint8Array(await file.arrayBuffer()) : new Uint8Array();
      if (!imageTypeOf(bytes)) throw unreadable(422);
      const name = (file as File).name.slice(0, longestFileName);
      return made(
        db.transaction(() => {
          // A picture that was sent has no model and no error of a drawing, so what an earlier
          // attempt left is cleared.
          const known = { ...slot, source: 'upload' as const, error: null, model: null };
          // For a picture in the text only the origin is noted. The slot gets its attachment by
          // "attach", once the picture stands there.
          if (number !== 0) {
            writeSlot(db, known);
            return keepPicture(db, params.id, 'media', name, bytes);
          }
          const attachmentId = setCover(db, params.id, name, bytes);
          // The ground of an earlier drawing is let go, so composing the cover again afterwards
          // begins with the drawn ground.
          writeSlot(db, { ...known, status: 'done', attachmentId, rawAttachmentId: null });
          noteCover(db, params.id);
          return attachmentId;
        }),
      );
    });
  });
};

/**
 * Stands below its use, which works because the routes reach for it only when a request comes,
 * long after the module has loaded.
 */
const notInside = new Refusal(422, (t) =>
  t(
    'بخش برجسته باید در تیتر باشد.',
    'The highlight must be inside the headline.',
    'يجب أن يكون الجزء البارز داخل العنوان.',
  ),
);
