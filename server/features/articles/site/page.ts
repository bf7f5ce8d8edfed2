// The pages of the website: plain HTML that is read without a script, also on an old phone.

import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { escaped } from './markup.ts';

/** What lists and stories show of an article. */
export interface Card {
  readonly id: string;
  /**
   * Kept as plain text; listPage encodes it for the link.
   */
  readonly slug: string;
  readonly title: string;
  /**
   * When it is empty, the article's page leaves out the lead paragraph.
   */
  readonly summary: string;
  readonly tags: readonly string[];
  /**
   * At 0 the reading time is not shown.
   */
  readonly readingMinutes: number;
  readonly featured: boolean;
  /**
   * Says that the article has a cover id; the picture itself is not looked up for it.
   */
  readonly hasCover: boolean;
  /**
   * Has to be readable by Date.parse, since lists are sorted by it.
   */
  readonly publishedAt: string;
}

/** No script runs, whatever stands in a text; a link may open a window. */
export const pageHeaders = {
  'content-type': 'text/html; charset=utf-8',
  'x-content-type-options': 'nosniff',
  'referrer-policy': 'strict-origin-when-cross-origin',
  'content-security-policy':
    "default-src 'none'; style-src 'unsafe-inline'; img-src https: http: data:; base-uri 'none'; form-action 'none'; frame-ancestors 'none'; sandbox allow-popups",
  // A change is there with the next look.
  'cache-control': 'no-cache',
};

/**
 * Stands inside each page because the policy in pageHeaders allows inline styles and no style
 * sheets from elsewhere. Fonts cannot be loaded either, so the family names work only where the
 * device has them. Colours are variables that the dark scheme sets again, so a new one needs a
 * value in both places. Lists carry dir="auto", and by the direction that results they count in
 * Persian or in decimal digits.
 */
const style = `
:root{color-scheme:light dark;--ink:#1d2433;--soft:#5b6475;--ground:#faf9f5;--card:#fff;--line:#e4e2da;--green:#0b7a4b}
@media(prefers-color-scheme:dark){:root{--ink:#eceff4;--soft:#a3adbd;--ground:#12161f;--card:#1a202c;--line:#2c3444;--green:#5cc795}}
*{box-sizing:border-box}
body{margin:0 auto;max-width:44rem;padding:1.25rem 1.25rem 4rem;background:var(--ground);color:var(--ink);font:1.0625rem/1.95 Vazirmatn,"Segoe UI",Tahoma,system-ui,sans-serif;overflow-wrap:anywhere}
a{color:var(--green)}
header a{font-weight:700;text-decoration:none}
h1{font-size:1.6rem;line-height:1.55;margin:1.25rem 0 .5rem}
h2{font-size:1.3rem;margin:2rem 0 .5rem}
h3{font-size:1.1rem;margin:1.5rem 0 .5rem}
img{display:block;max-width:100%;height:auto;border-radius:16px;margin:1.25rem 0}
blockquote{margin:1.25rem 0;padding-inline-start:1rem;border-inline-start:3px solid var(--green);color:var(--soft)}
pre{overflow:auto;padding:1rem;border-radius:12px;background:var(--card);border:1px solid var(--line)}
ol{list-style-type:persian}
ol:dir(ltr){list-style-type:decimal}
hr{border:0;border-top:1px solid var(--line);margin:2rem 0}
.wide{overflow-x:auto}
table{border-collapse:collapse;min-width:100%}
th,td{padding:.4rem .7rem;border:1px solid var(--line);text-align:start}
.facts{color:var(--soft);font-size:.9rem}
.lead{font-weight:600}
.card{display:block;margin:1rem 0;padding:1rem 1.25rem;border:1px solid var(--line);border-radius:16px;background:var(--card);color:inherit;text-decoration:none}
.card h2{margin:0;font-size:1.15rem}
.card p{margin:.25rem 0 0}`;

/**
 * Title and description are plain text that frame escapes. The other two go in as they are, so
 * whoever builds them has to escape what people wrote.
 */
interface Frame {
  readonly title: string;
  readonly description: string;
  /** For search engines and whoever shares it. */
  readonly more?: string;
  readonly body: string;
}

/**
 * The list is framed on each request, but article pages are stored with their frame. After a
 * change here or in the style, they keep the old look until the next build.
 */
