// The desk of the article writer: what it works with, and the articles that it is to write.
import { newId } from '#core/model/ids.ts';
import { docOf, textOf, textOrNull, wholeOrZero } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { isDoc } from '#core/model/record.ts';
import { ArticleKeyword, TopicIdea, WritingJob } from '#core/model/records/article-writing.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { languageOf, Refusal, textsFor, unreadable } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody } from '#server/store/records.ts';
import { allArticles } from '../articles.ts';
import { addressOf } from '../site/markup.ts';
import { endJobs, isOrder, noteUsed, order, workOff } from './jobs.ts';
import { ideas, jobs, keywords, links, skills } from './office.ts';
import { scoresOf, subjectOf } from './scores.ts';

const path = '/admin/article/ai';
const read = 'article_ai_menu';
/** Whole files of keywords. */
const largestImport = 20 * 1024 * 1024;

/**
 * Scores are worked out from all keywords and articles at each call, and replace whatever score a
 * stored keyword carries. The `!` relies on `scoresOf` giving one for each keyword it was handed.
 */
const scored = (db: Database): readonly ArticleKeyword[] => {
  const all = keywords.all(db);
  const scores = scoresOf(all, allArticles(db));
  return all.map((keyword) => ({ ...keyword, score: scores.get(keyword.id)! }));
};

