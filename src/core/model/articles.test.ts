/*
 * Checks how a title becomes an address, which of typed, published and title-made addresses wins,
 * and how reading time is rounded.
 */
import { expect, test } from 'vitest';
import { readingMinutesOf, slugify, slugOf } from './articles.ts';
import { Article } from './records/article.ts';

test.each([
  ['نیم‌بها', 'نیم-بها'],
  ['Salt & Pepper', 'salt-pepper'],
  ['--a__b--', 'a-b'],
  ['a -!- b', 'a-b'],
  ['!!!', ''],
  ['  Hello World ', 'hello-world'],
])('%j stands in an address as %j', (text, slug) => expect(slugify(text)).toBe(slug));

test('an address follows the title until the article was out, unless somebody typed one', () => {
  const article = Article.read({ title: 'New title', slug: 'old', publishedAt: '2026-01-01T00:00:00.000Z' });
  expect(slugOf(article)).toBe('old');
  expect(slugOf({ ...article, publishedAt: null })).toBe('new-title');
  expect(slugOf({ ...article, typedSlug: 'My Own' })).toBe('my-own');
});

// Rounds to the nearest minute, but not below one for any text: 299 words give floor(399 / 200) =
// 1, and 300 give floor(400 / 200) = 2.
test.each([
  [0, 0],
  [1, 1],
  [299, 1],
  [300, 2],
  [1000, 5],
])('%i words are read in %i minutes', (words, minutes) =>
  expect(readingMinutesOf('word '.repeat(words))).toBe(minutes),
);
