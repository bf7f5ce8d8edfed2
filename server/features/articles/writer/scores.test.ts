/*
 * Scores one question keyword in four situations and compares both scores, the opportunity and the
 * slug of the conflicting article.
 */
import { expect, test } from 'vitest';
import { ArticleKeyword } from '#core/model/records/article-writing.ts';
import { scoresOf } from './scores.ts';

const question = 'چگونه بودجهٔ خانواده بنویسیم؟';
const keyword = ArticleKeyword.read({
  id: '1',
  keyword: question,
  searchVolume: 1200,
  kd: 35,
  tier: 1,
  intent: 'informational',
  cluster: 'budgeting',
  isQuestion: true,
});
const article = { id: 'a', title: 'چگونه بودجه‌ی خانواده بنویسیم', primaryKeyword: question, slug: 'budget' };

// In the first row volume 31, difficulty 20, tier 20 and intent 10 make 81; question 35, how-to 25
// and an untreated cluster 20 make 80. Their mean, 80.5, becomes 81.
test.each([
  ['as it is', keyword, [], [81, 80, 81, null]],
  ['without a volume', { ...keyword, searchVolume: null, kd: 40 }, [], [48, 80, 64, null]],
  ['once its article exists', keyword, [article], [81, 60, 41, 'budget']],
  [
    'once its field has an article',
    keyword,
    [{ ...article, title: 'صندوقِ روزِ مبادا را از کجا شروع کنیم؟', primaryKeyword: null }],
    [81, 60, 71, null],
  ],
])('a keyword %s', (_name, one, articles, expected) => {
  // The second keyword shares the cluster, so its article in the last row takes 20 points from the
  // first.
  const { seoScore, geoScore, opportunity, conflictSlug } = scoresOf(
    [one, { ...keyword, id: '2', keyword: 'صندوق روز مبادا' }],
    articles,
  ).get('1')!;
  expect([seoScore, geoScore, opportunity, conflictSlug]).toEqual(expected);
});