export const writerRoutes: Routes = (app, server) => {
  const { db } = server;
  // Ends the job under way and keeps `workOff` from taking another. A job left as "running" is
  // queued again by `resumeJobs` at the next start.
  app.addHook('preClose', async () => endJobs(server));

  addResource(app, db, {
    path: `${path}/keyword`,
    ...keywords,
    permission: { read, write: 'article_ai_keyword' },
    owner: everybody,
    problem: missing('keyword'),
    // The best ones first, unless somebody wants another order.
    list: ({ query }) =>
      pageIn(
        scored(db).map((keyword) => ({ ...keyword, opportunity: keyword.score.opportunity })),
        { sort: '-opportunity', ...docOf(query) },
      ),
  });
  app.post(`${path}/keyword/import`, { bodyLimit: largestImport }, ({ person, body }) => {
    requirePermission(person, 'article_ai_keyword');
    const { keywords: sent } = docOf(body);
    if (!Array.isArray(sent)) throw noKeywords;
    // One transaction for the whole file: if a row fails, none of it is kept.
    return { data: db.transaction(() => importKeywords(db, sent)) };
  });

  addResource(app, db, {
    path: `${path}/skill`,
    ...skills,
    permission: { read, write: 'article_ai_skill' },
    owner: everybody,
    problem: missing('title', 'content'),
    // `version` stands after the sent fields, so a sender can't set it. At version 3, a save that
    // only changes the title stays at 3, and one with another content makes it 4.
    complete: (sent, { version, content }) => ({
      ...sent,
      // It counts the texts, not the saves.
      version: wholeOrZero(version) + Number('content' in sent && sent.content !== content),
    }),
  });
  app.get<ById>(`${path}/skill/:id`, ({ person, params }) => {
    requirePermission(person, read);
    return { data: skills.get(db, params.id) };
  });
  app.post<ById>(`${path}/skill/duplicate/:id`, (request) => {
    requirePermission(request.person, 'article_ai_skill');
    const skill = skills.get(db, request.params.id);
    const t = textsFor(request);
    const title = t(`${skill.title} (رونوشت)`, `${skill.title} (copy)`, `${skill.title} (نسخة)`);
    // The copy is never the default, even if its model is, so there are not two of them. Its texts
    // are counted from 1 again.
    return {
      data: db.transaction(() => skills.write(db, { ...skill, id: newId(), title, isDefault: false, version: 1 })),
    };
  });
  app.post<ById>(`${path}/skill/set-default/:id`, ({ person, params }) => {
    requirePermission(person, 'article_ai_skill');
    // Read before the transaction, so an unknown id is refused while the present default still
    // stands.
    const chosen = skills.get(db, params.id);
    db.transaction(() => {
      for (const skill of skills.all(db)) {
        const isDefault = skill.id === chosen.id;
        // Only skills whose mark changes are written; choosing the default again writes nothing.
        if (skill.isDefault !== isDefault) skills.write(db, { ...skill, isDefault });
      }
    });
    return { data: {} };
  });

  addResource(app, db, {
    path: `${path}/link`,
    ...links,
    permission: { read, write: 'article_ai_link' },
    owner: everybody,
    // The address is looked at only once title and url are there, so the simpler problem is told
    // first.
    problem: (id, after) =>
      missing('title', 'url')(id, after) ?? (addressOf(textOf(after.url)) ? undefined : leadsNowhere),
  });
  app.get(`${path}/link/catalog`, ({ person }) => {
    requirePermission(person, read);
    const published = allArticles(db).filter(({ status }) => status === 'published');
    return { data: published.map(({ title, slug }) => ({ title, url: `/blog/${slug}`, kind: 'article' })) };
  });

  app.get(`${path}/suggestion`, ({ person, query }) => {
    requirePermission(person, read);
    // Without a status in the query, ideas of every status are listed.
    const wanted = textOrNull(docOf(query).status);
    const open = ideas.all(db).filter(({ status }) => wanted === null || status === wanted);
    // The highest sum of both scores comes first: 70 + 60 goes before 80 + 40.
    return { data: open.toSorted((a, b) => b.seoScore + b.geoScore - a.seoScore - a.geoScore) };
  });
  app.post(`${path}/suggest`, (request) => {
    requirePermission(request.person, 'article_ai_generate');
    const { count, cluster } = docOf(request.body);
    // Zero becomes 5 here; `findIdeas` then keeps the number between 1 and 20.
    const wish = { count: wholeOrZero(count) || 5, cluster: textOrNull(cluster) };
    return { data: db.transaction(() => findIdeas(db, wish, textsFor(request))) };
  });
  app.post<ById>(`${path}/suggestion/dismiss/:id`, ({ person, params }) => {
    requirePermission(person, 'article_ai_generate');
    const idea = ideas.get(db, params.id);
    // The idea is kept and not deleted, because `findIdeas` passes over keywords that any stored
    // idea names. Deleting it would let the same suggestion come back.
    db.transaction(() => ideas.write(db, { ...idea, status: 'dismissed' }));
    return { data: {} };
  });

  app.get(`${path}/job`, ({ person, query }) => {
    requirePermission(person, read);
    return { data: pageIn(jobs.all(db) as unknown as Doc[], { sort: '-createdAt', ...docOf(query) }) };
  });
  app.post(`${path}/job`, (request) => {
    requirePermission(request.person, 'article_ai_generate');
    const sent = docOf(request.body);
    // The caller's operation id becomes the id of the job. A request sent twice finds the first
    // job and gets it back, so no second article is written.
    const id = textOrNull(request.headers['x-op-id']) ?? newId();
    const known = jobs.find(db, id);
    if (known) return { data: known };
    const topic = textOf(sent.topic);
    if (!topic) throw needsTopic;
    // Only these four are taken from the sender; status, language and time are set here.
    const named = Object.fromEntries(
      ['primaryKeyword', 'notes', 'skillId', 'suggestionId'].map((name) => [name, textOrNull(sent[name])]),
    );
    const createdAt = new Date().toISOString();
    // The language is kept with the job, as the request is gone by the time a waiting job is
    // worked off.
    const job = WritingJob.read({ id, topic, ...named, status: 'queued', language: languageOf(request), createdAt });
    // Together, so that no idea is marked as used without its job.
    db.transaction(() => {
      jobs.write(db, job);
      noteUsed(db, job);
    });
    // Not awaited, as writing outlasts the request. It runs up to its first wait, so the job may
    // already be "running"; that is why it is read again for the answer.
    void workOff(server);
    return { data: jobs.get(db, id) };
  });
  app.post<{ Params: { order: string; id: string } }>(`${path}/job/:order/:id`, ({ person, params }) => {
    requirePermission(person, 'article_ai_generate');
    const { id } = params;
    if (isOrder(params.order)) return { data: order(server, params.order, id) };
    if (params.order !== 'delete') throw unreadable(404);
    const { status } = jobs.get(db, id);
    // The writer has to be stopped before its record goes. After the abort `work` notes nothing
    // more; otherwise its next note would look for a job that is no longer there.
    if (status === 'queued' || status === 'running') order(server, 'cancel', id);
    db.transaction(() => changeRecords(db, everybody, [{ kind: jobs.kind, id, doc: null }]));
    return { data: {} };
  });
};

