// What the marks in a formatted text mean, while it is being written: the text itself stays as it is.
import { type Extension, RangeSetBuilder } from '@codemirror/state';
import { Decoration, type DecorationSet, type EditorView, ViewPlugin } from '@codemirror/view';

type Look = 'marker' | 'heading' | 'largeHeading' | 'bold' | 'italic' | 'code' | 'link' | 'quote' | 'listMarker';

export interface Piece {
  /**
   * Offsets within the line, with the end just behind the last character; decorate adds where the
   * line starts.
   */
  readonly from: number;
  readonly to: number;
  readonly look: Look;
}

const fence = /^\s*(?:```|~~~)/;
const picture = /^\s*!\[[^\]]*\]\([^)]*\)\s*$/;
const heading = /^#{1,6} /;
const quote = /^\s*> ?/;
const item = /^\s*(?:[-*+]|\d+[.)]) /;
/**
 * A match consumes its text, so stars inside backticks stay code and nothing more is looked for
 * inside bold text or a link. Italic refuses a second mark right after the first, which leaves
 * **a** to bold.
 */
const inline =
  /(`[^`\n]+`)|(\[[^\]\n]+\]\([^)\s]*\))|(\*\*[^\n]+?\*\*|__[^\n]+?__)|(\*[^\s*][^\n]*?\*|_[^\s_][^\n]*?_)/g;

function* inlinePieces(line: string, start: number): Generator<Piece> {
  for (const match of line.slice(start).matchAll(inline)) {
    const from = start + match.index;
    const to = from + match[0].length;
    const [, code, link, bold] = match;
    if (code) {
      yield { from, to, look: 'code' };
      continue;
    }
    const opening = link || !bold ? 1 : 2;
    // In **hi** the pieces are 0 to 2, 2 to 4 and 4 to 6. In [a](b) the closing marker starts at
    // the bracket before the address, so they are 0 to 1, 1 to 2 and 2 to 6, and the address is
    // muted with it.
    const end = link ? from + link.indexOf('](') : to - opening;
    yield { from, to: from + opening, look: 'marker' };
    yield { from: from + opening, to: end, look: link ? 'link' : bold ? 'bold' : 'italic' };
    yield { from: end, to, look: 'marker' };
  }
}

/** The pieces of one line that look different, in their order. */
export function* piecesOf(line: string, isCode: boolean): Generator<Piece> {
  const whole = (look: Look, from = 0): Piece => ({ from, to: line.length, look });
  if (!line) return;
  if (fence.test(line) || (!isCode && picture.test(line))) return yield whole('marker');
  if (isCode) return yield whole('code');
  const [marks] = heading.exec(line) ?? [];
  if (marks) {
    yield { from: 0, to: marks.length, look: 'marker' };
    // The space counts: "## " is 3 long and gives the large look, "### " is 4 long and gives the
    // smaller one.
    return yield whole(marks.length < 4 ? 'largeHeading' : 'heading', marks.length);
  }
  const isQuote = quote.test(line);
  const [opening] = (isQuote ? quote : item).exec(line) ?? [''];
  if (opening) yield { from: 0, to: opening.length, look: 'listMarker' };
  // Goes before the inline pieces, which overlap it: the builder needs its ranges in the order of
  // their starts.
  if (isQuote) yield whole('quote', opening.length);
  yield* inlinePieces(line, opening.length);
}

const looks: Readonly<Record<Look, string>> = {
  marker: 'text-text-muted',
  heading: 'text-[1.06em] font-bold',
  largeHeading: 'text-[1.2em] font-bold',
  bold: 'font-bold',
  italic: 'italic',
  code: 'bg-surface-muted font-mono',
  link: 'text-link underline',
  quote: 'text-text-secondary',
  listMarker: 'font-bold text-primary',
};
const decorations = Object.fromEntries(
  Object.entries(looks).map(([look, classes]) => [look, Decoration.mark({ class: classes })]),
) as Readonly<Record<Look, Decoration>>;

/**
 * Reads the whole document from the top, because whether a line is code depends on the fences
 * above it.
 */
function decorate({ state: { doc } }: EditorView): DecorationSet {
  const builder = new RangeSetBuilder<Decoration>();
  let isCode = false;
  let start = 0;
  for (const line of doc.iterLines()) {
    const isFence = fence.test(line);
    for (const { from, to, look } of piecesOf(line, isCode && !isFence)) {
      // A heading with no text after its mark yields an empty piece, and a mark decoration must
      // cover something.
      if (to > from) builder.add(start + from, start + to, decorations[look]);
    }
    if (isFence) isCode = !isCode;
    // The line comes without its break, which counts as one position in the document.
    start += line.length + 1;
  }
  return builder.finish();
}

/** While a keyboard composes a word, what it works on must not change under it. */
export const highlighting: Extension = ViewPlugin.define(
  (view) => ({
    decorations: decorate(view),
    update({ docChanged, changes, view: current }) {
      if (!docChanged) return;
      // During composition the old ranges only move with the edit; the next change after it builds
      // them anew.
      this.decorations = current.composing ? this.decorations.map(changes) : decorate(current);
    },
  }),
  { decorations: (plugin) => plugin.decorations },
);
