/*
 * Checks the readiness score with articles that grow step by step, and the placing of a picture
 * with texts that hold its slot, its earlier picture or neither.
 */
import { expect, test } from 'vitest';
import { Article } from '#core/model/records/article.ts';
import { placePicture } from './place-picture.ts';
import { checksOf, mayGoOut, scoreOf } from './readiness.ts';

const plain = {
  title: 'A title',
  content: '## Part\n\nSome words.',
  tags: ['tag'],
  summary: 'A summary that says in one sentence what the article is about, and is long enough.',
};

// The weights add up to 30. The empty article still passes 11 of them, such as coverAlt without a
// cover, and 11 of 30 rounds to 37. The last one misses only the length tip: 29 of 30 gives 97.
test.each([
  ['an empty one', {}, false, 37],
  ['a title and a line', { title: 'A title', content: 'Some words.' }, false, 70],
  ['what the plain writer hands in', plain, true, 77],
  ['that with its cover', { ...plain, coverId: '1' }, false, 87],
  ['and with the words for it', { ...plain, coverId: '1', coverAlt: 'A tree' }, false, 97],
])('%s is ready to %#', (_name, article, isCoverOpen, score) => {
  const checks = checksOf(Article.read(article), isCoverOpen);
  expect(scoreOf(checks)).toBe(score);
  expect(mayGoOut(checks)).toBe(score > 37);
});

const placing = { slot: 1, earlierId: 'old', address: '/article/media/new', alt: 'A [red] tree' };

// Slot 1 must not match ai-image:12, and a slot named outside picture markup does not count.
test.each([
  ['![a](ai-image:12)\n\n![b](ai-image:1)', '![a](ai-image:12)\n\n![b](/article/media/new)'],
  ['![b](ai-image:1 "Title")', '![b](/article/media/new "Title")'],
  ['![b](http://elsewhere:1/api/v1/article/media/old)', '![b](/article/media/new)'],
  ['Only words, and (ai-image:1)', 'Only words, and (ai-image:1)\n\n![A (red) tree](/article/media/new)\n'],
])('in %j the picture finds its place', (text, expected) => {
  expect(placePicture(text, placing).text).toBe(expected);
});