/** Known ones are brought up to date; what has no text is passed over. Runs inside a transaction. */
function importKeywords(db: Database, sent: readonly unknown[]) {
  // Keyed by subject and not by the text itself, so two spellings with one subject meet in the
  // same record.
  const known = new Map(keywords.all(db).map((keyword) => [subjectOf(keyword.keyword), keyword]));
  const counts = { inserted: 0, updated: 0, skipped: 0 };
  for (const row of sent) {
    const text = isDoc(row) ? textOf(row.keyword) : '';
    const name = subjectOf(text);
    if (!name) {
      counts.skipped++;
      continue;
    }
    const earlier = known.get(name);
    // An id or score in the file is dropped: ids are given here, and scores are worked out by
    // `scored`.
    const { id: _, score: __, ...fields } = docOf(row);
    // Later spreads win: what the row leaves out keeps its earlier value, while the id stays that
    // of the known keyword.
    const keyword = ArticleKeyword.read({ ...earlier, ...fields, id: earlier?.id ?? newId(), keyword: text });
    // Added to the map at once, so a repeat within the file updates: two rows of one new subject
    // count as one inserted and one updated.
    known.set(name, keywords.write(db, keyword));
    counts[earlier ? 'updated' : 'inserted']++;
  }
  return counts;
}

/** The best keywords that have no article; none is named a second time. Runs inside a transaction. */
function findIdeas(db: Database, { count, cluster }: { count: number; cluster: string | null }, t: Texts) {
  // Ideas of every status count, the used and dismissed ones too.
  const named = new Set(ideas.all(db).map(({ primaryKeyword }) => subjectOf(primaryKeyword)));
  const open = scored(db)
    .filter(({ status, score }) => status !== 'skip' && status !== 'covered' && !score.conflictSlug)
    .toSorted((a, b) => b.score.opportunity - a.score.opportunity);
  // A count of 50 gives at most 20 and one of -3 gives 1. Without a cluster, all open keywords are
  // considered.
  const chosen = open
    .filter((keyword) => (!cluster || keyword.cluster === cluster) && !named.has(subjectOf(keyword.keyword)))
    .slice(0, Math.min(Math.max(count, 1), 20));
  return chosen.map((keyword) => {
    // Taken from all open keywords and not just the chosen ones, so a keyword that already has an
    // idea may still serve as a secondary one. The order by opportunity carries over.
    const further = open.filter((other) => other.cluster === keyword.cluster && other.id !== keyword.id).slice(0, 3);
    const idea = {
      id: newId(),
      title: keyword.keyword,
      primaryKeyword: keyword.keyword,
      secondaryKeywords: further.map((other) => other.keyword),
      intent: keyword.intent,
      cluster: keyword.cluster,
      reason: reasonFor(keyword, t),
      seoScore: keyword.score.seoScore,
      geoScore: keyword.score.geoScore,
      keywordId: keyword.id,
      status: 'new',
      createdAt: new Date().toISOString(),
    };
    return ideas.write(db, TopicIdea.read(idea));
  });
}

function reasonFor({ searchVolume, isQuestion, score }: ArticleKeyword, t: Texts): string {
  const has = (code: string) => score.reasons.some((reason) => reason.code === code);
  // What doesn't apply is false and is filtered out below, so the reason may be empty. A search
  // volume of 0 is still told; only null is left out.
  const said = [
    searchVolume !== null &&
      t(
        `ماهی ${searchVolume} بار جست‌وجو می‌شود.`,
        `Searched ${searchVolume} times a month.`,
        `يُبحث عنها ${searchVolume} مرة شهريًا.`,
      ),
    isQuestion && t('یک سؤال است.', 'It is a question.', 'إنها سؤال.'),
    has('cluster_gap') &&
      t(
        'سایت هنوز در این موضوع مقاله‌ای ندارد.',
        'The site has no article in this field yet.',
        'ليس في الموقع مقالة في هذا المجال بعد.',
      ),
  ];
  return said.filter(Boolean).join(' ');
}

const needsTopic = new Refusal(422, (t) => t('موضوع را بنویس.', 'Enter a topic.', 'اكتب موضوعًا.'));
/**
 * Texts and not a Refusal, because `problem` returns what is wrong and does not throw it.
 */
const leadsNowhere: TextTriple = [
  'این نشانی به جایی نمی‌رسد. با https:// یا /app/ یا /blog/ شروعش کن.',
  'This address leads nowhere. Begin it with https://, /app/ or /blog/.',
  'هذا العنوان لا يؤدي إلى مكان. ابدأه بـ https:// أو /app/ أو /blog/.',
];
const noKeywords = new Refusal(422, (t) =>
  t(
    'در این فایل فهرستی با نام keywords نیست.',
    'This file has no list named “keywords”.',
    'ليس في هذا الملف قائمة باسم keywords.',
  ),
);
