// Formatted text as people write it here: a small dialect of Markdown. Read into blocks of plain values, which a view
// draws and the server checks; nothing in it ever becomes markup of the page.

import { stripMarkdown } from './search-text.ts';

export interface MarkdownSpan {
  readonly text: string;
  readonly bold?: true;
  readonly italic?: true;
  readonly code?: true;
  readonly strike?: true;
  /** The address that it leads to. */
  readonly link?: string;
}

export type MarkdownSpans = readonly MarkdownSpan[];

export type MarkdownBlock =
  | { readonly kind: 'heading'; readonly level: number; readonly spans: MarkdownSpans }
  | { readonly kind: 'paragraph' | 'quote'; readonly spans: MarkdownSpans }
  /** Numbered from `start` on; a list with bullets has none. */
  | { readonly kind: 'list'; readonly start?: number; readonly items: readonly MarkdownSpans[] }
  | { readonly kind: 'code'; readonly text: string }
  | { readonly kind: 'rule' }
  | { readonly kind: 'image'; readonly alt: string; readonly address: string }
  | { readonly kind: 'table'; readonly header: MarkdownRow; readonly rows: readonly MarkdownRow[] };

export type MarkdownRow = readonly MarkdownSpans[];

// The line patterns never offer two ways to read the same blanks: a hostile line costs no more than any other.
const fence = /^\s{0,3}(```|~~~)/;
const heading = /^(#{1,6})\s+/;
const rule = /^\s{0,3}([-*_])(?:\s*\1){2,}$/;
const image = /^!\[([^\]]*)\]\(([^)\s]+)(?:\s+"[^"]*")?\)$/;
const quote = /^\s{0,3}>\s?(.*)$/;
const bullet = /^\s{0,3}[-*+]\s+(\S.*|)$/;
const numbered = /^\s{0,3}(\d+)[.)]\s+(\S.*|)$/;
const tableSeparator = /^\|?\s*:?-{3,}:?\s*(?:\|\s*:?-{3,}:?\s*)*\|?$/;

// A label ends at the next bracket, and an address where another one begins, so that nothing is read twice.
const token =
  /(`[^`\n]+`)|!?\[([^[\]\n]+)\]\(((?:(?!\]\()[^)\s])+)\)|(\*\*[^\n]+?\*\*|__[^\n]+?__)|(~~[^\n]+?~~)|(\*[^\s*][^\n]*?\*|_[^\s_][^\n]*?_)|(https?:\/\/[^\s)<>]+)/g;
/** Belongs to the sentence around an address that stands by itself. */
const closing = /(?<![.,،؛:!?؟»])[.,،؛:!?؟»]+$/;

/** @param style what holds for all of the text */
export function parseMarkdownSpans(text: string, style: Omit<MarkdownSpan, 'text'> = {}): MarkdownSpans {
  const spans: MarkdownSpan[] = [];
  let end = 0;
  for (const match of text.matchAll(token)) {
    const [whole, code, label, address, bold, strike, italic, bare] = match;
    if (match.index > end) spans.push({ text: text.slice(end, match.index), ...style });
    end = match.index + whole.length;
    if (code) spans.push({ text: code.slice(1, -1), ...style, code: true });
    else if (label) spans.push(...parseMarkdownSpans(label, { ...style, link: address! }));
    else if (bold) spans.push(...parseMarkdownSpans(bold.slice(2, -2), { ...style, bold: true }));
    else if (strike) spans.push(...parseMarkdownSpans(strike.slice(2, -2), { ...style, strike: true }));
    else if (italic) spans.push(...parseMarkdownSpans(italic.slice(1, -1), { ...style, italic: true }));
    else {
      const link = bare!.replace(closing, '');
      end -= bare!.length - link.length;
      spans.push({ text: link, ...style, link });
    }
  }
  if (end < text.length) spans.push({ text: text.slice(end), ...style });
  return spans;
}

