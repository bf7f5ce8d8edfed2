// What the buttons of an editor do to a formatted text: each command takes a text with its selection and gives another.

export interface Selected {
  readonly text: string;
  /** The selection; a caret where both are the same. */
  readonly from: number;
  readonly to: number;
}

export type TextCommand = (value: Selected) => Selected;

function replaced({ text, from, to }: Selected, inserted: string, selected: readonly [number, number]): Selected {
  const [start, end] = selected;
  return { text: text.slice(0, from) + inserted + text.slice(to), from: from + start, to: from + end };
}

/** Marks each line by itself: a mark that spans two lines is none. */
const eachLine = (text: string, change: (line: string) => string) =>
  text
    .split('\n')
    .map((line) => (line.trim() ? change(line) : line))
    .join('\n');

/**
 * Puts the mark around the selection, or takes it away.
 * @param placeholder stands between the marks when nothing is selected
 */
export const toggleMark =
  (mark: string, placeholder: string): TextCommand =>
  (value) => {
    const { text, from, to } = value;
    const selected = text.slice(from, to);
    const { length } = mark;
    const isMarked = (line: string) => line.length >= 2 * length && line.startsWith(mark) && line.endsWith(mark);
    const lines = selected.split('\n').filter((line) => line.trim());
    if (lines.length > 0 && lines.every(isMarked)) {
      const bare = eachLine(selected, (line) => line.slice(length, -length));
      return replaced(value, bare, [0, bare.length]);
    }
    if (selected && text.slice(from - length, from) === mark && from >= length && text.startsWith(mark, to)) {
      return replaced({ text, from: from - length, to: to + length }, selected, [0, selected.length]);
    }
    // Whoever has typed what is to stand out leaves it by the same key.
    const before = text.slice(lineStart(text, from), from);
    const isInside = before.split(mark).length % 2 === 0;
    if (!selected && isInside && text.startsWith(mark, to)) return { text, from: to + length, to: to + length };
    const marked = selected ? eachLine(selected, (line) => mark + line + mark) : mark + placeholder + mark;
    const isOneLine = lines.length < 2;
    return replaced(value, marked, isOneLine ? [length, marked.length - length] : [0, marked.length]);
  };

/** Ticks around one line, fences around several. */
export const toggleCode =
  (placeholder: string): TextCommand =>
  (value) => {
    const selected = value.text.slice(value.from, value.to);
    if (!selected.includes('\n')) return toggleMark('`', placeholder)(value);
    const fenced = `\`\`\`\n${selected}\n\`\`\``;
    return replaced(value, fenced, [0, fenced.length]);
  };

export type LineKind = 'heading1' | 'heading2' | 'heading3' | 'quote' | 'bullet' | 'numbered';

const prefixes: Readonly<Record<LineKind, string>> = {
  heading1: '# ',
  heading2: '## ',
  heading3: '### ',
  quote: '> ',
  bullet: '- ',
  numbered: '1. ',
};
const anyPrefix = /^(\s*)(?:#{1,6} |> |[-*+] |\d+[.)] )/;
const lists: Readonly<Partial<Record<LineKind, RegExp>>> = { bullet: /^\s*[-*+] /, numbered: /^\s*\d+[.)] / };

const lineStart = (text: string, at: number) => (at === 0 ? 0 : text.lastIndexOf('\n', at - 1) + 1);

/** Makes every line that the selection touches one of that kind, or plain again. */
export const toggleLines =
  (kind: LineKind): TextCommand =>
  ({ text, from, to }) => {
    const start = lineStart(text, from);
    const found = text.indexOf('\n', to);
    const end = found < 0 ? text.length : found;
    const lines = text.slice(start, end).split('\n');
    const written = lines.filter((line) => line.trim());
    const isMarked = (line: string) => lists[kind]?.test(line) ?? line.trimStart().startsWith(prefixes[kind]);
    const isRemoving = written.length > 0 && written.every(isMarked);
    let number = 0;
    const changed = lines.map((line) => {
      if (!line.trim() && lines.length > 1) return line;
      const bare = line.replace(anyPrefix, '$1');
      if (isRemoving) return bare;
      number++;
      return (kind === 'numbered' ? `${number}. ` : prefixes[kind]) + bare;
    });
    const block = changed.join('\n');
    return replaced({ text, from: start, to: end }, block, [block.length, block.length]);
  };

/** Puts a block between blank lines, in the place of the selection. */
export const insertBlock =
  (block: string): TextCommand =>
  (value) => {
    const before = value.text.slice(0, value.from);
    const after = value.text.slice(value.to);
    const gap = (has: (breaks: string) => boolean) => (has('\n\n') ? '' : has('\n') ? '\n' : '\n\n');
    const lead = before ? gap((breaks) => before.endsWith(breaks)) : '';
    const inserted = lead + block + gap((breaks) => after.startsWith(breaks));
    return replaced(value, inserted, [inserted.length, inserted.length]);
  };

const inLabel = (text: string) =>
  text
    .trim()
    .replaceAll('[', '(')
    .replaceAll(']', ')')
    .replace(/\s*\n\s*/g, ' ');
const inAddress: Readonly<Record<string, string>> = { '(': '%28', ')': '%29', ' ': '%20' };

/** The selected words become the link; without any the label does, and the address itself without that. */
export const insertLink =
  (label: string, address: string): TextCommand =>
  (value) => {
    const target = address.trim().replace(/[() ]/g, (sign) => inAddress[sign]!);
    const text = inLabel(value.text.slice(value.from, value.to)) || inLabel(label) || target;
    const link = `[${text}](${target})`;
    return replaced(value, link, [link.length, link.length]);
  };

/** What somebody typed as an address, made whole. */
export function wholeAddress(typed: string): string {
  const address = typed.trim();
  if (!address || /^(?:[/#]|mailto:|tel:|[a-z][a-z\d+.-]*:\/\/)/i.test(address)) return address;
  return /^[^\s/@]+@[^\s/@]+$/.test(address) ? `mailto:${address}` : `https://${address}`;
}

const listItem = /^(\s*)([-*+] |> |(\d+)([.)]) )(.*)$/;

/** A new line in a list goes on with it; an empty item ends it. Undefined where a plain new line is wanted. */
export function newListLine(value: Selected): Selected | undefined {
  const { text, from, to } = value;
  const start = lineStart(text, from);
  const match = from === to && listItem.exec(text.slice(start, from));
  if (!match) return;
  const [, indent = '', marker = '', number, sign = '', rest = ''] = match;
  if (!rest.trim()) return replaced({ text, from: start, to }, '', [0, 0]);
  const next = `\n${indent}${number ? `${Number(number) + 1}${sign} ` : marker}`;
  return replaced(value, next, [next.length, next.length]);
}
