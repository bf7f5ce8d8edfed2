// What a writer hands in, and how it is looked through before anybody reads it.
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

/** A picture of the article has its place by number; any other address was made up, or is somebody else’s. */
const strangePicture = /!\[[^\]\n]*\]\((?!ai-image:\d+\))[^)\n]*\)/g;
const link = /(?<!!)\[([^\]\n]+)\]\(([^)\s]+)\)/g;

/** Mends what can be mended, and says what is left. @param known the addresses to which an article may lead */
export function lookThrough(
  draft: Draft,
  known: ReadonlySet<string>,
  t: Texts,
): { draft: Draft; report: QualityReport } {
  const fixes: string[] = [];
  const warnings: string[] = [];
  let lost = 0;
  let content = draft.content.replace(strangePicture, '').replace(link, (whole, label: string, address: string) => {
    if (known.has(address)) return whole;
    lost++;
    return label;
  });
  if (lost > 0) {
    fixes.push(
      t(
        `${lost} لینک به جایی که سایت ندارد برداشته شد.`,
        `Links to pages that the site doesn’t have were removed: ${lost}.`,
        `أُزيلت روابط إلى صفحات ليست في الموقع: ${lost}.`,
      ),
    );
  }
  if (draft.content.search(strangePicture) >= 0) {
    fixes.push(
      t(
        'تصویرهایی که از خود مقاله نبود برداشته شد.',
        'Pictures that aren’t the article’s own were removed.',
        'أُزيلت صور ليست من المقالة نفسها.',
      ),
    );
  }
  if (/^#\s/m.test(content)) {
    content = content.replace(/^#\s/gm, '## ');
    fixes.push(t('تیترها یک درجه کوچک‌تر شدند.', 'Headings were made one level smaller.', 'صُغّرت العناوين درجة واحدة.'));
  }
  const mended = polished(content);
  if (mended !== content) {
    fixes.push(
      t('نیم‌فاصله‌ها و نشانه‌ها مرتب شد.', 'Spacing and punctuation were put right.', 'ضُبطت المسافات وعلامات الترقيم.'),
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
