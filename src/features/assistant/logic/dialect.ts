// The small dialect in which answers are written, as blocks of formatted text. It knows no links, pictures or raw markup,
// and what it does not know is plain text. Amounts in running text stand out by themselves.
import type { MarkdownBlock, MarkdownSpan } from '#core/model/markdown.ts';

/**
 * The sign has to be the same throughout, three times or more: `---` and `*****` are rules, `-*-`
 * is not.
 */
const rule = /^\s*([-_*])\1{2,}\s*$/;
const heading = /^\s{0,3}(#{1,4})\s+(.*)$/;
/**
 * At most two digits and a blank after the mark, so a line that opens with a year or with `3.5`
 * stays text.
 */
const numbered = /^\s*([0-9۰-۹٠-٩]{1,2})[.)]\s+/;
/**
 * The blank after the sign keeps a line that begins with `**bold**` from becoming an item.
 */
const bullet = /^\s*[-*•–]\s+/;
const inline = /\*\*(.+?)\*\*|`([^`]+)`/g;
/**
 * Takes the number, a word for thousand, million or milliard if there is one, and the currency as
 * one piece. No letter may follow: `5 Toman` matches, `5 Tomans` does not.
 */
const amount =
  /[۰-۹٠-٩0-9][۰-۹٠-٩0-9٬٫,.]*\s*(?:هزار\s*|میلیون\s*|میلیارد\s*)?(?:تومان|ریال|تومن|ريال|Toman|Rial)(?![\p{L}])/gu;

/** Nothing but blanks, colons, pipes and hyphens, and of those at least one. */
const isTableLine = (line: string) => /^[\s:|-]+$/.test(line) && line.includes('-');

const plain = (text: string): MarkdownSpan => ({ text });
const bold = (text: string): MarkdownSpan => ({ text, bold: true });

/** What matches becomes one span, what stands between two matches another. */
function split(text: string, pattern: RegExp, made: (match: RegExpExecArray) => MarkdownSpan, between = plain) {
  const spans: MarkdownSpan[] = [];
  let end = 0;
  // `matchAll` works on a copy of the pattern, so the shared patterns keep no position from one
  // call to the next.
  for (const match of text.matchAll(pattern)) {
    if (match.index > end) spans.push(between(text.slice(end, match.index)));
    spans.push(made(match));
    end = match.index + match[0].length;
  }
  return end < text.length ? [...spans, between(text.slice(end))] : spans;
}

/**
 * Marks are split first, then amounts are sought in what is still unmarked. `Pay **now** 500
 * Toman` gives `Pay `, bold `now`, a blank and bold `500 Toman`. Table cells switch the second
 * pass off.
 */
const spansOf = (text: string, marksAmounts = true): readonly MarkdownSpan[] =>
  split(text, inline, ([, strong, code]) => (strong ? bold(strong) : { text: code!, code: true })).flatMap((span) =>
    marksAmounts && !span.bold && !span.code ? split(span.text, amount, ([found]) => bold(found)) : [span],
  );

/**
 * The outer pipes go first, as they would yield empty cells at both ends. A pipe behind a
 * backslash does not divide: `| a \| b | c |` gives `a | b` and `c`.
 */
function cellsOf(line: string): readonly string[] {
  const inner = line
    .trim()
    .replace(/^\|/, '')
    .replace(/(?<!\\)\|$/, '');
  return inner.split(/(?<!\\)\|/).map((cell) => cell.replaceAll('\\|', '|').trim());
}

const rowOf = (line: string) => cellsOf(line).map((cell) => spansOf(cell, false));

export function answerBlocks(text: string): readonly MarkdownBlock[] {
  const blocks: MarkdownBlock[] = [];
  let lines: string[] = [];
  // Ends the paragraph being gathered. It has to run before any other block is pushed, or the text
  // would land behind what follows it.
  const flush = () => {
    if (lines.length > 0) blocks.push({ kind: 'paragraph', spans: spansOf(lines.join(' ')) });
    lines = [];
  };
  /** Items that follow one another are one list. */
  const item = (content: string, start: number | undefined) => {
    flush();
    const last = blocks.at(-1);
    const spans = spansOf(content.trim());
    // Numbered goes with numbered and dotted with dotted; the list keeps the number of its first
    // item. A blank line adds no block, so items on both sides of it still join.
    const goesOn = last?.kind === 'list' && (last.start === undefined) === (start === undefined);
    if (goesOn) blocks[blocks.length - 1] = { ...last, items: [...last.items, spans] };
    else blocks.push({ kind: 'list', items: [spans], start });
  };
  const all = text.replaceAll('\r\n', '\n').split('\n');
  for (let index = 0; index < all.length; index++) {
    const line = all[index]!;
    const [titled, counted, dotted] = [heading.exec(line), numbered.exec(line), bullet.exec(line)];
    if (line.trim() === '') flush();
    else if (rule.test(line)) {
      flush();
      blocks.push({ kind: 'rule' });
    } else if (titled) {
      flush();
      blocks.push({ kind: 'heading', level: titled[1]!.length as 1, spans: [plain(titled[2]!.trim())] });
    } else if (line.trim().startsWith('|') && all[index + 1]?.includes('|') && isTableLine(all[index + 1]!)) {
      flush();
      const rows: (readonly (readonly MarkdownSpan[])[])[] = [];
      // Skips the header and the line below it, then takes rows until a line does not begin with a
      // pipe.
      for (index += 2; all[index]?.trim().startsWith('|'); index++) rows.push(rowOf(all[index]!));
      // The outer loop adds one again. Without this step back the first line after the table would
      // be lost: rows at 6 and 7 stop the loop at 8, which goes back to 7 and then on to 8.
      index--;
      blocks.push({ kind: 'table', header: rowOf(line), rows });
    } else if (counted) item(line.slice(counted[0].length), digits(counted[1]!));
    else if (dotted) item(line.slice(dotted[0].length), undefined);
    else lines.push(line.trim());
  }
  // The last paragraph may have no blank line after it.
  flush();
  return blocks;
}

/**
 * Persian and Arabic digits carry their value in the lowest four bits of their code: `۴` is
 * 0x06F4, hence 4, and `۱۲` becomes 12.
 */
const digits = (text: string) => Number(text.replace(/[۰-۹٠-٩]/g, (digit) => String(digit.charCodeAt(0) & 0xf)));
