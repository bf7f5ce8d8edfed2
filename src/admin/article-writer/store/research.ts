// Keywords and the ideas that come from them.
import { atom } from 'jotai';
import { noteChange } from '#core/live/revisions.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { ArticleKeyword, TopicIdea } from '#core/model/records/article-writing.ts';
import { accepted, apiPath, ask, post, type RequestOptions } from '#core/network/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { clusterName } from '../logic/names.ts';

/**
 * Exported because the keywords tab builds its record list under the same table name. An import
 * notes its change under this name, so the snapshot here, that list and the import must keep the
 * same string.
 */
export const keywordTable = 'article-keyword';
const ideaTable = 'article-topic';
const path = '/admin/article/ai';

/**
 * Not exported: other modules get the cluster choices that are derived from it, not the keywords
 * themselves.
 */
const keywordsProvider = serverSnapshot<readonly ArticleKeyword[]>({
  load: () => ask((told) => listOf(docOf(told).data, ArticleKeyword.read), `${path}/keyword`),
  freshFor: 10_000,
  table: keywordTable,
});

/** The fields that have keywords, as choices. */
export const clustersProvider = atom((get) => {
  const t = get(textsProvider);
  const { value: keywords = [] } = get(keywordsProvider);
  // Keywords without a cluster drop out and repeated ones count once: 'b', '', 'a', 'b' gives a
  // and b. The sorting goes by code, not by the translated label. While there is no value yet, the
  // list is empty.
  const codes = new Set(keywords.map(({ cluster }) => cluster).filter(Boolean));
  return [...codes].sort().map((value) => ({ value, label: clusterName(value, t) }));
});

export const ideasProvider = serverSnapshot<readonly TopicIdea[]>({
  load: () => ask((told) => listOf(told, TopicIdea.read), `${path}/suggestion`, { status: 'new' }),
  freshFor: 0,
  table: ideaTable,
});

/** Undefined looks in all fields. */
export async function findIdeas(cluster: string | undefined, options: RequestOptions) {
  // An undefined or empty cluster adds no field: the body is then { count: 5 } alone, and with 'x'
  // it is { count: 5, cluster: 'x' }.
  const body = { count: 5, ...(cluster && { cluster }) };
  // The caller gets how many ideas came back, not the ideas. Those are read again through
  // ideasProvider, so there is one source for the list.
  const answer = await post((told) => listOf(told, TopicIdea.read).length, `${path}/suggest`, body, {
    ...options,
    timeoutMs: 180_000,
  });
  // Comes after the awaited post, so that a reload can't overtake the writing of the ideas. The
  // name must be the one that ideasProvider was given.
  noteChange(ideaTable);
  return answer;
}

/**
 * Notes no change by itself. Whoever calls it has to renew ideasProvider afterwards, as the ideas
 * panel does.
 */
export const dismissIdea = (id: string) => post(accepted, apiPath`/admin/article/ai/suggestion/dismiss/${id}`);

export async function importKeywords(document: object) {
  const answer = await post(
    (told) => {
      const { inserted, updated, skipped } = docOf(told);
      return { inserted: wholeOrZero(inserted), updated: wholeOrZero(updated), skipped: wholeOrZero(skipped) };
    },
    `${path}/keyword/import`,
    document,
    { timeoutMs: 60_000 },
  );
  noteChange(keywordTable);
  return answer;
}
