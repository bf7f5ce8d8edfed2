// "نون ۳۰، میوه ۴۰۰": several things told at once. A conversation has room for one proposal at a time: the first is prepared, and
// the rest offered as the next thing to say.
import type { Reading } from './reading.ts';

interface Placed {
  readonly from: number;
  readonly to: number;
}

export interface Several {
  readonly first: string;
  readonly rest: string;
}

const between = new Set(['و', 'بعد', 'بعدش', 'بعدشم', 'همچنین', 'and', 'then', 'also', 'ثم']);

/** Undefined for one thing. Whether both parts tell something by themselves is up to whoever understands them. */
export function apart({ text, words, amounts, counts, times, pieces, unknown, heard }: Reading): Several | undefined {
  const figures: readonly Placed[] = [...amounts, ...counts.filter(({ unit }) => unit === '')].sort(
    (a, b) => a.from - b.from,
  );
  const [one, two] = figures;
  if (!one || !two || /[؟?]/.test(text)) return;
  const things: readonly Placed[] = [
    ...pieces,
    ...heard,
    ...words.flatMap((word, at) => (unknown.includes(word) ? [{ from: at, to: at + 1 }] : [])),
  ];
  // "۴۰ تومن نون و ۲۰۰ تومن پنیر" names the price first.
  const isPriceFirst = !things.some(({ from }) => from < one.from);
  const inner = Array.from({ length: two.from - one.to }, (_, index) => one.to + index);
  const isCut = (at: number) =>
    between.has(words[at]!.word) || /[،,.\n]/.test(text.slice(words[at - 1]!.to, words[at]!.from));
  const cuts = inner.filter((at) => isCut(at) && !pieces.some(({ from, to }) => at > from && at < to));
  const cut = isPriceFirst ? (cuts.at(-1) ?? two.from) : (cuts[0] ?? one.to);
  const isLink = (at: number) => between.has(words[at]?.word ?? '');
  const start = isLink(cut) ? (isLink(cut + 1) ? cut + 2 : cut + 1) : cut;
  if (!words[start] || cut <= 0) return;
  // The day or the card that ends the sentence belongs to all of it, and so does the day that begins it.
  const [first, rest] = [text.slice(0, words[cut - 1]!.to), text.slice(words[start]!.from)];
  const [day] = times;
  const isOfBoth = day !== undefined && times.length === 1;
  const saidOn = isOfBoth ? text.slice(words[day.from]!.from, words[day.to - 1]!.to) : '';
  if (isOfBoth && day.from >= figures.at(-1)!.to) return { first: `${saidOn} ${first}`, rest };
  if (isOfBoth && day.to <= one.from && day.from === 0) return { first, rest: `${saidOn} ${rest}` };
  return { first, rest };
}
