// How ready an article is for its readers: what it must have, and what makes it better.
import { openPictureIn } from '#core/model/articles.ts';
import type { TextTriple } from '#core/model/language.ts';
import { countWords, parseMarkdownBlocks } from '#core/model/markdown.ts';
import type { Article } from '#core/model/records/article.ts';
import { roundAway } from '#core/model/round.ts';

/**
 * Judges an article by a fixed list of checks and draws two answers from it. checksOf looks at the
 * article once and gives each check a level and a result; mayGoOut then asks only about the
 * blockers, while scoreOf weighs all of them by level. Both take the finished list, so a new check
 * counts in them without further change, and it also shifts the score of every article.
 */
export type Level = 'blocker' | 'recommended' | 'tip';

export interface Check {
  readonly key: string;
  readonly level: Level;
  readonly isPassed: boolean;
  readonly label: TextTriple;
}

/**
 * With two blockers, five recommended checks and five tips the full sum is 10 + 15 + 5 = 30, so
 * one blocker is worth about 17 points and one tip about 3.
 */
const weights: Readonly<Record<Level, number>> = { blocker: 5, recommended: 3, tip: 1 };
const isFilled = (text: string) => text.trim() !== '';

/** @param isCoverOpen the cover that the writer planned is still to be made */
export function checksOf(article: Article, isCoverOpen: boolean): readonly Check[] {
  const { title, content, coverId, coverAlt, summary, tags, seoTitle, seoDescription } = article;
  const words = countWords(content);
  const blocks = parseMarkdownBlocks(content);
  const images = blocks.filter((block) => block.kind === 'image');
  // The title and description are measured as a search result would use them: the SEO field where
  // it is filled, otherwise the article's own title or summary. A field of spaces counts as not
  // filled.
  const found = (isFilled(seoTitle) ? seoTitle : title).trim();
  const description = (isFilled(seoDescription) ? seoDescription : summary).trim();
  const check = (key: string, level: Level, isPassed: boolean, ...label: TextTriple): Check => ({
    key,
    level,
    isPassed,
    label,
  });
  // Some checks pass when they do not apply: coverAlt without a cover, structure below 300 words,
  // and both image checks in a text without images, unless a planned cover is still open. So an
  // empty article does not score 0.
  return [
    check('title', 'blocker', isFilled(title), 'عنوان دارد', 'Has a title', 'لها عنوان'),
    check('body', 'blocker', isFilled(content), 'متن دارد', 'Has body text', 'لها نص'),
    check('cover', 'recommended', coverId !== null, 'تصویر جلد دارد', 'Has a cover', 'لها غلاف'),
    check(
      'coverAlt',
      'recommended',
      coverId === null || isFilled(coverAlt),
      'جلد متن جایگزین دارد',
      'Cover has alt text',
      'للغلاف نص بديل',
    ),
    check('summary', 'recommended', isFilled(summary), 'چکیده نوشته شده', 'Summary written', 'الملخص مكتوب'),
    check(
      'imageAlts',
      'recommended',
      images.every(({ alt }) => alt !== ''),
      'همه‌ی تصویرها متن جایگزین دارند',
      'Every image has alt text',
      'لكل الصور نص بديل',
    ),
    check('length', 'tip', words >= 300, 'دست‌کم ۳۰۰ کلمه', 'At least 300 words', '300 كلمة على الأقل'),
    check(
      'structure',
      'tip',
      words < 300 || blocks.some(({ kind }) => kind === 'heading'),
      'تیتر میانی دارد',
      'Uses subheadings',
      'تستخدم عناوين فرعية',
    ),
    check('tags', 'tip', tags.length > 0, 'برچسب دارد', 'Has tags', 'لها وسوم'),
    check(
      'titleLength',
      'tip',
      found.length <= 70,
      'عنوان در نتیجه‌ی گوگل جا می‌شود',
      'Title fits in Google results',
      'يتسع العنوان في نتائج غوغل',
    ),
    check(
      'metaDescription',
      'tip',
      description.length >= 70 && description.length <= 160,
      'توضیح متا بین ۷۰ و ۱۶۰ نویسه است',
      'Meta description is 70 to 160 characters',
      'وصف ميتا بين 70 و160 حرفًا',
    ),
    check(
      'aiImages',
      'recommended',
      !isCoverOpen && images.every(({ address }) => openPictureIn(address) === undefined),
      'همه‌ی تصویرهای پیشنهادی نویسنده‌ی هوشمند جایگزین شده‌اند',
      'All smart writer image suggestions are replaced',
      'استُبدلت كل صور الكاتب الذكي المقترحة',
    ),
  ];
}

export const mayGoOut = (checks: readonly Check[]): boolean =>
  checks.every(({ level, isPassed }) => isPassed || level !== 'blocker');

/** From 0 to 100. */
export function scoreOf(checks: readonly Check[]): number {
  const sum = (some: readonly Check[]) => some.reduce((total, { level }) => total + weights[level], 0);
  // The list must not be empty, or this divides 0 by 0. Passing 23 of 30 gives 76.67, rounded to
  // 77.
  return roundAway((100 * sum(checks.filter(({ isPassed }) => isPassed))) / sum(checks));
}