const frame = ({ title, description, more = '', body }: Frame) => `<!doctype html>
<html lang="fa" dir="rtl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escaped(title)}</title>
<meta name="description" content="${escaped(description)}">
<meta property="og:title" content="${escaped(title)}">
<meta property="og:description" content="${escaped(description)}">
${more}<style>${style}</style>
</head>
<body>
<header><a href="/blog">وبلاگ وارنو</a></header>
${body}
</body>
</html>
`;

/**
 * Parts that do not apply are filtered out before joining, so 0 minutes gives the date alone,
 * without a dot behind it. The result is plain text, and callers escape it.
 */
const factsOf = ({ publishedAt, readingMinutes }: Card) =>
  [
    formatJalaliDateLong(publishedAt, 'fa'),
    readingMinutes > 0 && `${localizedDigits(`${readingMinutes}`, 'fa')} دقیقه مطالعه`,
  ]
    .filter(Boolean)
    .join(' · ');

interface ArticlePage {
  readonly card: Card;
  /** For search engines, where they are others. */
  readonly seoTitle: string;
  readonly seoDescription: string;
  /** The element of its cover, and the address of a photo of it; empty without one. */
  readonly cover: string;
  /**
   * Begins with a path. The route for /blog/:slug puts protocol and host in front when it sends
   * the page.
   */
  readonly shareAddress: string;
  /**
   * Finished HTML from safeHtml or htmlOf, put in without further escaping.
   */
  readonly content: string;
}

/**
 * The route finds the og:image tag by its exact text, up to the opening quote of content, so the
 * order of its attributes and its quotes must stay as they are. With an empty share address the
 * tag is left out.
 */
export const articlePage = ({ card, seoTitle, seoDescription, cover, shareAddress, content }: ArticlePage): string =>
  frame({
    title: seoTitle || card.title,
    description: seoDescription || card.summary,
    more: `<meta property="og:type" content="article">\n${shareAddress && `<meta property="og:image" content="${escaped(shareAddress)}">\n`}`,
    body: `<main>
<article>
<h1 dir="auto">${escaped(card.title)}</h1>
<p class="facts">${escaped(factsOf(card))}</p>
${cover}
${card.summary && `<p class="lead" dir="auto">${escaped(card.summary)}</p>`}
${content}
${card.tags.length > 0 ? `<p class="facts">${card.tags.map((tag) => `<bdi>${escaped(tag)}</bdi>`).join('، ')}</p>` : ''}
</article>
</main>`,
  });

/** Featured ones come first, then the newest. */
export const inOrder = (cards: readonly Card[]): readonly Card[] =>
  cards.toSorted(
    (a, b) => Number(b.featured) - Number(a.featured) || Date.parse(b.publishedAt) - Date.parse(a.publishedAt),
  );

/**
 * Takes the cards in any order, as inOrder sorts them: a featured one from January stands before a
 * plain one from March, because 0 - 1 is negative and the dates are compared only on a tie.
 * Without cards a sentence says that nothing has been published yet.
 */
export const listPage = (cards: readonly Card[]): string =>
  frame({
    title: 'وبلاگ وارنو',
    description: 'راهنماهای کوتاه برای پول خانواده.',
    body: `<main>
<h1>وبلاگ وارنو</h1>
${inOrder(cards)
  .map(
    (card) => `<a class="card" href="/blog/${encodeURIComponent(card.slug)}">
<h2 dir="auto">${escaped(card.title)}</h2>
<p dir="auto">${escaped(card.summary)}</p>
<p class="facts">${escaped(factsOf(card))}</p>
</a>`,
  )
  .join('\n')}
${cards.length === 0 ? '<p>هنوز مقاله‌ای منتشر نشده است.</p>' : ''}
</main>`,
  });

/** For an address that leads nowhere any more. */
export const missingPage: string = frame({
  title: 'مقاله پیدا نشد',
  description: 'راهنماهای کوتاه برای پول خانواده.',
  body: `<main>
<h1>این مقاله اینجا نیست</h1>
<p>شاید برداشته شده یا نشانی‌اش درست نیست. <a href="/blog">مقاله‌های دیگر را ببین.</a></p>
</main>`,
});
