// The latest articles of the blog as stories, from the copy that the device kept while the server is asked again.
import { atom } from 'jotai';
import { type SnapshotCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { dayMs } from '#core/model/day-number.ts';
import { docOf } from '#core/model/json.ts';
import type { HomeStory } from '#core/model/story.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { guardApiCall } from '#core/network/index.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { type Article, isReadIn, readArticles } from '../logic/articles.ts';

const key = 'varnuStories.articles';
const form = 2;
const sixHours = 6 * 3_600_000;

/** An older form is still shown, but at once asked for anew. */
const copy: SnapshotCopy<readonly Article[]> = {
  read(preferences) {
    try {
      const held = docOf(JSON.parse(preferences.getString(key) ?? ''));
      return { value: readArticles(held.items), at: held.v === form ? Date.parse(String(held.at)) || 0 : 0 };
    } catch {
      return undefined;
    }
  },
  write: (preferences, items, at) =>
    preferences.setString(key, JSON.stringify({ v: form, at: new Date(at).toISOString(), items })),
};

const articlesProvider = serverSnapshot<readonly Article[]>({
  load: (client) => guardApiCall(readArticles, () => client.get('/article', { page: 1, limit: 10 })),
  freshFor: sixHours,
  // Told when readers have another site; each word that the office writes would be too often.
  table: 'blog',
  copy,
});

/** Or it is known that none will come. */
export const areArticlesReadProvider = atom((get) => {
  const { value, error } = get(articlesProvider);
  return value !== undefined || error !== undefined;
});

const mostPriority = 14;
export const articleStories: StorySource = {
  place: 'articles',
  stories: atom((get): readonly HomeStory[] => {
    const t = get(textsProvider);
    const { apiBaseUrl } = get(appEnvironmentProvider);
    // By the beginning of the day, so that no story changes while it is looked at.
    const today = get(todayProvider);
    const language = get(localeControllerProvider);
    const readable = (get(articlesProvider).value ?? []).filter(({ title, summary = '' }) =>
      isReadIn(language, `${title} ${summary}`),
    );
    return readable.map(
      ({ id, title, slug, summary, publishedAt, hasCover, tags, readingMinutes }): HomeStory => ({
        id: `article:${id}`,
        kind: 'article',
        topic: 'article',
        ref: id,
        tone: 'neutral',
        title,
        publishedAt,
        tags,
        kicker: t('مقاله', 'Article', 'مقالة'),
        ...(summary && { body: summary }),
        priority: Math.min(
          Math.max(mostPriority - Math.floor((today - Date.parse(publishedAt)) / dayMs), 0),
          mostPriority,
        ),
        ...(hasCover && { imageUrl: `${apiBaseUrl}/article/cover/${encodeURIComponent(id)}` }),
        ...(readingMinutes && { readingMinutes }),
        action: {
          label: t('خوندن مقاله', 'Read article', 'اقرأ المقالة'),
          url: new URL(`/blog/${encodeURIComponent(slug)}`, apiBaseUrl).href,
        },
      }),
    );
  }),
};