const rowOf = (line: string): MarkdownRow =>
  line
    .trim()
    .replace(/^\|/, '')
    .replace(/\|$/, '')
    .split('|')
    .map((cell) => parseMarkdownSpans(cell.trim()));

function headingOf(line: string): MarkdownBlock | undefined {
  const [opening, marks] = heading.exec(line) ?? [];
  if (!opening) return;
  const text = line.slice(opening.length).trimEnd();
  let end = text.length;
  while (text[end - 1] === '#') end--;
  return { kind: 'heading', level: marks!.length, spans: parseMarkdownSpans(text.slice(0, end).trimEnd()) };
}

export function parseMarkdownBlocks(text: string): readonly MarkdownBlock[] {
  const lines = text.replaceAll('\r\n', '\n').split('\n');
  const blocks: MarkdownBlock[] = [];
  let paragraph: string[] = [];
  let at = 0;
  const finish = () => {
    if (paragraph.length > 0) blocks.push({ kind: 'paragraph', spans: parseMarkdownSpans(paragraph.join('\n')) });
    paragraph = [];
  };
  const add = (block: MarkdownBlock) => {
    finish();
    blocks.push(block);
  };
  /** The lines from here on that read alike. */
  const takeWhile = <T>(read: (line: string) => T | null | undefined | false): T[] => {
    const taken: T[] = [];
    while (at < lines.length) {
      const found = read(lines[at]!);
      if (!found) break;
      taken.push(found);
      at++;
    }
    return taken;
  };

  while (at < lines.length) {
    const line = lines[at]!;
    const trimmed = line.trim();
    const marker = fence.exec(line)?.[1];
    const found = headingOf(line);
    const picture = image.exec(trimmed);
    const items = [numbered, bullet].find((pattern) => pattern.test(line));
    if (marker) {
      at++;
      const code = takeWhile((next) => !next.trimStart().startsWith(marker) && { next }).map(({ next }) => next);
      at++;
      add({ kind: 'code', text: code.join('\n') });
    } else if (!trimmed) {
      finish();
      at++;
    } else if (found) {
      add(found);
      at++;
    } else if (rule.test(line.trimEnd())) {
      add({ kind: 'rule' });
      at++;
    } else if (picture) {
      add({ kind: 'image', alt: picture[1]!.trim(), address: picture[2]! });
      at++;
    } else if (quote.test(line)) {
      const quoted = takeWhile((next) => quote.exec(next)).map((match) => match[1]!);
      add({ kind: 'quote', spans: parseMarkdownSpans(quoted.join('\n')) });
    } else if (items) {
      const taken = takeWhile((next) => items.exec(next));
      const spans = taken.map((match) => parseMarkdownSpans(match.at(-1)!));
      add({ kind: 'list', ...(items === numbered && { start: Number(taken[0]![1]) }), items: spans });
    } else if (line.includes('|') && tableSeparator.test(lines[at + 1]?.trim() ?? '')) {
      at += 2;
      add({ kind: 'table', header: rowOf(line), rows: takeWhile((next) => next.includes('|') && rowOf(next)) });
    } else {
      paragraph.push(trimmed);
      at++;
    }
  }
  finish();
  return blocks;
}

/** Of what is read: without marks, addresses and pictures. */
export const countWords = (text: string): number => stripMarkdown(text).split(' ').filter(Boolean).length;

function spansIn(block: MarkdownBlock): readonly MarkdownSpans[] {
  if (block.kind === 'table') return [block.header, ...block.rows].flat();
  if (block.kind === 'list') return block.items;
  return 'spans' in block ? [block.spans] : [];
}

/** The addresses that a text leads to, in its order; one that formatting broke into pieces counts once. */
export const markdownLinks = (text: string): readonly string[] =>
  parseMarkdownBlocks(text)
    .flatMap(spansIn)
    .flatMap((spans) => spans.flatMap(({ link }, index) => (link && link !== spans[index - 1]?.link ? [link] : [])));
