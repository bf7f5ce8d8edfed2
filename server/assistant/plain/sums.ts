// "دو و هشتصد", "۷ تومنه", "۱۲": sums as they are typed, said in full, so that nothing beside them can be taken for a part of them.
import { amountsIn } from '../words/amounts.ts';
import { numberAt } from '../words/numbers.ts';
import { wordsOf } from '../words/spelling.ts';
import type { Meant } from './ways.ts';

export interface SaidSum {
  readonly said: string;
  readonly figure: number;
  /** Undefined where neither thousands nor millions were said. */
  readonly toman: number | undefined;
}

const inRials = 10;

/** A mark that stands twice holds both: "۷۰ تومن" and "۵". */
function apart(mark: string, text: string): readonly string[] {
  // "وام ۲۰۰ تومنی با قسط ۷ میلیون" holds "۲۰۰ تومنی و ۷ میلیون" in two places.
  const parts = mark.split(' و ');
  if (!text.includes(mark) && parts.length > 1 && parts.every((part) => text.includes(part))) return parts;
  const words = mark.split(' ');
  const at = words.findIndex(
    (_, end) => end > 0 && [words.slice(0, end), words.slice(end)].every((part) => text.includes(part.join(' '))),
  );
  return text.includes(mark) || at < 0
    ? [mark]
    : [words.slice(0, at).join(' '), ...apart(words.slice(at).join(' '), text)];
}

/** Foreign money is none. */
function sumIn(said: string): readonly SaidSum[] {
  const words = wordsOf(said);
  const [amount] = amountsIn(words, inRials);
  if (amount) {
    const { figure, rials } = amount;
    const isOpen = rials === figure * 1000 * inRials;
    return rials === null ? [] : [{ said, figure, toman: isOpen ? undefined : rials / inRials }];
  }
  const at = words.findIndex((_, index) => numberAt(words, index));
  const number = at < 0 ? undefined : numberAt(words, at);
  return number && !number.isOrdinal ? [{ said, figure: number.value, toman: undefined }] : [];
}

export const sumsIn = (mark: string | undefined, text: string): readonly SaidSum[] =>
  mark ? apart(mark, text).flatMap(sumIn) : [];

/** @param thousands from which figure on nobody means millions */
export const tomanOf = ({ figure, toman }: SaidSum, thousands: number): number =>
  Math.round(toman ?? figure * (figure < thousands ? 1e6 : 1e3));

export const inFull = (sum: SaidSum, thousands: number): string => `${tomanOf(sum, thousands)} تومان`;

const always = Number.POSITIVE_INFINITY;

/** "ماهی هشت تومن میذارم، دویست کی پر میشه": what each month brings stands behind "ماهی", or is the smaller one. */
export function rateAndSum({ marks: { amount, each: one, per }, text }: Meant) {
  const sums = sumsIn(amount ?? one, text);
  const behind = per ? text.slice(text.indexOf(per) + per.length).trimStart() : '';
  const bySize = sums.toSorted((a, b) => tomanOf(a, always) - tomanOf(b, always));
  const each = sums.find(({ said }) => behind.startsWith(said)) ?? bySize[0];
  return { each, sum: bySize.findLast((other) => other !== each) };
}
