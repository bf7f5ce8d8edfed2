// What a writer hands in, and how it is looked through before anybody reads it.

import { openPictureIn } from '#core/model/articles.ts';
import { textListOf, textOf } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { countWords, markdownLinks, parseMarkdownBlocks } from '#core/model/markdown.ts';
import { isDoc } from '#core/model/record.ts';
import type { QualityReport } from '#core/model/records/article-writing.ts';
import { polished } from '#server/ai/plain-writing.ts';
import { objectIn } from '#server/ai/suggestions.ts';

export interface PlannedPicture {
  readonly alt: string;
  readonly prompt: string;
  readonly promptEn: string;
  readonly placement: string;
}

export interface Draft {
  readonly title: string;
  readonly summary: string;
  readonly seoDescription: string;
  readonly tags: readonly string[];
  readonly content: string;
  /** The cover first. */
  readonly pictures: readonly PlannedPicture[];
}

/** The form in which a model hands in its article. */
export const draftForm = `Answer with nothing but JSON in this form. "content" is Markdown with ## headings, without the title. Where a picture belongs, it has a line of its own: ![alt](ai-image:1), then ai-image:2 and so on. The first of "pictures" is the cover.
\`\`\`json
{"title": "…", "summary": "…", "seoDescription": "…", "tags": ["…"], "content": "…", "pictures": [{"alt": "…", "prompt": "…", "promptEn": "…", "placement": "…"}]}
\`\`\``;

/** Undefined for an answer that is no article. */
export function readDraft(answer: string): Draft | undefined {
  const found = objectIn(answer);
  if (!isDoc(found)) return;
  const [title, content] = [textOf(found.title), textOf(found.content)];
  if (!title || !content) return;
  return {
    title,
    content,
    summary: textOf(found.summary),
    seoDescription: textOf(found.seoDescription),
    tags: textListOf(found.tags).slice(0, 20),
    pictures: listOf(found.pictures, (picture) => ({
      alt: textOf(picture.alt),
      prompt: textOf(picture.prompt),
      promptEn: textOf(picture.promptEn),
      placement: textOf(picture.placement),
    })),
  };
}

/** In their written form; a label ends at the next bracket. */
const written = /!?\[([^[\]\n]*)\]\(((?:(?!\]\()[^)\s])+)(?:\s+"[^"\n]*")?\)|https?:\/\/[^\s)<>]+/g;
const mostRounds = 10;
const mostStrange = 100;

/**
 * Without the links and pictures that were made up or are somebody else’s. What its readers would get decides, and what is
 * left may join to a new link; so it is read until nothing strange stands there. Undefined when that has no end.
 * @param known the addresses to which it may lead; a picture of the article has its place by number
 */
function withoutStrange(content: string, known: ReadonlySet<string>) {
  const counts = { links: 0, pictures: 0 };
  let text = content;
  for (let round = 0; round < mostRounds; round++) {
    const links = markdownLinks(text).filter((address) => !known.has(address) && openPictureIn(address) === undefined);
    const pictures = parseMarkdownBlocks(text).filter(
      (block) => block.kind === 'image' && openPictureIn(block.address) === undefined,
    );
    if (links.length + pictures.length === 0) return { text, ...counts };
    if (links.length > mostStrange) return;
    counts.links += links.length;
    counts.pictures += pictures.length;
    text = text.replace(written, (whole, label?: string, address?: string) => {
      if (address === undefined)
        return known.has(whole) ? whole : whole.slice(links.find((link) => whole.startsWith(link))?.length);
      if (whole.startsWith('!')) return openPictureIn(address) === undefined ? '' : whole;
      return known.has(address) ? whole : label!;
    });
  }
}

/** Mends what can be mended, and says what is left. @param known the addresses to which an article may lead */
export function lookThrough(
  draft: Draft,
  known: ReadonlySet<string>,
  t: Texts,
): { draft: Draft; report: QualityReport } {
  const fixes: string[] = [];
  const warnings: string[] = [];
  let { content } = draft;
  if (/^#\s/m.test(content)) {
    content = content.replace(/^#\s/gm, '## ');
    fixes.push(t('تیترها یک درجه کوچک‌تر شدند.', 'Headings were made one level smaller.', 'صُغّرت العناوين درجة واحدة.'));
  }
  const neat = polished(content);
  if (neat !== content) {
    fixes.push(
      t('نیم‌فاصله‌ها و نشانه‌ها مرتب شد.', 'Spacing and punctuation were put right.', 'ضُبطت المسافات وعلامات الترقيم.'),
    );
  }
  const own = withoutStrange(neat, known);
  if (!own) throw noArticle(t);
  const { text: mended, links, pictures } = own;
  if (links > 0) {
    fixes.push(
      t(
        `${links} لینک به جایی که سایت ندارد برداشته شد.`,
        `Links to pages that the site doesn’t have were removed: ${links}.`,
        `أُزيلت روابط إلى صفحات ليست في الموقع: ${links}.`,
      ),
    );
  }
  if (pictures > 0) {
    fixes.push(
      t(
        'تصویرهایی که از خود مقاله نبود برداشته شد.',
        'Pictures that aren’t the article’s own were removed.',
        'أُزيلت صور ليست من المقالة نفسها.',
      ),
    );
  }
  const blocks = parseMarkdownBlocks(mended);
  const words = countWords(mended);
  const internalLinks = markdownLinks(mended).length;
  const summaryLength = Array.from(draft.summary).length;
  const lacks: readonly (readonly [boolean, string])[] = [
    [words < 300, t('کمتر از ۳۰۰ کلمه است.', 'It has fewer than 300 words.', 'فيها أقل من 300 كلمة.')],
    [
      !blocks.some(({ kind }) => kind === 'heading'),
      t('تیتری در متن نیست.', 'The text has no headings.', 'ليس في النص عناوين.'),
    ],
    [
      internalLinks === 0,
      t(
        'به صفحه‌ی دیگری از سایت لینک ندارد.',
        'It links to no other page of the site.',
        'لا يرتبط بصفحة أخرى من الموقع.',
      ),
    ],
    [
      summaryLength < 70 || summaryLength > 160,
      t('چکیده بین ۷۰ و ۱۶۰ نویسه نیست.', 'The summary is not 70 to 160 characters.', 'الملخص ليس بين 70 و160 حرفًا.'),
    ],
  ];
  warnings.push(...lacks.filter(([isSo]) => isSo).map(([, text]) => text));
  const images = blocks.filter(({ kind }) => kind === 'image').length;
  return { draft: { ...draft, content: mended }, report: { fixes, warnings, stats: { words, internalLinks, images } } };
}

export const noArticle = (t: Texts) =>
  new Error(
    t(
      'مدل چیزی جز مقاله برگرداند. دوباره امتحان کن یا مدل دیگری انتخاب کن.',
      'What the model returned is no article. Try again, or choose another model.',
      'ما أعاده النموذج ليس مقالة. حاول مرة أخرى أو اختر نموذجًا آخر.',
    ),
  );
