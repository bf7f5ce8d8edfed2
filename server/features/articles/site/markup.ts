// A formatted text as HTML. Everything that somebody wrote is escaped on its way into the page.
import { classifyLink } from '#core/model/links.ts';
import {
  type MarkdownBlock,
  type MarkdownRow,
  type MarkdownSpan,
  type MarkdownSpans,
  parseMarkdownBlocks,
} from '#core/model/markdown.ts';

const signs: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };
export const escaped = (text: string): string => text.replace(/[&<>"']/g, (sign) => signs[sign]!);

/** Gives the whole element, or nothing for a picture that readers cannot see. */
export type DrawPicture = (address: string, alt: string) => string;

export const htmlOf = (text: string, picture: DrawPicture): string =>
  parseMarkdownBlocks(text)
    .map((block) => blockOf(block, picture))
    .join('\n');

function blockOf(block: MarkdownBlock, picture: DrawPicture): string {
  switch (block.kind) {
    case 'heading': {
      // The title is the only heading of the first level.
      const level = Math.min(Math.max(block.level, 2), 6);
      return `<h${level} dir="auto">${spansOf(block.spans)}</h${level}>`;
    }
    case 'paragraph':
      return `<p dir="auto">${spansOf(block.spans)}</p>`;
    case 'quote':
      return `<blockquote dir="auto">${spansOf(block.spans)}</blockquote>`;
    case 'list': {
      // Its numbers and marks stand at the side, and in the digits, of what is written there.
      const items = block.items.map((item) => `<li>${spansOf(item)}</li>`).join('');
      return block.start === undefined
        ? `<ul dir="auto">${items}</ul>`
        : `<ol dir="auto" start="${block.start}">${items}</ol>`;
    }
    case 'code':
      return `<pre dir="ltr"><code>${escaped(block.text)}</code></pre>`;
    case 'rule':
      return '<hr>';
    case 'image':
      return picture(block.address, block.alt);
    case 'table':
      return `<div class="wide"><table dir="auto">${rowOf(block.header, 'th')}${block.rows.map((row) => rowOf(row, 'td')).join('')}</table></div>`;
  }
}

const rowOf = (row: MarkdownRow, cell: 'th' | 'td') =>
  `<tr>${row.map((spans) => `<${cell}>${cellOf(spans)}</${cell}>`).join('')}</tr>`;

/** A figure alone keeps its sign in front, and stands below its heading all the same. */
const cellOf = (spans: MarkdownSpans) =>
  spans.some(({ text }) => /\p{L}/u.test(text)) ? spansOf(spans) : `<bdi>${spansOf(spans)}</bdi>`;

const spansOf = (spans: MarkdownSpans) => spans.map(spanOf).join('');

const marks = { bold: 'strong', italic: 'em', strike: 's', code: 'code' } as const;

function spanOf(span: MarkdownSpan): string {
  let html = escaped(span.text).replaceAll('\n', '<br>');
  for (const [mark, element] of Object.entries(marks)) {
    if (span[mark as keyof typeof marks]) html = `<${element}>${html}</${element}>`;
  }
  const address = span.link && addressOf(span.link);
  return address ? `<a href="${escaped(address)}">${html}</a>` : html;
}

/** Links that the app would open, and those to the blog and its articles. */
export function addressOf(link: string): string | undefined {
  const target = classifyLink(link);
  if (target) return target.kind === 'app' ? target.route : target.url.href;
  return /^\/blog(?:\/[^\s/\\]+)?$/.test(link) ? link : undefined;
}

const allowed = new Set(
  'p br hr h2 h3 h4 h5 h6 ul ol li blockquote pre code strong b em i s u a img table thead tbody tr th td figure figcaption'.split(
    ' ',
  ),
);
const tag = /<(\/?)([a-z][a-z\d]*)((?:[^<>"']|"[^"]*"|'[^']*')*)>/gi;
const entity = /&amp;(#?\w{2,8};)/g;

/** An article that was written in HTML: its formatting is kept, anything else in it stands there as text. */
export function safeHtml(html: string, picture: DrawPicture): string {
  let safe = '';
  let end = 0;
  const text = (until: number) => escaped(html.slice(end, until)).replace(entity, '&$1');
  for (const { index, 0: whole, 1: closing = '', 2: given = '', 3: attributes = '' } of html.matchAll(tag)) {
    const name = given.toLowerCase();
    if (!allowed.has(name)) continue;
    safe += text(index);
    end = index + whole.length;
    const attributeOf = (attribute: string) =>
      new RegExp(`(?:^|\\s)${attribute}\\s*=\\s*("[^"]*"|'[^']*')`, 'i').exec(attributes)?.[1]?.slice(1, -1) ?? '';
    const address = name === 'a' && !closing && addressOf(attributeOf('href'));
    safe +=
      name === 'img'
        ? picture(attributeOf('src'), attributeOf('alt'))
        : `<${closing}${name}${address ? ` href="${escaped(address)}"` : ''}>`;
  }
  return safe + text(html.length);
}
