// How much an article about a keyword would be worth: whether search engines would show it, whether answers would quote it,
// and whether there is one already.
import type { Article } from '#core/model/records/article.ts';
import type { ArticleKeyword, KeywordScore, ScoreReason } from '#core/model/records/article-writing.ts';
import { roundAway } from '#core/model/round.ts';
import { normalizePersianText } from '#core/model/search-text.ts';

/**
 * Spaces or the ends of the text mark a whole word, since \b in JavaScript counts only ASCII
 * letters, digits and the underscore as parts of words.
 */
const howTo = /(?:^| )(?:چگونه|چطور|چطوری|راهنمای|روش|آموزش|how)(?: |$)/;
const definition = /(?:^| )(?:چیست|یعنی چه|تعریف|what is)(?: |$)/;
const comparison = /(?:^| )(?:یا|مقایسه|تفاوت|بهتر|بهترین|vs)(?: |$)/;

/** "خانهٔ", "خانه‌ی" and "خانه ی" are one word. */
export const subjectOf = (text: string | null): string =>
  normalizePersianText(text ?? '').replace(/(?<=ه) ی(?= |$)/g, '');

type Known = Pick<Article, 'title' | 'primaryKeyword' | 'slug' | 'id'>;

/**
 * Empty names are dropped, or an article without a main keyword would be found for an empty topic.
 */
const namesOf = ({ title, primaryKeyword }: Known) => [title, primaryKeyword].map(subjectOf).filter(Boolean);

/** The article about the same, by its topic or its main keyword. */
export function articleAbout<A extends Known>(articles: readonly A[], ...topics: readonly (string | null)[]) {
  const sought = new Set(topics.map(subjectOf).filter(Boolean));
  return articles.find((article) => namesOf(article).some((name) => sought.has(name)));
}

export function scoresOf(keywords: readonly ArticleKeyword[], articles: readonly Known[]) {
  // An article stands here under its title and its main keyword. If two articles share a name, the
  // later one wins.
  const bySubject = new Map(articles.flatMap((article) => namesOf(article).map((name) => [name, article] as const)));
  const aboutIt = ({ keyword }: ArticleKeyword) => bySubject.get(subjectOf(keyword));
  // The spaces around a name let a keyword match whole words only: " budget plan " contains "
  // budget ", while " budgeting " does not.
  const names = articles.flatMap(namesOf).map((name) => ` ${name} `);
  /** An article of its field need not bear its name. */
  const isTreated = ({ keyword }: ArticleKeyword) => names.some((name) => name.includes(` ${subjectOf(keyword)} `));
  // One treated keyword covers its cluster for the other keywords in it. A keyword without a
  // cluster may leave its empty value here, which changes nothing, as scoreOf asks for a cluster
  // first.
  const covered = new Set(keywords.flatMap((one) => (isTreated(one) ? one.cluster : [])));
  return new Map(keywords.map((one) => [one.id, scoreOf(one, aboutIt(one)?.slug, covered.has(one.cluster))]));
}

const sum = (reasons: readonly ScoreReason[]) => reasons.reduce((total, { points }) => total + points, 0);
const within = (score: number) => Math.min(Math.max(roundAway(score), 0), 100);

function scoreOf(keyword: ArticleKeyword, conflictSlug: string | undefined, isCovered: boolean): KeywordScore {
  const { searchVolume, kd, tier, intent, isQuestion, cluster } = keyword;
  const text = normalizePersianText(keyword.keyword);
  // Points are rounded for each reason, not for the total, so the listed reasons add up to the
  // score as long as it is not cut at 0 or 100.
  const reason = (code: string, points: number, value: number | null = null): ScoreReason => ({
    code,
    value,
    slug: null,
    points: roundAway(points),
  });
  // Tier and intent can still give points when both numbers are unknown, so this is told apart
  // from a low score.
  const noData = searchVolume === null && kd === null;
  // Volume counts by its logarithm: 0 searches give 0 points, 1200 give 31, and from 9999 on it
  // stays at 40. A difficulty of 35 gives 0.3 × 65 = 19.5, rounded to 20. Tier 1 gives 20, and
  // each further tier 4 less.
  const seo = [
    ...(searchVolume === null ? [] : [reason('volume', Math.min(40, 10 * Math.log10(searchVolume + 1)), searchVolume)]),
    kd === null ? reason('kd_unknown', 0) : reason('kd', 0.3 * (100 - kd), kd),
    ...(tier === null ? [] : [reason('tier', 24 - 4 * tier, tier)]),
    ...(intent ? [reason('intent', 10)] : []),
  ];
  // All five together would make 120, which is why the sum is cut at 100 below.
  const geo = [
    ...(isQuestion ? [reason('question', 35)] : []),
    ...(howTo.test(text) ? [reason('howto', 25)] : []),
    ...(definition.test(text) ? [reason('definition', 20)] : []),
    ...(comparison.test(text) ? [reason('comparison', 20)] : []),
    ...(cluster && !isCovered ? [reason('cluster_gap', 20)] : []),
  ];
  const [seoScore, geoScore] = [within(sum(seo)), within(sum(geo))];
  // The 30 points go off the mean, not off either score: with 81 and 60 it is 70.5 - 30 = 40.5,
  // rounded to 41.
  const overlap = conflictSlug === undefined ? [] : [{ ...reason('cannibalization', -30), slug: conflictSlug }];
  return {
    seoScore,
    geoScore,
    opportunity: within((seoScore + geoScore) / 2 + sum(overlap)),
    noData,
    conflictSlug: conflictSlug ?? null,
    reasons: [...(noData ? [reason('no_data', 0)] : []), ...seo, ...geo, ...overlap],
  };
}
