// Figures as people shorten them: "بکن ۴", "شد ۳۸", "سه تومن". How much it was before tells what is meant.
import type { Reading, SpokenCount } from '../../reading.ts';
import type { SpokenAmount } from '../../words/amounts.ts';
import { numberAt } from '../../words/numbers.ts';
import { type Clause, isIn } from './clauses.ts';

export interface Figure {
  readonly from: number;
  readonly to: number;
  /** All that it can stand for, in rials. */
  readonly meant: readonly number[];
}

const toman = 10;
const scales = [1, 1e3, 1e6].map((scale) => scale * toman);
/** Nobody pays less, and nobody so much, in rials. */
const [least, most] = [10_000, 1e12];

const ofAmount = ({ from, to, rials, figure, unclear }: SpokenAmount): readonly Figure[] => {
  if (rials === null) return [];
  // "زیر ۲۰۰ تومن" are thousands in a purse, and millions on a savings account.
  const isShort = rials === figure * 1e3 * toman;
  return [{ from, to, meant: unclear.length > 0 ? unclear : isShort ? [rials, rials * 1e3] : [rials] }];
};
const ofCount = (words: Reading['words'], { from, to, value, unit }: SpokenCount): readonly Figure[] => {
  // "سوم هر برج" is a day.
  if (numberAt(words, from)?.isOrdinal) return [];
  const meant = scales.map((scale) => value * scale).filter((rials) => rials >= least && rials <= most);
  return unit === '' && meant.length > 0 ? [{ from, to, meant }] : [];
};

export const figuresIn = (
  { words, amounts, counts }: Reading,
  clause: Pick<Clause, 'from' | 'to'>,
): readonly Figure[] =>
  [...amounts.flatMap(ofAmount), ...counts.flatMap((count) => ofCount(words, count))]
    .filter(isIn(clause))
    .sort((a, b) => a.from - b.from);

const distance = (one: number, other: number) => Math.abs(Math.log(one / other));

/** The one that lies nearest to what is usual there, in rials. */
export const nearest = ({ meant }: Figure, usual: number): number =>
  meant.toSorted((a, b) => distance(a, usual) - distance(b, usual))[0]!;
