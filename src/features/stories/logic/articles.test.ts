/*
 * Checks how blog articles are read from an answer of unknown shape, and for which app languages a
 * title is suitable. One sent record is varied to break a single field at a time.
 */
import { expect, test } from 'vitest';
import { appLanguages } from '#core/model/language.ts';
import { isReadIn, readArticles } from './articles.ts';

const sent = {
  id: 7,
  title: 'بودجه',
  slug: 'budget',
  publishedAt: '2026-12-28T08:00:00Z',
  coverId: 'c1',
  readingMinutes: 4,
};

test('articles are read from both forms of the answer; what cannot be opened or dated is left out', () => {
  // Of the four entries three fall out: an empty slug, a day that cannot be read, and null.
  const [article, ...others] = readArticles({
    data: [sent, { ...sent, slug: '' }, { ...sent, publishedAt: 'soon' }, null],
  });
  expect(others).toEqual([]);
  expect(article).toMatchObject({ id: '7', slug: 'budget', hasCover: true, tags: [], readingMinutes: 4 });
  // What the device kept reads the same.
  expect(readArticles(JSON.parse(JSON.stringify([article])))).toEqual([article]);
  expect(readArticles('none')).toEqual([]);
});

test.each([
  ['خرید با فهرست، کمتر از همیشه', ['fa']],
  ['الميزانية في ثلاث خطوات', ['fa', 'ar']],
  ['Saving with gold', ['fa', 'en']],
])('%s is a story for readers of %j', (title, languages) => {
  // Persian readers get all three titles.
  expect(appLanguages.filter((language) => isReadIn(language, title))).toEqual(languages);
});
