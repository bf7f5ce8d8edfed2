// How an article is written, step by step. Each step is told as it begins.

import { aiErrorText } from '#core/model/ai-errors.ts';
import { newId } from '#core/model/ids.ts';
import { type Texts, textsIn } from '#core/model/language.ts';
import { ArticlePicture } from '#core/model/records/article-picture.ts';
import type { JobStage, QualityReport, WritingJob } from '#core/model/records/article-writing.ts';
import { askModels } from '#server/ai/models.ts';
import { officeModel, serviceSettings } from '#server/ai/service.ts';
import type { Server } from '#server/api/server.ts';
import { everybody, writeRecord } from '#server/store/records.ts';
import { allArticles, articleKind, setArticle } from '../articles.ts';
import { makePicture } from '../pictures/make.ts';
import { canDraw } from '../pictures/models.ts';
import { slotsOf, writeSlot } from '../pictures/slots.ts';
import { type Draft, draftForm, lookThrough, noArticle, readDraft } from './draft.ts';
import { ideas, links, skills } from './office.ts';
import { plainDraft } from './plain-writer.ts';
import { articleAbout } from './scores.ts';

export type Writing = Pick<Server, 'db' | 'happenings'>;

/** What came of a job. */
export type Written =
  | { readonly status: 'conflict'; readonly conflictArticleId: string }
  | {
      readonly status: 'succeeded';
      readonly articleId: string;
      readonly qualityReport: QualityReport;
      /**
       * Empty when the article was written without a model.
       */
      readonly model: string;
    };

interface Course {
  readonly signal: AbortSignal;
  /**
   * Called before the work of a stage starts; the detail is given only for pictures, as in "2/3".
   */
  readonly begin: (stage: JobStage, detail?: string) => void;
}

/** The notes of the form name further keywords behind a colon. */
const keywordsIn = (notes: string | null) =>
  (notes?.includes(':') ? notes.slice(notes.indexOf(':') + 1) : '')
    .split(/[،,\n]/)
    .map((word) => word.trim())
    .filter(Boolean);

/**
 * An article on the same subject ends the job with a conflict as its result, whereas a model that
 * fails or hands in no article throws. Nothing is stored before the save stage, so a job that ends
 * earlier leaves no half-written article behind.
 */
export async function writeArticle(server: Writing, job: WritingJob, { signal, begin }: Course): Promise<Written> {
  const { db } = server;
  // A job runs without a request, so the language of its messages comes from the job itself.
  const t = textsIn[job.language as keyof typeof textsIn];
  begin('plan');
  const articles = allArticles(db);
  // A forced job skips the search. Otherwise the topic or the main keyword is enough, if it equals
  // the title or the main keyword of an article.
  const conflict = !job.force && articleAbout(articles, job.topic, job.primaryKeyword);
  if (conflict) return { status: 'conflict', conflictArticleId: conflict.id };
  const usable = links.all(db).filter(({ enabled }) => enabled);
  const idea = job.suggestionId ? ideas.find(db, job.suggestionId) : undefined;
  // A suggestion brings its own keywords, and even an empty list of them wins over the notes. From
  // notes such as "Keywords: rent, food" come "rent" and "food"; notes without a colon give none.
  const further = idea?.secondaryKeywords ?? keywordsIn(job.notes);

  begin('write');
  const model = officeModel(db, 'article');
  const handedIn = model
    ? await askWriter(server, job, { model, signal, t, further })
    : plainDraft({ topic: job.topic, keywords: further, links: usable });

  begin('validate');
  // Only published articles count as pages of the site that a text may link to.
  const site = articles.filter(({ status }) => status === 'published').map(({ slug }) => `/blog/${slug}`);
  // Both kinds of draft pass through here, the one of the model and the plain one. The set holds
  // the addresses that links may keep.
  const { draft, report } = lookThrough(handedIn, new Set([...usable.map(({ url }) => url), ...site]), t);
  const withoutModel = t(
    'بدون مدل زبانی، از راهنمای برنامه نوشته شد.',
    'Written without a language model, from the guide.',
    'كُتبت دون نموذج لغوي، من دليل التطبيق.',
  );

  begin('save');
  // The article and its picture slots appear together or not at all.
  const articleId = db.transaction(() => keepArticle(server, job, draft));
  // Pictures come after the save because they are made for slots that must already exist. A
  // setting that was never made counts as no.
  if (serviceSettings(db).imageAuto === true && canDraw(db)) {
    const slots = slotsOf(db, articleId);
    for (const [place, slot] of slots.entries()) {
      // Stopping here ends only the drawing. The article is already saved, and the job still
      // returns as succeeded.
      if (signal.aborted) break;
      // The count runs over the stored slots and is not the slot number: with slots 0 and 2, the
      // second one is told as "2/2".
      begin('images', `${place + 1}/${slots.length}`);
      // One that cannot be made now is made by hand later; its slot says why.
      await makePicture(server, slot, { signal, isInArticle: true }).catch(() => {});
    }
  }
  // The note about the missing model comes first, ahead of what the check found.
  const warnings = model ? report.warnings : [withoutModel, ...report.warnings];
  return { status: 'succeeded', articleId, qualityReport: { ...report, warnings }, model: model?.model ?? '' };
}

