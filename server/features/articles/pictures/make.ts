// Makes the pictures of an article: covers are composed here, also without a service that draws; pictures in the text need one.
import { aiErrorText } from '#core/model/ai-errors.ts';
import { mediaPath } from '#core/model/articles.ts';
import type { ArticlePicture, CoverLayout } from '#core/model/records/article-picture.ts';
import { coverLayouts } from '#core/model/records/article-picture.ts';
import type { Watched } from '#server/ai/request.ts';
import { serviceSettings } from '#server/ai/service.ts';
import { Refusal } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { findArticle, setArticle } from '../articles.ts';
import { planBuild } from '../site/build.ts';
import { type CoverWords, composeCover, type Watermark, withWatermark } from './cover.ts';
import { findPicture, keepPicture, setCover } from './files.ts';
import { canDraw, drawWithModels } from './models.ts';
import { findSlot, writeSlot } from './slots.ts';

export interface Making extends Partial<Record<'prompt' | 'promptEn' | 'textInImage' | keyof CoverWords, string>> {
  readonly signal: AbortSignal;
  /** Its place in the text is filled at once; otherwise whoever writes there does that. */
  readonly isInArticle?: boolean;
  /** Asked once more when it is there: an article may come out while a service draws. */
  readonly check?: () => unknown;
}

const needsService = new Refusal(409, (t) =>
  t(
    'برای ساختن تصویر یک سرویس تصویر لازم است که هنوز تنظیم نشده. می‌توانی عکس خودت را بگذاری.',
    'Drawing a picture needs an image service, and none is set up yet. You can upload one of your own.',
    'يحتاج رسم الصورة إلى خدمة صور، ولم تُضبط أي خدمة بعد. يمكنك رفع صورة من عندك.',
  ),
);

/** Gives the id under which the new picture is kept. */
export async function makePicture(server: Watched, slot: ArticlePicture, making: Making): Promise<string> {
  const { db } = server;
  const { signal, isInArticle, check, ...wish } = making;
  const isCover = slot.slot === 0;
  const wanted = { ...slot, ...wish };
  const drawn = canDraw(db)
    ? await drawWithModels(server, {
        prompt: promptOf(wanted),
        size: '1536x1024',
        hasText: !isCover && Boolean(wanted.textInImage),
        signal,
      })
    : undefined;
  if (signal.aborted) throw new Error('Nobody waits for the picture any more');
  // A cover is composed all the same, and its slot says why nothing was drawn for it.
  if (drawn?.error && !isCover) {
    db.transaction(() => writeSlot(db, { ...findSlot(db, slot.id), error: drawn.error }));
    throw new Refusal(424, (t) => {
      const reason = t(...aiErrorText(drawn.error));
      return t(`تصویر ساخته نشد: ${reason}`, `The picture could not be drawn: ${reason}`, `تعذّر رسم الصورة: ${reason}`);
    });
  }
  if (!drawn && !isCover) throw needsService;
  check?.();
  return db.transaction(() => {
    const planned = { ...findSlot(db, slot.id), ...wish, source: 'ai' as const, error: drawn?.error ?? null };
    if (!drawn?.bytes) return composeFor(db, planned);
    const known = { ...planned, model: drawn.model };
    if (isCover) {
      const ground = keepPicture(db, slot.articleId, 'ground', 'ground', drawn.bytes);
      return composeFor(db, { ...known, rawAttachmentId: ground });
    }
    const marked = withWatermark(drawn, watermarkOf(db));
    const id = keepPicture(db, slot.articleId, 'media', 'picture', marked);
    if (!isInArticle) {
      writeSlot(db, known);
      return id;
    }
    const { content } = findArticle(db, slot.articleId);
    const inText = content.replace(`(ai-image:${slot.slot})`, `(${mediaPath(id)})`);
    writeSlot(db, { ...known, status: 'done', attachmentId: id });
    setArticle(db, slot.articleId, { content: inText });
    return id;
  });
}

const promptOf = ({ prompt, promptEn, purpose, alt, textInImage }: ArticlePicture) =>
  [promptEn || prompt || purpose || alt, textInImage && `With the words: ${textInImage}`].filter(Boolean).join('\n');

/** Lays the words of the slot over its ground, and makes that the cover. Runs inside a transaction. */
export function composeFor(db: Database, slot: ArticlePicture): string {
  const { articleId, headline, highlight, subtitle, rawAttachmentId } = slot;
  const layout = slot.template ?? usualLayout(db, articleId);
  const bytes = composeCover({
    layout: layout as CoverLayout,
    seed: articleId,
    headline: headline ?? '',
    highlight: highlight ?? '',
    subtitle: subtitle ?? '',
    ground: rawAttachmentId ? findPicture(db, rawAttachmentId) : undefined,
    watermark: watermarkOf(db),
  });
  const attachmentId = setCover(db, articleId, 'cover.svg', bytes);
  writeSlot(db, { ...slot, template: layout, status: 'done', attachmentId });
  noteCover(db, articleId);
  return attachmentId;
}

/** Whoever reads the article sees it with the next build. Runs inside a transaction. */
export function noteCover(db: Database, articleId: string) {
  if (setArticle(db, articleId, {}).status === 'published') planBuild(db);
}

function watermarkOf(db: Database): Watermark {
  const { watermarkEnabled, watermarkPosition } = serviceSettings(db);
  if (watermarkEnabled !== true) return undefined;
  return watermarkPosition === 'bottom_left' ? 'bottom_left' : 'bottom_right';
}

/** As the office set it up; "rotate" takes turns. */
function usualLayout(db: Database, articleId: string): CoverLayout {
  const chosen = serviceSettings(db).coverTemplate;
  const place = [...articleId].reduce((sum, letter) => sum + letter.codePointAt(0)!, 0);
  if (chosen === 'rotate') return coverLayouts[place % coverLayouts.length]!;
  return coverLayouts.find((layout) => layout === chosen) ?? 'side';
}
