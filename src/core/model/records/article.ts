// An article of the blog, as the office writes it.
import { numberOrNull } from '../json.ts';
import { among, anyTexts, lenient, lenientTextOr, time, yes } from '../lenient-fields.ts';
import { byServer, collected, record, written } from '../record.ts';

const trimmedText = lenient((value) => (typeof value === 'string' && value.trim()) || null);
const text = lenient((value) => (typeof value === 'string' ? value : ''));
const whole = lenient((value) => Math.trunc(numberOrNull(value) ?? 0));

export const articleStatuses = ['draft', 'scheduled', 'published'] as const;
export type ArticleStatus = (typeof articleStatuses)[number];

export const Article = record(
  'Article',
  {
    id: lenientTextOr(''),
    title: lenientTextOr(''),
    /** What somebody typed for the address; without it the address follows the title until the article was out once. */
    typedSlug: text,
    /** The end of its address on the website. */
    slug: byServer(lenientTextOr('')),
    /** What was wanted when it got that one, which may bear a number behind it. */
    wantedSlug: byServer(text),
    summary: text,
    content: written(text),
    /** "html" for a few older ones. */
    contentFormat: lenientTextOr('markdown'),
    tags: collected(anyTexts),
    seoTitle: text,
    seoDescription: text,
    coverAlt: text,
    featured: yes,
    status: byServer(among(articleStatuses, 'draft')),
    readingMinutes: byServer(whole),
    viewCount: byServer(whole),
    coverId: byServer(trimmedText),
    publishedAt: byServer(time),
    scheduledAt: byServer(time),
    updatedAt: byServer(time),
    aiGenerated: byServer(yes),
    /** What people search for when they are to find it. */
    primaryKeyword: byServer(trimmedText),
  },
  {
    finish(body, { title, typedSlug, summary, seoTitle, seoDescription, coverAlt }) {
      const lines = { title, typedSlug, summary, seoTitle, seoDescription, coverAlt };
      for (const [name, line] of Object.entries(lines)) body[name] = line.trim();
    },
  },
);
export type Article = ReturnType<typeof Article.read>;