interface Asking {
  readonly model: NonNullable<ReturnType<typeof officeModel>>;
  readonly signal: AbortSignal;
  readonly t: Texts;
  readonly further: readonly string[];
}

async function askWriter(server: Writing, job: WritingJob, { model, signal, t, further }: Asking): Promise<Draft> {
  const { db } = server;
  // A chosen skill that no longer exists gives way to the default one. If there is no default
  // either, the model gets its task without a guide.
  const skill = (job.skillId && skills.find(db, job.skillId)) || skills.all(db).find(({ isDefault }) => isDefault);
  const pages = links.all(db).filter(({ enabled }) => enabled);
  // Parts that do not apply are null, empty or false here and are filtered out when the message is
  // put together.
  const wish = [
    `Topic: ${job.topic}`,
    job.primaryKeyword && `Main keyword: ${job.primaryKeyword}`,
    further.length > 0 && `Further keywords: ${further.join(', ')}`,
    job.notes && `Notes: ${job.notes}`,
    pages.length > 0 &&
      `You may link to these pages, and to no others:\n${pages.map(({ title, url, description }) => `- [${title}](${url}) ${description}`).join('\n')}`,
  ];
  const { text, failed } = await askModels(server, [model], {
    messages: [
      {
        role: 'system',
        content: `You write articles in Persian for the blog of an app for household money.\n\n${skill?.content ?? ''}\n\n${draftForm}`,
      },
      { role: 'user', content: wish.filter(Boolean).join('\n\n') },
    ],
    signal,
  });
  // This error and the one below already carry their text in the language of the job, so they can
  // be shown as they are.
  if (text === undefined) throw new Error(t(...aiErrorText(failed.at(-1)?.error ?? '')));
  const draft = readDraft(text);
  if (draft) return draft;
  throw noArticle(t);
}

/** Runs inside a transaction. */
function keepArticle({ db }: Writing, job: WritingJob, draft: Draft): string {
  const id = newId();
  const { title, summary, seoDescription, tags, content, pictures } = draft;
  const doc = { title, summary, seoDescription, tags, content, contentFormat: 'markdown', aiGenerated: true };
  // The topic stands in for a missing main keyword, so that a later job about the same topic finds
  // this article through articleAbout.
  const primaryKeyword = job.primaryKeyword ?? job.topic;
  writeRecord(db, everybody, articleKind, id, { doc: { ...doc, status: 'draft', primaryKeyword } });
  setArticle(db, id, {});
  // A draft without pictures still gets a slot for its cover, with the title as the prompt.
  const planned = pictures.length > 0 ? pictures : [{ alt: '', prompt: title, promptEn: '', placement: '' }];
  // The place in the list is the slot number, and the text refers to it: 0 is the cover, 1 belongs
  // to (ai-image:1). A picture that is skipped leaves a gap, since renumbering the rest would
  // break their places in the text.
  for (const [slot, picture] of planned.entries()) {
    const isCover = slot === 0;
    // Without its place in the text a picture has nowhere to go.
    if (!isCover && !content.includes(`(ai-image:${slot})`)) continue;
    const words = isCover ? { headline: title } : {};
    writeSlot(db, ArticlePicture.read({ id: newId(), articleId: id, slot, ...picture, ...words }));
  }
  return id;
}
