// The articles of the blog as the server lists them. One without a name, an address or a day cannot be shown.

import { jsonMapOf, textListOf, textOf, wholeOrZero } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { type Doc, isDoc, isoText } from '#core/model/record.ts';

export interface Article {
  readonly id: string;
  readonly title: string;
  readonly slug: string;
  readonly publishedAt: string;
  readonly summary?: string;
  readonly hasCover: boolean;
  readonly tags: readonly string[];
  readonly readingMinutes?: number;
}

function readArticle(sent: Doc): Article | never[] {
  const [id, title, slug, summary] = [sent.id, sent.title, sent.slug, sent.summary].map(textOf) as [
    string,
    string,
    string,
    string,
  ];
  const publishedAt = isoText(textOf(sent.publishedAt));
  if (!id || !title || !slug || !publishedAt) return [];
  const readingMinutes = wholeOrZero(sent.readingMinutes);
  return {
    id,
    title,
    slug,
    publishedAt,
    tags: textListOf(sent.tags),
    ...(summary && { summary }),
    hasCover: sent.hasCover === true || Boolean(textOf(sent.coverId)),
    ...(readingMinutes > 0 && { readingMinutes }),
  };
}

/** Some servers put the list one level deeper. */
export function readArticles(answer: unknown): readonly Article[] {
  const list = Array.isArray(answer) ? answer : jsonMapOf(answer, 'data').data;
  return Array.isArray(list) ? list.filter(isDoc).flatMap(readArticle) : [];
}

/** The office writes in one language, and most do not read it in another: an article is a story only for who can read it. */
export function isReadIn(language: AppLanguage, text: string): boolean {
  const isPersian = /[پچژگکی\u200c]/.test(text);
  const isArabic = /\p{Script=Arabic}/u.test(text);
  return { fa: true, ar: isArabic && !isPersian, en: !isArabic }[language];
}
